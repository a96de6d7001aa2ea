import {
  createShopProductSchema,
  createShopStoreSchema,
  isAdminUser,
  putShopGatewaySchema,
  type ShopShell,
  setShopStockSchema,
  shopCheckoutProviderSchema,
  shopOrderPatchSchema,
  shopPoliciesSchema,
  shopRefundSchema,
  updateShopProductSchema,
  updateShopStoreSchema,
  updateShopTaxSchema,
} from '@/shared';

import { organizationOf } from '../admin/organization';
import { admit } from '../core/access';
import type { MemberDoors } from '../core/doors';
import { onNewest } from '../core/newest';
import { CAN_BE_UNDONE, LAST_HOLDS } from '../core/unseen';
import { summariseFees } from './fees';
import { chooseCheckoutProvider, connectGateway, showGateway } from './gateway';
import { changeOrder, listOrders, redactBuyer, showOrder } from './orders';
import { createProduct, deleteProduct, getProduct, listProducts, setStock, updateProduct } from './products';
import { refundOrder } from './refunds';
import { changeSettings, storeOf } from './store';
import { createStore, publishStore, showStore, updateStore } from './storefront';

export function shopRoutes(on: MemberDoors) {
  on.get(
    '/shop',
    ({ org }): ShopShell => ({
      store: showStore(org),
      module: 'shop',
      country: organizationOf(org).country,
    }),
  );
  on.post('/shop/store', createShopStoreSchema, ({ org, body }) => createStore(org, body));
  on.patch('/shop/store', updateShopStoreSchema, ({ org, body }) => updateStore(org, body));
  on.post('/shop/store/publish', ({ org, step }) => publishStore(org, true, step));
  on.unseen(CAN_BE_UNDONE).post('/shop/store/unpublish', ({ org }) => publishStore(org, false, {}));

  on.get('/shop/products', ({ org }) => ({ products: listProducts(org) }));
  on.post('/shop/products', createShopProductSchema, ({ org, body }) => createProduct(org, body));
  on.get('/shop/products/:id', ({ org, params }) => getProduct(org, params.id));
  on.patch('/shop/products/:id', updateShopProductSchema, ({ org, params, body }) =>
    updateProduct(org, params.id, body),
  );
  on.delete('/shop/products/:id', ({ org, params, step }) => deleteProduct(org, params.id, step));
  on.put('/shop/variants/:id/stock', setShopStockSchema, ({ org, params, body }) => setStock(org, params.id, body));

  on.get('/shop/tax', ({ org }) => storeOf(org).settings.tax);
  on.put('/shop/tax', updateShopTaxSchema, ({ org, body }) => {
    const tax = onNewest(storeOf(org).settings.tax, body);
    return changeSettings(org, { tax }).tax;
  });
  on.get('/shop/policies', ({ org }) => storeOf(org).settings.policies);
  on.put('/shop/policies', shopPoliciesSchema, ({ org, body }) => {
    const policies = onNewest(storeOf(org).settings.policies, body);
    return changeSettings(org, { policies }).policies;
  });
  on.get('/shop/gateway', ({ org }) => showGateway(org));
  on.unseen(LAST_HOLDS).put('/shop/gateway', putShopGatewaySchema, ({ org, body }) => connectGateway(org, body));
  on.unseen(LAST_HOLDS).put('/shop/checkout-provider', shopCheckoutProviderSchema, ({ org, body }) =>
    chooseCheckoutProvider(org, body.provider),
  );

  on.get('/shop/orders', ({ org }) => listOrders(org));
  on.get('/shop/orders/:id', ({ org, params }) => showOrder(org, params.id));
  on.patch('/shop/orders/:id', shopOrderPatchSchema, ({ org, user, params, body }) => ({
    order: changeOrder(org, params.id, body, user),
  }));
  on.post('/shop/orders/:id/refunds', shopRefundSchema, ({ org, params, step }) => ({
    order: refundOrder(org, params.id, step),
  }));
  on.unseen('Who the buyer is does not change.').post('/shop/orders/:id/redact-buyer', ({ org, params }) =>
    redactBuyer(org, params.id),
  );
}

/** The store's fees, for administrators who do not run the store: the organisation's bill shows them, too. */
export function shopFeeRoutes(on: MemberDoors) {
  on.get('/shop/fees/summary', ({ org, user }) => {
    if (!isAdminUser(user.roles)) admit(org, user, 'shop');
    return summariseFees(org);
  });
}
