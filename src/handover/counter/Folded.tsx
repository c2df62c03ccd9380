import type { ComponentProps } from 'react';
import { useWorkVisual } from '../../ui/look/work';
import { WorkMountedDisclosure } from '../../ui/work/parts';

type Props = ComponentProps<typeof WorkMountedDisclosure> & { when?: boolean };

/** The work app folds away what is done, or seldom needed; elsewhere it just stands there. */
export const Folded = ({ when = true, ...section }: Props) =>
  useWorkVisual() && when ? <WorkMountedDisclosure {...section} /> : section.children;
