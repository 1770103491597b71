import { HttpEventType, type HttpEvent } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { filter, map, type Observable } from 'rxjs';
import { bytes, DeviceFiles, type DeviceFile } from '../../../platform/device-files';
import { SETTINGS } from '../../settings';
import { failureText, isYes } from '../request/answer';
import { Guarded, systemException } from '../faults';
import { Feedback } from '../page/feedback';
import { coverWhile, loaders } from '../loaders';

interface NewFile {
  name: string;
  /** A text is saved as UTF-8. */
  content: string | Blob | { base64: string };
  mime: string;
  directory?: DeviceFile['directory'];
}

/** An export: one text, or a header line and the rows below it. */
interface CsvDownload {
  status?: boolean;
  success?: boolean;
  respData?: unknown;
  column_labels?: string;
  data?: unknown;
  /** Why there is no text. Of a report without rows it only says that all went well. */
  humanMessage?: string | null;
}

/** The file at the end of a transfer's events; nothing where a refusal came in its place. */
export const wholeFile = (transfer: Observable<HttpEvent<Blob>>): Observable<Blob | null> =>
  transfer.pipe(
    filter((event) => event.type === HttpEventType.Response),
    map(({ body }) => (body?.type.startsWith('application/json') ? null : body)),
  );

const BLOCKED = 'Your browser lets no new window open. Allow them for this site, then try again.';

/** Saves what the backend sends as a file and shows it. Tells the user how it went, so callers need not. */
@Service()
@Guarded('files')
export class Files {
  private readonly device = inject(DeviceFiles);
  private readonly feedback = inject(Feedback);

  async saveFile({ name, content, mime, directory = 'Cache' }: NewFile): Promise<void> {
    const save = async () => {
      const part = typeof content === 'object' && 'base64' in content ? bytes(content.base64) : content;
      // Names come from the server too: only the last segment, or one could lead out of the directory.
      const safeName = name.replace(/^.*[\\/]/s, '');
      return this.device.save({ name: safeName, content: new Blob([part], { type: mime }), directory });
    };
    try {
      const address = await save().finally(() => loaders.custom.set(false));
      if (address) await this.show(address, mime);
    } catch (error) {
      systemException({ fileName: 'files', functionName: 'saveFile()', error });
      await this.feedback.errorToast('The file could not be saved. There may be no space left for it.');
    }
  }

  /** Opens a file saved before; the data URL tells its type. */
  async openFile({ base64, filePath }: { base64: string; filePath: string }): Promise<void> {
    await this.show(filePath, base64.slice(base64.indexOf(':') + 1, base64.indexOf(';')));
  }

  /** Shows a document or a page that the backend gave the address of. Gives what closes it again. */
  async openAddress(
    url?: string | null,
    ready = 'Your document is ready',
    opener?: Window | null,
  ): Promise<(() => void) | undefined> {
    if (!url) {
      await this.feedback.errorToast(SETTINGS.NO_WORDS_MSG);
      return undefined;
    }
    const visit = () => this.device.visit(url, opener);
    let page = visit();
    if (await page) return page;
    // Browsers open a window only soon after a tap, Safari only during one; the address may have taken longer.
    const asked = await this.feedback.ask({ header: ready, yes: 'Open', atOnce: () => void (page = visit()) });
    if (asked && !(await page)) await this.feedback.errorToast(BLOCKED);
    return page;
  }

  /** Saves such a document. Its host does not learn who asks. */
  async saveAddress(url: string, name: string): Promise<void> {
    const content = await coverWhile(this.device.read(url).catch(() => undefined));
    if (content) await this.saveFile({ name, content, mime: content.type, directory: 'Data' });
    else await this.openAddress(url); // a browser reads files of other hosts only if they let it
  }

  /** The name carries no extension. */
  async downloadPDF(reply: { data?: unknown } | null | undefined, name: string): Promise<void> {
    const base64 = reply?.data;
    if (!isYes(reply) || typeof base64 !== 'string' || !base64) return this.refuse(reply);
    await this.saveFile({ name: `${name}.pdf`, content: { base64 }, mime: 'application/pdf' });
  }

  async saveCsv(reply: CsvDownload | null | undefined, name: string): Promise<void> {
    const { respData, column_labels = '', data } = reply ?? {};
    const text = respData || column_labels + (typeof data === 'string' ? data : '');
    if (!isYes(reply) || typeof text !== 'string' || !text)
      return this.refuse(reply, reply?.humanMessage?.replace(/^success.*/is, ''));
    await this.saveFile({ name, content: text, mime: 'text/csv' });
  }

  private async refuse(reply: unknown, why?: string): Promise<void> {
    loaders.custom.set(false);
    await this.feedback.errorToast(!isYes(reply) ? failureText(reply) : why || SETTINGS.NO_RECORD);
  }

  private async show(address: string, mime: string): Promise<void> {
    try {
      if (await this.device.open(address, mime)) await this.feedback.simpleToast('File downloaded');
      // What is kept for the client alone, the user finds nowhere else.
      else await this.feedback.errorToast('No app on your phone opens this file. Install one and download it again.');
    } catch (error) {
      systemException({ fileName: 'files', functionName: 'show()', error });
      await this.feedback.simpleToast('Error in opening the file / not supported in browser');
    }
  }
}
