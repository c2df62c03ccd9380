import type { Revision } from '../../runtime/records/setup';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessFactRow } from '../../ui/business/presentation';
import type { Pages } from '../../ui/page/usePages';
import { businessReason } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';

type Props = { pages: Pages<Revision>; say: (row: Revision) => string };

/** How something came to what it is, the latest first. */
export function History({ pages, say }: Props) {
  const { t, language } = useLanguage();
  if (!pages.value?.length) return null;
  return (
    <DetailDisclosure title={t('tolvar.history')} identity="history">
      {pages.value.map(row => (
        <BusinessFactRow key={row.revision} icon="clock" title={say(row)} detail={row.reason ? businessReason(row.reason, language) : undefined} />
      ))}
      <PageTurner page={pages} />
    </DetailDisclosure>
  );
}
