/*
 * Reads a request to its end and turns the bytes into fields by content type: parsed JSON, the
 * fields of a form, or anything else as text.
 */
import type { IncomingMessage } from 'node:http';

export type Fields = Record<string, unknown>;

/** The decoded body of a request. A form's repeated fields become a list. */
export async function readBody(request: IncomingMessage): Promise<Fields> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk);
  const data = Buffer.concat(chunks);
  const type = request.headers['content-type'] ?? '';
  // Checked before JSON.parse, which would throw on an empty body.
  if (data.length === 0) return {};
  if (type.includes('json')) return JSON.parse(data.toString());
  if (!type.includes('form')) return { text: data.toString() };
  // Response parses both kinds of form; for multipart it needs the original header, which names
  // the boundary.
  const form = await new Response(data, { headers: { 'content-type': type } }).formData();
  const fields: Fields = {};
  for (const key of new Set(form.keys())) {
    const values = form.getAll(key);
    // a=1&a=2 becomes a list of two, a=1 alone stays a single value.
    fields[key] = values.length > 1 ? values : values[0];
  }
  return fields;
}
