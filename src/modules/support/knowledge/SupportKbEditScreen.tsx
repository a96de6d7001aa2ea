/*
 * Opens the article form, blank or for a stored article, depending on the id in the route. A
 * stored article is loaded first, so the form starts from its values.
 */
import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { ArticleForm } from './ArticleForm';

export function SupportKbEditScreen({ route }: SupportScreenProps<'SupportKbEdit'>) {
  // Missing params and an empty id both mean a new article. The id is also the key of
  // StoredArticle, so a change of id starts a fresh form.
  const id = route.params?.id;
  return id ? (
    <StoredArticle key={id} id={id} />
  ) : (
    <HelpDeskPage page="New article" showBack>
      <ArticleForm />
    </HelpDeskPage>
  );
}

/** The form of a loaded article: nothing can be saved over one that has not loaded. */
function StoredArticle({ id }: { id: string }) {
  const ask = () => apiClient.getSupportKb(id);
  const loaded = useLoaded(['support', 'article to edit', id], ask, 'Load failed', { anew: true });
  return (
    <HelpDeskPage page="Edit article" showBack loaded={loaded}>
      {loaded.data && <ArticleForm article={loaded.data} />}
    </HelpDeskPage>
  );
}
