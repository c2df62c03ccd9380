/*
 * Draws one page of a person's businesses as buttons in a card, marks the one at hand by its id,
 * and hands the pressed id to onChoose; it keeps no state itself.
 */
import { PageTurner } from '../../ui/business/PageTurner';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import type { Work } from '../../ui/page/Workplace';
import { businessName } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';
import { Unread } from './Unread';

type Props = { work: Pick<Work, 'businesses' | 'business'>; onChoose: (business: string) => void };

/** The businesses in which the person takes part. */
export function BusinessChooser({ work: { businesses, business }, onChoose }: Props) {
  const { t, language } = useLanguage();
  // Undefined as long as no read has given a value. The notice below asks for a length of exactly
  // 0, so an unread list is not taken for an empty one.
  const { value } = businesses;
  return (
    <Card title={t('biz.chooseBusiness')}>
      <Unread read={businesses} />
      {value?.length === 0 && <Notice text={t('scan.noBusiness')} />}
      {value?.map(({ id, name }) => (
        <Button key={id} literal title={businessName(name, language)} chosen={id === business} onPress={() => onChoose(id)} />
      ))}
      <PageTurner page={businesses} />
    </Card>
  );
}
