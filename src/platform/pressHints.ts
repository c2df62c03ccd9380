type State = { readonly selected?: boolean | undefined; readonly controls?: string | undefined };

/** What the device has to be told about something that can be pressed, beside what all devices understand. */
export const pressHints = (_role: string, _state: State): object => ({});
