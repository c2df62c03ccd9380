import 'tsx/cjs';
import app from '../app.config';

const { icon: _icon, android: _android, ...shared } = app;

/** The same app, for a browser, with the other sides of the market behind its sign-in. */
export default { ...shared, platforms: ['web'], web: { ...app.web, favicon: '../assets/zuna/brand-proposal/buyer-app-icon.png' } };
