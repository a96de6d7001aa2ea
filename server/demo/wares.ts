// What Wickford sells, and how its store presents itself.

export const STORE = {
  legalName: 'Wickford Lamps Ltd',
  displayName: 'Wickford',
  supportEmail: 'hello@wickford.test',
  supportPhone: '+44 117 496 0142',
  country: 'GB',
};

export const POLICIES = {
  shippingPolicy:
    'We pack within two working days. Parcels inside the United Kingdom take two to four days more. Glass travels in its own box.',
  returnPolicy:
    'Lamps can come back within 30 days, unused and in their box. Write to us first, and we send a label. Shades made to order stay with you.',
};

export const PRODUCTS = [
  {
    title: 'Harbour pendant',
    description: 'Spun metal with a soft inner white, for tables of four to six. 2 m of woven cord.',
    published: true,
    variants: [
      { sku: 'HAR-BRASS', title: 'Brass', priceMinor: '28500', onHand: 14 },
      { sku: 'HAR-SLATE', title: 'Slate', priceMinor: '26500', onHand: 9 },
    ],
  },
  {
    title: 'Meadow lamp',
    description: 'A table lamp that is quiet by day and warm at night. Dims with a touch of its base.',
    published: true,
    variants: [
      { sku: 'MEADOW-OAK', title: 'Oak', priceMinor: '16500', onHand: 34 },
      { sku: 'MEADOW-ASH', title: 'Ash', priceMinor: '16500', onHand: 3, active: false },
    ],
  },
  {
    title: 'Pier wall light',
    description: 'For halls, bathrooms and ships. Closed against splashing water.',
    published: true,
    variants: [{ sku: 'PIER-WALL', priceMinor: '11990', onHand: 21 }],
  },
  {
    title: 'Opal shade',
    description: 'A spare shade of mouth-blown glass, 30 cm. Fits Harbour and Meadow.',
    published: true,
    variants: [{ sku: 'SHADE-OPAL', priceMinor: '4825', onHand: 7 }],
  },
  {
    title: 'Pier floor lamp',
    description: 'Comes in spring.',
    variants: [{ sku: 'PIER-FLOOR', priceMinor: '42000' }],
  },
];
