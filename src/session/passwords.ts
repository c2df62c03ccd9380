import { fail } from '../base/failure';
import { fieldsOf } from '../base/json';
import { HttpFailure, refusedWith } from '../platform/http';
import type { IdentityRole } from './account';

type Account = {
  packageId(): string;
  read(url: string): Promise<unknown>;
  post(url: string, body: object, headers?: Readonly<Record<string, string>>): Promise<unknown>;
  /** Gives the session of whoever knows the password, and signs nobody in. */
  open(phone: string, password: string, identity_role: IdentityRole): Promise<unknown>;
  /** Asks for the person signed in, and for nobody else. */
  ofPerson<Answer>(question: () => Promise<Answer>): Promise<Answer>;
  /** Marks the present sign-in; the result fails once another has begun. */
  mark(): () => void;
  /** Ends the session here. */
  leave(): Promise<void>;
};

export const credentialsPath = '/auth/mobile/credentials';

/** The only copy of a new recovery code. */
const codeIn = (answer: unknown): string => {
  const { recovery_code: code } = fieldsOf(answer);
  return typeof code === 'string' ? code : fail('BUSINESS_CREDENTIAL_RESPONSE_INVALID');
};

/** What a person does about the password of their account. */
export function createPasswords({ packageId, read, post, open, ofPerson, mark, leave }: Account) {
  let isUnheard = false;
  /** Once an answer was lost, a change that fails may hold already: the new password is then tried as the present one. */
  const change = (ask: () => Promise<unknown>, byNew: () => Promise<unknown>): Promise<unknown> =>
    ask().catch((failure: unknown) => {
      if (!(failure instanceof HttpFailure)) throw failure;
      isUnheard ||= (refusedWith(failure) ?? 500) >= 500;
      return isUnheard ? byNew() : Promise.reject(failure);
    });
  return {
    /** Sets a new password with a saved recovery code, ends any session and gives the next recovery code. */
    async recover(phone: string, recovery_code: string, new_password: string, identity_role: IdentityRole): Promise<string> {
      const stillSame = mark();
      const answer = await change(
        () => post('/auth/mobile/recover', { phone, recovery_code, new_password, identity_role, app_package: packageId() }),
        async () => {
          const { access_token } = fieldsOf(await open(phone, new_password, identity_role));
          return post(credentialsPath, { new_password, current_password: new_password }, { Authorization: `Bearer ${access_token}` });
        },
      );
      stillSame();
      // A store that fails must not lose the code.
      await leave().catch(() => undefined);
      return codeIn(answer);
    },

    /** Sets or changes the account's password and gives the new recovery code. */
    async setupPassword(new_password: string, current_password?: string): Promise<string> {
      const set = (current?: string) => ofPerson(() => post(credentialsPath, { new_password, ...(current && { current_password: current }) }));
      const answer = await change(() => set(current_password), () => set(new_password));
      return fieldsOf(answer)['configured'] === true ? codeIn(answer) : fail('BUSINESS_CREDENTIAL_RESPONSE_INVALID');
    },

    credentialStatus: () => ofPerson(() => read(credentialsPath) as Promise<{ readonly configured: boolean }>),
  };
}
