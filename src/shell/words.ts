import { signal } from '../base/signal';
import { catalogue, type Catalogue } from '../base/texts';
import { signIn } from '../catalogue/signIn';
import { BUSINESS_UI_TRANSLATIONS } from '../ui/words/overrides';

/** Words of the person's profile that the account screens use too. */
const person = catalogue({
  'qel.fullName': ['First and last name', 'Имя и фамилия', 'Ному насаб', 'Nombre y apellido', 'Ism va familiya'],
  'qel.country': ['Country', 'Страна', 'Кишвар', 'País', 'Mamlakat'],
  'qel.credentials': [
    'Set account password',
    'Задать пароль аккаунта',
    'Гузоштани рамзи ҳисоб',
    'Definir la contraseña de la cuenta',
    'Hisob parolini o‘rnatish',
  ],
});

const grown = signal();
let catalogues: readonly Catalogue[] = [BUSINESS_UI_TRANSLATIONS, person, catalogue(signIn)];

/** The catalogues that `t` asks, in this order: those of the sign-in first, the others once they are loaded. */
export const words = {
  subscribe: grown.subscribe,
  current: () => catalogues,
  add(more: Catalogue): void {
    catalogues = [...catalogues, more];
    grown.notify();
  },
};
