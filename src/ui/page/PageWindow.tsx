import { type ComponentProps, createContext, type ReactNode, use } from 'react';
import { Window } from '../controls/Window';

/** What the page around has to say: that something failed, or that a write is still open, with the way out of it. */
export const PageNoticesContext = createContext<ReactNode>(null);

/** A window of a page. It covers the page, so it says itself what the page has to say. */
export const PageWindow = ({ children, ...window }: ComponentProps<typeof Window>) => {
  const notices = use(PageNoticesContext);
  return (
    <Window {...window}>
      {notices}
      {children}
    </Window>
  );
};
