/*
 * Edits a stored date as text. While the field has focus it shows a draft; at rest it shows the
 * stored value in its written form. Each change goes to the screen at once, read if possible and
 * as typed if not, so nothing is lost on blur.
 */
import { identity } from '../../base/ids';
import { useKeyed } from '../hooks/useKeyed';
import { useBusinessVisual } from '../look/visual';
import { useLook } from '../look/useLook';
import { businessDateEdit, businessDateInput, businessZoneLabel } from '../words/dates';
import { businessCopy } from '../words/labels';
import { useLanguage } from '../words/language';
import { FieldBox, type FieldProps } from './FieldBox';

/** A day or an instant, typed as people write it. The screen holds the stored form as soon as it can be read, and until then what was typed. */
export function DateField({ title, value, onChange, date, timeZone, compact, compactLabel, placeholder }: FieldProps) {
  const visual = useBusinessVisual();
  const { words } = useLook();
  // Undefined means at rest, and an empty string is a draft that was cleared. Another zone or kind
  // of date drops the draft, which was written for the old one.
  const [edit, setEdit] = useKeyed<string | undefined>(identity(visual?.identity, date, timeZone), undefined);
  const { language } = useLanguage();
  const say = (key: string) => businessCopy(language, key);
  const read = (text: string) => businessDateEdit(text, date === 'date', timeZone);

  const localTime = date !== 'date' && timeZone;
  const hint = say(date === 'date' || localTime ? 'dateInput' : 'instantInput');
  const format = localTime ? `${hint} ${say('timeInput')} · ${businessZoneLabel(timeZone, language)}` : hint;
  // Judged by what the screen holds, not by the draft, so 31.02.2024 is still reported after the
  // field is left.
  const issue = read(String(value ?? '')).issue;

  return (
    <FieldBox
      label={compactLabel ?? words.title(title)}
      format={compact ? edit !== undefined && `${words.title(title)} · ${format}` : format}
      accessibilityHint={hint}
      value={edit ?? businessDateInput(value, timeZone)}
      onFocus={() => setEdit(businessDateInput(value, timeZone))}
      onChangeText={text => {
        setEdit(text);
        const typed = read(text);
        // In Asia/Tashkent "05.03.2024 10:20" goes out as 2024-03-05T05:20:00Z, but "05.03.2024
        // 10:2" as it stands.
        onChange(typed.issue ? text : typed.value);
      }}
      onBlur={() => setEdit(undefined)}
      issue={issue && say(issue)}
      compact={compact}
      placeholder={placeholder}
    />
  );
}
