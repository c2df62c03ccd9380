import { parseJson } from '../base/json';

export type Query = Readonly<Record<string, string | number | boolean | null | undefined>>;

export type HttpRequest = {
  readonly method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  readonly url: string;
  readonly params?: Query | undefined;
  /** A form, or what goes as JSON. */
  readonly data?: unknown;
  readonly headers?: Readonly<Record<string, string>>;
  /** In milliseconds. */
  readonly timeout?: number;
  readonly responseType?: 'arraybuffer';
};

export type HttpAnswer = { readonly data: unknown; readonly status: number; readonly headers: Readonly<Record<string, string>> };

export type HttpClient = { request(request: HttpRequest): Promise<HttpAnswer> };

/** The service refused with this response, or none came. */
export class HttpFailure extends Error {
  constructor(
    readonly code: 'ERR_REFUSED' | 'ERR_NETWORK' | 'ETIMEDOUT',
    readonly response?: HttpAnswer,
  ) {
    super(code);
  }
}

/** The status with which the service refused, if it did. */
export const refusedWith = (failure: unknown): number | undefined =>
  failure instanceof HttpFailure ? failure.response?.status : undefined;

/** What has no value isn't asked. */
export function addressOf(url: string, params: Query): string {
  const asked = Object.entries(params).flatMap(([name, value]) => (value == null ? [] : `${name}=${encodeURIComponent(value)}`));
  return [url, ...asked].reduce((address, next) => address + (address.includes('?') ? '&' : '?') + next);
}

const headersOf = (request: XMLHttpRequest) =>
  Object.fromEntries(
    [...request.getAllResponseHeaders().matchAll(/^([^:\r\n]+): *(.*?)\r?$/gm)].map(([, name, value]) => [name!.toLowerCase(), value!]),
  );

/** Where a document was asked for, the reason why there is none comes in its place. */
const reasonIn = (response: unknown): unknown =>
  response instanceof ArrayBuffer ? parseJson(new TextDecoder().decode(response)) : response;

/** The one road to the core service, on a phone and in a browser. */
export const http: HttpClient = {
  request: ({ method, url, params = {}, data, headers = {}, timeout = 20000, responseType }) =>
    new Promise((resolve, reject) => {
      const request = new XMLHttpRequest();
      request.open(method, addressOf(url, params));
      request.timeout = timeout;
      request.responseType = responseType ?? 'json';
      // A form says itself where its parts begin.
      const isText = data !== undefined && !(data instanceof FormData);
      if (isText) request.setRequestHeader('Content-Type', 'application/json');
      for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
      request.addEventListener('load', () => {
        const { status, response } = request;
        const answer = { status, data: response as unknown, headers: headersOf(request) };
        // Somebody on the way answers with a page of their own: the service may never have been asked. Only what is too
        // large for them won't ever come through.
        const isForeign = answer.headers['content-type']?.startsWith('text/html') && status !== 413;
        if (isForeign) reject(new HttpFailure('ERR_NETWORK'));
        else if (status >= 200 && status < 300) resolve(answer);
        else reject(new HttpFailure('ERR_REFUSED', { ...answer, data: reasonIn(response) }));
      });
      request.addEventListener('error', () => reject(new HttpFailure('ERR_NETWORK')));
      request.addEventListener('timeout', () => reject(new HttpFailure('ETIMEDOUT')));
      request.send(isText ? JSON.stringify(data) : (data as FormData | undefined));
    }),
};
