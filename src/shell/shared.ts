/** In the browser, what several screens share lies in the file of this module. The bundler finds out what that is. */
export const isShared = true;
