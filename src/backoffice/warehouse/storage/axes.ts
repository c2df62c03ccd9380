import type { RestrictionsDraft } from './restrictions';
import { geometryDraft, geometryFacts } from './restrictions';

export const axisFields = ['count', 'start', 'step', 'padding', 'prefix'] as const;
export type Axis = Readonly<Record<(typeof axisFields)[number], string>> & { readonly format: 'NUMERIC' | 'ALPHA' };

export const axisNames = ['racks', 'levels', 'bins'] as const;
export type AxisName = (typeof axisNames)[number];

export const separators = ['-', '.', '/', '_'] as const;

const axis = (count: string, prefix: string): Axis => ({ count, start: '1', step: '1', padding: '2', prefix, format: 'NUMERIC' });

/** Many places at once, as they are typed. */
export type RangeDraft = {
  readonly axes: Readonly<Record<AxisName, Axis>>;
  readonly facts: Readonly<Record<AxisName, RestrictionsDraft>>;
  readonly prefix: string;
  readonly separator: (typeof separators)[number];
};

export const newRange: RangeDraft = {
  axes: { racks: axis('6', 'R'), levels: axis('5', 'L'), bins: axis('4', 'B') },
  facts: { racks: geometryDraft(), levels: geometryDraft(), bins: geometryDraft() },
  prefix: '',
  separator: '-',
};

/** What isn't a number goes as none: the server judges the plan. */
const numberIn = (text: string): number | null => (Number.isNaN(Number(text)) ? null : Number(text));

const parsedAxis = ({ count, start, step, padding, prefix, format }: Axis) => ({
  count: numberIn(count),
  start: numberIn(start),
  step: numberIn(step),
  padding: numberIn(padding),
  prefix,
  format,
});

export const rangeShape = ({ axes, facts, prefix, separator }: RangeDraft, parent_id: string | null) => ({
  racks: parsedAxis(axes.racks),
  levels: parsedAxis(axes.levels),
  bins: parsedAxis(axes.bins),
  prefix,
  separator,
  parent_id,
  rack_facts: geometryFacts(facts.racks),
  level_facts: geometryFacts(facts.levels),
  bin_facts: geometryFacts(facts.bins),
});
