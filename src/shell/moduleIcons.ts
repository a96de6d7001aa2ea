// Only the drawer draws icons by the names of the catalogue, so only the drawer loads them all.
import Activity from 'lucide-react-native/icons/activity';
import Archive from 'lucide-react-native/icons/archive';
import Bell from 'lucide-react-native/icons/bell';
import Book from 'lucide-react-native/icons/book';
import BookOpen from 'lucide-react-native/icons/book-open';
import Braces from 'lucide-react-native/icons/braces';
import Building2 from 'lucide-react-native/icons/building-complex';
import Calendar from 'lucide-react-native/icons/calendar';
import CalendarClock from 'lucide-react-native/icons/calendar-clock';
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import CalendarRange from 'lucide-react-native/icons/calendar-range';
import BarChart3 from 'lucide-react-native/icons/chart-column';
import LineChart from 'lucide-react-native/icons/chart-line';
import CheckCircle2 from 'lucide-react-native/icons/circle-check';
import Clipboard from 'lucide-react-native/icons/clipboard';
import Clock from 'lucide-react-native/icons/clock';
import Contact from 'lucide-react-native/icons/contact';
import CreditCard from 'lucide-react-native/icons/credit-card';
import Globe2 from 'lucide-react-native/icons/earth';
import Eye from 'lucide-react-native/icons/eye';
import FileText from 'lucide-react-native/icons/file-text';
import Film from 'lucide-react-native/icons/film';
import Folder from 'lucide-react-native/icons/folder';
import FolderKanban from 'lucide-react-native/icons/folder-kanban';
import GitPullRequest from 'lucide-react-native/icons/git-pull-request';
import Globe from 'lucide-react-native/icons/globe';
import HardDrive from 'lucide-react-native/icons/hard-drive';
import Hash from 'lucide-react-native/icons/hash';
import Home from 'lucide-react-native/icons/house';
import Image from 'lucide-react-native/icons/image';
import Inbox from 'lucide-react-native/icons/inbox';
import KeyRound from 'lucide-react-native/icons/key-round';
import Layers from 'lucide-react-native/icons/layers';
import LayoutDashboard from 'lucide-react-native/icons/layout-dashboard';
import LayoutTemplate from 'lucide-react-native/icons/layout-template';
import Library from 'lucide-react-native/icons/library';
import LifeBuoy from 'lucide-react-native/icons/life-buoy';
import List from 'lucide-react-native/icons/list';
import ListChecks from 'lucide-react-native/icons/list-checks';
import Mail from 'lucide-react-native/icons/mail';
import Mails from 'lucide-react-native/icons/mails';
import Megaphone from 'lucide-react-native/icons/megaphone';
import MessageCircle from 'lucide-react-native/icons/message-circle';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Package from 'lucide-react-native/icons/package';
import PenLine from 'lucide-react-native/icons/pen-line';
import Phone from 'lucide-react-native/icons/phone';
import Presentation from 'lucide-react-native/icons/presentation';
import History from 'lucide-react-native/icons/rotate-ccw-clock';
import Send from 'lucide-react-native/icons/send';
import Settings from 'lucide-react-native/icons/settings';
import Settings2 from 'lucide-react-native/icons/settings-2';
import Share2 from 'lucide-react-native/icons/share-2';
import ShieldCheck from 'lucide-react-native/icons/shield-check';
import ShieldAlert from 'lucide-react-native/icons/shield-exclamation-point';
import ShoppingCart from 'lucide-react-native/icons/shopping-cart';
import Smartphone from 'lucide-react-native/icons/smartphone';
import Sparkles from 'lucide-react-native/icons/sparkles';
import CheckSquare from 'lucide-react-native/icons/square-check-big';
import Star from 'lucide-react-native/icons/star';
import StickyNote from 'lucide-react-native/icons/sticky-note';
import Store from 'lucide-react-native/icons/store';
import Table from 'lucide-react-native/icons/table';
import Table2 from 'lucide-react-native/icons/table-2';
import Target from 'lucide-react-native/icons/target';
import Trash2 from 'lucide-react-native/icons/trash';
import Upload from 'lucide-react-native/icons/upload';
import User from 'lucide-react-native/icons/user';
import UserMinus from 'lucide-react-native/icons/user-minus';
import Users from 'lucide-react-native/icons/users';
import Video from 'lucide-react-native/icons/video';
import Webhook from 'lucide-react-native/icons/webhook';
import Workflow from 'lucide-react-native/icons/workflow';
import Zap from 'lucide-react-native/icons/zap';

import type { ModuleSubmenu } from '@/shared/modules';
import type { IconShape } from '@/ui/Icon';

const icons: Record<string, IconShape> = {
  Mail,
  MessageSquare,
  Video,
  Contact,
  HardDrive,
  Calendar,
  Inbox,
  Star,
  Send,
  Bell,
  Clock,
  FileText,
  Archive,
  ShieldAlert,
  Trash2,
  Settings,
  Settings2,
  Hash,
  MessageCircle,
  Film,
  Users,
  Folder,
  Building2,
  CalendarDays,
  CreditCard,
  Globe,
  CalendarRange,
  CalendarClock,
  Mails,
  ShieldCheck,
  FolderKanban,
  Target,
  CheckSquare,
  LayoutDashboard,
  Workflow,
  History,
  Home,
  Image,
  Layers,
  List,
  PenLine,
  Table,
  Table2,
  LayoutTemplate,
  LifeBuoy,
  Phone,
  Presentation,
  StickyNote,
  User,
  UserMinus,
  CheckCircle2,
  Book,
  BookOpen,
  Clipboard,
  Share2,
  Zap,
  BarChart3,
  Megaphone,
  Package,
  ShoppingCart,
  Store,
  ListChecks,
  Activity,
  Globe2,
  KeyRound,
  Webhook,
  Braces,
  Eye,
  GitPullRequest,
  Library,
  LineChart,
  Smartphone,
  Sparkles,
  Upload,
};

export const moduleIcon = (name = ''): IconShape => icons[name] ?? Mail;

export const submenuIcon = ({ icon }: ModuleSubmenu) => moduleIcon(icon);
