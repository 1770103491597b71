/** Reply of the current API. */
export const successReply = (data: unknown, message = 'Success') => ({ success: true, data, message });

/** Reply of the legacy fleet API. */
export const statusReply = (data: unknown, message = 'Success') => ({
  status: true,
  data,
  count: Array.isArray(data) ? data.length : 1,
  message,
});

/** The legacy fleet API refuses in an ordinary reply. */
export const statusRefusal = (message: string) => ({ status: false, data: null, count: 0, message });

/** Throw it in a handler: the caller gets an HTTP failure with an error body. */
export class Refusal extends Error {
  readonly status: number;
  readonly body: object;

  constructor(
    statusCode: string,
    message: string,
    { status = 400, errors = null as Record<string, unknown> | null } = {},
  ) {
    super(message);
    this.status = status;
    this.body = { success: false, statusCode, message, errors };
  }
}

/** Return it from a handler that answers with something other than JSON. */
export class RawReply {
  readonly content: string | Uint8Array;
  readonly headers: Record<string, string>;
  readonly status: number;

  constructor(content: string | Uint8Array, headers: Record<string, string>, status = 200) {
    this.content = content;
    this.headers = headers;
    this.status = status;
  }
}

export const htmlReply = (body: string, title = 'Stand-in') =>
  new RawReply(
    `<!doctype html><html lang="en"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escapeHtml(title)}</title><style>body{font:18px system-ui;margin:24px auto;max-width:420px;padding:0 16px}
button{font:inherit;display:block;width:100%;margin:12px 0;padding:14px}</style></head><body>${body}</body></html>`,
    { 'Content-Type': 'text/html; charset=utf-8' },
  );

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, (char) => `&#${char.charCodeAt(0)};`);
