import { Button } from '../../ui/controls/Button';
import { useForeground } from '../../ui/hooks/useForeground';
import { Frame } from '../../ui/page/Frame';
import { useLanguage } from '../../ui/words/language';
import type { ScreenProps } from '../../ui/page/place';

export function Settings({ open, back, signOut }: Pick<ScreenProps, 'open' | 'back' | 'signOut'>) {
  const { t } = useLanguage();
  const foreground = useForeground();
  return (
    <Frame title={t('tolvar.business.settings')} back={back} t={t} inactive={!foreground}>
      <Button secondary title={t('tolvar.business.accountSecurity')} onPress={() => open({ name: 'accountSecurity' })} />
      <Button secondary title={t('tolvar.business.logout')} onPress={signOut} />
    </Frame>
  );
}
