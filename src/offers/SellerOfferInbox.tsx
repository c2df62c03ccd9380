import { identity } from '../base/ids';
import { useOwner } from '../ui/hooks/useOwner';
import type { Work } from '../ui/page/Workplace';
import { WorkOfferInbox } from './WorkOfferInbox';

type Props = {
  work: Work;
  /** The page can take no answer now. */
  disabled: boolean;
  onChanged: () => void;
};

/** Puts the orders that a seller is asked to take on before them, on whatever page they are. */
export function SellerOfferInbox({ work, disabled, onChanged }: Props) {
  const { session, territory, placed, language, t } = work;
  return (
    <WorkOfferInbox
      owner={useOwner()}
      session={session}
      role="SELLER"
      scope={identity(territory?.country, territory?.city)}
      enabled={session.active && placed}
      disabled={disabled}
      language={language}
      t={t}
      onChanged={onChanged}
    />
  );
}
