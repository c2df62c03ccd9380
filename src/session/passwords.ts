import { fail } from '../base/failure';
import { fieldsOf } from '../base/json';
import { HttpFailure, refusedWith } from '../platform/http';
import type { IdentityRole } from './account';

type Account = {
  packageId(): string;
  read(url: string): Promise<unknown>;
  post(url: string, body: object): Promise<unknown>;
  /** Asks for the person signed in, and for nobody else. */
  ofPerson<Answer>(question: () => Promise<Answer>): Promise<Answer>;
  /** Marks the present sign-in; the result fails once another has begun. */
  mark(): () => void;
  login(phone: string, password: string, identity_role: IdentityRole): Promise<void>;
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
export function createPasswords({ packageId, read, post, ofPerson, mark, login, leave }: Account) {
  /** The password of a change that was never answered: it may hold already. */
  let unheard: string | undefined;
  const mayHold = (password: string, failure: unknown): boolean => {
    if (failure instanceof HttpFailure && refusedWith(failure) === undefined) unheard = password;
    return unheard === password;
  };
  return {
    /** Sets a new password with a saved recovery code, ends any session and gives the next recovery code. */
    async recover(phone: string, recovery_code: string, new_password: string, identity_role: IdentityRole): Promise<string> {
      let stillSame = mark();
      const body = { phone, recovery_code, new_password, identity_role, app_package: packageId() };
      const answer = await post('/auth/mobile/recover', body).catch(async (failure: unknown) => {
        if (!mayHold(new_password, failure)) throw failure;
        // The code is used up then. Whoever knows the password gets the next one.
        await login(phone, new_password, identity_role);
        stillSame = mark();
        return post(credentialsPath, { new_password, current_password: new_password });
      });
      stillSame();
      // A store that fails must not lose the code.
      await leave().catch(() => undefined);
      return codeIn(answer);
    },

    /** Sets or changes the account's password and gives the new recovery code. */
    async setupPassword(new_password: string, current_password?: string): Promise<string> {
      const set = (current?: string) => ofPerson(() => post(credentialsPath, { new_password, ...(current && { current_password: current }) }));
      const answer = await set(current_password).catch((failure: unknown) => {
        if (!mayHold(new_password, failure)) throw failure;
        return set(new_password);
      });
      return fieldsOf(answer)['configured'] === true ? codeIn(answer) : fail('BUSINESS_CREDENTIAL_RESPONSE_INVALID');
    },

    credentialStatus: () => ofPerson(() => read(credentialsPath) as Promise<{ readonly configured: boolean }>),
  };
}
