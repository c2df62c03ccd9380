import { identity } from '../../../base/ids';
import { Button } from '../../../ui/controls/Button';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { useLanguage } from '../../../ui/words/language';
import { type OrderCommandName, orderCommands } from './commands';
import type { OrderAtHand } from './useOrder';

type Props = {
  at: OrderAtHand;
  name: OrderCommandName;
  title?: string;
  /** Not the next thing to do: it stands in its place. */
  aside?: boolean;
};

/** The button of a command, while it is the time for it. */
export function Command({ at, name, title, aside = false }: Props) {
  const { t } = useLanguage();
  if (!at.isShown(name)) return null;
  return (
    <BusinessPrimaryAction active={!aside} title={title} intent={identity(name, at.revisions)}>
      <Button title={t(orderCommands[name].title)} disabled={at.disabled || !at.isOpen(name)} onPress={() => at.press(name)} />
    </BusinessPrimaryAction>
  );
}
