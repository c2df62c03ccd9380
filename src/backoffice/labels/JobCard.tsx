/*
 * Draws a print job as one card whose buttons follow the state of the job. JobCard takes the
 * PrintJob made by the hook, shows nothing while that holds no record, and otherwise puts state,
 * progress and warnings above the actions. Prints that are still noted each get a PrintNote,
 * whatever the state, and a READY job gets Delivery for its document. Nothing is kept here: the
 * buttons call methods of the PrintJob, and the next render shows what came of it. Only a reprint
 * goes out through a callback of the owner.
 */
import { Image, StyleSheet } from 'react-native';
import type { PrintPointer } from '../../runtime/printing';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { blockerText } from '../../ui/words/blockers';
import { useLanguage } from '../../ui/words/language';
import { renderedPages } from './prints';
import type { PrintJob } from './usePrintJob';

/**
 * Here `job` is what the hook returns, not the record: the record is `job.job` and may be missing.
 * `disabled` reaches every button of the card, so one running command blocks them together.
 */
type Props = { job: PrintJob; disabled: boolean };

/** A print that may still be under way. */
function PrintNote({ job, note, disabled }: Props & { note: PrintPointer }) {
  // A reference without a known state reads as UNKNOWN. Where the system cannot be followed,
  // checking and cancelling give way to a problem notice, but forgetting stays, so that a note can
  // be dismissed there too.
  const { t } = useLanguage();
  return (
    <Card title={t('labels.systemState')}>
      <Value title={t('labels.state')} value={t(`labels.native.${job.states[note.reference] ?? 'UNKNOWN'}`)} />
      {job.canFollow ? (
        <>
          <Button title={t('labels.checkSystem')} disabled={disabled} onPress={() => job.check(note)} />
          <Button secondary title={t('labels.cancelSystem')} disabled={disabled} onPress={() => job.cancel(note)} />
        </>
      ) : (
        <Notice tone="problem" text={blockerText('SYSTEM_PRINT_STATUS_UNAVAILABLE', t) ?? ''} />
      )}
      <Button secondary title={t('labels.forgetSystem')} disabled={disabled} onPress={() => job.forget(note)} />
    </Card>
  );
}

/** The document on this device: it can be looked at, sent on and printed, once. */
function Delivery({ job, disabled }: Props) {
  // Exporting comes first: preview, share and print appear only once there is a `file`, and the
  // export button then steps back to secondary.
  const { t } = useLanguage();
  // Printing needs `notes` to be there and empty. While they are undefined, `notes?.length !== 0`
  // is true and the button stays disabled, just as it does with one note left.
  const { file, picture, notes, canFollow } = job;
  // The assertion holds because JobCard returns early without a record and is the one that renders
  // this component. Used elsewhere, it would need the same guard.
  const { delivery_allowed, data } = job.job!;
  // Pages are counted from zero. With 3 pages `last` is 2: going back is disabled at page 0, going
  // on at page 2.
  const last = data.plan.pages - 1;
  return (
    <>
      <Notice text={t('labels.actualSize')} />
      <Button secondary={file !== undefined} title={t('labels.export')} disabled={disabled} onPress={job.save} />
      {file && (
        <>
          {canFollow && <Button secondary title={t('labels.pdfPreview')} disabled={disabled} onPress={() => job.look(picture?.page ?? 0)} />}
          <Button secondary title={t('labels.share')} disabled={disabled || !delivery_allowed} onPress={job.share} />
          <Button title={t('labels.print')} disabled={disabled || !delivery_allowed || notes?.length !== 0} onPress={job.print} />
        </>
      )}
      {picture && (
        <>
          <Image source={{ uri: picture.uri }} resizeMode="contain" aria-label={t('labels.pdfPreview')} style={styles.page} />
          <Button secondary title={t('labels.previousPage')} disabled={disabled || !picture.page} onPress={() => job.look(picture.page - 1)} />
          <Button secondary title={t('labels.nextPage')} disabled={disabled || picture.page >= last} onPress={() => job.look(picture.page + 1)} />
        </>
      )}
    </>
  );
}

/** A print job: how far its document is, where it went, and what can be done with it next. */
export function JobCard({ job: print, disabled, onReprint }: Props & { onReprint: (mode: 'SNAPSHOT' | 'CURRENT') => void }) {
  // Hooks have to run in the same order on each render, so this stays above the early return.
  const { t } = useLanguage();
  const { job, notes } = print;
  if (!job) return null;
  // Both lists may be missing or empty. They are wrapped in Boolean below because a bare length of
  // 0 would itself be rendered, which React Native does not allow outside a text. The blockers
  // only bring up a notice; what disables sharing and printing is `delivery_allowed`.
  const { state, data, snapshot_warnings, delivery_blockers } = job;
  // Both states offer the next rendering step and a pause. PAUSED offers only to resume in their
  // place, and a CANCELLED job loses its cancel button but can still be reprinted.
  const renders = state === 'PREPARED' || state === 'RENDERING';
  return (
    <Card title={t('labels.job')}>
      <Value title={t('labels.state')} value={t(`labels.state.${state}`)} />
      <Value title={t('labels.progress')} value={`${renderedPages(job)} / ${data.plan.pages}`} />
      {Boolean(snapshot_warnings?.length) && <Notice tone="problem" text={t('labels.snapshotWarning')} />}
      {Boolean(delivery_blockers?.length) && <Notice tone="problem" text={t('labels.deliveryBlocked')} />}
      {Boolean(notes?.length) && <Notice text={t('labels.printRecovery')} />}
      {notes?.map(note => <PrintNote key={note.reference} job={print} note={note} disabled={disabled} />)}
      {renders && (
        <>
          <Button title={t('labels.renderNext')} disabled={disabled} onPress={print.render} />
          <Button secondary title={t('labels.pause')} disabled={disabled} onPress={() => print.control('pause')} />
        </>
      )}
      {state === 'PAUSED' && <Button title={t('labels.resume')} disabled={disabled} onPress={() => print.control('resume')} />}
      {state === 'READY' && <Delivery job={print} disabled={disabled} />}
      {state !== 'CANCELLED' && <Button secondary title={t('labels.cancel')} disabled={disabled} onPress={() => print.control('cancel')} />}
      {(['SNAPSHOT', 'CURRENT'] as const).map(mode => (
        <Button
          key={mode}
          secondary
          title={t(mode === 'SNAPSHOT' ? 'labels.reprintSnapshot' : 'labels.reprintCurrent')}
          disabled={disabled}
          onPress={() => onReprint(mode)}
        />
      ))}
    </Card>
  );
}

/**
 * An image from a URI has no size of its own in React Native, so a height must be given. With
 * `contain` the whole page fits inside it uncropped.
 */
const styles = StyleSheet.create({ page: { width: '100%', height: 420 } });
