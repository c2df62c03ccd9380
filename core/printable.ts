import { inspect } from 'node:util';

/** A line as a terminal may show it. What people type could steer it. */
export const printable = (line: string): string => line.replace(/\p{C}+/gu, ' ');

/** Tells whoever runs the service of a fault in it. */
export const reportFault = (failure: unknown): void => console.error(inspect(failure).split('\n').map(printable).join('\n'));
