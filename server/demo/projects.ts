import { type CreateProject, type CreateWorkItem, createProjectSchema, createWorkItemSchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { addWorkComment } from '../projects/comments';
import { createProject } from '../projects/projects';
import { projects } from '../projects/records';
import { createWorkItem, updateWorkItem } from '../projects/workItems';
import { personAt } from './people';

/** Days are counted from today. People are named as they are called. */
type Work = Omit<CreateWorkItem, 'startDate' | 'dueDate'> & {
  /** When it was written down. */
  daysAgo?: number;
  by?: string;
  to?: string;
  from?: number;
  due?: number;
  /** When it was finished. */
  doneDaysAgo?: number;
  said?: [who: string, what: string][];
};

const PROJECTS: (CreateProject & { isOver?: boolean; work: Work[] })[] = [
  {
    key: 'HOTEL',
    name: 'Forty pendants for the Bristol house',
    health: 'at_risk',
    work: [
      { title: 'Agree on the price for ten pieces and more', to: 'Amara', from: -21, due: -17, doneDaysAgo: 16 },
      { title: 'Hang a sample in room 12', to: 'Jun', from: -14, due: -9, doneDaysAgo: 8, estimate: 3 },
      {
        title: 'Cord that is 20 cm longer',
        type: 'story',
        status: 'in_review',
        priority: 'high',
        to: 'Jun',
        from: -8,
        due: -2,
        estimate: 2,
        description: 'The rooms are 2.9 m high. The lamp should hang where people can still stand up under it.',
        said: [
          ['Jun', 'Ordered 60 m, black textile. It is on the van on Thursday.'],
          ['Nora', 'Keep one metre for the showroom, please.'],
        ],
      },
      { title: 'Opal shades, second kiln', status: 'in_review', priority: 'medium', to: 'Elias', from: -6, due: 3 },
      { title: 'Test report for the new driver', status: 'in_review', priority: 'low', to: 'Jun', from: -3, due: 5 },
      {
        title: 'Pack the first 24 pendants',
        type: 'story',
        status: 'in_progress',
        priority: 'urgent',
        to: 'Nora',
        from: -2,
        due: 0,
        estimate: 5,
        description: 'Eight parcels of three. The foam is gone: the new boxes hold the shade by its neck.',
        said: [['Elias', 'Boxes are folded. We miss two lids.']],
      },
      { title: 'Delivery note in two languages', status: 'in_progress', priority: 'medium', to: 'Amara', due: 1 },
      { title: 'Dimmer hums below 20 %', type: 'bug', daysAgo: 5, by: 'Jun', priority: 'high', from: 2, due: 6 },
      { title: 'Call the electrician about the ceiling hooks', to: 'Nora', priority: 'high', due: -3, estimate: 0 },
      { title: 'Second delivery: sixteen pendants', type: 'milestone', from: 16, due: 18 },
      { title: 'Spare shades for the next ten years', status: 'backlog', to: 'Nora' },
      { title: 'Chipped shade in parcel 3', type: 'bug', daysAgo: 0, by: 'Elias', priority: 'urgent' },
    ],
  },
  {
    key: 'FAIR',
    name: 'Light fair in Oslo',
    methodology: 'kanban',
    work: [
      { title: 'Book hall B, stand 14', to: 'Amara', from: -40, due: -30, doneDaysAgo: 31 },
      { title: 'Drawings of the stand', to: 'Theo', from: -20, due: -6, doneDaysAgo: 5, estimate: 8 },
      { title: 'Frame: oak, 3 m by 4 m', status: 'in_progress', priority: 'high', to: 'Elias', from: -5, due: 1 },
      { title: 'Price list for shops', status: 'in_progress', priority: 'medium', to: 'Amara', from: -3, due: 1 },
      { title: 'Pictures for the back wall', status: 'in_progress', to: 'Theo', from: -4, due: -1, estimate: 3 },
      { title: 'Lamps that travel: who packs what', status: 'in_progress', to: 'Jun', from: -1, due: 1 },
      { title: 'Paper bags with our name', status: 'in_progress', priority: 'low', daysAgo: 1 },
      { title: 'Cards for Nordlys Interiors', status: 'todo', priority: 'low', to: 'Nora', due: 2, estimate: 1 },
      { title: 'Take the stand down', status: 'todo', to: 'Amara', from: 4, due: 4 },
    ],
  },
  {
    key: 'PIER',
    name: 'Pier floor lamp',
    work: [
      { title: 'Ten sketches, then three', type: 'epic', status: 'in_progress', to: 'Nora', from: -10, due: 20 },
      { title: 'Foot: cast iron or stone?', type: 'story', priority: 'medium', estimate: 5, from: 8, due: 22 },
      { title: 'Ask Piotr for a shade of 40 cm', to: 'Nora', priority: 'medium', estimate: 0.5 },
      { title: 'Name for the small one', status: 'backlog', priority: 'none' },
    ],
  },
  {
    key: 'CAT',
    name: 'Autumn catalogue: photographs, prices, and the texts in English, German and Norwegian',
    methodology: 'waterfall',
    health: 'blocked',
    work: [
      { title: 'Choose the cover', type: 'phase', to: 'Theo', from: -12, due: -8, doneDaysAgo: 9 },
      { title: 'Photograph the Meadow lamp', type: 'phase', status: 'in_progress', to: 'Theo', from: -1, due: 0 },
      { title: 'Prices in kroner', type: 'phase', status: 'todo', to: 'Amara', from: 1, due: 8 },
    ],
  },
  { key: 'SPRING', name: 'Spring catalogue', isOver: true, work: [{ title: 'Print it', doneDaysAgo: 17 }] },
];

const daysFromNow = (days: number) => {
  const date = new Date();
  date.setDate(date.getDate() + days);
  return date;
};
/** A day as records keep it. */
const day = (days?: number) => (days === undefined ? undefined : daysFromNow(days).toLocaleDateString('sv'));

export function fillProjects(org: Org) {
  for (const { work, isOver, ...about } of PROJECTS) {
    const project = createProject(org, accept(createProjectSchema, about));
    for (const { daysAgo = 21, by, to, from, due, doneDaysAgo, said = [], ...item } of work) {
      const input = {
        ...item,
        projectId: project.id,
        assigneeId: to && personAt(org, to).id,
        startDate: day(from),
        dueDate: day(due),
      };
      const { id } = at(daysFromNow(-(doneDaysAgo ?? daysAgo)), () =>
        createWorkItem(org, personAt(org, by), accept(createWorkItemSchema, input)),
      );
      if (doneDaysAgo !== undefined) at(daysFromNow(-doneDaysAgo), () => updateWorkItem(org, id, { status: 'done' }));
      for (const [who, body] of said) addWorkComment(org, id, { authorLabel: personAt(org, who).fullName, body });
    }
    if (isOver) projects(org).put({ ...projects(org).need(project.id, ''), status: 'archived' });
  }
}
