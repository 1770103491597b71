/*
 * Drives the file service with a mocked device and feedback, so no disk, window or toast is
 * needed. A test hands in a reply, a file or an address, then looks at what reached `save`, `open`
 * and `visit` and which texts gathered in `told`. The loader is shared state: it is up before a
 * test starts and must be down when it ends.
 */
import { HttpEventType, HttpResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { DeviceFiles } from '../../../platform/device-files';
import { Feedback } from '../page/feedback';
import { Files, wholeFile } from './files';
import { loaders } from '../loaders';

it.each([
  ['application/pdf', true],
  ['application/json;charset=UTF-8', false],
])('takes what comes as %s for the file: %s', async (type, taken) => {
  // The Sent event comes first and must be skipped, or firstValueFrom would settle on it. The JSON
  // type is matched by its beginning, so a charset may follow.
  const body = new Blob(['x'], { type });
  const transfer = of({ type: HttpEventType.Sent } as const, new HttpResponse({ body }));
  expect(await firstValueFrom(wholeFile(transfer))).toBe(taken ? body : null);
});

describe('Files', () => {
  const save = vi.fn<DeviceFiles['save']>();
  const open = vi.fn<DeviceFiles['open']>();
  const read = vi.fn<DeviceFiles['read']>();
  const visit = vi.fn<DeviceFiles['visit']>();
  const told: string[] = [];
  // Empty texts are left out, so the offline case can expect nothing told although a refusal ends
  // in errorToast.
  const tell = async (text: string): Promise<void> => void (text && told.push(text));
  /** The user agrees; what is done during his tap is over before he is heard. */
  const ask: Feedback['ask'] = async ({ atOnce }) => {
    // Runs before the mock learns to give a window, so a visit made here still gets what the test
    // set up. A service that visited only after the answer would never report the blocked window.
    atOnce?.();
    visit.mockResolvedValue(() => undefined); // too late
    return true;
  };
  let files: Files;

  beforeEach(() => {
    told.length = 0;
    save.mockReset().mockImplementation(async ({ name }) => `file:///cache/${name}`);
    open.mockReset().mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [
        { provide: DeviceFiles, useValue: { save, open, read, visit } },
        { provide: Feedback, useValue: { simpleToast: tell, errorToast: tell, ask } },
      ],
    });
    files = TestBed.inject(Files);
    loaders.custom.set(true);
  });

  afterEach(() => expect(loaders.custom()).toBe(false));

  const savedText = (): Promise<string> | undefined => save.mock.lastCall?.[0].content.text();

  // `respData` wins over `data`. Otherwise labels and rows are joined without a separator, so the
  // labels must bring their own line break.
  it.each([
    [{ status: true, column_labels: 'Id,Name\n', data: '1,₹' }, 'Id,Name\n1,₹'],
    [{ errorCode: '0', respData: 'Id\n1', data: 'x' }, 'Id\n1'],
    [{ success: true, data: 'Id\n2' }, 'Id\n2'],
  ])('saves and opens an export: %j', async (reply, text) => {
    await files.saveCsv(reply, 'ledger');
    expect(await savedText()).toBe(text);
    expect(open).toHaveBeenCalledWith('file:///cache/ledger', 'text/csv');
    expect(told).toEqual(['File downloaded']);
  });

  const offline = {
    d_type: 'local',
    status: false,
    error: '',
    data: [],
    count: 0,
    message: 'You are offline',
  } as const;

  it.each([
    ['refused', { status: false, data: 'Not allowed', message: 'No such report' }, ['No such report']],
    ['refused', { success: false, respData: 'x', message: 'Too many rows' }, ['Too many rows']],
    ['offline, and told so before', offline, []],
    ['empty', { status: true, data: [] }, ['No records to load']],
    ['lost', undefined, ['Something went wrong. Please try again.']],
  ])('saves no file when the export is %s', async (_, reply, texts) => {
    await files.saveCsv(reply, 'ledger');
    // The PDF path gets the same reply without its data and has to refuse in the same words, hence
    // each text twice.
    await files.downloadPDF(reply && { ...reply, data: undefined }, 'ledger');
    expect(save).not.toHaveBeenCalled();
    expect(told).toEqual([...texts, ...texts]);
  });

  // A message beginning with "success", in any case, is blanked, so it falls back to the text for
  // no records, just as null does.
  it.each([
    ['Please choose fewer than 45 days', 'Please choose fewer than 45 days'],
    ['Success', 'No records to load'],
    [null, 'No records to load'],
  ])('says why there is no export: %j', async (humanMessage, text) => {
    await files.saveCsv({ humanMessage, respData: '' }, 'ledger');
    expect(save).not.toHaveBeenCalled();
    expect(told).toEqual([text]);
  });

  it('saves a PDF byte by byte', async () => {
    await files.downloadPDF({ data: btoa('%PDF\xff') }, 'eChallan');
    expect(save.mock.lastCall?.[0]).toMatchObject({ name: 'eChallan.pdf', directory: 'Cache' });
    // Were the decoded data treated as text, 0xff would be written as the two UTF-8 bytes 0xc3
    // 0xbf and the last one would differ.
    expect([...new Uint8Array(await save.mock.lastCall![0].content.arrayBuffer())].at(-1)).toBe(0xff);
    expect(open).toHaveBeenCalledWith('file:///cache/eChallan.pdf', 'application/pdf');
  });

  // Everything up to the last slash or backslash goes. In the third name the pattern must also run
  // across a line break, or the name would stay whole.
  it.each(['../../databases/session.pdf', 'C:\\files\\session.pdf', 'a\n/session.pdf'])(
    'keeps a name from the server inside the directory: %j',
    async (name) => {
      await files.saveFile({ name, content: '', mime: 'application/pdf' });
      expect(save.mock.lastCall?.[0].name).toBe('session.pdf');
    },
  );

  it.each([
    ['saved', () => save.mockRejectedValue(new Error('disk full')), 'The file could not be saved.'],
    ['opened', () => open.mockRejectedValue(new Error('no')), 'Error in opening the file / not supported in browser'],
    ['shown by any app', () => open.mockResolvedValue(false), 'No app on your phone opens this file.'],
  ])('says so when a file cannot be %s', async (_, fail, text) => {
    fail();
    await files.saveFile({ name: 'a.csv', content: 'a', mime: 'text/csv' });
    expect(told).toEqual([expect.stringContaining(text)]);
  });

  it('says so when what came is no file', async () => {
    // "<" is not in the base64 alphabet, so decoding fails before the device is asked to save.
    await files.downloadPDF({ data: '<html>' }, 'a');
    expect([save.mock.calls, told]).toEqual([[], [expect.stringContaining('The file could not be saved.')]]);
  });

  it('saves a document of the web, and shows it where its host lets nobody read it', async () => {
    read.mockResolvedValueOnce(new Blob(['x'], { type: 'image/png' })).mockRejectedValueOnce(new Error('forbidden'));
    visit.mockResolvedValue(() => undefined);
    await files.saveAddress('https://files.example/1', 'rc.png');
    expect(open).toHaveBeenCalledExactlyOnceWith('file:///cache/rc.png', 'image/png');
    await files.saveAddress('https://files.example/2', 'rc.png');
    expect([save.mock.calls.length, visit.mock.calls]).toEqual([1, [['https://files.example/2', undefined]]]);
  });

  it('says so when the browser lets no window open during a tap either', async () => {
    // openAddress leaves the loader alone, so the test lowers it for the check that follows.
    loaders.custom.set(false);
    visit.mockResolvedValue(undefined);
    expect(await files.openAddress('https://files.example/1')).toBeUndefined();
    expect(told).toEqual([expect.stringContaining('Your browser lets no new window open.')]);
  });

  it('leaves the rest to a browser', async () => {
    save.mockResolvedValue(undefined);
    await files.saveFile({ name: 'a.csv', content: 'a', mime: 'text/csv' });
    expect([open.mock.calls, told]).toEqual([[], []]);
  });
});
