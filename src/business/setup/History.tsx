import type { Revision } from '../../runtime/records/setup';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { PageTurner } from '../../ui/business/PageTurner';
import { BusinessFactRow } from '../../ui/business/presentation';
import type { Pages } from '../../ui/page/usePages';
import { businessReason } from '../../ui/words/labels';
import { useLanguage } from '../../ui/words/language';

type Props = { pages: Pages<Revision>; say: (row: Revision) => string };

type StepProps = { icon: 'clock' | 'file-text'; state: string; reason: string | null | undefined };

/** What the app writes where nobody has said why. */
const isCode = /^[A-Z]+(_[A-Z]+)+$/;

/** Where something stands, and why, if that says any more. */
export function StateRow({ icon, state, reason }: StepProps) {
  const { language } = useLanguage();
  const why = reason ? businessReason(reason, language) : state;
  return <BusinessFactRow icon={icon} title={state} detail={why === state || isCode.test(why) ? undefined : why} />;
}

/** How something came to what it is, the latest first. */
export function History({ pages, say }: Props) {
  const { t } = useLanguage();
  if (!pages.value?.length) return null;
  return (
    <DetailDisclosure title={t('tolvar.history')} identity="history">
      {pages.value.map(row => (
        <StateRow key={row.revision} icon="clock" state={say(row)} reason={row.reason} />
      ))}
      <PageTurner page={pages} />
    </DetailDisclosure>
  );
}
