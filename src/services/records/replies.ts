import type { HttpErrorResponse } from '@angular/common/http';

/** Reply of the legacy fleet API. */
export interface StatusReply<T = unknown> {
  status: boolean;
  data: T;
  columns?: string[];
  count?: number;
  message?: string;
}

/** Reply of the current API. */
export interface SuccessReply<T = unknown> {
  success: boolean;
  data: T;
  message?: string;
}

/** Reply of the statement services. */
export interface RespDataReply<T = unknown> {
  errorCode: string;
  humanMessage: string;
  respData: T;
}

/** These services say by a code how it went. */
export const isCoded = ({ errorCode, respData }: Partial<RespDataReply>): boolean =>
  errorCode !== undefined || respData !== undefined;

/** Body of a refusal by the current API. */
export interface ErrorBody {
  success?: boolean;
  statusCode?: string;
  message?: string;
  errors?: Record<string, string | Record<string, string>> | null;
}

/** The request gateway's own answer where the server gave none that can be used. */
export interface LocalReply {
  error: HttpErrorResponse | Error | '';
  d_type: 'local';
  status: false;
  count: 0;
  data: never[];
  message: string;
}

export const isLocalReply = (reply: unknown): reply is LocalReply =>
  (reply as LocalReply | undefined | null)?.d_type === 'local';
