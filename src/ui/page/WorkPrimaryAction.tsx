import type { ReactElement } from 'react';
import { Button, type ButtonProps } from '../controls/Button';
import {
  BuyerOrderSurfaceContext,
  type OrderSurfacePresentation,
  useBuyerOrderPresentation,
  useBuyerOrderSurface,
} from './orderSurface';

const primary = 'work-primary';

/** Through this a work page offers its strip to its content. */
export const WorkPrimarySurfaceContext = BuyerOrderSurfaceContext;

/** The strip of a work page for its one main action. */
export const useWorkPrimarySurface = (identity: string, enabled: boolean) =>
  useBuyerOrderSurface(identity, [primary], enabled);

type Props = {
  /** A kit button. */
  children: ReactElement<ButtonProps>;
  active?: boolean;
  /** What the press decides on. */
  intent: string;
};

/** Lifts a button into the strip of the work page around, where there is one. */
export function WorkPrimaryAction({ children, active = true, intent }: Props) {
  const { title, disabled = false, onPress } = children.props;
  const action = active ? { title, disabled, onPress: () => onPress?.(), intent } : undefined;
  const lifted = useBuyerOrderPresentation(active ? primary : 'work-inactive', undefined, action);
  return lifted ? null : children;
}

/** That button, as the strip shows it. */
export const WorkPrimaryControl = ({ action }: { action: NonNullable<OrderSurfacePresentation['action']> }) => (
  <Button {...action} />
);
