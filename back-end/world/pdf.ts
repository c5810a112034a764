/** A document of one page, with these lines of plain text on it. */
export function pdf(...lines: string[]): Buffer {
  // A bare backslash or parenthesis would break a PDF string, so `a(b` becomes `(a\(b) Tj T*`;
  // `T*` then moves down by the 22 points that `TL` set.
  const escaped = lines.map((line) => `(${line.replace(/[\\()]/g, '\\$&')}) Tj T*`);
  const text = `BT /F1 14 Tf 22 TL 60 760 Td ${escaped.join(' ')} ET`;
  const objects = [
    '<</Type /Catalog /Pages 2 0 R>>',
    '<</Type /Pages /Kids [3 0 R] /Count 1>>',
    '<</Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources <</Font <</F1 5 0 R>>>>>>',
    `<</Length ${text.length}>>\nstream\n${text}\nendstream`,
    '<</Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding>>',
  ];
  let file = '%PDF-1.4\n';
  // The table needs byte offsets. Characters can be counted instead because latin1 writes one byte
  // for each; the first object starts at 9, after the header.
  const offsets = objects.map((object, i) => {
    const start = file.length;
    file += `${i + 1} 0 obj\n${object}\nendobj\n`;
    return String(start).padStart(10, '0');
  });
  const table = offsets.map((offset) => `${offset} 00000 n \n`).join('');
  return Buffer.from(
    `${file}xref\n0 6\n0000000000 65535 f \n${table}trailer <</Size 6 /Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF\n`,
    'latin1',
  );
}
