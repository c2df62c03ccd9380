import type { Schema } from '../../src/base/schema';
import type { Language, Texts } from '../../src/base/texts';
import type { Reader } from '../market/businesses';
import type { Operation } from '../operation';
import type { Body } from '../router';
import type { World } from '../world';

/** What a business writes down, and hands in when it is ready. Whoever may decide on it does. */
export type Paper = {
  readonly id: string;
  readonly business_id: string;
  readonly state: string;
  readonly reason: string | null;
  readonly current_revision: number;
  readonly data: Body;
  /** In which whoever handed it in is answered. */
  readonly language?: Language;
  /** The data that was approved last. */
  readonly approved?: Body;
  readonly history: readonly { readonly revision: number; readonly state: string; readonly reason: string | null }[];
};

export type AtPaper = Operation<'{business}/{paper}'>;
/** From these states it comes to this one. */
type Step = { readonly from: readonly string[]; readonly to: string; effect?(request: AtPaper, paper: Paper): void };

/** A kind of paper. */
export type Kind = {
  /** What its id is called in a list of revisions. */
  readonly subject: string;
  /** As the app reads it. */
  readonly record: Schema<unknown>;
  seed?(): Paper[];
  /** Refuses who may not write it, or not act on it. */
  permit(request: AtPaper, act: 'draft' | 'act'): void;
  /** In these states it can't be written on. */
  readonly closed: readonly string[];
  /** What is written, checked. */
  dataOf(request: AtPaper, before: Paper | undefined): Body;
  /** What an answer says besides. */
  shown?(reader: Reader, paper: Paper): Body;
  readonly acts: Readonly<Record<string, Step>>;
  /** Why the market's office sends it back, if it does. */
  fault?(the: World['the'], paper: Paper): Texts | undefined;
  /** Where it is once the office has approved it, and what comes of that. */
  readonly approved?: { readonly state: string; effect?(the: World['the'], paper: Paper): void };
};
