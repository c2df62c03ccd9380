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
  /** May only prepare orders. */
  packer: {
    id: 'd0000000-0000-4000-8000-000000000005',
    full_name: 'Farhod Yusupov · DEMO',
    phone: '+992900000005',
    password: 'demo-market',
  },
  /** Keeps a till, and looks after the shifts. */
  cashier: {
    id: 'd0000000-0000-4000-8000-000000000012',
    full_name: 'Sitora Hakimova · DEMO',
    phone: '+992900000012',
    password: 'demo-market',
  },
  /** Decides for the market on what businesses hand in. */
  office: { id: 'd0000000-0000-4000-8000-000000000013', full_name: 'Market office · DEMO', phone: '+992900000013' },
  buyer: {
    id: 'd0000000-0000-4000-8000-000000000006',
    full_name: 'Zarina Aminova · DEMO',
    phone: '+992900000006',
    password: 'demo-market',
  },
  /** Buys for the first time: neither the phone is confirmed nor an address known. */
  firstTimer: {
    id: 'd0000000-0000-4000-8000-000000000014',
    full_name: 'Madina Sharipova · DEMO',
    phone: '+992900000014',
    password: 'demo-market',
  },
  courier: {
    id: 'd0000000-0000-4000-8000-000000000007',
    full_name: 'Behruz Safarov · DEMO',
    phone: '+992900000007',
    password: 'demo-market',
    role: 'driver',
  },
  runner: {
    id: 'd0000000-0000-4000-8000-000000000008',
    full_name: 'Jamshed Odinaev · DEMO',
    phone: '+992900000008',
    password: 'demo-market',
    role: 'driver',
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
