import { ApiService } from './api.service';
import { Guarded } from './core/faults';

/** Base of the services whose reports can be taken along as a file. */
@Guarded('csv-report.service')
export abstract class CsvReportService extends ApiService {
  /** Saves and opens an export, or tells why there is none. */
  async downloadReport(reply: Parameters<typeof this.commonService.saveCsv>[0], fileName: string): Promise<void> {
    await this.commonService.saveCsv(reply, fileName);
  }

  async openFile(path: string): Promise<void> {
    await this.commonService.openFile({ base64: 'data:text/csv;', filePath: path });
  }
}
