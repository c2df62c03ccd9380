/** The same values, with this one among them or not. */
export const withOrWithout = <Value>(values: readonly Value[], value: Value, isIn: boolean): readonly Value[] => [
  ...values.filter(each => each !== value),
  ...(isIn ? [value] : []),
];
