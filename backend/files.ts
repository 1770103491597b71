/** One CSV line per row, each ended by a line feed. */
export function csv(rows: readonly (readonly unknown[])[]): string {
  const cell = (value: unknown) => {
    const text = value == null ? '' : String(value);
    return /[",\n]/.test(text) ? `"${text.replaceAll('"', '""')}"` : text;
  };
  return rows.map((row) => row.map(cell).join(',') + '\n').join('');
}

const LINES_PER_PAGE = 60;

/** A plain text document that any viewer opens. */
export function pdf(lines: readonly string[]): Buffer {
  const objects: string[] = [];
  const add = (text: string) => objects.push(text);
  const escape = (text: string) =>
    text
      .replaceAll('₹', 'Rs ')
      .replace(/[^\x20-\x7e]/g, '?')
      .replace(/[\\()]/g, '\\$&');

  const pages = Math.max(1, Math.ceil(lines.length / LINES_PER_PAGE));
  const kids = Array.from({ length: pages }, (_, at) => `${4 + at * 2} 0 R`).join(' ');
  add('<< /Type /Catalog /Pages 2 0 R >>');
  add(`<< /Type /Pages /Kids [${kids}] /Count ${pages} >>`);
  add('<< /Type /Font /Subtype /Type1 /BaseFont /Courier >>');
  for (let page = 0; page < pages; page++) {
    const text = lines.slice(page * LINES_PER_PAGE, (page + 1) * LINES_PER_PAGE).map((line) => `(${escape(line)}) '`);
    const stream = `BT /F1 9 Tf 12 TL 36 800 Td\n${text.join('\n')}\nET`;
    const resources = '/Resources << /Font << /F1 3 0 R >> >>';
    add(`<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] ${resources} /Contents ${5 + page * 2} 0 R >>`);
    add(`<< /Length ${stream.length} >>\nstream\n${stream}\nendstream`);
  }

  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, at) => {
    const offset = file.length;
    file += `${at + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const table = file.length;
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${offsets.join('')}`;
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${table}\n%%EOF\n`;
  return Buffer.from(file, 'latin1');
}
