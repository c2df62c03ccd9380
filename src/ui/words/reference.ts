const uuids = /[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}/gi;

/** A value as text, with every UUID cut to "#" and its last eight characters. */
export const referenceLabel = (value: unknown): string =>
  String(value ?? '').replace(uuids, id => `#${id.slice(-8)}`);

export const withoutIds = (text: string): string => text.replace(uuids, '').trim();
