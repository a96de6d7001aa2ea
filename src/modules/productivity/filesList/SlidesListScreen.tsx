import { FilesListScreen } from './FilesListScreen';

export default function SlidesListScreen() {
  return <FilesListScreen app="Slides" />;
}
