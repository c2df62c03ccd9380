/** What the runtime asks of the HTTP client of the core service. */
export type HttpRequest = {
  readonly method: 'GET' | 'POST' | 'PUT';
  /** Relative to the service's base URL. */
  readonly url: string;
  readonly params?: object;
  readonly data?: unknown;
  readonly headers?: Readonly<Record<string, string>>;
  readonly timeout?: number;
  readonly responseType?: 'arraybuffer';
};

export type HttpAnswer = { readonly data: unknown; readonly status: number; readonly headers: object };

export type HttpClient = { request(request: HttpRequest): Promise<HttpAnswer> };

/** 20 seconds, and one more for each 50 kB: a photo takes its time in a market hall. */
export const timeoutFor = (bytes: number): number => 20000 + 1000 * Math.floor(bytes / 50000);
