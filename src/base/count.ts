/** Whether a value is a whole number, such as a version or a size, from `least` to `most`. */
export const isCount = (value: unknown, least = 0, most = Number.MAX_SAFE_INTEGER): value is number =>
  Number.isSafeInteger(value) && Number(value) >= least && Number(value) <= most;
