import { ensure } from '../base/failure';
import { joined } from '../base/joined';
import { fieldsOf, type Json, type JsonObject } from '../base/json';
import type { HttpClient, HttpRequest, Query } from '../platform/http';
import { paths } from './paths';
import type { Moment, Presence } from './presence';
import { type ReadSink, traceRead } from './readTrace';
import { timeoutFor } from './timeout';

const longestDocument = 12 * 1024 * 1024;
const isLabelPath = paths('/businesses/{business}/labels/(jobs/{job}/pdf|calibration\\.pdf)');
const isExportPath = paths('/businesses/{business}/management/reports/export\\?format=(CSV|XLSX)');
const isPositionPath = paths('/assignments/{assignment}/pickup/rendezvous/{task}/positions');

/** A line that broke may be there again at once: what only reads is asked a second time before anybody hears of it. */
const insist = <Answer>(moment: Moment, ask: () => Promise<Answer>): Promise<Answer> =>
  ask().catch(failure => (fieldsOf(failure)['code'] === 'ERR_NETWORK' && !moment.isOver() ? ask() : Promise.reject(failure)));

export type Reads = ReturnType<typeof createReads>;

/** Reads for whoever acts now. The same read, asked for again while it is under way, is sent once. */
export function createReads(core: HttpClient, presence: Presence, sink?: ReadSink) {
  let shared = joined();
  const renew = () => void (shared = joined());
  presence.onMove(renew);

  /** A document as bytes. What they hold is for the caller to check. */
  async function document(request: HttpRequest, shortest: number, invalid: string): Promise<ArrayBuffer> {
    const whole = { ...request, responseType: 'arraybuffer', timeout: timeoutFor(longestDocument) } as const;
    const { data } = await presence.ask(moment => moment.during(core.request(whole)));
    const fits = data instanceof ArrayBuffer && data.byteLength >= shortest && data.byteLength <= longestDocument;
    ensure(fits, invalid);
    return data;
  }

  return {
    /** A write has ended: an answer still under way may not know of it, so whoever reads from now on asks anew. */
    renew,

    async read(path: string, query: Query = {}): Promise<Json> {
      const asked = JSON.stringify(query);
      const ask = (moment: Moment) => () => {
        const params = asked === '{}' ? undefined : query;
        const answer = insist(moment, () => core.request({ method: 'GET', url: `/tolvar${path}`, params }));
        if (sink) void traceRead(sink, path, moment, answer);
        return moment.during(answer);
      };
      const { data } = await presence.ask(moment => shared(`GET:${path}${asked}`, ask(moment)));
      return data as Json;
    },

    async query(path: string, body: Json, query: Query = {}): Promise<Json> {
      const asked = JSON.stringify([body, query]);
      const request = { method: 'POST', url: `/tolvar${path}`, data: body, params: query, timeout: timeoutFor(asked.length) } as const;
      const ask = (moment: Moment) => () => moment.during(insist(moment, () => core.request(request)));
      const { data } = await presence.ask(moment => shared(`QUERY:${path}${asked}`, ask(moment)));
      return data as Json;
    },

    async labelPDF(path: string): Promise<ArrayBuffer> {
      const seller = presence.guard().scope.context === 'SELLER';
      ensure(seller && isLabelPath(path), 'SCOPED_LABEL_PDF_PATH_REQUIRED');
      return document({ method: 'GET', url: `/tolvar${path}` }, 0, 'LABEL_PDF_SIZE_OR_TYPE_INVALID');
    },

    /** A report for a spreadsheet, which speaks the language that is asked for. */
    async reportExport(path: string, body: JsonObject, language?: string): Promise<ArrayBuffer> {
      const seller = presence.guard().scope.context === 'SELLER';
      ensure(seller && isExportPath(path), 'SCOPED_MANAGEMENT_EXPORT_PATH_REQUIRED');
      const request = { method: 'POST', url: `/tolvar${path}`, data: body, ...(language && { headers: { 'Accept-Language': language } }) } as const;
      return document(request, 1, 'MANAGEMENT_EXPORT_SIZE_OR_TYPE_INVALID');
    },

    /** Tells where a courier or a market runner is on the way to the other. */
    async observeRendezvousPosition(path: string, body: JsonObject): Promise<Json> {
      const moment = presence.guard();
      const { context } = moment.scope;
      const between = context === 'KARVO' || context === 'COURIER';
      ensure(between && isPositionPath(path) && body['participant'] === context, 'EXACT_PAIR_POSITION_SCOPE_REQUIRED');
      const request = { method: 'POST', url: `/tolvar${path}`, data: body, timeout: 5000 } as const;
      return (await moment.during(core.request(request))).data as Json;
    },
  };
}
