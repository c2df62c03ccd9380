/*
 * Draws one of two views of the chosen labels. With a layout check it shows the counts, paper size
 * and orientation, and its button calls onPrepare; without one it shows an empty state whose
 * button leads back through onBack. It keeps no state of its own: check, template and both
 * callbacks come from the caller, and language and look come from hooks.
 */
import { View } from 'react-native';
import type { LabelLayoutCheck, LabelTemplate } from '../../runtime/records/labels';
import { BusinessEmptyState } from '../../ui/business/presentation';
import { Button } from '../../ui/controls/Button';
import { Card } from '../../ui/controls/Card';
import { Notice } from '../../ui/controls/Notice';
import { Value } from '../../ui/controls/Value';
import { b } from '../../ui/look/business';
import { useIsPlain } from '../../ui/look/useLook';
import { BusinessPrimaryAction } from '../../ui/page/BusinessFrame';
import { ZunaText } from '../../ui/tokens/ZunaText';
import { zunaBusinessMessage } from '../../ui/words/businessMessage';
import { useLanguage } from '../../ui/words/language';
import { shoppingUnit } from '../../ui/words/units';
import { labelPresentationText } from './texts';

const LabelFact = ({ title, value }: { title: string; value: string }) => (
  <View>
    <ZunaText style={b.label}>{title}</ZunaText>
    <ZunaText style={b.strong}>{value}</ZunaText>
  </View>
);

type Props = {
  /**
   * Its presence alone decides which view is drawn; undefined gives the empty one.
   */
  check: LabelLayoutCheck | undefined;
  /**
   * Read only in the empty view; once there is a check, the facts come from that instead.
   */
  template: LabelTemplate | undefined;
  /**
   * Holds back the prepare button only. The button that leads back stays usable.
   */
  disabled: boolean;
  onPrepare: () => void;
  onBack: () => void;
};

/** What the chosen labels come to on paper, before anything is printed. */
export function PreviewTab({ check, template, disabled, onPrepare, onBack }: Props) {
  // Both hooks run before the early return below, because React needs the same hooks in the same
  // order on every render.
  const { t, language } = useLanguage();
  const isPlain = useIsPlain();
  if (check) {
    const { pages, labels, empty_slots, page_width_mm, page_height_mm, orientation } = check;
    return (
      <>
        <Card title={t('labels.preview')}>
          <Value title={t('labels.pages')} value={pages} />
          <Value title={t('labels.labelCount')} value={labels} />
          <Value title={t('labels.emptySlots')} value={empty_slots} />
          <Value title={t('labels.paperSize')} value={`${page_width_mm} × ${page_height_mm} ${shoppingUnit('mm', language)}`} />
          <Value title={t('labels.orientation')} value={t(`labels.orientation.${orientation}`)} />
        </Card>
        <Notice text={t('labels.actualSize')} />
        <BusinessPrimaryAction>
          <Button title={t('labels.prepare')} disabled={disabled} onPress={onPrepare} />
        </BusinessPrimaryAction>
      </>
    );
  }
  // Without a template this stays undefined and its data is never touched. A page of 'A4' looks up
  // 'labels.page.A4'.
  const page = template && t(`labels.page.${String(template.data['page'])}`);
  const say = (key: string) => zunaBusinessMessage(language, key);
  return (
    <>
      {!isPlain && <ZunaText style={b.status}>{labelPresentationText(language, 'unprepared')}</ZunaText>}
      <BusinessEmptyState icon="file-text" title={say('previewTitle')} detail={say('previewHelp')} />
      {!isPlain && (
        <>
          <LabelFact
            title={labelPresentationText(language, 'template')}
            value={template ? `${String(template.data['name'])} · ${page}` : t('tolvar.unknown')}
          />
          <LabelFact title={labelPresentationText(language, 'pages')} value={labelPresentationText(language, 'uncounted')} />
        </>
      )}
      <BusinessPrimaryAction>
        <Button title={say('backLabels')} onPress={onBack} />
      </BusinessPrimaryAction>
    </>
  );
}
