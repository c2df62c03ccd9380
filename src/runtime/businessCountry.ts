import { ensure } from '../base/failure';
import { signal } from '../base/signal';

/** The territory that the app works in. Each change makes a new record, so the same record means the same choice. */
export type BusinessCountryScope = {
  readonly country: string | null;
  readonly city: string | null;
  /** The auth generation under which the country was chosen. */
  readonly generation: number;
  readonly epoch: number;
};

/** The chosen country and city, in memory only: another session starts without them, a renewed one goes on with them. */
export class BusinessCountrySelection {
  private readonly changes = signal();
  private value: BusinessCountryScope;

  readonly subscribe = (listener: () => void) => this.changes.subscribe(listener);
  readonly snapshot = () => this.value;
  readonly current = () => (this.value.generation === this.authGeneration() ? this.value : null);
  readonly reset = () => this.select(null);
  readonly renew = () => this.keep({ ...this.value, generation: this.authGeneration() });

  constructor(private readonly authGeneration: () => number) {
    this.value = { country: null, city: null, generation: authGeneration(), epoch: 0 };
  }

  select(country: string | null, generation = this.authGeneration()): void {
    const valid = country === null || /^[A-Z]{2}$/.test(country);
    ensure(valid && generation === this.authGeneration(), 'TOLVAR_AUTH_CHANGED');
    if (this.value.generation === generation && this.value.country === country) return;
    this.change({ country, city: null, generation });
  }

  selectCity(city: string, generation = this.authGeneration()): void {
    const scope = this.current();
    ensure(scope?.country && city && generation === this.authGeneration(), 'TOLVAR_AUTH_CHANGED');
    if (scope.city !== city) this.change({ ...scope, city });
  }

  private change(next: Omit<BusinessCountryScope, 'epoch'>): void {
    this.keep({ ...next, epoch: this.value.epoch + 1 });
  }

  private keep(next: BusinessCountryScope): void {
    this.value = next;
    this.changes.notify();
  }
}
