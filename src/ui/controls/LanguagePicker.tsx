/*
 * Shows the current language as a compact chip or a full row, and opens the list of languages from
 * it. The picker owns whether the list is open and whether a save is running; the list owns only
 * its mark and its alert. A confirmed code goes through `save` to `onChange`, and the list closes
 * once that succeeds, when it is left, or when the app leaves the front.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useForeground } from '../hooks/useForeground';
import { useOwnedMutation } from '../hooks/useOwnedMutation';
import { colors } from '../tokens/colors';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { languageName, presentationText, sharedCopy } from '../words/presentation';
import { IconTile } from './IconTile';
import { LanguageList } from './LanguageList';
import { Press } from './Press';

type Props = {
  language: string;
  languages: readonly string[];
  /** Stores and shows a language; its failure keeps the list open. */
  onChange: (code: string) => Promise<void>;
  /**
   * Stops both the control and, if the list is already open, its rows and button.
   */
  disabled?: boolean;
  /** "initial" asks a person who has just come, "settings" one who changes something. */
  mode?: 'settings' | 'initial';
  /** Draws the compact control without its frame. */
  iconOnly?: boolean;
  /**
   * `iconOnly` and the short code matter to "compact" alone; `mode` reaches the list from either
   * form.
   */
  presentation?: 'compact' | 'row';
};

export function LanguagePicker({
  language,
  languages,
  onChange,
  disabled = false,
  mode = 'settings',
  iconOnly = false,
  presentation = 'compact',
}: Props) {
  const [open, setOpen] = useState(false);
  // Kept here and not in the list, so a save goes on counting as busy after the list has been
  // closed.
  const saving = useOwnedMutation('language');
  const inFront = useForeground();
  // Set while rendering, so the list is dropped before it is drawn again. The check of `open` is
  // needed: without it each render in the background would set the state and cause another.
  if (open && !inFront) setOpen(false);

  // Closing hangs on the success of `onChange`. A rejection skips it and travels on to the list,
  // whose catch shows the alert.
  const save = (code: string) => saving.run(() => onChange(code).then(() => setOpen(false)));
  // Upper case alone would give "ES-419", too long for the chip; "en" simply becomes "EN".
  const code = language === 'es-419' ? 'ES' : language.toUpperCase();
  // Shared by both forms, so they open and rest alike. During a save the control is disabled too,
  // which keeps the list from being reopened before the save has ended.
  const control = {
    'aria-expanded': open,
    disabled: disabled || saving.busy,
    onPress: () => setOpen(true),
  };
  return (
    <>
      {presentation === 'row' ? (
        <Press {...control} style={styles.row}>
          <IconTile name="languages" />
          <View style={styles.texts}>
            <ZunaText style={styles.rowTitle}>{sharedCopy(language, 'languageTitle')}</ZunaText>
            <ZunaText style={styles.muted}>{languageName(language)}</ZunaText>
          </View>
          <ZunaIcon name="chevron-right" size={20} color={colors.muted} />
        </Press>
      ) : (
        <Press
          {...control}
          label={`${presentationText(language, 'language')} · ${languageName(language)}, ${code}`}
          style={[styles.compact, iconOnly && styles.frameless]}
        >
          <ZunaText style={styles.code}>{code}</ZunaText>
          <ZunaIcon name="chevron-down" size={16} />
        </Press>
      )}
      {open && (
        <LanguageList
          {...{ language, languages, mode, disabled }}
          saving={saving.busy}
          onConfirm={save}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}

/**
 * `frameless` is laid over `compact` and has to undo its border, ground and side padding; the
 * height stays at 44.
 */
const styles = StyleSheet.create({
  compact: {
    marginLeft: 'auto',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: 48,
    minHeight: 44,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.border,
    backgroundColor: colors.surface,
  },
  frameless: {
    minWidth: 56,
    justifyContent: 'flex-end',
    paddingHorizontal: 0,
    borderWidth: 0,
    backgroundColor: 'transparent',
  },
  code: { fontSize: 14, lineHeight: 20, fontWeight: '600' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 82,
    borderBottomWidth: 1,
    borderColor: colors.border,
  },
  texts: { flex: 1, gap: 2 },
  rowTitle: { fontSize: 15, lineHeight: 22, fontWeight: '600' },
  muted: { fontSize: 13, lineHeight: 19, color: colors.muted },
});
