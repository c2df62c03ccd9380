import type { ComponentProps } from 'react';
import { DetailDisclosure } from '../../ui/business/BusinessDetails';
import { useWorkVisual } from '../../ui/look/work';

type Props = ComponentProps<typeof DetailDisclosure> & { when?: boolean };

/** The work app folds away what is done, or seldom needed; elsewhere it just stands there. */
export const Folded = ({ when = true, ...section }: Props) => (useWorkVisual() && when ? <DetailDisclosure {...section} /> : section.children);
