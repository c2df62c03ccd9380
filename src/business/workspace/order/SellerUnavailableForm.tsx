import { useState } from 'react';
import { withOrWithout } from '../../../base/withOrWithout';
import type { PortionLine } from '../../../runtime/records/portions';
import { Button } from '../../../ui/controls/Button';
import { Field } from '../../../ui/controls/Field';
import { Notice } from '../../../ui/controls/Notice';
import { Toggle } from '../../../ui/controls/Toggle';
import { PageWindow } from '../../../ui/page/PageWindow';
import { useLanguage } from '../../../ui/words/language';
import { productName, unavailableReason } from '../../portions';
import { unavailableText } from './texts';

type Props = {
  lines: readonly PortionLine[];
  disabled: boolean;
  onCancel: () => void;
  onConfirm: (reason: string) => void;
};

/** Turns a new order down: which goods are missing, and what else there is to say. */
export function SellerUnavailableForm({ lines, disabled, onCancel, onConfirm }: Props) {
  const { t, language } = useLanguage();
  const [chosen, choose] = useState<readonly string[]>([]);
  const [note, setNote] = useState('');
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
          onChange={isMissing => choose(withOrWithout(chosen, id, isMissing))}
        />
      ))}
      <Field multiline title={unavailableText(language, 'note')} value={note} onChange={setNote} />
      {reason === null && <Notice text={unavailableText(language, 'alert')} />}
    </PageWindow>
  );
}
