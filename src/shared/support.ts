export const SUPPORT_TICKET_STATUSES = ['new', 'open', 'pending', 'on_hold', 'solved', 'closed'] as const;
export type TicketStatus = (typeof SUPPORT_TICKET_STATUSES)[number];

/** The statuses of tickets in which somebody still waits for something. */
export const OPEN_TICKET_STATUSES: readonly TicketStatus[] = ['new', 'open', 'pending', 'on_hold'];

export const SUPPORT_TICKET_PRIORITIES = ['low', 'normal', 'high', 'urgent'] as const;
export type TicketPriority = (typeof SUPPORT_TICKET_PRIORITIES)[number];

export const SUPPORT_TICKET_CHANNELS = ['portal', 'email', 'chat', 'phone', 'api'] as const;
export type TicketChannel = (typeof SUPPORT_TICKET_CHANNELS)[number];

export const TICKET_QUEUES = ['all', 'mine', 'unassigned', 'open', 'pending', 'solved'] as const;
export type TicketQueue = (typeof TICKET_QUEUES)[number];

export type TicketRequester = {
  name?: string;
  email: string;
  /** The person's id, which only members of the organisation have. */
  userId?: string;
};

export type SupportTicket = {
  id: string;
  /** The name by which people call the ticket: "HD-" and its number. */
  key: string;
  number: number;
  subject: string;
  description: string;
  status: TicketStatus;
  priority: TicketPriority;
  channel: TicketChannel;
  requester: TicketRequester;
  assigneeId?: string | null;
  assigneeName?: string;
  tags: string[];
  createdAt: string;
  updatedAt: string;
  slaFirstResponseDueAt?: string | null;
  firstResponseAt?: string | null;
  slaResolveDueAt?: string | null;
  solvedAt?: string | null;
  slaBreached: boolean;
};

type Waiting = Pick<SupportTicket, 'slaFirstResponseDueAt' | 'firstResponseAt' | 'solvedAt'>;

/** When a reply is due, as long as the requester waits for it. */
export const replyDue = ({ slaFirstResponseDueAt, firstResponseAt, solvedAt }: Waiting) =>
  firstResponseAt || solvedAt ? null : (slaFirstResponseDueAt ?? null);

export const TICKET_ORDERS = ['due', 'newest'] as const;
export type TicketOrder = (typeof TICKET_ORDERS)[number];

/**
 * Sorts tickets. By "due", the first replies that people wait for lead, the most urgent first; then come the latest
 * changes.
 */
export function sortTickets<Ticket extends Waiting & Pick<SupportTicket, 'updatedAt'>>(
  tickets: Ticket[],
  order: TicketOrder,
): Ticket[] {
  const timed = tickets.map((ticket) => ({
    ticket,
    due: Date.parse((order === 'due' && replyDue(ticket)) || '') || Infinity,
    updated: Date.parse(ticket.updatedAt),
  }));
  type Timed = (typeof timed)[number];
  const isLater = (one: Timed, other: Timed) => Number(one.due > other.due) - Number(one.due < other.due);
  return timed.sort((one, other) => isLater(one, other) || other.updated - one.updated).map(({ ticket }) => ticket);
}

/** How a requester is addressed. */
export function firstName({ name = '', email = '' }: Partial<TicketRequester> = {}): string {
  const [first] = name.trim().split(/\s+/);
  return first || email.split('@')[0] || 'customer';
}

export type TicketList = { tickets: SupportTicket[]; total: number };

export type TicketComment = {
  id: string;
  body: string;
  /** Whether it is a note that only the organisation's members see, and no reply. */
  isInternal: boolean;
  authorName: string;
  authorEmail: string;
  createdAt: string;
};

/** A ticket with its conversation, in no particular order. */
export type TicketWithComments = SupportTicket & {
  comments: TicketComment[];
  /** Why a reply would not go out. */
  replyFault?: string;
};

const ofOthers =
  (wanted: 'answers' | 'notes') =>
  ({ comments }: TicketWithComments, me?: string) =>
    comments
      .filter(({ isInternal, authorEmail }) => isInternal === (wanted === 'notes') && authorEmail !== me)
      .sort((one, other) => Date.parse(one.createdAt) - Date.parse(other.createdAt));

/** The answers of others, the latest last. Whoever answers next should know them. */
export const answersOfOthers = ofOthers('answers');
/** The notes of others for the team, the latest last. */
export const notesOfOthers = ofOthers('notes');

export type KbArticle = {
  id: string;
  title: string;
  body: string;
  category: string | null;
  /** Whether the article is on the organisation's public site. All others are drafts. */
  published: boolean;
  tags: string[];
};

/** A list of articles, with how many there are: of the kind that was asked for, and of either kind. */
export type ArticleList = { articles: KbArticle[]; total: number; drafts: number; published: number };

/** The first article that holds one of the longer words of a ticket's subject. */
export function suggestArticle<Article extends Pick<KbArticle, 'title' | 'body'>>(
  subject: string,
  articles: Article[],
) {
  const words = subject.toLowerCase().match(/[a-z0-9]{4,}/g) ?? [];
  return articles.find(({ title, body }) => {
    const text = `${title} ${body}`.toLowerCase();
    return words.some((word) => text.includes(word));
  });
}

/** A saved reply, and what else applying it changes on the ticket. */
export type SupportMacro = {
  id: string;
  name: string;
  body: string;
  addTags: string[];
  setStatus: TicketStatus | null;
  setPriority: TicketPriority | null;
};

export const TRIAGE_EVENTS = ['create', 'update', 'both'] as const;
export const EVENT_WORDS: Record<(typeof TRIAGE_EVENTS)[number], string> = {
  create: 'A ticket is created',
  update: 'A ticket is updated',
  both: 'A ticket is created or updated',
};

/** A triage rule: what the server does by itself with tickets that are opened or changed. */
export type SupportAutomation = {
  id: string;
  name: string;
  enabled: boolean;
  onEvent: (typeof TRIAGE_EVENTS)[number];
  conditions: { status?: TicketStatus; priority?: TicketPriority; unassigned?: boolean };
  actions: { setStatus?: TicketStatus; setPriority?: TicketPriority; addTags?: string[] };
};

/** The figures of the help desk. Averages are null while there is nothing to average. */
export type SupportReport = {
  totalTickets: number;
  openCount: number;
  solvedCount: number;
  breachedCount: number;
  byStatus: Partial<Record<TicketStatus, number>>;
  byPriority: Partial<Record<TicketPriority, number>>;
  avgFirstResponseMinutes: number | null;
  avgResolveMinutes: number | null;
  csatAverage: number | null;
  csatCount: number;
  /** How many open tickets each person has. */
  agentWorkload: { userId: string; name: string; open: number }[];
};
