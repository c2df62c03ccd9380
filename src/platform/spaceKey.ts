/** Given to whatever can be pressed. */
export const spaceKey = {};
