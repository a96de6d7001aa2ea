/*
 * Checks that going back retraces the screens people have seen across modules, and that stepsBack
 * counts those steps correctly. A small app is mounted with modulesRouter and useModuleStack but
 * without a real page, using navigators that draw only their screens. Each case is a line of steps
 * that is played on the app, and the screens that come to the front are compared with that line.
 * After that the test goes back until nothing is left, and the count has to fall by one each time.
 */
import {
  BaseNavigationContainer,
  createNavigationContainerRef,
  createNavigatorFactory,
  DrawerRouter,
  type NavigationState,
  type ParamListBase,
  StackRouter,
  useNavigationBuilder,
} from '@react-navigation/native';
import { act, createElement, type FC, Fragment, type ReactNode, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { expect, test, vi } from 'vitest';

import { useModuleStack } from '@/ui/ways/useModuleStack';

import { modulesRouter } from './modulesRouter';
import { stepsBack } from './stepsBack';

/** Some modules, each with its first screen and others. */
const MODULES = {
  mail: ['MailList', 'MailMessage'],
  chat: ['ChatList', 'ChatRoom'],
  drive: ['DriveBrowser'],
  productivity: ['ProductivityHome', 'SheetsList', 'SheetEditor'],
  support: ['SupportList', 'SupportDetail', 'SupportReports'],
};
/**
 * Needs each screen name to belong to a single module, since the first match wins: ChatRoom gives
 * chat, and an unknown name gives an empty string.
 */
const moduleOf = (screen: string) => Object.entries(MODULES).find(([, screens]) => screens.includes(screen))?.[0] ?? '';

/** A navigator that draws nothing but its screens. */
const navigatorWith = (router: unknown, useHeld: (state: NavigationState) => string[]) =>
  createNavigatorFactory((props: { children: ReactNode }) => {
    const { state, descriptors, render } = useNavigationBuilder(router as typeof StackRouter, props);
    // Only the held routes are rendered, so the inner stack of a module that is not held is not
    // mounted yet.
    return render(useHeld(state).map((key) => createElement(Fragment, { key }, descriptors[key]?.render())));
  })() as unknown as Record<'Navigator' | 'Screen', FC<object>>;

/**
 * A stack holds all its routes, including those beneath the one in front.
 */
const Stack = navigatorWith(StackRouter, ({ routes }) => routes.map(({ key }) => key));
/** A module is built when it is first in front. */
const Drawer = navigatorWith(DrawerRouter, ({ routes, index }) => {
  const front = routes[index]?.key ?? '';
  const [opened, setOpened] = useState([front]);
  // Setting state during the render makes React render again straight away, and the test for the
  // key ends that after one round. Keys are only added, so a module stays mounted once it has been
  // opened.
  if (!opened.includes(front)) setOpened([...opened, front]);
  return opened;
});

const Screen = () => null;
const Module = ({ screens }: { screens: string[] }) =>
  createElement(
    Stack.Navigator,
    useModuleStack(),
    screens.map((name) => createElement(Stack.Screen, { key: name, name, component: Screen } as object)),
  );

/** What React asks of the page that it draws into, as long as there is nothing to draw. */
const ownerDocument = { nodeType: 9, addEventListener: () => {} };
/**
 * Node type 1 marks an element, which createRoot accepts as its container. The screens return null
 * and fragments make no nodes, so React never has to create or insert one.
 */
const emptyPage = () => ({ ...ownerDocument, nodeType: 1, tagName: 'DIV', ownerDocument }) as unknown as Element;

/**
 * The stubs have to be in place before the first render. The second one tells React that updates
 * are wrapped in act, without which it would warn.
 */
async function startApp() {
  vi.stubGlobal('window', { document: ownerDocument, HTMLIFrameElement: Object });
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
  const app = createNavigationContainerRef<ParamListBase>();
  // The router gets the function and not its result, because there is no root state before the
  // container is mounted.
  const children = createElement(
    Drawer.Navigator,
    { backBehavior: 'fullHistory', UNSTABLE_router: modulesRouter(app.getRootState) } as object,
    Object.entries(MODULES).map(([name, screens]) =>
      createElement(Drawer.Screen, { key: name, name, children: () => createElement(Module, { screens }) } as object),
    ),
  );
  await act(async () => createRoot(emptyPage()).render(createElement(BaseNavigationContainer, { ref: app, children })));
  return app;
}

type App = Awaited<ReturnType<typeof startApp>>;

/** What people do, by the sign of a step. The rest of it is the screen that they see then. */
const DEEDS: Record<string, (app: App, screen: string) => void> = {
  /** Opens an entry of the drawer. */
  '≡': (app, screen) => app.navigate(moduleOf(screen), { screen, pop: true }),
  /** Opens an entry of a module that starts afresh with it. */
  '!': (app, screen) => app.navigate(moduleOf(screen), { state: { routes: [{ name: screen }] } }),
  /** Opens something on the screen in front. */
  '>': (app, screen) => app.navigate(moduleOf(screen), { screen, params: { id: '1' } }),
  /** Opens a screen of another module, with that module's list beneath it. */
  '»': (app, screen) => app.navigate(moduleOf(screen), { screen, initial: false }),
  '<': (app) => app.goBack(),
};

// After "<" the name is purely an expectation, while after the other signs it also says where to
// go. In "≡ChatList >MailMessage <ChatList <MailList" the app starts on MailList, moves to the
// chat and opens a message from there. The first step back returns to the chat, and the second to
// the list that was in front at the start.
test.each([
  ['each module is a step', '≡ChatList ≡DriveBrowser ≡MailList <DriveBrowser <ChatList <MailList'],
  ['each screen is one, too', '>MailMessage ≡ChatList >ChatRoom <ChatList <MailMessage <MailList'],
  [
    'an editor leads back to the module that has opened it, however often',
    '≡DriveBrowser >SheetEditor <DriveBrowser >SheetEditor <DriveBrowser >SheetEditor <DriveBrowser <MailList',
  ],
  [
    'so it does where its own module had shown something else',
    '≡SheetsList ≡DriveBrowser >SheetEditor <DriveBrowser >SheetEditor <DriveBrowser <SheetsList <MailList',
  ],
  ['nor does the list that another module lays beneath it count', '≡ChatList »SupportDetail <ChatList <MailList'],
  ['a module that is open since the start is no other', '≡ChatList >MailMessage <ChatList <MailList'],
  [
    'a list that another module had led past is a step once it has been seen',
    '≡ChatList >SupportDetail ≡SupportReports ≡SupportList >SupportDetail <SupportList',
  ],
  [
    'many at once',
    '>MailMessage ≡ChatList >ChatRoom >SheetEditor >MailMessage ≡ChatList >SupportDetail !SupportReports',
  ],
  ['what starts afresh has no steps left', '!SupportReports >SupportDetail !SupportReports <MailList'],
])('%s', async (_, way) => {
  const app = await startApp();
  const seen: string[] = [];
  // Taking the string apart gives its first character as the sign and the others as an array, so
  // "<ChatList" becomes "<" and, once joined, "ChatList".
  for (const [sign = '', ...screen] of way.split(' ')) {
    await act(async () => DEEDS[sign]?.(app, screen.join('')));
    // Records the screen that is really in front, so a failure shows the whole way with the step
    // that went astray.
    seen.push(`${sign}${app.getCurrentRoute()?.name}`);
  }
  expect(seen).toEqual(way.split(' '));

  // Wraps the root state as the only route of an outer navigator, which is the form in which
  // stepsBack is given it here.
  const stepsLeft = () => stepsBack({ routes: [{ state: app.getRootState() }], index: 0 } as never);
  let steps = stepsLeft();
  // With three steps left, the counts after each step back must be 2, 1 and 0. A count that began
  // too high would still be above zero when the app can go back no further, which the last check
  // catches.
  for (; app.canGoBack(); steps--) {
    await act(async () => app.goBack());
    expect(stepsLeft()).toBe(steps - 1);
  }
  expect(steps).toBe(0);
});
