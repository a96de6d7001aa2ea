import { createHash } from 'node:crypto';

import type { FastifyRequest } from 'fastify';

import { plainName } from '@/shared';
import { formatBytes } from '@/shared/basics/bytes';

import type { Files, ReceivedFile } from './files';
import { Refusal, refuse } from './refusals';

/** How large an uploaded file may be. */
export const MOST_BYTES = 1024 ** 3;

/** The name of an uploaded file. Phones escape all of it, browsers only its quotation marks. */
function nameOf(sent: string) {
  if (/[^\w.!~*'()%-]/.test(sent)) return sent.replaceAll('%22', '"');
  try {
    return decodeURIComponent(sent);
  } catch {
    return sent;
  }
}

/** The type of an uploaded file. One that no header can carry would keep the file from everybody. */
const typeOf = (sent: string) => (/^[\x20-\x7e]{1,200}$/.test(sent) ? sent : 'application/octet-stream');

/** Takes the one file of a form, with the texts that follow it and what tells its content from any other. Of a form that is broken, or breaks off, nothing stays. */
export async function receiveUpload(request: FastifyRequest, files: Files) {
  let file: ReceivedFile | undefined;
  const fields: Record<string, string> = {};
  const content = createHash('sha256');
  try {
    if (request.raw.destroyed) refuse(400, 'The sender has gone.'); // Its parts would be waited for without end.
    for await (const part of request.parts()) {
      if (part.type === 'field') fields[part.fieldname] = String(part.value);
      else if (file) part.file.resume();
      else {
        const { filename = 'file', mimetype } = part;
        part.file.on('data', (piece) => content.update(piece));
        const id = await files.receive(part.file);
        const size = files.find(id)?.size ?? 0;
        file = { id, filename: plainName(nameOf(filename)), contentType: typeOf(mimetype), size };
        if (part.file.truncated) refuse(413, `This file is too large. The most is ${formatBytes(MOST_BYTES)}.`);
      }
    }
    return { file: file ?? refuse(400, 'Choose a file to upload.'), fields, print: content.digest('hex') };
  } catch (failure) {
    // A browser reads the answer only once all that it sends has been taken.
    request.raw.unpipe();
    request.raw.resume();
    if (file) files.remove(file.id);
    // A failure with a code has a reason of its own, unless the sender has gone. The form's parser throws plain errors
    // when it can't read a form.
    if (failure instanceof Refusal || (Object(failure).code && !request.raw.errored)) throw failure;
    return refuse(400, 'The file did not arrive whole. Try again.');
  }
}
