/** A line as a terminal may show it. What people type could steer it. */
export const printable = (line: string): string => line.replace(/\p{C}+/gu, ' ');
