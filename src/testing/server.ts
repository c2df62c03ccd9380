import { AxiosError, type AxiosAdapter, AxiosHeaders, type AxiosResponse, type InternalAxiosRequestConfig } from 'axios';

export type Sent = {
  method: string;
  path: string;
  query: Record<string, unknown>;
  body: Record<string, unknown>;
  form: FormData | undefined;
  headers: AxiosHeaders;
  timeout: number | undefined;
};
export type Answer = { status?: number; data?: unknown } | 'lost';

/** What an axios client throws when the server refuses. */
export function refusal(status: number, data: unknown = {}, config: InternalAxiosRequestConfig = { headers: new AxiosHeaders() }) {
  const response: AxiosResponse = { status, data, statusText: '', headers: {}, config };
  return new AxiosError('refused', AxiosError.ERR_BAD_REQUEST, config, undefined, response);
}

/** A server for an axios client: `answer` says what comes back, "lost" that nothing does. Everything sent is kept. */
export function fakeServer(answer: (request: Sent) => Answer | Promise<Answer>) {
  const sent: Sent[] = [];
  const adapter: AxiosAdapter = async config => {
    const request: Sent = {
      method: (config.method ?? 'get').toUpperCase(),
      path: config.url ?? '',
      query: config.params ?? {},
      body: typeof config.data === 'string' ? JSON.parse(config.data) : {},
      form: config.data instanceof FormData ? config.data : undefined,
      headers: AxiosHeaders.from(config.headers),
      timeout: config.timeout,
    };
    sent.push(request);
    const given = await answer(request);
    if (given === 'lost') throw new AxiosError('timeout', AxiosError.ECONNABORTED, config);
    const { status = 200, data } = given;
    if (status >= 200 && status < 300) return { status, data, statusText: '', headers: {}, config };
    throw refusal(status, data, config);
  };
  return { sent, adapter };
}
