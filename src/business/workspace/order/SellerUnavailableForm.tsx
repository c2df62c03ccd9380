/*
 * Asks the seller which goods are missing and takes a note, then makes one reason text of both.
 * The form keeps no state: each change hands a whole new Unavailable to onSay, and the owner
 * passes it back as said. unavailableReason decides whether enough was said, and its null blocks
 * confirming.
 */
import { withOrWithout } from '../../../base/withOrWithout';
import type { PortionLine } from '../../../runtime/records/portions';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { PageWindow } from '../../../ui/page/PageWindow';
import { useLanguage } from '../../../ui/words/language';
import { productName } from '../../../ui/business/goods';
import { unavailableReason } from '../../portions';
import { unavailableText } from './texts';

/** Which goods are missing, and what else there is to say. */
export type Unavailable = { readonly chosen: readonly string[]; readonly note: string };

type Props = {
  said: Unavailable;
  onSay: (said: Unavailable) => void;
  lines: readonly PortionLine[];
  disabled: boolean;
  onCancel: () => void;
  /**
   * Called only with a reason that is not null.
   */
  onConfirm: (reason: string) => void;
};

/** Turns a new order down. */
export function SellerUnavailableForm({ said, onSay, lines, disabled, onCancel, onConfirm }: Props) {
  const { t, language } = useLanguage();
  // The note is kept as it is, while chosen goods are narrowed to lines that still exist: with 'a'
  // and 'b' chosen and only 'b' left, chosen is ['b']. The next toggle builds on that narrowed
  // list, so the lost id then leaves the draft as well.
  const { note } = said;
  // The order may have changed since.
  const chosen = said.chosen.filter(id => lines.some(line => line.id === id));
  // A null does three things: it disables the confirm button, stops its onPress, and shows the
  // alert. The check in onPress also narrows the type to string for onConfirm.
  const reason = unavailableReason(lines, chosen, note);
  return (
    <PageWindow
      title={unavailableText(language, 'title')}
      closeLabel={t('tolvar.back')}
      closing={!disabled}
      onClose={onCancel}
      footer={
        <>
          <Button title={unavailableText(language, 'confirm')} disabled={disabled || reason === null} onPress={() => reason !== null && onConfirm(reason)} />
          <Button secondary title={unavailableText(language, 'cancel')} disabled={disabled} onPress={onCancel} />
        </>
      }
    >
      <Notice text={unavailableText(language, 'help')} />
      {lines.map(({ id, snapshot }) => (
        <Toggle
          key={id}
          title={productName(snapshot.snapshot, language, t)}
          value={chosen.includes(id)}
          disabled={disabled}
          onChange={isMissing => onSay({ ...said, chosen: withOrWithout(chosen, id, isMissing) })}
        />
      ))}
      <Field
        multiline
        title={unavailableText(language, 'note')}
        placeholder={unavailableText(language, 'read')}
        value={note}
        onChange={text => onSay({ ...said, note: text })}
      />
      {reason === null && <Notice tone="problem" text={unavailableText(language, 'alert')} />}
    </PageWindow>
  );
}
