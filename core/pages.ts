import type { IncomingMessage, ServerResponse } from 'node:http';
import type { World } from './world';

const ownHosts = ['localhost', '127.0.0.1', '[::1]'];

/** Whether a request names this service. A page from elsewhere can give its own name this machine's address. */
export const isMeant = ({ settings }: World, { headers }: IncomingMessage): boolean =>
  [...ownHosts, ...settings.hosts].includes((headers.host ?? '').replace(/:\d+$/, '').toLowerCase());

/** What a page may load, and from where. Maps, the scanner, documents and the camera make pictures and workers themselves. */
const policy = {
  'default-src': "'self'",
  'script-src': "'self' 'wasm-unsafe-eval'",
  'worker-src': "'self' blob:",
  'style-src': "'self' 'unsafe-inline'",
  'img-src': "'self' data: blob:",
  'media-src': "'self' blob:",
  // A document is printed from a frame.
  'frame-src': 'blob:',
  'object-src': "'none'",
  'base-uri': "'none'",
  'frame-ancestors': "'none'",
};

/** Tells the browser to run and show nothing but what belongs to the app. */
export function protect({ headers: { host } }: IncomingMessage, response: ServerResponse): void {
  // To some browsers a socket at the same address is another place.
  const rules = { ...policy, 'connect-src': `'self' ws://${host} wss://${host}` };
  response.setHeader('content-security-policy', Object.entries(rules).map(rule => rule.join(' ')).join('; '));
  response.setHeader('x-content-type-options', 'nosniff');
}
