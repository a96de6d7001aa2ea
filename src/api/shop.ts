import type {
  CreateShopProduct,
  CreateShopStore,
  PutShopGateway,
  ShopCheckoutProvider,
  ShopOrderPatch,
  ShopRefund,
  UpdateShopProduct,
  UpdateShopStore,
  UpdateShopTax,
} from '@/shared/requests';
import type {
  ShopFeesSummary,
  ShopGateway,
  ShopGatewayConnectResult,
  ShopOrder,
  ShopPolicies,
  ShopProduct,
  ShopShell,
  ShopStore,
  ShopTaxSettings,
} from '@/shared/shop';

import { goingOnFrom } from './goesOnFrom';
import { type RestClient, url } from './rest';

export const shopOperations = (rest: RestClient) => ({
  shopFeesSummary: () => rest.get<ShopFeesSummary>('/shop/fees/summary'),
  getShop: () => rest.get<ShopShell>('/shop'),
  shopCreateStore: (input: CreateShopStore) => rest.post<ShopStore>('/shop/store', input),
  shopUpdateStore: (input: UpdateShopStore) => rest.patch<ShopStore>('/shop/store', input),
  shopPublishStore: (store: object = {}) => rest.step<ShopStore>('/shop/store/publish', store, {}),
  shopUnpublishStore: () => rest.post<ShopStore>('/shop/store/unpublish', {}),
  shopListProducts: () => rest.get<{ products: ShopProduct[] }>('/shop/products'),
  shopGetProduct: (productId: string) => rest.get<ShopProduct>(url`/shop/products/${productId}`),
  shopCreateProduct: (input: CreateShopProduct) => rest.post<ShopProduct>('/shop/products', input),
  shopUpdateProduct: (productId: string, input: UpdateShopProduct) =>
    rest.patch<ShopProduct>(url`/shop/products/${productId}`, input),
  shopDeleteProduct: (id: string, seen?: object) => rest.delete<void>(url`/shop/products/${id}`, seen),
  shopSetVariantStock: (variantId: string, onHand: number, before?: number) =>
    rest.put<{ onHand: string }>(url`/shop/variants/${variantId}/stock`, goingOnFrom({ onHand: before }, { onHand })),
  shopTax: () => rest.get<ShopTaxSettings>('/shop/tax'),
  shopUpdateTax: (input: UpdateShopTax) => rest.put<ShopTaxSettings>('/shop/tax', input),
  shopPolicies: () => rest.get<ShopPolicies>('/shop/policies'),
  shopUpdatePolicies: (input: ShopPolicies) => rest.put<ShopPolicies>('/shop/policies', input),
  shopGateway: () => rest.get<ShopGateway>('/shop/gateway'),
  shopConnectGateway: (input: PutShopGateway) => rest.put<ShopGatewayConnectResult>('/shop/gateway', input),
  shopChooseCheckoutProvider: (input: ShopCheckoutProvider) => rest.put<ShopGateway>('/shop/checkout-provider', input),
  shopOrders: () => rest.get<{ orders: ShopOrder[] }>('/shop/orders'),
  shopOrder: (orderId: string) => rest.get<{ order: ShopOrder; placedAt: string }>(url`/shop/orders/${orderId}`),
  shopPatchOrder: (orderId: string, input: ShopOrderPatch) =>
    rest.patch<{ order: ShopOrder }>(url`/shop/orders/${orderId}`, input),
  shopRefundOrder: (orderId: string, input: ShopRefund) =>
    rest.post<{ order: ShopOrder }>(url`/shop/orders/${orderId}/refunds`, input),
  shopRedactBuyer: (orderId: string) => rest.post(url`/shop/orders/${orderId}/redact-buyer`, {}),
});
