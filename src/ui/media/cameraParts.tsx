/*
 * Holds the parts of a camera screen that only draw: the row of steps, the photo to be checked,
 * and the notice shown in place of a picture. None of them keeps state or reports anything back;
 * what they show follows from their props and the language. The wording of the asking screen comes
 * in as a CameraPresentation, which decides how tall the photo may be and whether a card with the
 * product stands below it.
 */
import { Image, StyleSheet, View } from 'react-native';
import { type Texts, textIn } from '../../base/texts';
import { Card } from '../controls/Card';
import { colors } from '../tokens/colors';
import { s } from '../tokens/styles';
import { ZunaIcon } from '../tokens/ZunaIcon';
import { ZunaText } from '../tokens/ZunaText';
import { useLanguage } from '../words/language';
import { presentationText, sharedCopy } from '../words/presentation';

/** What is photographed, in the words of the screen that asks for it. */
export type CameraPresentation = {
  /**
   * 'business' lets the photo grow to 420 and leaves out the card; otherwise it stops at 274,
   * which leaves room for the card.
   */
  readonly layout?: 'business';
  /**
   * ShotCheck doesn't draw the title; it is there for the screen around it.
   */
  readonly title: string;
  /**
   * The title of the card, and so not drawn in the business layout.
   */
  readonly product: string;
  /**
   * Each line is also its own React key in the card, so the same text must not occur twice.
   */
  readonly lines: readonly string[];
};

/**
 * Drawn from left to right in this order. The first text of a row is its React key in every
 * language, so the first texts must differ from each other.
 */
const steps: readonly Texts[] = [
  ['Product', 'Товар', 'Мол', 'Producto', 'Mahsulot'],
  ['Place', 'Место', 'Ҷой', 'Lugar', 'Joy'],
  ['Photo', 'Фото', 'Акс', 'Foto', 'Foto'],
];

/** The way to a photo: it is the last of three steps. */
export function CameraSteps() {
  const { language } = useLanguage();
  return (
    <View style={styles.steps}>
      {steps.map((step, index) => {
        // The mark is fixed to the last entry: with three steps that is index 2. A step added at
        // the end would take the mark over from the photo.
        const current = index === steps.length - 1;
        return (
          <View key={step[0]} aria-current={current ? 'step' : undefined} style={[styles.step, current && styles.current]}>
            <ZunaText style={[styles.stepText, current && styles.currentText]}>{textIn(step, language)}</ZunaText>
          </View>
        );
      })}
    </View>
  );
}

/** The photo just taken, for the person to check. */
export function ShotCheck({ uri, presentation }: { uri: string; presentation?: CameraPresentation | undefined }) {
  const { t } = useLanguage();
  // False also when there is no presentation at all; then the photo gets neither a largest height
  // nor a card, which is why the presentation is tested separately below.
  const business = presentation?.layout === 'business';
  return (
    <>
      <Image
        source={{ uri }}
        resizeMode="contain"
        accessible
        role="img"
        aria-label={t('tolvar.cameraPreview')}
        style={[styles.shot, presentation && (business ? styles.tall : styles.short)]}
      />
      {presentation && !business && (
        <Card title={presentation.product}>
          {presentation.lines.map(line => (
            <ZunaText key={line} style={s.text}>
              {line}
            </ZunaText>
          ))}
        </Card>
      )}
      <ZunaText style={styles.help}>{t('tolvar.cameraPreviewHelp')}</ZunaText>
    </>
  );
}

/**
 * Each row is an icon, the key of a title and the key of a hint, taken apart by position in
 * CameraNotice. `as const` keeps them as exact words, so the type of `why` and the lookups are
 * checked by the compiler.
 */
const notices = {
  askable: ['camera', 'cameraTitle', 'cameraHint'],
  blocked: ['camera', 'cameraTitle', 'cameraBlocked'],
  broken: ['camera', 'cameraBroken', 'cameraBrokenHint'],
  sent: ['image-off', 'photoUnconfirmedTitle', 'photoHint'],
} as const;

/** Says why there is no picture. */
export function CameraNotice({ why }: { why: keyof typeof notices }) {
  const { language } = useLanguage();
  // A title that sharedCopy doesn't have is looked up by presentationText instead. A hint has no
  // such second source, so the key of a new one belongs in sharedCopy.
  const [icon, title, hint] = notices[why];
  return (
    <View style={styles.notice}>
      <View style={styles.disc}>
        <ZunaIcon name={icon} size={32} />
      </View>
      <ZunaText role="heading" style={styles.noticeTitle}>
        {sharedCopy(language, title) ?? presentationText(language, title)}
      </ZunaText>
      <ZunaText style={styles.hint}>{sharedCopy(language, hint)}</ZunaText>
    </View>
  );
}

/**
 * The steps share the width equally through flex: 1, whatever the length of their words; the disc
 * is a circle because its radius of 36 is half its side of 72.
 */
const styles = StyleSheet.create({
  steps: { flexDirection: 'row', gap: 6, marginBottom: 16 },
  step: { flex: 1, borderTopWidth: 4, borderColor: colors.border, paddingTop: 6 },
  current: { borderColor: colors.accent },
  stepText: { fontSize: 13, lineHeight: 18, color: colors.muted },
  currentText: { fontWeight: '600', color: colors.text },
  shot: { flex: 1, minHeight: 180, borderRadius: 16, backgroundColor: colors.pale },
  tall: { maxHeight: 420 },
  short: { maxHeight: 274 },
  help: { fontSize: 14, lineHeight: 20, color: colors.muted, marginTop: 12 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingVertical: 24 },
  disc: {
    width: 72,
    height: 72,
    borderRadius: 36,
    marginBottom: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.pale,
  },
  noticeTitle: { fontSize: 20, lineHeight: 28, fontWeight: '700', textAlign: 'center' },
  hint: { fontSize: 15, lineHeight: 22, color: colors.muted, textAlign: 'center' },
});
