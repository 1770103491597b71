import { inject, Service } from '@angular/core';
import { filter, Observable, takeUntil } from 'rxjs';
import { convertBlobToBase64 } from '../platform/device-files';
import { BaseService } from './base-service';
import { SETTINGS } from './settings';
import { cardSpace, decimalAmount, getDecimalNo } from './core/text/amounts';
import { type Outcome, outcomeOf, request } from './core/request/answer';
import { convertDate, dateValidation } from './core/text/dates';
import { errResponse, systemException } from './core/faults';
import { Feedback } from './core/page/feedback';
import { Files } from './core/files/files';
import { uploaded } from './core/files/uploaded';
import { HandOff } from './core/page/hand-off';
import { type Loader, loaders } from './core/loaders';
import { getMenuFeatures } from './core/session/menu-gate';
import { Visits } from './core/page/page-life';
import { RequestGateway } from './core/request/request-gateway';
import { Session } from './core/session/session';
import {
  docFileFormat,
  documentFileFormat,
  fileDot,
  fileNameSmall,
  pdfFormat,
  pdfValidation1,
  sizeFits,
  xlsFileFormat,
} from './core/files/upload-rules';
import { checkLapse } from './core/session/update-snooze';
import * as validators from './core/text/validators';
import type { UploadedDocument } from './records/onboarding.records';
import type { LocalReply, SuccessReply } from './records/replies';

/** The method bound to its unit, with its types. */
function bound<T extends object, K extends keyof T>(unit: T, name: K): T[K] {
  return (unit[name] as (...args: unknown[]) => unknown).bind(unit) as T[K];
}

type Asked<T> = Parameters<typeof request<T>>[0];

interface ChangeOptions {
  loader?: Loader;
  /** The backend may refuse single fields: what it says of these is told. */
  fields?: readonly string[];
  /** With this code, the refusal itself says something as well: that comes first. */
  both?: string;
  /** Names the record, such as a vehicle's number, to who does something else by the time that it fails. */
  about?: string;
  /** Tells the success in the backend's own words. */
  toast?: boolean;
}

const show = (loader: Loader) => async (): Promise<void> => loaders[loader].set(true);
const hide = (loader: Loader) => async (): Promise<void> => loaders[loader].set(false);

/** The index of what every screen and service shares. The work is done in the units below `core`. */
@Service()
export class CommonService extends BaseService {
  private readonly feedback = inject(Feedback);
  private readonly files = inject(Files);
  private readonly handOff = inject(HandOff);
  private readonly visits = inject(Visits);

  readonly visit = bound(this.visits, 'visit');
  readonly patience = bound(this.visits, 'patience');
  readonly fetchData = bound(inject(RequestGateway), 'fetchData');

  readonly simpleToast = bound(this.feedback, 'simpleToast');
  readonly errorToast = bound(this.feedback, 'errorToast');
  readonly endError = bound(this.feedback, 'endError');
  readonly simpleAlert = bound(this.feedback, 'simpleAlert');
  readonly tell = bound(this.feedback, 'tell');
  readonly ask = bound(this.feedback, 'ask');
  readonly choose = bound(this.feedback, 'choose');
  readonly askText = bound(this.feedback, 'askText');
  readonly copy = bound(this.feedback, 'copy');
  readonly share = bound(this.feedback, 'share');

  readonly openWith = bound(this.handOff, 'openWith');
  readonly routeToPage = bound(this.handOff, 'routeToPage');
  readonly dataSent = bound(this.handOff, 'dataSent');
  readonly dataReceive = bound(this.handOff, 'dataReceive');
  readonly logout = bound(inject(Session), 'logout');

  readonly saveFile = bound(this.files, 'saveFile');
  readonly saveCsv = bound(this.files, 'saveCsv');
  readonly downloadPDF = bound(this.files, 'downloadPDF');
  readonly openFile = bound(this.files, 'openFile');
  readonly openAddress = bound(this.files, 'openAddress');
  readonly saveAddress = bound(this.files, 'saveAddress');

  // From here to the constructor: names that this service has always offered and the client no longer calls. New code leaves
  // loaders to `request`, and imports functions from their units.

  readonly simpleEmailToast = bound(this.feedback, 'simpleEmailToast');
  readonly copyText = (text: string): Promise<void> => this.copy(text, 'Copied');

  readonly showLoader = show('custom');
  readonly hideLoader = hide('custom');
  readonly showOtpLoader = show('custom');
  readonly hideOtpLoader = hide('custom');
  readonly showFasTagLoader = show('fastag');
  readonly hideFasTagLoader = hide('fastag');
  readonly showChallanLoader = show('challan');
  readonly hideChallanLoader = hide('challan');

  readonly checkLapse = checkLapse;
  readonly getMenuFeatures = getMenuFeatures;
  readonly systemException = systemException;
  readonly errResponse = errResponse;
  readonly convertBlobToBase64 = convertBlobToBase64;

  /** Tells the user when the file is too large. */
  readonly fileValidation = (bytes: number): boolean => {
    const fits = sizeFits(bytes);
    if (!fits) void this.simpleAlert('Failed', SETTINGS.INVALID_FILESIZE_ALERT_MSG);
    return fits;
  };
  readonly pdfValidation = this.fileValidation;
  readonly pdfValidation1 = pdfValidation1;
  readonly fileDot = fileDot;
  readonly documentFileFormat = documentFileFormat;
  readonly docFileFormat = docFileFormat;
  readonly pdfFormat = pdfFormat;
  readonly xlsFileFormat = xlsFileFormat;
  readonly fileNameSmall = fileNameSmall;

  readonly numericOnly = validators.numericOnly;
  readonly alphaNumeric = validators.alphaNumeric;
  readonly alphaNumericAnd = validators.alphaNumericAnd;
  readonly validateAddress = validators.validateAddress;
  readonly emailOnly = validators.emailOnly;
  readonly validateIFSCCode = validators.validateIFSCCode;
  readonly validatePANNo = validators.validatePANNo;
  readonly validateGSTNo = validators.validateGSTNo;
  readonly specialCharacters = validators.specialCharacters;

  readonly dateValidation = dateValidation;
  readonly convertDate = convertDate;
  readonly decimalAmount = decimalAmount;
  readonly getDecimalNo = getDecimalNo;
  readonly cardSpace = cardSpace;

  constructor() {
    super();
    const theme = this.getAppTheme();
    document.documentElement.dataset['theme'] = theme;
    this.setAppTheme(theme);
  }

  /** See `request`. What covers the screen is a new try: no refusal of an older one stands above it. */
  request: typeof request = (asked, options) => {
    if (options?.loader) this.feedback.endError();
    return request(asked, options);
  };

  /**
   * For something to be read at the user's wish: covers the screen and tells when it fails. There is no reply then, nor
   * for a user who has gone back: nobody waits for it any more.
   */
  async attempt<T>(asked: Asked<T>, loader: Loader = 'custom'): Promise<Exclude<T, LocalReply> | undefined> {
    const waits = this.patience();
    const answer = await this.request(this.untilGivenUp(asked, waits), { loader });
    if (!waits()) return undefined;
    if (answer.ok) return answer.reply;
    await this.errorToast(answer.text);
    return undefined;
  }

  /**
   * Ends with the user's patience: he may ask again at once, and the network carries nothing in vain. What a page asks while
   * it opens outlasts the one before.
   */
  private untilGivenUp<T>(asked: Asked<T>, waits: () => boolean): Asked<T> {
    const gaveUp = this.visits.gaveUp.pipe(filter(() => !waits()));
    return asked instanceof Observable ? asked.pipe(takeUntil(gaveUp)) : asked;
  }

  /** Sends a file at once: gives where it is kept, or what went wrong. Who goes back meanwhile has given it up. */
  async upload(
    asked: Observable<SuccessReply<UploadedDocument | null> | LocalReply>,
  ): Promise<UploadedDocument | string> {
    const waits = this.patience();
    const answer = await this.request(this.untilGivenUp(asked, waits), { loader: true, wait: 'upload' });
    return waits() ? uploaded(answer) : SETTINGS.GIVEN_UP_MSG;
  }

  /**
   * For a change: covers the screen and tells the user, wherever he is by then, when it was refused or when no answer came.
   */
  change<T>(asked: Asked<T>, options?: ChangeOptions): Promise<Outcome<Exclude<T, LocalReply>>> {
    return this.settle(asked, 'change', options);
  }

  /** The same for money: without the backend's own word it may have moved. Read the balances before it is sent again. */
  moveMoney<T>(asked: Asked<T>, options?: Pick<ChangeOptions, 'about'>): Promise<Outcome<Exclude<T, LocalReply>>> {
    return this.settle(asked, 'money', options);
  }

  private async settle<T>(
    asked: Asked<T>,
    what: 'change' | 'money',
    { loader = 'custom', toast = false, ...told }: ChangeOptions = {},
  ) {
    const waits = this.patience();
    const outcome = outcomeOf(await this.request(asked, { loader, change: true, wait: 'saving' }), what, waits(), told);
    if (outcome.state !== 'refused' && !outcome.awaited) this.visits.stale.next();
    if (outcome.state === 'done' && toast) void this.simpleToast((outcome.reply as SuccessReply).message ?? '');
    if (outcome.state === 'refused') void this.errorToast(outcome.text);
    if (outcome.state === 'unknown') void this.tell(outcome.text, { stays: true });
    return outcome;
  }

  /**
   * For a change whose reply says what was done: tells that, or why it failed. Gives whether the page may give way, also
   * where no answer came: the page behind it shows how things stand.
   */
  async carryOut(asked: Asked<SuccessReply | LocalReply>): Promise<boolean> {
    const outcome = await this.change(asked);
    if (outcome.state === 'done') await this.simpleAlert('Success', outcome.reply.message ?? '');
    return outcome.state !== 'refused' && outcome.awaited;
  }
}
