/**
 * Who and what the demo market begins with. Whatever the app shows of it is marked as a demo, and the name of the second
 * business is one that the app itself recognises as test data.
 */
export const demoPeople = {
  owner: {
    id: 'd0000000-0000-4000-8000-000000000001',
    full_name: 'Firuza Rahimova · DEMO',
    phone: '+992900000001',
    password: 'demo-market',
    recovery: 'DEMO-MARK-ET22',
  },
  seller: {
    id: 'd0000000-0000-4000-8000-000000000002',
    full_name: 'Daler Nazarov · DEMO',
    phone: '+992900000002',
    password: 'demo-market',
  },
  helper: {
    id: 'd0000000-0000-4000-8000-000000000003',
    full_name: 'Nigora Saidova · DEMO',
    phone: '+992900000003',
    password: 'demo-market',
  },
  /** Signs in through support: the account has no password yet. */
  newcomer: {
    id: 'd0000000-0000-4000-8000-000000000004',
    full_name: 'Rustam Karimov · DEMO',
    phone: '+992900000004',
  },
} as const;

export const demoBusinesses = {
  greens: { id: 'b0000000-0000-4000-8000-000000000001', name: 'Bahor Greens · DEMO' },
  bakery: { id: 'b0000000-0000-4000-8000-000000000002', name: 'SYNTHETIC QEL NEW MARKET BUSINESS 7E57DA7A' },
  spices: { id: 'b0000000-0000-4000-8000-000000000003', name: 'Zarnisor Spices · DEMO' },
  tea: { id: 'b0000000-0000-4000-8000-000000000004', name: 'Lola Tea House · DEMO' },
} as const;

export const demoPoints = {
  greensFront: { id: 'e0000000-0000-4000-8000-000000000001', label: 'Row 4, stall 12', place: 'Green row, by the fountain' },
  greensBack: { id: 'e0000000-0000-4000-8000-000000000002', label: 'Row 7, stall 3', place: 'Fruit row, at the north gate' },
  bakery: { id: 'e0000000-0000-4000-8000-000000000003', label: 'Gate 2, kiosk 5', place: 'Left of gate 2' },
  spices: { id: 'e0000000-0000-4000-8000-000000000004', label: 'Covered hall, stall 8', place: 'Spice corner' },
  tea: { id: 'e0000000-0000-4000-8000-000000000005', label: 'Second floor, shop 21', place: 'Opposite the stairs' },
} as const;
