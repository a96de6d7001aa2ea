/*
 * Plays administrators and members against one test server and checks what they are allowed,
 * largely by the text of the refusal, where “accepted” means that there was none. The tests share
 * that server and its data, so their order counts: Rosa is gone after the third, and Amara stays
 * an owner after the fourth. Nora is the owner whom most steps act through, and she has to hold
 * that role again at the end of each test. Mail is not delivered but read from the store, the
 * newest letter first.
 */
import { beforeAll, expect, test } from 'vitest';

import { PASSWORD } from '../demo';
import { newClient, refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { aliases } from './addresses';

const server = await testServer();
const nora = await signIn(server);
const amara = await signIn(server, 'amara@wickford.test');

/**
 * Local parts lead to ids here, read once before the first test. People who are invited later are
 * missing, so tests keep the id that the invitation returns.
 */
const ids = new Map<string, string>();
beforeAll(async () => {
  for (const { email, id } of await nora.adminListUsers()) ids.set(email.split('@')[0] ?? '', id);
});
/**
 * A misspelt name gives an empty id instead of failing here, so the mistake shows up in the call
 * that uses it.
 */
const idOf = (name: string) => ids.get(name) ?? '';
const invite = (localPart: string, roles = ['member'], contactEmail?: string) =>
  nora.adminInviteUser({ localPart, fullName: 'Ada Lovelace', roles, contactEmail });
/** The token in the newest mail that has left the organisation. */
const tokenFromMail = () =>
  server.store.inAllOrgs<{ body: string }>('outgoing', 1)[0]?.body.match(/token=([\w-]+)/)?.[1] ?? '';
/**
 * Asks the server anew at each call, and gives undefined for somebody who is no longer listed.
 */
const statusOf = async (id: string) => (await nora.adminListUsers()).find((user) => user.id === id)?.status;

test('whoever is invited chooses a password by the link in their mail, signs in, and is here', async () => {
  const ada = await invite('Ada', ['member'], 'Ada@home.test');
  expect(ada).toMatchObject({ email: 'ada@wickford.test', status: 'invited' });
  // The list is turned round to show the newest first, so Ada has to be at its head.
  expect((await nora.adminListUsers())[0]).toEqual(ada);
  const [letter] = server.store.inAllOrgs<{ to: string[]; body: string }>('outgoing', 1);
  expect(letter?.to).toEqual(['ada@home.test']);
  // Invitations and resets share sendPasswordLink, but somebody who never had a password must not
  // read about a new one.
  expect(letter?.body).not.toMatch(/new password|nothing to do/);
  await newClient(server).resetPassword(tokenFromMail(), 'an analytical engine');
  // Choosing a password is not enough to count as active: the status changes with the first
  // sign-in, two lines on.
  expect(await statusOf(ada.id)).toBe('invited');
  await signIn(server, 'ada@wickford.test', 'an analytical engine');
  expect(await statusOf(ada.id)).toBe('active');
  expect(await refusal(invite('ada'))).toBe('The address ada@wickford.test is taken.');
  expect(await refusal(invite('studio'))).toBe('The address studio@wickford.test is taken.');
  // The link to the first password would go to a mailbox that this very password opens, so
  // checkOutside refuses the address.
  expect(await refusal(invite('bo', ['member'], 'Bo@wickford.test'))).toContain(
    'bo@wickford.test is inside your organ',
  );
});

/**
 * Follows a temporary password to its end. It does not sign anybody in, but stands in for the
 * token of a link, and it cannot be chosen again as the lasting password. Once another is chosen
 * it is as good as a wrong one. The outcome of the last sign-in is returned, so the caller expects
 * “accepted”.
 */
const firstSignIn = async (email: string, temporary: string) => {
  expect(await refusal(signIn(server, email, temporary))).toBe('Choose a password of your own first.');
  expect(await nora.resetPasswordStatus(temporary)).toMatchObject({ valid: true, email });
  expect(await refusal(nora.resetPassword(temporary, temporary))).toBe(
    'Choose another password than the temporary one.',
  );
  await nora.resetPassword(temporary, 'a password of my own');
  expect(await refusal(signIn(server, email, temporary))).toBe('Invalid email or password.');
  return refusal(signIn(server, email, 'a password of my own'));
};

test('a new password ends the old one and its sessions, but not the session that must still show it', async () => {
  const jun = await signIn(server, 'jun@wickford.test');
  // Jun gets a password and no mail, since there is no other address to write to. The second reset
  // makes the first temporary password count as used, though nobody has used it.
  const { password: first = '' } = await nora.adminResetUserPassword(idOf('jun'));
  const { password = '' } = await nora.adminResetUserPassword(idOf('jun'));
  expect(await nora.resetPasswordStatus(first)).toEqual({ valid: false, reason: 'used' });
  expect(await refusal(jun.me())).toBe('Your session has ended. Sign in again.');
  expect(await refusal(signIn(server, 'jun@wickford.test'))).toBe('Invalid email or password.');
  expect(await firstSignIn('jun@wickford.test', password)).toBe('accepted');

  // Amara now has two sessions. She resets her own password from the older one, whose id
  // resetPassword hands to endSessionsOf as the exception, so the newer one ends and the older one
  // goes on.
  const elsewhere = await signIn(server, 'amara@wickford.test');
  const own = await amara.adminResetUserPassword(idOf('amara'));
  expect(await refusal(elsewhere.me())).toContain('ended');
  expect((await amara.me()).email).toBe('amara@wickford.test');
  expect(await refusal(signIn(server, 'amara@wickford.test', own.password))).toBe(
    'Choose a password of your own first.',
  );

  // A link in the mail locks out whoever has the old password, too.
  const theo = await signIn(server, 'theo@wickford.test');
  // Theo has an address elsewhere, so the answer names it and holds no password for the
  // administrator to see.
  expect(await nora.adminResetUserPassword(idOf('theo'))).toEqual({ mode: 'email', to: 'theo.lindqvist@post.test' });
  expect(await refusal(theo.me())).toContain('ended');
  expect(await refusal(signIn(server, 'theo@wickford.test'))).toBe('Invalid email or password.');
  const token = tokenFromMail();
  // Disabling Theo blocks his link without using it up: the same token is valid again as soon as
  // he is enabled.
  await nora.adminUpdateUser(idOf('theo'), { status: 'disabled' });
  expect(await nora.resetPasswordStatus(token)).toEqual({ valid: false, reason: 'disabled' });
  await nora.adminUpdateUser(idOf('theo'), { status: 'active' });
  expect(await nora.resetPasswordStatus(token)).toMatchObject({ valid: true });
});

test('somebody who is disabled is out at once until they are enabled, and whoever is removed is forgotten', async () => {
  const rosa = await signIn(server, 'rosa@wickford.test');
  await nora.adminUpdateUser(idOf('rosa'), { status: 'disabled' });
  expect(await refusal(rosa.me())).toContain('ended');
  expect(await refusal(signIn(server, 'rosa@wickford.test'))).toBe('Your account is disabled. Ask an administrator.');
  // With a wrong password the answer is the general one, so that nobody can find out by guessing
  // that the account is disabled.
  expect(await refusal(signIn(server, 'rosa@wickford.test', 'a guess'))).toBe('Invalid email or password.');
  const directory = await nora.listDirectoryMembers();
  expect(directory.find(({ id }) => id === idOf('rosa'))?.status).toBe('disabled');
  await nora.adminUpdateUser(idOf('rosa'), { status: 'active' });

  // Disabling ended the earlier session, so Rosa signs in again. The two conversations differ in
  // who opened them: Nora began the direct one, Rosa the channel, which is left without its
  // manager when she goes.
  const back = await signIn(server, 'rosa@wickford.test');
  const { id: talk } = await nora.openChatDm({ userIds: [idOf('rosa')] });
  const { id: channel } = await back.createChatSpace({ name: 'shades', memberIds: [idOf('owner')] });
  await nora.syncOrgContacts();
  expect(await nora.suggestRecipients('delgado')).toHaveLength(1);
  const { id: ticketId } = await nora.createSupportTicket({ subject: 'My pay', requesterEmail: 'rosa@wickford.test' });
  await nora.adminRemoveUser(idOf('rosa'));
  expect(await nora.suggestRecipients('delgado')).toEqual([]);
  // The conversation keeps Rosa's name for Nora, who is now alone in it. In the channel Nora
  // becomes the manager, as the one member left.
  expect(await nora.getChatSpace(talk)).toMatchObject({ name: 'Rosa Delgado', memberCount: 1, isManager: false });
  expect(await nora.getChatSpace(channel)).toMatchObject({ memberCount: 1, isManager: true });
  expect(await refusal(signIn(server, 'rosa@wickford.test'))).toBe('Invalid email or password.');
  const apps = (await nora.adminListCategories()).flatMap(({ modules = [] }) => modules);
  // No module may still list the id, which is what the loop at the end of takeLeave sees to.
  expect(apps.filter(({ userIds }) => userIds.includes(idOf('rosa')))).toEqual([]);

  // An address that is given anew keeps nothing of who had it before.
  const { id } = await invite('rosa', ['member'], 'rosa@home.test');
  // This is a second person with Rosa's address and an id of their own. idOf('rosa') goes on
  // giving the id of the first.
  const token = tokenFromMail();
  await nora.resetPassword(token, 'another password');
  const other = await signIn(server, 'rosa@wickford.test', 'another password');
  expect(await other.listSupportTickets()).toEqual({ tickets: [], total: 0 });
  // The ticket still shows the name and address of the first Rosa, but does not belong to the
  // second, whose list was empty just now.
  expect((await nora.getSupportTicket(ticketId)).requester).toEqual({
    name: 'Rosa Delgado',
    email: 'rosa@wickford.test',
  });
  const reply = nora.addSupportComment(ticketId, { body: 'Paid.', isInternal: false });
  expect(await refusal(reply)).toBe('There is no mailbox rosa@wickford.test.');
  await nora.adminRemoveUser(id);
  await invite('rosa');
  // The address is in use a third time, yet a token from its second holder opens nothing.
  expect(await nora.resetPasswordStatus(token)).toEqual({ valid: false, reason: 'invalid' });
});

test('nobody locks the organisation out of its own house', async () => {
  const last = 'This is the last owner of your organization, which cannot do without one.';
  // Disabling, demoting and removing are three ways to lose the last owner, and each has to meet
  // the same check.
  expect(await refusal(nora.adminUpdateUser(idOf('owner'), { status: 'disabled' }))).toBe(last);
  expect(await refusal(nora.adminUpdateUser(idOf('owner'), { roles: ['admin'] }))).toBe(last);
  expect(await refusal(nora.adminRemoveUser(idOf('owner')))).toBe(last);
  expect(await refusal(amara.adminResetUserPassword(idOf('owner')))).toBe('Only an owner can change an owner.');
  await nora.adminAddUserAlias(idOf('owner'), { localPart: 'boss' });
  // The id of the alias is read straight from the store, since the call that adds it is not asked
  // for one here.
  const [{ id: boss = '' } = {}] = aliases(server.org).where({ userId: idOf('owner') });
  const take = amara.adminRemoveUserAlias(idOf('owner'), boss);
  expect(await refusal(take)).toBe('Only an owner can change an owner.'); // A removed address would be free for anybody.
  expect(await refusal(amara.adminUpdateUser(idOf('amara'), { roles: ['owner'] }))).toBe(
    'Only an owner can make an owner.',
  );

  const successor = await invite('successor', ['owner']);
  // Setting the status to active clears “invited”, but updatePerson remembers it in isAwaited, so
  // the successor does not count as an owner who could take over.
  await nora.adminUpdateUser(successor.id, { status: 'active' }); // Who has no password yet can let nobody in.
  expect(await refusal(nora.adminUpdateUser(idOf('owner'), { roles: ['member'] }))).toBe(last);

  // Amara has a password and is active, so with her as a second owner Nora can be demoted. Then
  // Amara is the last one herself, as the successor still does not count.
  await nora.adminUpdateUser(idOf('amara'), { roles: ['owner'] });
  await amara.adminUpdateUser(idOf('owner'), { roles: ['member'] });
  expect(await refusal(nora.adminListUsers())).toContain('You do not have access');
  expect(await refusal(amara.adminRemoveUser(idOf('amara')))).toBe(last);
  // Gives Nora her role back, which the next test relies on.
  await amara.adminUpdateUser(idOf('owner'), { roles: ['owner'] });
});

test('a role allows what it says, and nothing once it is gone', async () => {
  const { id } = await nora.adminCreateRole({ key: 'guest', name: 'Guest' });
  await nora.adminUpdateUser(idOf('maya'), { roles: ['guest'] });
  // Maya signs in once, before her role allows anything. That the same session may write after the
  // change shows that permissions are looked up at each request and not fixed at sign-in.
  const maya = await signIn(server, 'maya@wickford.test', PASSWORD);
  const write = () => refusal(maya.sendMail({ to: [{ email: 'helen@lumen.test' }] }));
  expect(await write()).toBe(
    'Your role does not include “Write to people outside the organization”. Ask an administrator.',
  );
  expect(await nora.adminUpdateRole(id, { permissions: ['mail.outside'] })).toMatchObject({
    memberCount: 1,
    key: 'guest',
  });
  expect(await write()).toBe('accepted');
  const drop = () => refusal(nora.adminDeleteRole(id));
  // With “Guest” alone Maya would be left without a role. Once she holds “member” too, the same
  // deletion goes through and takes just “guest” from her.
  expect(await drop()).toBe('Maya Ferreira has no other role than “Guest”. Change what it allows instead.');
  await nora.adminUpdateUser(idOf('maya'), { roles: ['guest', 'member'] });
  expect(await drop()).toBe('accepted');
  expect((await nora.adminListUsers()).find((user) => user.id === idOf('maya'))?.roles).toEqual(['member']);

  await nora.adminUpdateUser(idOf('elias'), { roles: ['admin'] });
  const elias = await signIn(server, 'elias@wickford.test');
  // Narrows what administrators may do, so that Elias manages people but lacks the billing
  // permission on which the refusals below turn. Looking at the billing details stays open to him.
  await nora.adminUpdateRole('admin', { permissions: ['people.manage'] });
  expect(await refusal(elias.adminUpdateBilling({ plan: 'trial' }))).toContain('“Change the billing details”');
  expect(await refusal(elias.adminGetBilling())).toBe('accepted');

  // Nobody helps themselves or others to more than they hold.
  await nora.adminCreateRole({ key: 'finance', name: 'Finance', permissions: ['billing.manage'] });
  expect(await refusal(elias.adminUpdateUser(idOf('elias'), { roles: ['admin', 'finance'] }))).toContain('“Change the');
  await nora.adminUpdateUser(idOf('maya'), { roles: ['finance'] });
  // A reset would let Elias in as Maya, so he needs every permission that her roles give.
  expect(await refusal(elias.adminResetUserPassword(idOf('maya')))).toContain('“Change the');
  // Elias has to be allowed to manage roles first, or the next refusals would come from that and
  // not from the permission he tries to hand out.
  await nora.adminUpdateRole('admin', { permissions: ['people.manage', 'roles.manage'] });
  expect(await refusal(elias.adminUpdateRole('admin', { permissions: ['billing.manage'] }))).toContain('“Change the');
  expect(
    await refusal(elias.adminCreateRole({ key: 'till', name: 'Till', permissions: ['billing.manage'] })),
  ).toContain('“Change the');
  // Renaming adds no permission, so Elias may do it even to a role that allows more than his own.
  expect(await refusal(elias.adminUpdateRole('finance', { name: 'The books' }))).toBe('accepted');
  expect(await refusal(nora.adminUpdateRole('owner', { permissions: [] }))).toContain('nobody is locked out');
  expect(await refusal(nora.adminDeleteRole('member'))).toBe('This role belongs to every organization.');
});
