import { type ComponentType, createElement, type PropsWithChildren, type ReactNode } from 'react';
import type { HandoffDesk } from '../../handover';
import type { Basket } from '../../runtime/records/baskets';
import type { OnboardingPerson } from '../../runtime/records/person';
import type { Way } from '../../ui/page/CommerceWorkspace';
import type { Present, Reading } from '../../ui/page/Presence';
import type { Command } from '../../ui/page/useCommand';
import type { ShoppingHeaderProps } from '../kit';
import type { Market } from './market';
import type { useOrder } from './order';
import type { BuyerView, BuyerViewState } from './view';

export type ProfileSection = 'personal' | 'contact' | 'addresses' | 'photo';
/** A place in a buyer's profile: a section of it, or one address. */
export type ProfilePlace = { readonly section?: ProfileSection; readonly address?: string };

/** What stands around a buyer's workspace, and shows what isn't part of it. */
export type BuyerHost = {
  readonly initialShoppingCountry?: string | undefined;
  /** Where the buyer was before the host showed something else. */
  readonly initialBuyerView?: BuyerViewState | undefined;
  /** Shows the buyer's profile, and hands the view back when it is closed. */
  readonly onBuyerProfile?: (view: BuyerViewState, at?: ProfilePlace) => void;
  readonly onBuyerAbout?: () => void;
  readonly buyerLanguageControl?: ReactNode;
  /** Hears that the screens are those of a buyer. */
  readonly onShoppingPresentationChange?: (on: boolean) => void;
  /** Where the device is. */
  readonly shoppingLocation?: { readonly country_code: string; readonly city_id: string; readonly city_name: string } | undefined;
  /** Stands over the home. */
  readonly buyerStartupOffer?: ReactNode;
  /** Leaves the marketplace. */
  readonly exit: () => void;
};

type Read<Value> = Reading & { readonly value: Value | undefined; /** When that was asked for. */ readonly asked: number | undefined; reload(): void };

/** What every tab of a buyer stands on. */
export type BuyerDesk = Omit<Way, 'here'> & {
  readonly present: Present;
  readonly host: BuyerHost;
  readonly tab: string;
  /** The record that the tab shows: an order, or a basket of its own. */
  readonly about: string | undefined;
  /** One at a time, whatever the tab. */
  readonly command: Command;
  /** Nothing can be written right now. */
  readonly disabled: boolean;
  /** How what the market has is read. */
  readonly market: Market;
  readonly view: BuyerView;
  look(change: Partial<BuyerView>): void;
  /** What the tab on view reads of these; the last answers stay. */
  readonly basket: Read<Basket>;
  readonly person: Read<OnboardingPerson>;
  readonly order: ReturnType<typeof useOrder>;
  /** Whether there is such a tab. */
  has(tab: string): boolean;
  /** Opens an order, and again at the next start. */
  openOrder(id: string): void;
  /** Shows the buyer's profile, where this is told. */
  readonly openProfile: ((at?: ProfilePlace) => void) | undefined;
  /** Shows the places of the city: all, or those that are looked for. */
  openPlaces(wanted?: Partial<BuyerView['places']>): void;
  /** What `BuyerPage` draws: the workspace gives it, which alone knows all tabs. */
  readonly Page: ComponentType<BuyerPageProps>;
};

export type BuyerTabProps = { desk: BuyerDesk };

/** As much of it as a hand-over stands on. */
export const handoffDesk = ({ present, command, disabled }: BuyerDesk): HandoffDesk => ({ work: present, command, disabled });

/** What leads on from a page, at its foot. */
export type BuyerAction = {
  readonly title: string;
  readonly disabled?: boolean;
  /** What is still missing for it. */
  readonly why?: string | undefined;
  /** Leads to it. */
  readonly onWhy?: (() => void) | undefined;
  readonly secondary?: boolean;
  readonly onPress: () => void;
};

export type BuyerPageProps = PropsWithChildren<
  BuyerTabProps & {
    reads?: readonly Reading[];
    /** In place of those of the tab's row. */
    title?: string | undefined;
    location?: string | undefined;
    header?: Partial<ShoppingHeaderProps>;
    /** In place of the way to the tab before: out of something on this one. */
    back?: (() => void) | undefined;
    action?: BuyerAction | false | undefined;
    /** Whose headings and main actions the page takes from deep inside it. */
    owners?: readonly string[];
    /** Whether the five places stand at the foot. */
    places?: boolean;
    /** Another view begins at its top. */
    pageKey?: string;
  }
>;

/**
 * The page of a buyer's tab, with all that the workspace puts around it:
 *
 *     export function Basket({ desk }: BuyerTabProps) {
 *       const { basket, command } = desk;
 *       return <BuyerPage desk={desk} reads={[basket]} action={{ title: …, onPress: … }}>…</BuyerPage>;
 *     }
 */
export const BuyerPage = (page: BuyerPageProps) => createElement(page.desk.Page, page);
