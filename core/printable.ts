import { inspect } from 'node:util';

/** A line as a terminal may show it. What people type could steer it. */
export const printable = (line: string): string => line.replace(/\p{C}+/gu, ' ');

/** What turns other letters around, or can't stand in a file. */
const unseen = /[\p{Bidi_Control}\p{Noncharacter_Code_Point}\p{Cs}]/gu;

/** A text without what nobody sees in it: so all enter that people send. */
export const legible = (text: string): string => text.replace(unseen, '');

/** Tells whoever runs the service of a fault in it. */
export const reportFault = (failure: unknown): void => console.error(inspect(failure).split('\n').map(printable).join('\n'));
