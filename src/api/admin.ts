/*
 * Builds the admin part of the API: a factory takes a REST client and returns plain functions,
 * each of which makes one request. The functions keep no state and share only that client, so none
 * of them depends on another having run first. A call flows from typed arguments to a verb, a path
 * and, where there is one, a body, and the client's promise goes straight back to the caller. The
 * type arguments describe the reply but are erased at run time, so a changed reply shape shows up
 * only where its fields are read.
 */
import type {
  AdminPermission,
  AdminRole,
  AdminUser,
  CurrencyInfo,
  CustomHostname,
  DnsRecordHint,
  MailGroup,
  MappableModule,
  Organization,
  OrgDomain,
  OrgStats,
  PasswordResetResult,
  ProductCategory,
  SecurityPolicy,
  SsoSettings,
} from '@/shared/admin';
import type { BillingOverview, Invoice } from '@/shared/billing';
import type {
  AddCustomHostname,
  AddUserAlias,
  CreateMailGroup,
  CreateRole,
  InviteUser,
  UpdateBilling,
  UpdateMailGroup,
  UpdateOrg,
  UpdateRole,
  UpdateUser,
  VerifyAdminDomain,
} from '@/shared/requests';

import { goingOnFrom } from './goesOnFrom';
import { type RestClient, url } from './rest';

/**
 * Calling the factory sends nothing: each function closes over `rest` and makes its request when
 * it is called itself.
 */
export const adminOperations = (rest: RestClient) => ({
  adminListUsers: () => rest.get<AdminUser[]>('/admin/users'),
  adminInviteUser: (input: InviteUser) => rest.post<AdminUser>('/admin/users', input),
  adminUpdateUser: (userId: string, input: UpdateUser) => rest.patch<AdminUser>(url`/admin/users/${userId}`, input),
  // `seen` is handed to the client as a separate argument and never becomes part of the path. It
  // is optional, so a caller with nothing to pass can leave it out.
  adminRemoveUser: (id: string, seen?: object) => rest.delete<void>(url`/admin/users/${id}`, seen),
  adminResetUserPassword: (userId: string) =>
    rest.post<PasswordResetResult>(url`/admin/users/${userId}/reset-password`),
  // No reply type is named here, so the result has whatever type the client falls back to.
  adminListUserAliases: (userId: string) => rest.get(url`/admin/users/${userId}/aliases`),
  adminAddUserAlias: (userId: string, input: AddUserAlias) => rest.post(url`/admin/users/${userId}/aliases`, input),
  // An alias is addressed beneath its user, so both ids are needed: user 7 and alias 3 give
  // `/admin/users/7/aliases/3`.
  adminRemoveUserAlias: (userId: string, aliasId: string) =>
    rest.delete<void>(url`/admin/users/${userId}/aliases/${aliasId}`),
  adminListMailGroups: () => rest.get<MailGroup[]>('/admin/mail-groups'),
  adminGetMailGroup: (groupId: string) => rest.get<MailGroup>(url`/admin/mail-groups/${groupId}`),
  adminCreateMailGroup: (input: CreateMailGroup) => rest.post<MailGroup>('/admin/mail-groups', input),
  adminUpdateMailGroup: (groupId: string, input: UpdateMailGroup) =>
    rest.patch<MailGroup>(url`/admin/mail-groups/${groupId}`, input),
  adminRemoveMailGroup: (id: string, seen?: object) => rest.delete<void>(url`/admin/mail-groups/${id}`, seen),
  adminListRoles: () => rest.get<AdminRole[]>('/admin/roles'),
  adminListPermissions: () => rest.get<AdminPermission[]>('/admin/permissions'),
  adminCreateRole: (input: CreateRole) => rest.post<AdminRole>('/admin/roles', input),
  adminUpdateRole: (roleId: string, input: UpdateRole) => rest.patch<AdminRole>(url`/admin/roles/${roleId}`, input),
  adminDeleteRole: (id: string, seen?: object) => rest.delete<void>(url`/admin/roles/${id}`, seen),
  adminListDomains: () => rest.get<OrgDomain[]>('/admin/domains'),
  adminGetOrganization: () => rest.get<Organization>('/admin/organization'),
  adminUpdateOrganization: (input: UpdateOrg) => rest.patch<Organization>('/admin/organization', input),
  adminOrgStats: () => rest.get<OrgStats>('/admin/organization/stats'),
  adminListCurrencies: () => rest.get<CurrencyInfo[]>('/admin/currencies'),
  adminListCategories: () => rest.get<ProductCategory[]>('/admin/categories'),
  // Switches one category but is typed to answer with the list of categories, so a caller can
  // replace its list instead of patching one entry.
  adminSetCategory: (category: string, enabled: boolean) =>
    rest.patch<ProductCategory[]>('/admin/categories', { category, enabled }),
  adminSetModule: (moduleKey: string, enabled: boolean) =>
    rest.patch<ProductCategory[]>('/admin/modules', { moduleKey, enabled }),
  // The earlier list is wrapped under the same key as the new one, `userIds`, so that both
  // describe the same field. The order matters: the starting point comes first, the new request
  // second.
  adminSetModuleUsers: (moduleKey: string, userIds: string[], before?: string[]) =>
    rest.put<ProductCategory[]>('/admin/modules/users', goingOnFrom({ userIds: before }, { moduleKey, userIds })),
  adminAddDomain: (domain: string) => rest.post<OrgDomain>('/admin/domains', { domain }),
  adminDomainRecords: (domainId: string) =>
    rest.get<{ records: DnsRecordHint[] }>(url`/admin/domains/${domainId}/records`),
  // Borrowing the type from `VerifyAdminDomain` keeps the accepted methods in step with the
  // request type.
  adminVerifyDomain: (domainId: string, method: VerifyAdminDomain['method']) =>
    rest.look<OrgDomain>(url`/admin/domains/${domainId}/verify`, { method }),
  // Sends no body at all: for domain 7 the tests expect just `POST /admin/domains/7/primary`.
  adminSetPrimaryDomain: (domainId: string) => rest.post(url`/admin/domains/${domainId}/primary`),
  adminRemoveDomain: (id: string, seen?: object) => rest.delete<void>(url`/admin/domains/${id}`, seen),
  adminListCustomHostnames: () => rest.get<CustomHostname[]>('/admin/custom-hostnames'),
  adminMappableModules: () => rest.get<MappableModule[]>('/admin/custom-hostnames/modules'),
  adminAddCustomHostname: (input: AddCustomHostname) => rest.post<CustomHostname>('/admin/custom-hostnames', input),
  adminVerifyCustomHostname: (hostnameId: string) =>
    rest.look<CustomHostname>(url`/admin/custom-hostnames/${hostnameId}/verify`),
  adminRemoveCustomHostname: (id: string, seen?: object) => rest.delete<void>(url`/admin/custom-hostnames/${id}`, seen),
  adminGetBilling: () => rest.get<BillingOverview>('/admin/billing'),
  adminUpdateBilling: (input: UpdateBilling) => rest.patch<BillingOverview>('/admin/billing', input),
  adminListInvoices: () => rest.get<Invoice[]>('/admin/billing/invoices'),
  adminGetSecurity: () => rest.get<SecurityPolicy>('/admin/security'),
  adminGetSso: () => rest.get<SsoSettings>('/admin/security/sso'),
});
