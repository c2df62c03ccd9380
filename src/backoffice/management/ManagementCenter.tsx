import { identity } from '../../base/ids';
import { BusinessActionRow, BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Hidden } from '../../ui/controls/Hidden';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import type { ScreenProps } from '../../ui/page/place';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { useCommand } from '../../ui/page/useCommand';
import { useCurrency } from '../../ui/page/useCurrency';
import { useWorkplace } from '../../ui/page/Workplace';
import { WorkplaceChoice } from '../../ui/page/WorkplaceChoice';
import type { IconName } from '../../ui/tokens/zunaIcons';
import { useLanguage } from '../../ui/words/language';
import { type Draft, draftOf, type EntryKind, isWritable } from './entry';
import { EntryForm } from './EntryForm';
import { Journal, tabWords } from './Journal';
import { Report } from './Report';
import { dayOf } from './statement';
import { managementText, type ManagementWord } from './texts';
import { useEntry } from './useEntry';
import { useJournal } from './useJournal';

/** What can be added by itself; the other kinds are about a debt or a credit, and begin there. */
const addable: readonly (readonly [EntryKind, IconName])[] = [
  ['COST_BASIS', 'package'],
  ['EXPENSE', 'receipt-text'],
  ['PAYABLE', 'wallet'],
  ['CAPITAL_IN', 'plus'],
  ['CAPITAL_OUT', 'minus'],
  ['ACCOUNT_TRANSFER', 'arrow-right'],
  ['SALE_CREDIT', 'shopping-bag'],
];

type View = 'journal' | 'add' | 'report';

/** Stands in the place of the accounts for whoever may not see them. */
function Denied({ business, onBack }: { business: string; onBack: () => void }) {
  const { t, language } = useLanguage();
  const say = (key: ManagementWord) => managementText(language, key);
  if (useIsPlain()) return <Notice tone="problem" text={t('mg.denied')} />;
  return (
    <>
      <BusinessEmptyState icon="lock-keyhole" title={say('deniedTitle')} detail={say('deniedHint')} />
      <Value userText title={say('businessLabel')} value={business} />
      <Value title={say('section')} value={say('sectionTitle')} />
      <BusinessPrimaryAction>
        <Button title={say('tools')} onPress={onBack} />
      </BusinessPrimaryAction>
    </>
  );
}

/** The accounts of a business: what was recorded, who owes whom, and what a period has brought. */
export function ManagementCenter({ back }: ScreenProps) {
  const work = useWorkplace();
  const { t, language, context, point, pointId } = work;
  const scope = identity(work.key, pointId);
  const allowed = context !== undefined && !work.assisted && work.can('accounting_view');
  const command = useCommand(scope, work, work.refresh);
  const disabled = command.busy || command.pending;
  const [view, look] = useKeyed<View>(scope, 'journal');
  const lists = useJournal(scope, work, allowed);
  const { tab, show, rows } = lists;
  const currency = useCurrency(work, rows.value);
  const entry = useEntry(scope, work, command, lists, currency, kind => {
    // The money that goes back is recorded beside it.
    if (kind === 'SALE_CREDIT') show('entries');
  });
  const { draft } = entry;

  const say = (key: ManagementWord) => managementText(language, key);
  const write = (next: Draft) => {
    entry.open(next);
    look('journal');
  };
  const begin = (kind: EntryKind) => {
    if (kind !== 'SALE_CREDIT') return write(draftOf(kind, kind === 'EXPENSE' ? { scope: 'PERIOD', ...dayOf(work.now()) } : {}));
    // A sale is chosen, not typed.
    look('journal');
    show('SALES');
  };
  const act = () => (tab === 'entries' ? look('add') : tab === 'PAYABLE' ? begin('PAYABLE') : work.refresh());
  const step = () => {
    if (draft) return entry.hide();
    if (view !== 'journal') return look('journal');
    return tab === 'entries' ? back() : show('entries');
  };

  const where = [point?.market_name, point?.label].filter(Boolean).join(' · ') || t('mg.allBusiness');
  if (allowed && view === 'report') return <Report work={work} currency={currency} summary={where} back={() => look('journal')} />;

  const title = draft ? t(`mg.${draft.kind}`) : view === 'add' ? say('addEntry') : say(tabWords[tab].title);
  return (
    <BusinessFrame
      {...work.frame(command, rows)}
      title={allowed ? title : t('mg.title')}
      summary={[context?.name, where].filter(Boolean).join(' · ')}
      pageKey={identity(scope, tab, view, draft?.kind)}
      back={step}
    >
      <SyncNotice state={work.sync} />
      {context && !allowed && <Denied business={context.name} onBack={back} />}
      {entry.receipt && view === 'journal' && <Notice tone="success" text={t('mg.recorded')} />}
      {draft ? (
        <Hidden when={command.pending}>
          <EntryForm key={draft.kind} work={work} entry={entry} draft={draft} disabled={disabled} />
        </Hidden>
      ) : allowed && view === 'add' ? (
        addable
          .filter(([kind]) => isWritable(kind, work))
          .map(([kind, icon]) => (
            <BusinessActionRow key={kind} compact icon={icon} title={t(`mg.${kind}`)} disabled={disabled} onPress={() => begin(kind)} />
          ))
      ) : (
        allowed && (
          <Journal
            work={work}
            lists={lists}
            mayWrite={work.can('accounting_manage')}
            disabled={disabled}
            isOld={command.outdates(rows)}
            onWrite={write}
            onAct={act}
            onReport={() => look('report')}
            recorded={entry.receipt?.entry_id}
          />
        )
      )}
      <BusinessAdvanced>
        <Notice text={t('mg.boundary')} />
        <Notice text={t('mg.unknownCosts')} />
        <WorkplaceChoice work={work} pointTitle={t('tolvar.point')} wide={t('mg.allBusiness')} disabled={command.busy} />
      </BusinessAdvanced>
    </BusinessFrame>
  );
}
