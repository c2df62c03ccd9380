/*
 * Lists the tools that open in a business context as compact rows, in the sequence that `toolsOf`
 * gives. The screen name is both the key of a row and what `open` receives, so it must be unique.
 */
import type { OperationsContext } from '../../runtime/records';
import { BusinessActionRow } from '../../ui/business/presentation';
import { useLanguage } from '../../ui/words/language';
import { businessRefinementText } from '../../ui/words/refinementText';
import { toolsOf } from './tools';

type Props = { context: OperationsContext; open: (screen: string) => void };

export function Tools({ context, open }: Props) {
  const { language, t } = useLanguage();
  return toolsOf(context).map(({ screen, title, detail, icon }) => (
    <BusinessActionRow
      compact
      key={screen}
      icon={icon}
      title={t(title)}
      detail={businessRefinementText(language, detail)}
      onPress={() => open(screen)}
    />
  ));
}
