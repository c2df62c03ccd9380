import { identity } from '../../../base/ids';
import { Button } from '../../../ui/controls/Button';
import { Card } from '../../../ui/controls/Card';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { useUnfinished } from '../../../ui/page/useUnfinished';
import { useLanguage } from '../../../ui/words/language';
import type { Storage } from './useStorage';

type Props = {
  storage: Storage;
  /** The reason is asked for elsewhere on the page. */
  explained: boolean;
  onRecorded: (name: string) => void;
};

/** What only those do who answer for the storage: letting goods in, and closing what is empty. */
export function Publication({ storage, explained, onRecorded }: Props) {
  const { t } = useLanguage();
  const { work, write, facility, selected, mayWrite, reason, explain } = storage;
  const { business } = work;
  const [review, explainReview, theReview] = useUnfinished(work, identity('why a store will do', facility?.id), '');
  if (!facility) return null;
  const isClosed = facility.status === 'ARCHIVED';

  const act = (action: 'publish' | 'archive') =>
    void write(
      async (api, decided) => {
        const seen = { ...decided, expected_revision: facility.current_revision };
        const reviewed = action === 'publish' && { manual_review_reason: review.trim() || null };
        await api.facilityAction(business, facility.id, action, { ...seen, ...reviewed });
      },
      () => onRecorded(facility.data.name),
      [theReview],
    );
  const close = () =>
    void (
      selected &&
      write(
        async (api, decided) => {
          await api.archiveLocation(business, selected.id, { ...decided, expected_revision: selected.current_revision });
        },
        () => onRecorded(selected.address),
      )
    );
  return (
    <Card title={t('storage.publish')}>
      <Notice text={t('storage.publishBoundary')} />
      <Field multiline title={t('storage.reviewReason')} value={review} onChange={explainReview} />
      {!explained && <Field needed multiline title={t('storage.reason')} value={reason} onChange={explain} />}
      <Button title={t('storage.publish')} disabled={!mayWrite || isClosed} onPress={() => act('publish')} />
      {selected && (
        <Button
          secondary
          title={`${t('storage.archive')} · ${selected.address}`}
          disabled={!mayWrite || selected.status === 'ARCHIVED'}
          onPress={close}
        />
      )}
      <Button secondary title={t('storage.archiveFacility')} disabled={!mayWrite || isClosed} onPress={() => act('archive')} />
    </Card>
  );
}
