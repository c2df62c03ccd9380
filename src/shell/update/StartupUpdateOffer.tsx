import { createContext, use, useEffect, useState, useSyncExternalStore } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { copy } from '../../base/texts';
import { openLink } from '../../platform/links';
import { startupUpdateSession as session } from '../../session/update';
import { Overlay } from '../../ui/controls/Overlay';
import { useForeground } from '../../ui/hooks/useForeground';
import { ZunaText } from '../../ui/tokens/ZunaText';

/** Where a screen provides true, no offer below it is shown. */
export const StartupUpdateSuppressed = createContext(false);

const say = copy({
  title: ['Update available', 'Доступно обновление', 'Навсозӣ дастрас аст', 'Actualización disponible', 'Yangilanish mavjud'],
  body: [
    'A new version is ready. Download the APK and confirm installation on your phone.',
    'Готова новая версия. Скачайте APK и подтвердите установку на телефоне.',
    'Версияи нав тайёр аст. APK-ро боргирӣ кунед ва насбро дар телефон тасдиқ намоед.',
    'Hay una versión nueva. Descarga el APK y confirma la instalación en tu teléfono.',
    'Yangi versiya tayyor. APK faylini yuklab oling va telefonda o‘rnatishni tasdiqlang.',
  ],
  update: ['Update', 'Обновить', 'Нав кардан', 'Actualizar', 'Yangilash'],
  later: ['Later', 'Позже', 'Дертар', 'Más tarde', 'Keyinroq'],
  failed: [
    'Could not open the download. Try again or choose Later.',
    'Не удалось открыть загрузку. Повторите попытку или нажмите «Позже».',
    'Боргирӣ кушода нашуд. Бори дигар кӯшиш кунед ё «Дертар»-ро интихоб намоед.',
    'No se pudo abrir la descarga. Inténtalo de nuevo o elige “Más tarde”.',
    'Yuklab olish ochilmadi. Qayta urinib ko‘ring yoki «Keyinroq»ni tanlang.',
  ],
});

const calmFor = 1200;

/** Offers the newer release that the start-up check found, once the screen has stood still for a moment. */
export function StartupUpdateOffer({ language, allowed }: { language: string; allowed: boolean }) {
  const [own] = useState(() => ({}));
  const foreground = useForeground();
  const mayShow = allowed && foreground && !use(StartupUpdateSuppressed);
  const candidate = useSyncExternalStore(session.subscribe, () => session.candidate);
  const held = useSyncExternalStore(session.subscribe, () => session.isVisible(own, mayShow));
  const [shown, setShown] = useState(false);
  const [opening, setOpening] = useState(false);
  const [failed, setFailed] = useState(false);

  useEffect(() => {
    if (!mayShow || !candidate) return undefined;
    const timer = setTimeout(() => setShown(session.claim(own)), calmFor);
    return () => {
      clearTimeout(timer);
      setShown(false);
      session.release(own);
    };
  }, [own, mayShow, candidate]);

  if (!shown || !held || !candidate) return null;

  async function update(url: string) {
    setOpening(true);
    setFailed(false);
    try {
      await openLink(url);
      session.dismiss();
    } catch {
      setFailed(true);
    }
    setOpening(false);
  }

  return (
    <Overlay aria-label={say(language, 'title')} transparent animationType="fade" onClose={() => session.dismiss()}>
      <View style={styles.dim}>
        <View style={styles.card}>
          <ZunaText role="heading" style={styles.title}>
            {say(language, 'title')}
          </ZunaText>
          <ZunaText style={styles.version}>{candidate.versionName}</ZunaText>
          <ZunaText style={styles.body}>{say(language, 'body')}</ZunaText>
          {failed && (
            <ZunaText role="alert" style={styles.failed}>
              {say(language, 'failed')}
            </ZunaText>
          )}
          <Pressable
            role="button"
            aria-busy={opening}
            disabled={opening}
            onPress={() => void update(candidate.url)}
            style={[styles.update, opening && styles.opening]}
          >
            <ZunaText style={styles.updateText}>{say(language, 'update')}</ZunaText>
          </Pressable>
          <Pressable role="button" onPress={() => session.dismiss()} style={styles.later}>
            <ZunaText style={styles.laterText}>{say(language, 'later')}</ZunaText>
          </Pressable>
        </View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  dim: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 20, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  card: { width: '100%', maxWidth: 440, gap: 10, padding: 24, borderRadius: 16, backgroundColor: '#FFFFFF' },
  title: { fontSize: 21, lineHeight: 28, fontWeight: '700', color: '#102A20' },
  version: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: '#256A48' },
  body: { fontSize: 15, lineHeight: 22, color: '#33483E' },
  failed: { fontSize: 14, lineHeight: 20, color: '#A32121' },
  update: {
    minHeight: 52,
    marginTop: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '#008347',
  },
  opening: { opacity: 0.6 },
  updateText: { fontSize: 16, lineHeight: 23, fontWeight: '700', color: '#FFFFFF' },
  later: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  laterText: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: '#256A48' },
});
