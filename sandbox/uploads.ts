/*
 * Keeps uploaded files in the memory of a world and serves them again: keepUpload stores one and
 * returns its path, and the two routes list the uploads or send one back.
 */
import type { Sandbox } from './sandbox.ts';
import { perWorld, type World } from './world.ts';

interface Upload {
  id: number;
  /** The form's field that it came under. */
  field: string;
  name: string;
  type: string;
  size: number;
  data: Uint8Array;
}

const uploadsOf = perWorld<Upload[]>(() => []);

/** Keeps a picture and gives its address. */
export async function keepUpload(world: World, field: string, file: File): Promise<string> {
  const uploads = uploadsOf(world);
  const id = uploads.length + 1;
  const { name, type, size } = file;
  uploads.push({ id, field, name, type, size, data: new Uint8Array(await file.arrayBuffer()) });
  return `/sandbox/uploads/${id}`;
}

export function answerUploads(sandbox: Sandbox): void {
  // The bytes are taken out, as the list goes out as JSON.
  sandbox.on('GET', '/sandbox/uploads', ({ world }) => ({
    body: uploadsOf(world).map(({ data: _data, ...upload }) => upload),
  }));
  sandbox.on('GET', '/sandbox/uploads/:id', ({ world, params }) => {
    // Id 1 is at index 0. A number past the end, or a word, which gives NaN, finds nothing and
    // gets a 404.
    const upload = uploadsOf(world)[Number(params.id) - 1];
    return upload ? { raw: upload } : { status: 404, body: {} };
  });
}
