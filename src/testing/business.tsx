import type { ReactNode } from 'react';
import type { Language } from '../base/texts';
import { BusinessVisualContext } from '../ui/look/visual';

/** What stands inside looks and speaks as in the business app. */
export const InBusiness = ({
  language = 'en',
  identity = '1',
  children,
}: {
  language?: Language;
  identity?: string;
  children: ReactNode;
}) => <BusinessVisualContext value={{ language, identity, toolbar: null }}>{children}</BusinessVisualContext>;
