import { FilesListScreen } from './FilesListScreen';

export default function SheetsListScreen() {
  return <FilesListScreen app="Sheets" />;
}
