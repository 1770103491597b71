import { SETTINGS } from '../../settings';
import type { StatusReply } from '../../records/replies';

/** What the backend's report runner is asked for. Members that are not set do not travel. */
export interface ReportRequest {
  name: string;
  params?: Record<string, unknown>;
  filterparams?: Record<string, unknown[]>;
  sorting?: Record<string, string>;
  row_count?: number;
  row_offset?: number;
  /** Asks how many rows there are, beside those of the page. */
  page?: number;
  count?: boolean;
  format?: string;
}

/** Rows with their columns, a CSV text in two parts, or a PDF as base64 text. */
export interface ReportReply extends StatusReply<unknown[][] | string> {
  format?: string;
  column_labels?: string;
  paginationCount?: number;
}

interface ReportQuery {
  name: string;
  params?: Record<string, unknown>;
  /** Column to its values. A filter that is not set is left out; some reports want `[null]` instead. */
  filters?: Record<string, unknown[] | '' | null | undefined>;
  sort?: Record<string, 'asc' | 'desc' | 'DESC'>;
  /** From 0. Without it the whole result comes, as a file needs it. */
  page?: number;
  rows?: number;
  format?: '' | 'csv' | 'CSV' | 'pdf' | 'PDF';
}

export function report({
  name,
  params,
  filters,
  sort,
  page,
  rows = SETTINGS.ROW_COUNT,
  format,
}: ReportQuery): ReportRequest {
  const set = Object.entries(filters ?? {}).filter((filter): filter is [string, unknown[]] => !!filter[1]);
  return {
    name,
    params,
    filterparams: filters && Object.fromEntries(set),
    sorting: sort,
    row_count: page === undefined ? undefined : rows,
    row_offset: page === undefined ? undefined : page * rows,
    format,
  };
}

/**
 * Pairs each row's values with the column names. Of two columns with one name the later counts. A row that is missing stays
 * so; a file has no rows.
 */
export const mapColData = <T = Record<string, unknown>>(
  columns: readonly string[] = [],
  rows?: readonly (readonly unknown[] | null)[] | string | null,
): (T | null)[] =>
  typeof rows === 'string'
    ? []
    : (rows ?? []).map((row) => row && (Object.fromEntries(columns.map((name, i) => [name, row[i]])) as T));

/** The rows of a report as records. Blanks in the columns' names become underscores. */
export const reportRows = <T>({ columns, data }: Pick<ReportReply, 'columns' | 'data'>): (T | null)[] =>
  mapColData<T>(
    columns?.map((name) => name.replaceAll(' ', '_')),
    data,
  );
