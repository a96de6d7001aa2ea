/*
 * Takes in the content of Drive files, hands it out again and switches between its versions. An
 * upload is kept as a version, and the node carries the present content with its versionId, so
 * opening a file needs no look into the history. Whatever takes an id goes through reach first,
 * and what changes the content of an existing file asks for the editor right and checks publishing
 * as well. In both uploads checkRoom comes last, when the new size is already part of the node's
 * bytes.
 */
import { createFolderSchema, type DriveVersion, type SessionUser } from '@/shared';

import { now } from '../core/clock';
import { FileAnswer, type ReceivedFile } from '../core/files';
import { refuse } from '../core/refusals';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { versionsOf } from '../core/versions';
import { checkPublishing, pathTo, reach, reachFolder } from './access';
import { forgetSource } from './madeFrom';
import { freeName } from './names';
import { add, type Content, change, marks, type StoredNode } from './nodes';
import { checkRoom } from './room';
import { asSeenBy } from './view';

/** Every content that a file has had, the present one included. */
export const versions = (org: Org) => versionsOf<Content>(org, 'drive');

/**
 * Keeps the content as a version first, because the node needs the id that this gives. The bytes
 * are a running total over the versions: a file at 300 that gets a content of 200 stands at 500.
 * The sum starts from the node passed in, so that must be the present one.
 */
export function keepVersion(org: Org, user: SessionUser, node: StoredNode, content: Content): StoredNode {
  const { id: versionId } = versions(org).keep(node.id, content, user.id);
  return change(org, user, node, { content, versionId, bytes: node.bytes + content.size });
}

const asContent = ({ id, size, contentType }: ReceivedFile): Content => ({ fileId: id, size, mime: contentType });

/**
 * Puts the file name through the schema for folder names, so both follow the same rules. Folder
 * and publishing are checked before a node is added. The answer is built from the node that
 * keepVersion returns, since the one from add has no content yet.
 */
export function uploadFile(org: Org, user: SessionUser, file: ReceivedFile, folderId?: string) {
  const { name } = accept(createFolderSchema, { name: file.filename });
  const { id: parentId, path } = reachFolder(org, user, folderId);
  checkPublishing(org, user, path);
  const node = add(org, user, { name: freeName(org, parentId, name), kind: 'file', parentId });
  const kept = keepVersion(org, user, node, asContent(file));
  checkRoom(org);
  return asSeenBy(org, user)(kept);
}

/**
 * Turns a node into one whose content and versionId are sure to be there, so callers need not
 * check again. A node that lacks either is refused with 400.
 */
function reachFile(...asked: Parameters<typeof reach>) {
  const { node } = reach(...asked);
  const { content, versionId } = node;
  return content && versionId ? { ...node, content, versionId } : refuse(400, `“${node.name}” is a folder.`);
}

/** A file that somebody may give another content, which strangers may read from then on. */
function reachContent(org: Org, user: SessionUser, id: string) {
  const file = reachFile(org, user, id, 'editor');
  checkPublishing(org, user, pathTo(org, file));
  return file;
}

export function uploadVersion(org: Org, user: SessionUser, id: string, file: ReceivedFile) {
  // The argument reachContent is worked out before keepVersion runs, so a refusal leaves no new
  // version behind.
  keepVersion(org, user, reachContent(org, user, id), asContent(file));
  forgetSource(org, id);
  checkRoom(org);
}

export function contentOf(org: Org, { name }: StoredNode, { fileId, mime }: Content) {
  const file = org.files.find(fileId);
  return file ? new FileAnswer(file, { filename: name, contentType: mime }) : refuse(404, 'This file is lost.');
}

export function openFile(org: Org, user: SessionUser, id: string) {
  const file = reachFile(org, user, id);
  // Marks the use for this person only when the present content is opened; openVersion leaves no
  // mark.
  marks(org).set(user, id, { usedAt: now().toISOString() });
  return contentOf(org, file, file.content);
}

const findVersion = (org: Org, { id }: StoredNode, versionId: string) =>
  versions(org).find(id, versionId) ?? refuse(404, 'This version no longer exists.');

export function openVersion(org: Org, user: SessionUser, id: string, versionId: string) {
  const file = reachFile(org, user, id);
  return contentOf(org, file, findVersion(org, file, versionId).state);
}

export function listVersions(org: Org, user: SessionUser, id: string): DriveVersion[] {
  const file = reachFile(org, user, id);
  return versions(org)
    .of(id)
    .map((version) => ({
      versionId: version.id,
      createdAt: version.savedAt,
      size: version.state.size,
      current: version.id === file.versionId,
    }));
}

/** Makes an earlier version the present one. The others stay, so that this can be taken back. */
export function restoreVersion(org: Org, user: SessionUser, id: string, versionId: string) {
  const file = reachContent(org, user, id);
  const { state: content } = findVersion(org, file, versionId);
  // Choosing the version that is already present keeps the note of the source. With versions A and
  // B and B present, going back to A drops that note, adds no version and leaves the bytes as they
  // are.
  if (versionId !== file.versionId) forgetSource(org, id);
  change(org, user, file, { versionId, content });
}
