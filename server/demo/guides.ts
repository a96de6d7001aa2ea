// What Wickford tells the shops that sell its lamps and want to order them by program.

export const GUIDES = `# /guides/start | Getting started
Our trade API tells your shop which lamps are on our shelf, and takes your orders.

1. Write to trade@wickford.test for a key. It comes within a working day.
2. Send it with every request:

\`\`\`
GET /v1/lamps
Authorization: Bearer your-key
\`\`\`

Next: [see what is in stock](/guides/stock).

# /guides/stock | What is in stock
\`GET /lamps\` lists every lamp with the number on our shelf. We count each morning, so asking once an hour is enough.

| Field | Meaning |
| --- | --- |
| \`sku\` | what the lamp is called in orders |
| \`onHand\` | how many leave today |
| \`nextDelivery\` | the day on which the workshop brings more |

A lamp that is made to order has an \`onHand\` of 0 and no \`nextDelivery\`.

# /guides/orders | Ordering for a customer
Send a \`POST\` to \`/orders\` with the SKU of each lamp and the address that it goes to. We put no price and no advertising into the parcel.

**Two orders instead of one?** Send your own order number as \`reference\`. An order with the same number is taken once.

You can cancel an order until it is packed, which is mostly the next morning.

# /guides/photographs | Using our photographs
\`GET /lamps/{sku}/photographs\` gives the addresses of our pictures, each in three sizes. You may crop them. Please don't change the colour of the light: people return lamps that look warmer in a shop than at home.

# /guides/trade-prices | Trade prices
Your discount depends on the lamps you have sold in the last year: 30 % from the first lamp, 35 % from the fiftieth.

@redirect /start /guides/start
@redirect /guides/pictures /guides/photographs
`;

/**
 * Written in the same form as GUIDES, with the path and the title in the heading, parted by a bar.
 * It is a text of its own, so it can be added apart from the other pages.
 */
export const RETURNS = `# /guides/returns | When a lamp comes back
Create a return with \`POST /returns\`. Our driver brings a box and takes the lamp with him, so your customer needs no printer.
`;

/**
 * This page sits under /lamps and not under /guides like the others.
 */
export const INTERNAL = `# /lamps/dimmer | How the dimmer talks to the lamp
The base sends a level from 0 to 100 twice a second. Below 4 the light goes out.
`;

/**
 * Shared by all operations below. The numeric key becomes the string "200" in the JSON, as OpenAPI
 * expects.
 */
const OK = { 200: { description: 'Ok' } };
/**
 * The name must equal the placeholder in {sku}, and OpenAPI demands that a path parameter is
 * required.
 */
const SKU = { name: 'sku', in: 'path', required: true, schema: { type: 'string' } };

/**
 * Returns the OpenAPI document as text, so later changes to the shared objects cannot reach it.
 * The server address already ends in /v1, which is why the paths leave it out.
 */
const describe = (version: string, paths: object) =>
  JSON.stringify({
    openapi: '3.0.3',
    info: { title: 'Wickford trade API', version },
    servers: [{ url: 'https://trade.wickford.test/v1' }],
    paths,
  });

const lamps = { get: { operationId: 'listLamps', summary: 'Lamps and what is in stock', responses: OK } };
/**
 * The parameter stands on the path and not on the operation, so it holds for any method added to
 * this path later.
 */
const lamp = { parameters: [SKU], get: { operationId: 'getLamp', summary: 'One lamp', responses: OK } };
/**
 * An operation and not a path item like lamps and lamp, so it has to be placed under post.
 */
const order = { operationId: 'createOrder', summary: 'Order lamps for a customer', requestBody: {}, responses: OK };

/**
 * The second version adds the inStock filter, the photographs and the cancelling of orders, and
 * drops the printed catalogue, so a comparison finds both additions and a removal. The filter is
 * added to a copy of lamps.get, because lamps itself also serves 1.0.0. Each version number is
 * written twice, once beside the document and once for describe, and the two must agree.
 */
export const SPECS = [
  {
    version: '1.0.0',
    document: describe('1.0.0', {
      '/lamps': lamps,
      '/lamps/{sku}': lamp,
      '/orders': { post: order },
      '/catalogue.pdf': { get: { operationId: 'getCatalogue', summary: 'The printed catalogue', responses: OK } },
    }),
  },
  {
    version: '1.1.0',
    document: describe('1.1.0', {
      '/lamps': {
        get: { ...lamps.get, parameters: [{ name: 'inStock', in: 'query', schema: { type: 'boolean' } }] },
      },
      '/lamps/{sku}': lamp,
      '/lamps/{sku}/photographs': { parameters: [SKU], get: { operationId: 'listPhotographs', responses: OK } },
      '/orders': { post: order },
      '/orders/{id}': { delete: { summary: 'Cancel an order', responses: OK } },
    }),
  },
];

/**
 * The first three are answered by pages in GUIDES. No page here says anything about Norway, so the
 * last one has no answer in the texts.
 */
export const QUESTIONS = [
  'How do I get a key?',
  'Can I order for a customer?',
  'Can I crop your photographs?',
  'Do you ship to Norway?',
];
