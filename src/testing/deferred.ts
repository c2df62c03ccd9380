/** A promise that ends when a test says so. */
export function deferred<Result = void>() {
  let resolve!: (result: Result) => void;
  let reject!: (failure: Error) => void;
  const promise = new Promise<Result>((succeed, fail) => {
    resolve = succeed;
    reject = fail;
  });
  return { promise, resolve, reject };
}
