/*
 * Shows the languages as radio rows in a window and asks for a confirmation before one is saved. A
 * press on a row only moves a local mark; the button in the footer hands the marked code to
 * `onConfirm`. Success is not handled here: the parent has to take the list away, while a failure
 * leaves it standing with an alert.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { colors } from '../tokens/colors';
import { s } from '../tokens/styles';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { languageName, presentationText, sharedCopy } from '../words/presentation';
import { IconTile } from './IconTile';
import { Press } from './Press';
import { Window } from './Window';

/** The order of the list, whatever the language. */
const order = ['ru', 'tg', 'uz', 'en', 'es-419'];
/**
 * Codes missing from `order` come first, as they were given, and the known ones follow in the
 * fixed order: ['en', 'fr', 'ru'] becomes ['fr', 'ru', 'en'].
 */
const ordered = (codes: readonly string[]) => [
  ...codes.filter(code => !order.includes(code)),
  ...order.filter(code => codes.includes(code)),
];

type ListProps = {
  language: string;
  languages: readonly string[];
  mode: 'settings' | 'initial';
  disabled: boolean;
  saving: boolean;
  /** Saves a language; fails where that isn't possible. */
  onConfirm: (code: string) => Promise<unknown>;
  onClose: () => void;
};

export function LanguageList({ language, languages, mode, disabled, saving, onConfirm, onClose }: ListProps) {
  // Taken from `language` at mount only, so a later change of that prop doesn't move the mark, and
  // a list mounted anew starts from the current language again.
  const [marked, mark] = useState(language);
  const [failed, setFailed] = useState(false);
  const initial = mode === 'initial';
  // Rows and button rest together, so the mark can't move away from the code that is being saved.
  const inert = disabled || saving;
  // The words follow the current language, not the marked one: marking a row translates nothing
  // yet.
  const confirmLabel = sharedCopy(language, initial ? 'continue' : 'done');
  // An earlier alert goes before the new try starts. The marked code is sent even if it equals the
  // current language, and the catch turns a rejection into the alert.
  const confirm = () => {
    setFailed(false);
    onConfirm(marked).catch(() => setFailed(true));
  };
  const footer = (
    <>
      {failed && (
        <ZunaText role="alert" style={[s.error, styles.failure]}>
          {presentationText(language, 'languageSaveError')}
        </ZunaText>
      )}
      <Press label={confirmLabel} aria-busy={saving} disabled={inert} onPress={confirm} style={[s.button, styles.confirm]}>
        {saving && <ActivityIndicator color={colors.text} />}
        <ZunaText style={s.buttonText}>{confirmLabel}</ZunaText>
      </Press>
    </>
  );
  return (
    <Window
      title={sharedCopy(language, 'languageTitle')}
      closeLabel={initial ? undefined : sharedCopy(language, 'back')}
      closing={!saving}
      onClose={onClose}
      footer={footer}
    >
      {initial && <ZunaText style={styles.hint}>{sharedCopy(language, 'languageHint')}</ZunaText>}
      {ordered(languages).map(code => (
        <Press
          key={code}
          role="radio"
          label={languageName(code)}
          aria-checked={code === marked}
          disabled={inert}
          onPress={() => mark(code)}
          style={[styles.option, code === marked && s.chosen]}
        >
          {initial && <IconTile name="languages" />}
          <ZunaText style={[styles.name, code === marked && styles.strong]}>{languageName(code)}</ZunaText>
          {code === marked && <ZunaIcon name="check" size={22} />}
        </Press>
      ))}
    </Window>
  );
}

const styles = StyleSheet.create({
  hint: { fontSize: 15, lineHeight: 22, color: colors.muted, marginBottom: 12 },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 66,
    paddingHorizontal: 14,
    paddingVertical: 8,
    marginBottom: 8,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  name: { flex: 1, fontSize: 16, lineHeight: 23 },
  strong: { fontWeight: '600' },
  failure: { marginBottom: 8 },
  confirm: { flexDirection: 'row', gap: 10 },
});
