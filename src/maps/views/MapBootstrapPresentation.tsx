/*
 * Shows what keeps a map from opening, and the one button that may help. The status picks a
 * heading, a hint and a button from a table made for the language; the button names the callback
 * to run, which is then looked up among the props. The same content serves as a whole screen or as
 * a small block within another page, depending on `safeArea`. Progress is shown only while
 * checking or installing, and `recovery` follows below the status.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { copy } from '../../base/texts';
import { SafeAreaView } from '../../platform/safeArea';
import { Press } from '../../ui/controls/Press';
import { colors } from '../../ui/tokens/colors';
import { s } from '../../ui/tokens/styles';
import { ZunaIcon } from '../../ui/tokens/ZunaIcon';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { sharedCopy } from '../../ui/words/presentation';
import { territoryCountryName } from '../../ui/words/territories';
import type { GateState, MapBootstrapStatus } from './mapGate';
import { IndeterminateMapProgress, MapInstallNotice } from './MapProgress';

/**
 * Each list gives English, Russian, Tajik, Spanish and Uzbek, in that order. The position alone
 * tells the language, so a new text must keep to it.
 */
const pageText = copy({
  missing: [
    'Download the map and directions together once.',
    'Один раз загрузите карту вместе с маршрутами.',
    'Харита ва масирҳоро як бор якҷоя боргирӣ кунед.',
    'Descarga una sola vez el mapa junto con las indicaciones.',
    'Xarita va yo‘nalishlarni bir marta birga yuklab oling.',
  ],
  download: [
    'Download map and directions',
    'Загрузить карту и маршруты',
    'Боргирии харита ва масирҳо',
    'Descargar mapa e indicaciones',
    'Xaritani yuklab olish',
  ],
  unavailable: [
    'A map for this place is not available yet.',
    'Карты этого места пока нет.',
    'Ҳанӯз харитаи ин ҷой нест.',
    'Aún no hay un mapa de este lugar.',
    'Bu joy xaritasi hozircha yo‘q.',
  ],
  retry: ['Check again', 'Проверить ещё раз', 'Аз нав санҷидан', 'Revisar de nuevo', 'Qayta tekshirish'],
  checkFailed: [
    'The map check could not finish. Check your connection and try again.',
    'Не удалось проверить карту. Проверьте подключение и попробуйте ещё раз.',
    'Санҷиши харита ба охир нарасид. Пайвастшавиро санҷед ва боз кӯшиш кунед.',
    'No se pudo terminar de revisar el mapa. Revisa la conexión e inténtalo de nuevo.',
    'Xaritani tekshirib bo‘lmadi. Ulanishni tekshiring va qayta urinib ko‘ring.',
  ],
});

/**
 * A ready map has no entry here, so the caller must deal with that status first. A status added to
 * `MapBootstrapStatus` makes the table below fail to compile until it gets an entry.
 */
type Closed = Exclude<MapBootstrapStatus, 'ready'>;
type Shown = {
  /** None where the title of the page says it already. */
  readonly heading?: string;
  readonly hint: string;
  /**
   * `press` is the name of a prop and not a function, so the table can be built from the language
   * alone.
   */
  readonly button?: { readonly title: string; readonly press: 'onRetry' | 'onDownload' };
};

/**
 * The callback differs by what went wrong. After `failed` the button starts the download again, as
 * it does for `missing`; after `unavailable` and `checkFailed` it calls `onRetry`, since there is
 * no download to resume.
 */
const shownIn = (language: string): Readonly<Record<Closed, Shown>> => {
  // Checking and installing share these words and differ only in the progress shown beneath them.
  const preparing = { heading: sharedCopy(language, 'mapPreparing'), hint: sharedCopy(language, 'mapHint') };
  const failed = sharedCopy(language, 'mapFailed');
  const reload = sharedCopy(language, 'mapRetry');
  return {
    checking: preparing,
    installing: preparing,
    missing: { hint: pageText(language, 'missing'), button: { title: pageText(language, 'download'), press: 'onDownload' } },
    unavailable: { heading: failed, hint: pageText(language, 'unavailable'), button: { title: reload, press: 'onRetry' } },
    failed: { heading: failed, hint: sharedCopy(language, 'mapRetryHint'), button: { title: reload, press: 'onDownload' } },
    checkFailed: { heading: failed, hint: pageText(language, 'checkFailed'), button: { title: pageText(language, 'retry'), press: 'onRetry' } },
  };
};

/**
 * Takes over the fields of the gate's state but narrows `status`, so that `ready` can't be passed.
 */
type Props = Omit<GateState, 'status'> & {
  status: Closed;
  country: string;
  language: string;
  onRetry: () => void;
  onDownload: () => void;
  /** More that can be done here. */
  recovery?: ReactNode;
  /** Whether it fills the screen; else it stands small where the map will be. */
  safeArea?: boolean;
};

/** What stands in place of a map until it can open. */
export function MapBootstrapPresentation({ country, language, status, phase, progress, recovery, safeArea = true, ...actions }: Props) {
  // Once the other props are taken out, `actions` holds just `onRetry` and `onDownload`, the two
  // names that `press` can have.
  const { heading, hint, button } = shownIn(language)[status];
  // `whole` comes second in the list because the later style wins: it takes away the border and
  // the round corners that the small block keeps. The title changes along with it, from a level 1
  // heading on a screen to level 2 inside a page.
  const page = (
    <View style={[styles.page, safeArea && styles.whole]}>
      <View>
        <ZunaText role="heading" aria-level={safeArea ? 1 : 2} style={safeArea ? s.title : s.heading}>
          {sharedCopy(language, 'mapTitle')}
        </ZunaText>
        <ZunaText style={s.muted}>{territoryCountryName(country, language)}</ZunaText>
      </View>
      <ScrollView tabIndex={0} contentContainerStyle={styles.body}>
        <View testID={`zuna-map-check-${phase}`} style={styles.state}>
          <View style={styles.tile}>
            <ZunaIcon name="map" size={safeArea ? 32 : 24} />
          </View>
          {heading && (
            <ZunaText role="heading" style={[s.heading, styles.centered]}>
              {heading}
            </ZunaText>
          )}
          <ZunaText style={styles.hint}>{hint}</ZunaText>
          {status === 'checking' && <IndeterminateMapProgress label={sharedCopy(language, 'mapLoading')} />}
          {status === 'installing' && <MapInstallNotice language={language} progress={progress} />}
        </View>
        {recovery}
      </ScrollView>
      {button && (
        <Press label={button.title} onPress={actions[button.press]} style={[s.button, !safeArea && s.secondary, styles.button]}>
          <ZunaIcon name="refresh-cw" size={20} />
          <ZunaText style={[s.buttonText, styles.buttonText]}>{button.title}</ZunaText>
        </Press>
      )}
    </View>
  );
  // Only the whole screen is the `main` landmark and keeps clear of the device's edges. As a block
  // it leaves both to the page around it, which would otherwise end up with a second `main`.
  return safeArea ? (
    <SafeAreaView role="main" style={styles.area}>
      {page}
    </SafeAreaView>
  ) : (
    page
  );
}

/**
 * `whole` and `area` both need `flex: 1`: the area fills the screen and the page fills the area,
 * which leaves the scrolling part the room between title and button.
 */
const styles = StyleSheet.create({
  page: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: colors.canvas, borderWidth: 1, borderColor: colors.border },
  whole: { flex: 1, borderRadius: 0, borderWidth: 0 },
  area: { flex: 1, backgroundColor: colors.canvas },
  body: { gap: 12 },
  state: { alignItems: 'center', gap: 8 },
  tile: { padding: 12, borderRadius: 14, backgroundColor: colors.soft },
  centered: { textAlign: 'center' },
  hint: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.muted },
  button: { flexDirection: 'row', gap: 8 },
  buttonText: { flexShrink: 1, textAlign: 'center' },
});
