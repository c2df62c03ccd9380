/*
 * Gives tests two HTTP clients with the same manners: one answered by a function, one that talks
 * to a running core service. `fakeServer` turns each request into a `Sent`, keeps it, asks
 * `answer` and makes a response or a failure of the result. `clientOf` sends the request on with
 * `fetch`. Both throw an `HttpFailure` for a status outside 200 to 299.
 */
import { addressOf, type HttpAnswer, type HttpClient, HttpFailure, type HttpRequest } from '../platform/http';

export type Sent = {
  method: string;
  path: string;
  query: object;
  body: Record<string, unknown>;
  form: FormData | undefined;
  headers: Readonly<Record<string, string>>;
  timeout: number | undefined;
};
export type Answer = { status?: number; data?: unknown } | 'lost';

export const lost = () => new HttpFailure('ERR_NETWORK');

/** What an HTTP client throws when the server refuses. */
export const refusal = (status: number, data: unknown = {}) => new HttpFailure('ERR_REFUSED', { status, data, headers: {} });

/**
 * The body goes through JSON as on a real wire: fields that are `undefined` vanish, dates become
 * strings, and later changes to the caller's object don't reach the record. A form is kept in
 * `form`, with `{}` as its body.
 */
const sentBy = ({ method, url, params = {}, data, headers = {}, timeout }: HttpRequest): Sent => ({
  method,
  path: url.replace(/^https:\/\/core\.test\/api/, ''),
  query: params,
  body: data === undefined || data instanceof FormData ? {} : JSON.parse(JSON.stringify(data)),
  form: data instanceof FormData ? data : undefined,
  headers,
  timeout,
});

/** A server for an HTTP client: `answer` says what comes back, "lost" that nothing does. Everything sent is kept. */
export function fakeServer(answer: (request: Sent) => Answer | Promise<Answer>) {
  const sent: Sent[] = [];
  async function request(asked: HttpRequest): Promise<HttpAnswer> {
    const request = sentBy(asked);
    // Kept before the answer is known, so lost and refused requests are in `sent` too.
    sent.push(request);
    const given = await answer(request);
    if (given === 'lost') throw lost();
    const { status = 200, data } = given;
    if (status < 200 || status > 299) throw refusal(status, data);
    return { status, data, headers: {} };
  }
  return { sent, http: { request } satisfies HttpClient };
}

/** A client for a core service that runs, for somebody who has signed in there. */
export const clientOf = (core: string, token: string): HttpClient => ({
  async request({ method, url, params = {}, data, headers }) {
    const isForm = data instanceof FormData;
    // A form gets no content type from here, because `fetch` must write it together with the
    // boundary between the parts.
    const answer = await fetch(addressOf(`${core}/api${url}`, params), {
      method,
      headers: { authorization: `Bearer ${token}`, ...(!isForm && { 'content-type': 'application/json' }), ...headers },
      body: isForm ? data : data === undefined ? null : JSON.stringify(data),
    });
    const { status } = answer;
    // The body is read before the status is judged, so a refusal carries what the service said.
    const given = { status, data: (await answer.json()) as unknown, headers: Object.fromEntries(answer.headers) };
    if (!answer.ok) throw new HttpFailure('ERR_REFUSED', given);
    return given;
  },
});
