/**
 * The browser's dialogs hold up the page, so `act` runs before `confirmAlert` returns.
 */
export const showAlert = (title: string, message: string): void => window.alert(`${title}\n\n${message}`);

export const confirmAlert = (title: string, message: string, _words: object, act: () => void): void => {
  if (window.confirm(`${title}\n\n${message}`)) act();
};
