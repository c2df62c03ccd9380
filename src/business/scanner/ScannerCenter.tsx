/*
 * Runs the scanning screen: a mode is chosen among the permitted ones, codes arrive from the
 * camera or the keyboard, and the rows they give can be counted, removed or sent on for review.
 * The draft from useScanner owns the rows, while counts that are typed but not yet applied are
 * held apart by useTypedCounts. Those have to be taken over into the draft before review, or the
 * next screen would get the old numbers. What goes wrong in a step is collected in one place and
 * shown by the frame.
 */
import { useState } from 'react';
import { identity } from '../../base/ids';
import { monotonicNow } from '../../platform/clock';
import { codeFormats } from '../../platform/seenCode';
import type { ScanBinding, ScanMode } from '../../runtime/records/scans';
import { scanModePermissions } from '../../runtime/rights';
import { scanModes } from '../../runtime/scannerDraft';
import type { ScanWish } from '../../runtime/scannerDraft';
import { BusinessDetails } from '../../ui/business/BusinessDetails';
import { BusinessActionRow, BusinessEmptyState, BusinessSelect, BusinessSelectField } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Field } from '../../ui/controls/Field';
import { Hidden } from '../../ui/controls/Hidden';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { useKeyed } from '../../ui/hooks/useKeyed';
import { useOwner } from '../../ui/hooks/useOwner';
import { b } from '../../ui/look/business';
import { CodeCamera } from '../../ui/media/CodeCamera';
import { BusinessAdvanced, BusinessFrame, BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { reviewed, type ScreenProps } from '../../ui/page/place';
import { SyncNotice } from '../../ui/page/SyncNotice';
import { useWorkplace } from '../../ui/page/Workplace';
import { WorkplaceChoice } from '../../ui/page/WorkplaceChoice';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { businessLayoutText } from '../../ui/words/layoutText';
import { businessReviewText } from '../../ui/words/reviewText';
import { CodeProposals } from './CodeProposals';
import { barcodeTypes, canReview, typedSymbologies } from './modes';
import { PlaceCard } from './PlaceCard';
import { ScanLine } from './ScanLine';
import { useLostScans } from './useLostScans';
import { useScanner } from './useScanner';
import { useTypedCode } from './useTypedCode';
import { useTypedCounts } from './useTypedCounts';

/** Reads codes for one purpose, and hands what they stand for to where that is done. */
export function ScannerCenter({ place, go, back }: ScreenProps) {
  const work = useWorkplace();
  useLostScans(work);
  const { t, language, context, business, actor } = work;
  const { mobileSessionScope } = useOwner();
  // The order of scanModes is kept, so the first permitted mode in it becomes the default.
  const allowed = scanModes.filter(each => work.can(scanModePermissions[each]));
  // Coming back from a review, the mode of the scanned rows is the starting one.
  const [chosen, choose] = useKeyed<ScanMode | undefined>(work.key, place.scanned?.binding.mode);
  // The last fallback just gives mode a value when nothing is permitted; isAllowed is then false
  // and the scanning part is not drawn.
  const mode = chosen ?? allowed[0] ?? 'CATALOG';
  const isAllowed = context !== undefined && allowed.includes(mode);
  const session = mobileSessionScope();
  // The binding ties the draft to session, member, business, membership revision and mode. Without
  // a permission, a context or a session there is none, and the hooks below are given undefined.
  const binding: ScanBinding | undefined =
    isAllowed && session
      ? { app: 'BUSINESS', session, actor, business, membershipRevision: context.membership_revision ?? undefined, mode }
      : undefined;
  const [looking, look] = useState(false);
  // Keeps the code field open once there are rows; on an empty list the field is shown regardless.
  const [writing, write] = useState(false);
  const { text, code, type, entered } = useTypedCode();
  const [symbology, setSymbology] = useState<string>('EAN13');
  // Keyed by workplace and mode, so an error from one mode is not shown in another.
  const [trouble, tell] = useKeyed<unknown>(identity(work.key, mode), undefined);
  // The callback closes the camera, shows the refusal and refreshes the workplace, so that the
  // permitted modes can be worked out again.
  const { draft, rows, busy, error, publicLocation } = useScanner(work, binding, () => {
    look(false);
    tell('BUSINESS_PERMISSION_DENIED');
    work.refresh();
  });
  // The step is already running when it gets here. Clearing the old error first is still sound,
  // because a rejection is delivered later and so is not wiped out.
  const attempt = (step: Promise<void>) => {
    tell(undefined);
    step.catch(tell);
  };
  const counts = useTypedCounts(work, binding, draft, rows);
  const readCode = async (wish: ScanWish) => {
    // A count that cannot be taken over is reported, but the code is read all the same. Review is
    // stricter and stops there.
    await counts.takeOver().catch(tell);
    await draft.scan(code, symbology, monotonicNow(), wish);
  };
  const read = (wish: ScanWish) => attempt(readCode(wish));
  // The code of this render is what gets read, so calling entered first does not change it.
  // Opening the field beforehand matters for the first code: once its row arrives the list is no
  // longer empty, and the field would vanish between two entries.
  const enter = () => {
    if (!code) return;
    write(true);
    entered();
    read('typed');
  };
  const review = async () => {
    // A failure here rejects the whole step, so nobody moves on to review with counts that were
    // not taken over.
    await counts.takeOver();
    const bound = draft.currentBinding();
    // Rows and binding are read from the draft after the takeover, as the rows of this render may
    // still show the old counts. Without a binding the screen stays where it is.
    if (bound) go(reviewed(place, { rows: draft.state.rows, binding: bound }));
  };

  const frame = work.frame(undefined);
  const isEmpty = rows.length === 0;
  const modeName = t(`scan.mode.${mode}`);
  // This element has two homes: at the top while there are no rows, and among the advanced options
  // afterwards.
  const choice = (
    <BusinessSelect
      title={modeName}
      placeholder={modeName}
      identity={work.key}
      enabled={!busy}
      value={mode}
      options={allowed.map(each => ({ value: each, label: t(`scan.mode.${each}`) }))}
      onChange={choose}
    />
  );
  // This button is the main action while the list is empty. With rows present, review takes that
  // place and the camera moves to a compact row.
  const camera = <Button title={t(looking ? 'scan.cameraOff' : 'scan.camera')} onPress={() => look(!looking)} />;
  // The camera runs while it is switched on and the workplace is active. What it sees goes
  // straight to the draft, without taking over typed counts first. The wish 'another' is offered
  // outside the catalogue mode once there are rows, and review opens when canReview accepts the
  // rows for the mode.
  return (
    <BusinessFrame
      {...frame}
      busy={frame.busy || busy}
      error={trouble ?? error ?? frame.error}
      title={isEmpty ? zunaBusinessMessage(language, 'scannerTitle') : businessLayoutText(language, 'scannerReview')}
      summary={isEmpty ? undefined : mode === 'CATALOG' ? businessReviewText(language, 'catalogueMode') : modeName}
      pageKey={identity(work.key, mode)}
      actionIdentity={identity(mode, rows, looking)}
      back={back}
    >
      <SyncNotice state={work.sync} />
      {context && !allowed.length && <Notice tone="problem" text={t('tolvar.denied')} />}
      {isAllowed && (
        <>
          {isEmpty && choice}
          {looking && work.active && (
            <CodeCamera formats={codeFormats} onCode={(seen, format) => void draft.scan(seen, barcodeTypes[format], monotonicNow()).catch(tell)} />
          )}
          {isEmpty && !looking && (
            <BusinessEmptyState
              icon="camera"
              title={zunaBusinessMessage(language, 'cameraOff')}
              detail={zunaBusinessMessage(language, 'cameraHelp')}
            />
          )}
          {publicLocation && <PlaceCard place={publicLocation} onClose={() => draft.clearPublicLocation()} />}
          {mode === 'CATALOG' && rows.some(({ status }) => status === 'UNKNOWN') && (
            <ZunaText style={b.status}>{businessReviewText(language, 'defineProduct')}</ZunaText>
          )}
          {rows.map(row => (
            <ScanLine
              key={row.key}
              row={row}
              mode={mode}
              disabled={busy}
              typed={counts.of(row)}
              onType={quantity => counts.type(row, quantity)}
              onApply={() => attempt(counts.takeOver())}
              onRemove={() => {
                // The typed count goes before the row does, so none is left over for a row that is
                // gone.
                counts.drop(row);
                attempt(draft.remove(row.key));
              }}
            />
          ))}
          <Hidden when={!isEmpty && !writing}>
            <Field title={t('scan.code')} value={text} onChange={type} onEnter={enter} />
            <BusinessSelectField
              title={t('scan.type')}
              placeholder={symbology}
              value={symbology}
              options={typedSymbologies.map(each => ({ value: each, label: each }))}
              onChange={setSymbology}
            />
            <Button secondary title={t('scan.resolve')} disabled={!code || busy} onPress={() => read('typed')} />
            {mode !== 'CATALOG' && !isEmpty && (
              <Button secondary title={t('scan.another')} disabled={!code || busy} onPress={() => read('another')} />
            )}
          </Hidden>
          {isEmpty ? (
            <BusinessPrimaryAction>{camera}</BusinessPrimaryAction>
          ) : (
            <>
              <BusinessActionRow
                compact
                icon="camera"
                title={looking ? t('scan.cameraOff') : businessReviewText(language, 'scanAgain')}
                onPress={() => look(!looking)}
              />
              <BusinessActionRow compact icon="scan-line" title={t('scan.manual')} onPress={() => write(!writing)} />
              <BusinessActionRow compact icon="trash2" title={businessReviewText(language, 'clearScans')} disabled={busy} onPress={() => {
                // All typed counts are dropped along with the rows, so a later takeover does not
                // bring up counts from the cleared list.
                counts.dropAll();
                attempt(draft.clear());
              }} />
              <BusinessPrimaryAction intent={identity(mode, rows)}>
                <Button
                  title={mode === 'CATALOG' ? businessReviewText(language, 'reviewProducts') : t('scan.review')}
                  disabled={busy || !canReview(mode, rows)}
                  onPress={() => attempt(review())}
                />
              </BusinessPrimaryAction>
            </>
          )}
        </>
      )}
      <BusinessAdvanced>
        <WorkplaceChoice work={work} pointTitle={t('tolvar.point')} disabled={busy} />
        {isAllowed && !isEmpty && (
          <Card>
            {choice}
            <Value userText title={t('scan.rows')} value={rows.length} />
            <Notice text={t('scan.resumeReview')} />
            <Button secondary title={t('scan.undo')} disabled={busy} onPress={() => attempt(draft.undo())} />
          </Card>
        )}
        {context && work.can('codes_manage') && <CodeProposals work={work} />}
        <BusinessDetails title={zunaBusinessMessage(language, 'scannerAbout')} identity={mode}>
          <Notice text={t('scan.draftOnly')} />
          <Notice text={t(`scan.help.${mode}`)} />
        </BusinessDetails>
      </BusinessAdvanced>
    </BusinessFrame>
  );
}
