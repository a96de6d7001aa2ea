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
import { driveUsage, listVersions, openFile, openVersion, restoreVersion, uploadFile, uploadVersion } from './content';
import { listDrive } from './listing';
import { marks } from './nodes';
import { publicDriveRoutes } from './publicPages';
import { createPublicLink, getPublicLink, listShares, revokePublicLink, shareNode, unshareNode } from './sharing';
import { asSeenBy } from './view';

export function driveRoutes(on: MemberDoors, open: VisitorDoors) {
  on.get('/drive', driveQuerySchema, ({ org, user, query }) => listDrive(org, user, query));
  on.get('/drive/usage', ({ org }) => driveUsage(org));
  on.get('/drive/nodes/:id', ({ org, user, params }) => asSeenBy(org, user)(reach(org, user, params.id).node));
  on.post('/drive/folders', createFolderSchema, ({ org, user, body }) => createFolder(org, user, body));

  on.upload('/drive/files', ({ org, user, file, fields }) => uploadFile(org, user, file, fields.parentId));
  on.get('/drive/files/:id/content', ({ org, user, params }) => openFile(org, user, params.id));
  on.get('/drive/files/:id/versions', ({ org, user, params }) => listVersions(org, user, params.id));
  on.upload('/drive/files/:id/versions', ({ org, user, params, file }) => uploadVersion(org, user, params.id, file));
  on.get('/drive/files/:id/versions/:versionId/content', ({ org, user, params }) =>
    openVersion(org, user, params.id, params.versionId),
  );
  on.post('/drive/files/:id/versions/:versionId/restore', ({ org, user, params }) =>
    restoreVersion(org, user, params.id, params.versionId),
  );

  on.patch('/drive/:id/rename', renameNodeSchema, ({ org, user, params, body }) =>
    renameNode(org, user, params.id, body),
  );
  on.patch('/drive/:id/move', moveNodeSchema, ({ org, user, params, body }) =>
    moveNode(org, user, params.id, body.parentId),
  );
  on.post('/drive/:id/copy', copyNodeSchema, ({ org, user, params, body }) =>
    copyNode(org, user, params.id, body.parentId),
  );
  on.patch('/drive/:id/star', starNodeSchema, ({ org, user, params, body }) =>
    marks(org).set(user, reach(org, user, params.id).node.id, { starred: body.starred }),
  );
  on.post('/drive/:id/trash', ({ org, user, params }) => trashNode(org, user, params.id));
  on.post('/drive/:id/restore', ({ org, user, params }) => restoreNode(org, user, params.id));
  on.delete('/drive/empty-trash', ({ org, user }) => emptyTrash(org, user));
  on.delete('/drive/:id', ({ org, user, params }) => deleteNode(org, user, params.id));

  on.get('/drive/:id/shares', ({ org, user, params }) => listShares(org, user, params.id));
  on.post('/drive/:id/shares', shareSchema, ({ org, user, params, body }) => shareNode(org, user, params.id, body));
  on.post('/drive/:id/unshare', unshareSchema, ({ org, user, params, body }) =>
    unshareNode(org, user, params.id, body.principal),
  );
  on.get('/drive/:id/public-link', ({ org, user, params }) => getPublicLink(org, user, params.id));
  on.post('/drive/:id/public-link', createPublicLinkSchema, ({ org, user, params }) =>
    createPublicLink(org, user, params.id),
  );
  on.delete('/drive/:id/public-link', ({ org, user, params }) => revokePublicLink(org, user, params.id));
  publicDriveRoutes(open);
}
