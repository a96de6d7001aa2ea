import { fromDriveSchema } from '@/shared';

import { now } from '../core/clock';
import { AnswerAfter, type MemberDoors } from '../core/doors';
import { refuse } from '../core/refusals';
import { convert } from '../suiteFiles/convert/convert';
import { add } from '../suiteFiles/files';
import { KINDS, type Kind } from '../suiteFiles/kinds';
import { findMadeFrom } from '../suiteFiles/sources';
import { opened } from '../suiteFiles/view';
import { reach } from './access';
import { marks } from './nodes';

const MOST_BYTES = 25e6;

/** Gives what an editor has made of a file in Drive, or makes it. It belongs to the person, and the file stays as it is. */
function fromDriveRoute(on: MemberDoors, kind: Kind) {
  on.post(`/${kind.area}/from-drive`, fromDriveSchema, ({ org, user, body }) => {
    const { id, name, content } = reach(org, user, body.driveFileId).node;
    marks(org).set(user, id, { usedAt: now().toISOString() });
    const findMade = () => (body.forceNew ? undefined : findMadeFrom(org, user, kind, id));
    const made = findMade();
    if (made) return opened(org, user, kind, made);
    if (!content) return refuse(400, `“${name}” is a folder.`);
    if (content.size > MOST_BYTES) return refuse(413, `“${name}” is too large to open here.`);
    const bytes = org.files.read(content.fileId) ?? refuse(404, 'This file is lost.');
    return new AnswerAfter(
      () => convert(kind, name, bytes),
      (converted) =>
        // A second tap may have come meanwhile.
        opened(org, user, kind, findMade() ?? add(org, user, kind, { ...converted, sourceDriveFileId: id })),
    );
  });
}

export function editorRoutes(on: MemberDoors) {
  for (const kind of Object.values(KINDS)) fromDriveRoute(on, kind);
}
