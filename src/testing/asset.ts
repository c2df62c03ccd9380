/**
 * Exports one fixed string as the default of this module.
 */
export default 'asset';
