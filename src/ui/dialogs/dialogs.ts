import { create } from 'zustand';

export type Choice = { label: string; danger?: boolean; onPress: () => void };
export type Question = {
  title?: string;
  message?: string;
  choices: Choice[];
  isMenu?: boolean;
  onDismiss?: () => void;
};

/** The open dialogues. OpenDialog draws the last one. */
export const useDialogs = create<{ dialogs: Question[] }>(() => ({ dialogs: [] }));

const open = (dialog: Question) => useDialogs.setState(({ dialogs }) => ({ dialogs: [...dialogs, dialog] }));

/** Tells the person something (an alert), and once, however often they have tapped for it. */
export function alert(title: string, message?: string): void {
  const isSaid = useDialogs.getState().dialogs.some((open) => open.title === title && open.message === message);
  if (!isSaid) open({ title, message, choices: [{ label: 'OK', onPress: () => {} }] });
}

/** Asks before a step; true when the person wants it. Its button is red unless nothing is lost by it. */
export const confirm = (question: {
  title: string;
  message?: string;
  action: string;
  /** The label of the button that says no. */
  keep?: string;
  harmless?: boolean;
}): Promise<boolean> =>
  new Promise((answer) => {
    const keep: Choice = { label: question.keep ?? 'Cancel', onPress: () => answer(false) };
    const go: Choice = { label: question.action, danger: !question.harmless, onPress: () => answer(true) };
    open({ ...question, choices: [keep, go], onDismiss: keep.onPress });
  });

/** Asks which of several ways to go, and gives its name, or null when the person would rather not go on. */
export const choose = (title: string, message: string, ways: string[]): Promise<string | null> =>
  new Promise((answer) => {
    const choices = ways.map((label) => ({ label, onPress: () => answer(label) }));
    const stay = () => answer(null);
    open({ title, message, choices: [...choices, { label: 'Go on editing', onPress: stay }], onDismiss: stay });
  });

/** Offers a choice of things to do (an action sheet). */
export const menu = (choices: Choice[], title?: string, message?: string): void =>
  open({ title, message, choices, isMenu: true });
