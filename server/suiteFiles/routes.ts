import { createDocCommentSchema, docQuerySchema, docShareSchema, starNodeSchema, unshareSchema } from '@/shared';

import { apart } from '../core/apart';
import { readElsewhere } from '../core/bodies';
import type { MemberDoors } from '../core/doors';
import { CAN_BE_UNDONE, OWN } from '../core/unseen';
import { createFile, deleteFile, openFile, restoreFile, starFile, trashFile, updateFile } from './changes';
import { addComment, listComments } from './comments';
import { KINDS, type Kind } from './kinds';
import { listFiles } from './listing';
import { ReadContent, readSave } from './saves';
import { shareFile, unshareFile } from './sharing';
import { createTemplate, listTemplates } from './templates';
import { listVersions, restoreVersion, saveVersion } from './versions';
import { opened } from './view';

const readApart = apart(new URL('./saves.ts', import.meta.url), readSave);

/** Reads a large save in a worker, since whoever works on something large sends it at each pause. */
async function readLargeSave(kind: Kind, json: Buffer, who: string) {
  const { rest, content } = await readApart({ area: kind.area, json }, who);
  return content ? { ...rest, [kind.body]: new ReadContent(content) } : rest;
}

/** The area is "docs", "sheets" or "slides": they have the same routes. */
function fileRoutes(on: MemberDoors, kind: Kind) {
  const { area, rules } = kind;
  const undoable = on.unseen(CAN_BE_UNDONE);
  const lasting = on.unseen('Access holds for all that comes later, too.');
  on.get(`/${area}`, docQuerySchema, ({ org, user, query }) => listFiles(org, user, kind, query));
  on.post(`/${area}`, rules.create, ({ org, user, body }) =>
    opened(org, user, kind, createFile(org, user, kind, body)),
  );
  on.get(`/${area}/templates`, ({ org }) => listTemplates(org, kind));
  on.post(`/${area}/templates`, rules.template, ({ org, body }) => createTemplate(org, kind, body));

  on.get(`/${area}/:id`, ({ org, user, params }) => openFile(org, user, kind, params.id));
  for (const rule of Object.values(rules)) readElsewhere(rule, (json, who) => readLargeSave(kind, json, who));
  on.patch(`/${area}/:id`, rules.update, ({ org, user, params, body, sessionId }) =>
    updateFile(org, user, kind, params.id, body, sessionId),
  );
  on.delete(`/${area}/:id`, ({ org, user, params, step }) => deleteFile(org, user, kind, params.id, step));
  on.unseen(OWN).patch(`/${area}/:id/star`, starNodeSchema, ({ org, user, params, body }) =>
    starFile(org, user, kind, params.id, body.starred),
  );
  undoable.post(`/${area}/:id/trash`, ({ org, user, params }) => trashFile(org, user, kind, params.id));
  undoable.post(`/${area}/:id/restore`, ({ org, user, params }) => restoreFile(org, user, kind, params.id));

  lasting.post(`/${area}/:id/share`, docShareSchema, ({ org, user, params, body }) =>
    shareFile(org, user, kind, params.id, body),
  );
  lasting.post(`/${area}/:id/unshare`, unshareSchema, ({ org, user, params, body }) =>
    unshareFile(org, user, kind, params.id, body.principal),
  );

  on.get(`/${area}/:id/versions`, ({ org, user, params }) => listVersions(org, user, kind, params.id));
  undoable.post(`/${area}/:id/versions`, ({ org, user, params }) => saveVersion(org, user, kind, params.id));
  undoable.post(`/${area}/:id/versions/:versionId/restore`, ({ org, user, params }) =>
    restoreVersion(org, user, kind, params.id, params.versionId),
  );
}

export function suiteFileRoutes(on: MemberDoors) {
  for (const kind of Object.values(KINDS)) fileRoutes(on, kind);
  on.get('/docs/:id/comments', ({ org, user, params }) => listComments(org, user, params.id));
  on.unseen('It stands beside the text.').post(
    '/docs/:id/comments',
    createDocCommentSchema,
    ({ org, user, params, body }) => addComment(org, user, params.id, body),
  );
}
