import { ensure } from '../base/failure';

/** An answer that names what was asked about: the business, the person, the record. One about anything else is refused. */
export function aboutAsked<Answer extends object>(answer: Answer | null | undefined, asked: Readonly<Record<string, unknown>>): Answer {
  const says = (answer ?? {}) as Readonly<Record<string, unknown>>;
  const isMeant = Object.entries(asked).every(([name, value]) => (says[name] ?? null) === (value ?? null));
  ensure(answer && isMeant, 'TOLVAR_CURRENT_BINDING_REQUIRED');
  return answer;
}
