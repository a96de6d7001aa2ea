export const SUPPORT_TICKET_STATUSES = ['new', 'open', 'pending', 'on_hold', 'solved', 'closed'] as const;
export type TicketStatus = (typeof SUPPORT_TICKET_STATUSES)[number];

/** Somebody still waits for something. */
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
  /** Only members of the organisation have one. */
  userId?: string;
};

export type SupportTicket = {
  id: string;
  /** What people call the ticket: "HD-" and its number. */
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

export type TicketList = { tickets: SupportTicket[]; total: number };

export type TicketComment = {
  id: string;
  body: string;
  /** A note that only the organisation's members see, not a reply. */
  isInternal: boolean;
  authorName: string;
  authorEmail: string;
  createdAt: string;
};

/** A ticket with its conversation, in no particular order. */
export type TicketWithComments = SupportTicket & { comments: TicketComment[] };

export type KbArticle = {
  id: string;
  title: string;
  body: string;
  category: string | null;
  /** On the organisation's public site; all others are drafts. */
  published: boolean;
  tags: string[];
};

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

/** A triage rule: what the server does by itself with tickets that are opened or changed. */
export type SupportAutomation = {
  id: string;
  name: string;
  enabled: boolean;
  onEvent: (typeof TRIAGE_EVENTS)[number];
  conditions: { status?: TicketStatus; priority?: TicketPriority; unassigned?: boolean };
  actions: { setStatus?: TicketStatus; setPriority?: TicketPriority; addTags?: string[] };
};

/** Averages are null while there is nothing to average. */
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
