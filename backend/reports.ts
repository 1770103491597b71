/*
 * Keeps named reports and runs them on request for the fleet of the caller. The rows of a report
 * are read first, then filtered, then sorted, and only then written as CSV, as the lines of a PDF
 * or as one page of a list, so that counts and pages speak of filtered rows. A report is looked up
 * by name when the request comes, so it must have been added by then.
 */
import type { Fleet } from './fleet.ts';
import { csv, pdf } from './files.ts';
import { Refusal } from './replies.ts';
import { route } from './router.ts';
import { moment } from './time.ts';

type Value = string | number | null | undefined;

interface Asked {
  readonly fleet: Fleet;
  readonly params: Readonly<Record<string, unknown>>;
}

export interface Report<Row> {
  rows(asked: Asked): readonly Row[];
  /** What the reply shows, in this order. */
  readonly columns: Readonly<Record<string, (row: Row) => Value>>;
  /** Its CSV begins with the column names; all others send them apart. */
  readonly headed?: boolean;
  /** Names that requests filter or sort by, beside the columns'. */
  readonly filters?: Readonly<Record<string, (row: Row) => Value>>;
}

interface ReportRequest {
  name: string;
  params?: Record<string, unknown>;
  filterparams?: Record<string, unknown[]>;
  sorting?: Record<string, string>;
  row_count?: number;
  row_offset?: number;
  format?: string;
}

/**
 * A name that is added twice keeps the later definition.
 */
const reports = new Map<string, Report<unknown>>();

/** Adds a report to the report runner, which answers it as rows, as CSV or as a PDF. */
export function report<Row>(name: string, definition: Report<Row>): void {
  reports.set(name, definition as unknown as Report<unknown>);
}

const DATE = /^\d{4}-\d\d-\d\d/;
/**
 * Text that begins with a date is compared as a moment, so "2024-05-01" equals "2024-05-01
 * 00:00:00"; other values stay as they are.
 */
const comparable = (value: unknown) => (DATE.test(String(value)) ? moment(String(value)) : value);

function run({ fleet, body }: { fleet: Fleet; body: ReportRequest }) {
  const found = reports.get(body.name);
  if (!found) throw new Refusal('RPT404', `There is no report "${body.name}"`);

  // A column may carry the prefix of its table: "dmc.created_on".
  const field = (name: string) => {
    const plain = name.replace(/^\w+\./, '');
    // A filter wins over a column of the same name.
    const read = found.filters?.[plain] ?? found.columns[plain];
    if (!read) throw new Refusal('RPT400', `The report "${body.name}" has no column "${name}"`);
    return read;
  };

  // The sort below works in place, so it gets a copy and the report's own array keeps its order.
  let rows = [...found.rows({ fleet, params: body.params ?? {} })];
  for (const [name, values] of Object.entries(body.filterparams ?? {})) {
    const [from, to] = values;
    // Blank values ask for nothing, and `every` holds for an empty list too. Such a filter is
    // skipped before its name is looked up, so an unknown name is not refused here.
    if (values.every((value) => value == null || value === '')) continue;
    const read = field(name);
    rows = rows.filter((row) => {
      const value = comparable(read(row)) as string | number;
      // One value must be equal, whatever its case; two are a range that includes both ends, where
      // null leaves an end open.
      if (values.length === 1) return String(value).toUpperCase() === String(comparable(from)).toUpperCase();
      return (from == null || value >= comparable(from)!) && (to == null || value <= comparable(to)!);
    });
  }
  for (const [name, direction] of Object.entries(body.sorting ?? {})) {
    const read = field(name);
    const way = direction.toLowerCase() === 'desc' ? -1 : 1;
    const order = (a: unknown, b: unknown) => {
      const [left, right] = [comparable(read(a)), comparable(read(b))] as number[];
      return left === right ? 0 : left < right ? -way : way;
    };
    rows.sort(order);
  }

  const columns = Object.keys(found.columns);
  const cells = (row: unknown) => Object.values(found.columns).map((read) => read(row));
  const reply = { status: true, count: rows.length, message: 'Success' };
  switch (body.format?.toLowerCase()) {
    case 'csv':
      return {
        ...reply,
        format: 'csv',
        column_labels: csv([columns]),
        data: csv([...(found.headed ? [columns] : []), ...rows.map(cells)]),
      };
    case 'pdf': {
      const lines = [body.name, '', columns.join(' | '), ...rows.map((row) => cells(row).join(' | '))];
      return { ...reply, format: 'pdf', data: pdf(lines).toString('base64') };
    }
    default: {
      const { row_offset: offset = 0, row_count: size = rows.length } = body;
      const page = rows.slice(offset, offset + size).map(cells);
      // 25 rows in pages of 10 make 3. With no rows and no `row_count` the size is 0, and dividing
      // by 1 gives 0 rather than NaN.
      const paginationCount = Math.ceil(rows.length / (size || 1));
      return { ...reply, format: 'list', columns, data: page, count: page.length, paginationCount };
    }
  }
}

for (const base of ['/fleetapi', '/talesoapp', '/talesoauth/mobile/api']) {
  route<ReportRequest>('POST', `${base}/reports/run`, run);
}
