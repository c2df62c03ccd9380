import { Button } from '../../../ui/controls/Button';
import { useLanguage } from '../../../ui/words/language';
import { BusinessPreparationSummary } from '../../portions';
import { Command } from './Command';
import { PreparationLine } from './PreparationLine';
import { orderText } from './texts';
import type { OrderAtHand } from './useOrder';

type Props = { at: OrderAtHand };

/** What was prepared of each kind of goods. The next thing to do is to save what is typed, or else to tell that all is ready. */
export function Preparing({ at }: Props) {
  const { t, language } = useLanguage();
  const { order, preparation, edited, isMine } = at;
  const { seen = order, shown, discard } = preparation;
  if (!order || !seen) return null;
  return (
    <>
      {seen.lines?.map(line => (
        <PreparationLine key={line.id} line={line} open={isMine} preparation={{ ...preparation, seen }} />
      ))}
      {isMine && (
        <>
          <BusinessPreparationSummary portion={order} draft={shown} language={language} />
          <Command at={at} name="save" aside={!edited} />
        </>
      )}
      {edited && <Button secondary title={t('tolvar.store.discard')} onPress={discard} />}
      <Command at={at} name="ready" aside={edited} title={orderText(language, 'ready')} />
    </>
  );
}
