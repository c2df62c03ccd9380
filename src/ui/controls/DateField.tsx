import { identity } from '../../base/ids';
import { useKeyed } from '../hooks/useKeyed';
import { useBusinessVisual } from '../look/visual';
import { useLook } from '../look/useLook';
import { businessDateEdit, businessDateInput } from '../words/dates';
import { businessCopy } from '../words/labels';
import { FieldBox, type FieldProps } from './FieldBox';

type Edit = { text: string; typed: boolean };

/** A day or an instant, typed as people write it. The screen holds every keystroke, and the stored form once it can be read. */
export function DateField({ title, value, onChange, date, timeZone, compact, compactLabel, placeholder }: FieldProps) {
  const visual = useBusinessVisual();
  const { words } = useLook();
  const [edit, setEdit] = useKeyed<Edit | undefined>(identity(visual?.identity, date, timeZone), undefined);
  const say = (key: string) => businessCopy(visual?.language ?? 'en', key);
  const read = (text: string) => businessDateEdit(text, date === 'date', timeZone);

  const localTime = date !== 'date' && timeZone;
  const hint = say(date === 'date' || localTime ? 'dateInput' : 'instantInput');
  const format = localTime ? `${hint} HH:mm · ${words.zone(timeZone)}` : hint;
  const issue = read(String(value ?? '')).issue;

  const finish = () => {
    setEdit(undefined);
    if (!edit?.typed) return;
    const { value: stored, issue: unread } = read(edit.text);
    if (!unread && stored !== edit.text) onChange(stored);
  };

  return (
    <FieldBox
      label={compactLabel ?? words.title(title)}
      format={compact ? edit && `${words.title(title)} · ${format}` : format}
      accessibilityHint={hint}
      value={edit ? edit.text : businessDateInput(value)}
      onFocus={() => setEdit({ text: businessDateInput(value), typed: false })}
      onChangeText={text => {
        setEdit({ text, typed: true });
        onChange(text);
      }}
      onBlur={finish}
      issue={issue && say(issue)}
      compact={compact}
      placeholder={placeholder}
    />
  );
}
