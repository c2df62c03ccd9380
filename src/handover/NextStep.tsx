import type { ComponentProps } from 'react';
import { useWorkVisual } from '../ui/look/work';
import { BusinessPrimaryAction } from '../ui/page/BusinessFrame';
import { WorkPrimaryAction } from '../ui/page/WorkPrimaryAction';

/** The next thing to do, at the foot of the page: a seller's, or that of somebody who carries goods. */
export function NextStep(action: ComponentProps<typeof WorkPrimaryAction>) {
  const Action = useWorkVisual() ? WorkPrimaryAction : BusinessPrimaryAction;
  return <Action {...action} />;
}
