import type { Texts } from '../base/texts';

/** What stands in the way of somebody's role. */
export const person = {
  'tolvar.blocker.EXACT_VERIFIED_PHONE_REQUIRED': [
    'Confirm your phone number',
    'Подтвердите свой номер телефона',
    'Рақами телефони худро тасдиқ кунед',
    'Confirma tu número de teléfono',
    'Telefon raqamingizni tasdiqlang',
  ],
  'tolvar.blocker.WORKING_PORTRAIT_REQUIRED': [
    'Add a photo of yourself',
    'Добавьте своё фото',
    'Акси худро илова кунед',
    'Agrega una foto tuya',
    'O‘z fotongizni qo‘shing',
  ],
  'tolvar.blocker.APPROVED_PORTRAIT_REQUIRED': [
    'You have no approved photo yet. Take one now.',
    'У вас пока нет одобренного фото. Сделайте новое.',
    'Шумо ҳоло акси тасдиқшуда надоред. Акси нав гиред.',
    'Todavía no tienes una foto aprobada. Toma una ahora.',
    'Sizda hali tasdiqlangan foto yo‘q. Yangi foto oling.',
  ],
  'tolvar.blocker.PERSON_DOCUMENT_REQUIRED': [
    'Add a photo of your identity document',
    'Добавьте фото удостоверения личности',
    'Акси ҳуҷҷати шахсияти худро илова кунед',
    'Agrega una foto de tu documento de identidad',
    'Shaxsingizni tasdiqlovchi hujjat fotosini qo‘shing',
  ],
  'tolvar.blocker.LEGAL_CAPACITY_REQUIRED': [
    'Confirm your right to work and save the application',
    'Подтвердите право на работу и сохраните заявку',
    'Ҳуқуқи корро тасдиқ кунед ва аризаро сабт намоед',
    'Confirma tu derecho a trabajar y guarda la solicitud',
    'Ishlash huquqini tasdiqlang va arizani saqlang',
  ],
  'tolvar.blocker.PHONE_CODE_INVALID': [
    'This code is wrong or no longer valid. Check it, or request another one.',
    'Код неверный или уже не действует. Проверьте его или запросите новый.',
    'Рамз нодуруст аст ё дигар эътибор надорад. Онро санҷед ё рамзи нав дархост кунед.',
    'El código es incorrecto o ya no es válido. Revísalo o pide otro.',
    'Kod noto‘g‘ri yoki endi amal qilmaydi. Uni tekshiring yoki yangisini so‘rang.',
  ],
} satisfies Readonly<Record<string, Texts>>;
