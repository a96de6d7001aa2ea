import type * as Phone from './droppedFiles';

/** Takes the files that people drop anywhere on the page. The browser would show them in place of the app. */
export const onFilesDropped: typeof Phone.onFilesDropped = (take) => {
  const onDrag = (event: DragEvent) => {
    if (!event.dataTransfer?.types.includes('Files')) return;
    event.preventDefault();
    const files = [...event.dataTransfer.files];
    if (event.type === 'drop')
      take(files.map((file) => ({ uri: URL.createObjectURL(file), name: file.name, type: file.type })));
  };
  addEventListener('dragover', onDrag);
  addEventListener('drop', onDrag);
  return () => {
    removeEventListener('dragover', onDrag);
    removeEventListener('drop', onDrag);
  };
};
