/*
 * Binds the HTTP addresses of Drive to the functions that do the work, with hardly any logic of
 * its own. Routes for members go on `on`, those for visitors with a link on `open`. Some changes
 * are registered through `on.unseen` with a reason, while the delete routes hand on `step`, which
 * `revokePublicLink` compares with the present link before it closes it.
 */
import {
  copyNodeSchema,
  createFolderSchema,
  createPublicLinkSchema,
  driveQuerySchema,
  moveNodeSchema,
  renameNodeSchema,
  shareSchema,
  starNodeSchema,
  unshareSchema,
} from '@/shared';

import type { MemberDoors, VisitorDoors } from '../core/doors';
import { CAN_BE_UNDONE, OWN } from '../core/unseen';
import { reach } from './access';
import {
  copyNode,
  createFolder,
  deleteNode,
  emptyTrash,
  moveNode,
  renameNode,
  restoreNode,
  trashNode,
} from './changes';
import { listVersions, openFile, openVersion, restoreVersion, uploadFile, uploadVersion } from './content';
import { listDrive } from './listing';
import { marks } from './nodes';
import { publicDriveRoutes } from './publicPages';
import { driveUsage } from './room';
import { createPublicLink, getPublicLink, listShares, revokePublicLink, shareNode, unshareNode } from './sharing';
import { asSeenBy } from './view';

export function driveRoutes(on: MemberDoors, open: VisitorDoors) {
  const undoable = on.unseen(CAN_BE_UNDONE);
  const lasting = on.unseen('Access holds for all that comes later, too.');

  on.get('/drive', driveQuerySchema, ({ org, user, query }) => listDrive(org, user, query));
  on.get('/drive/usage', ({ org }) => driveUsage(org));
  // `asSeenBy` gathers stars, shares and linked documents first and returns a function, which is
  // applied here to a single node.
  on.get('/drive/nodes/:id', ({ org, user, params }) => asSeenBy(org, user)(reach(org, user, params.id).node));
  on.post('/drive/folders', createFolderSchema, ({ org, user, body }) => createFolder(org, user, body));

  // The target folder comes as a form field beside the file, not in a JSON body.
  on.upload('/drive/files', ({ org, user, file, fields }) => uploadFile(org, user, file, fields.parentId));
  on.get('/drive/files/:id/content', ({ org, user, params }) => openFile(org, user, params.id));
  on.get('/drive/files/:id/versions', ({ org, user, params }) => listVersions(org, user, params.id));
  undoable.upload('/drive/files/:id/versions', ({ org, user, params, file }) =>
    uploadVersion(org, user, params.id, file),
  );
  on.get('/drive/files/:id/versions/:versionId/content', ({ org, user, params }) =>
    openVersion(org, user, params.id, params.versionId),
  );
  undoable.post('/drive/files/:id/versions/:versionId/restore', ({ org, user, params }) =>
    restoreVersion(org, user, params.id, params.versionId),
  );

  on.patch('/drive/:id/rename', renameNodeSchema, ({ org, user, params, body }) =>
    renameNode(org, user, params.id, body),
  );
  on.patch('/drive/:id/move', moveNodeSchema, ({ org, user, params, body }) => moveNode(org, user, params.id, body));
  undoable.post('/drive/:id/copy', copyNodeSchema, ({ org, user, params, body }) =>
    copyNode(org, user, params.id, body.parentId),
  );
  // The star is a mark of this person on the node. It does not go through `change`, so the node's
  // `updatedAt` stays as it is. `reach` comes first, so that the mark is set on a node found for
  // this person.
  on.unseen(OWN).patch('/drive/:id/star', starNodeSchema, ({ org, user, params, body }) =>
    marks(org).set(user, reach(org, user, params.id).node.id, { starred: body.starred }),
  );
  undoable.post('/drive/:id/trash', ({ org, user, params }) => trashNode(org, user, params.id));
  undoable.post('/drive/:id/restore', ({ org, user, params }) => restoreNode(org, user, params.id));
  // Stands before `/drive/:id`, whose pattern fits this address as well: a router that takes the
  // first match would otherwise look for a node called "empty-trash".
  on.delete('/drive/empty-trash', ({ org, user, step }) => emptyTrash(org, user, step));
  on.delete('/drive/:id', ({ org, user, params, step }) => deleteNode(org, user, params.id, step));

  on.get('/drive/:id/shares', ({ org, user, params }) => listShares(org, user, params.id));
  lasting.post('/drive/:id/shares', shareSchema, ({ org, user, params, body }) =>
    shareNode(org, user, params.id, body),
  );
  // Expects the principal as the list of shares gives it, such as "org" or "role:" and a key,
  // whereas sharing takes a type with an address or a role key.
  lasting.post('/drive/:id/unshare', unshareSchema, ({ org, user, params, body }) =>
    unshareNode(org, user, params.id, body.principal),
  );
  on.get('/drive/:id/public-link', ({ org, user, params }) => getPublicLink(org, user, params.id));
  // Asking again gives the link that is already there, not a second one.
  lasting.post('/drive/:id/public-link', createPublicLinkSchema, ({ org, user, params }) =>
    createPublicLink(org, user, params.id),
  );
  on.delete('/drive/:id/public-link', ({ org, user, params, step }) => revokePublicLink(org, user, params.id, step));
  publicDriveRoutes(open);
}
