import type { PropsWithChildren, ReactNode } from 'react';
import { identity } from '../../../base/ids';
import type { Paper } from '../../../runtime/records/setup';
import { PageTurner } from '../../../ui/business/PageTurner';
import { BusinessActionRow, BusinessForm } from '../../../ui/business/presentation';
import { Button } from '../../../ui/controls/Button';
import { Notice } from '../../../ui/controls/Notice';
import { BusinessPrimaryAction } from '../../../ui/page/BusinessFrame';
import { TabPage, type TabProps } from '../../desk/index';
import { Discard, Overtaken, Unsaved } from '../../../ui/page/unsaved';
import { History, StateRow } from '../History';
import type { AnyPapers } from './usePapers';

type ListProps<Row extends Paper> = TabProps & {
  papers: AnyPapers<Row>;
  /** What such a paper is for. */
  help: string;
  create: string;
  canCreate?: boolean;
  show: (row: Row) => { title: string; detail?: string | null | undefined };
  children?: ReactNode;
};

/** All papers of a kind, and the way to a new one. */
export const PaperList = <Row extends Paper>({ desk, papers, help, create, canCreate = true, show, children }: ListProps<Row>) => (
  <TabPage desk={desk} reads={papers.reads}>
    {children}
    <Notice text={help} />
    {papers.list.value?.map(row => {
      const { title, detail = null } = show(row);
      return <BusinessActionRow key={row.id} icon="file-text" title={title} detail={detail} onPress={() => papers.open(row.id)} />;
    })}
    <PageTurner page={papers.list} />
    <BusinessPrimaryAction intent={identity(desk.work.key)}>
      <Button title={create} disabled={papers.disabled || !canCreate} onPress={papers.start} />
    </BusinessPrimaryAction>
  </TabPage>
);

type Act = { readonly title: string; readonly disabled?: boolean; onPress(): void };

type PageProps<Row extends Paper> = PropsWithChildren<
  TabProps & {
    papers: AnyPapers<Row>;
    say: (state: string | null | undefined) => string;
    /** Saves what is filled in, as long as that can be changed. */
    save?: Act | false | undefined;
    /** What comes next once everything is saved. */
    next?: Act | false | undefined;
    withdraw?: Act | false | undefined;
    /** What stands above the form. */
    intro?: ReactNode;
    /** What the fields are called that are filled in on it. */
    titles?: Readonly<Record<string, string>>;
  }
>;

/** One paper: where it stands, what is filled in on it, and the one thing to do next. */
export function PaperPage<Row extends Paper>({ desk, papers, say, save, next, withdraw, intro, titles, children }: PageProps<Row>) {
  const { paper, draft, revision, disabled, close } = papers;
  const isSaving = save && (draft.edited || !next);
  const action = (isSaving ? save : next) || undefined;
  const isBlocked = disabled || action?.disabled || draft.overtaken;
  return (
    <TabPage
      desk={desk}
      alone
      reads={papers.reads}
      {...(close && { back: () => desk.leave(close) })}
    >
      <Unsaved dirty={draft.edited} waiting={desk.command.busy} stuck={desk.command.pending} register={desk.registerLeaveGuard} discard={draft.reset} />
      {paper && <StateRow icon="file-text" state={say(paper.state)} reason={paper.reason} />}
      {intro}
      <Overtaken draft={draft} disabled={disabled} titles={titles} />
      {save && <BusinessForm title={save.title}>{children}</BusinessForm>}
      <Discard draft={draft} disabled={disabled} />
      {action && (
        <BusinessPrimaryAction intent={identity(papers.id, revision, draft.values)}>
          <Button title={action.title} disabled={isBlocked} onPress={action.onPress} />
        </BusinessPrimaryAction>
      )}
      {withdraw && <Button secondary title={withdraw.title} disabled={disabled || draft.edited} onPress={withdraw.onPress} />}
      <History pages={papers.history} say={({ state }) => say(state)} />
    </TabPage>
  );
}
