/*
 * Drives the gateway with its interceptors against a fake HTTP backend and checks what the caller
 * is told, what is sent and which requests carry the session token. Where a backend reply is
 * awaited, the request is started first and stays pending until the controller answers it. Tests
 * and gateway meet in localStorage, which is filled before a request or, on purpose, changed while
 * one is open. The mocks are shared by the whole module, so their calls are cleared before each
 * test.
 */
import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { environment } from '../../../environments/environment';
import { GlobalInit } from '../../global-init';
import { InterceptorProvider } from '../../interceptor-provider.interceptor';
import { type Answer, request } from './answer';
import { MISSING_BASE } from './backend-origin';
import { Feedback } from '../page/feedback';
import { loaders } from '../loaders';
import { RequestGateway, type DataObj } from './request-gateway';

const address = `${environment.backendHost}/talesoapp/trip`;
const feedback = { simpleToast: vi.fn(), errorToast: vi.fn() };
const nav = { navigateRoot: vi.fn() };
const globalInit = { ask: vi.fn() };

let gateway: RequestGateway;
let backend: HttpTestingController;

beforeEach(() => {
  vi.clearAllMocks();
  // Must precede the request: its timeout is scheduled on subscription, and only a timer made
  // under the fake clock can be moved forward by hand.
  vi.useFakeTimers();
  localStorage.setItem('authToken', 'Bearer now');
  localStorage.setItem('mobNo', '9000000001');
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(withInterceptorsFromDi()),
      { provide: HTTP_INTERCEPTORS, useExisting: InterceptorProvider, multi: true },
      provideHttpClientTesting(),
      { provide: Feedback, useValue: feedback },
      { provide: NavController, useValue: nav },
      { provide: GlobalInit, useValue: globalInit },
    ],
  });
  gateway = TestBed.inject(RequestGateway);
  backend = TestBed.inject(HttpTestingController);
});

afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const ask = (dataObj: Partial<DataObj> = {}): Promise<Answer<unknown>> =>
  request(gateway.fetchData({ method: 'post', api_url: address, param_data: {}, ...dataObj }), { loader: true });

describe('a request through the gateway', () => {
  // Expected answers are matched in part, so a row without text leaves the wording open. The
  // timeout row takes the request yet never answers it: 300,000 ms of fake time must reach
  // SETTINGS.API_TIMEOUT, whereupon the gateway replies by itself.
  it.each<[string, (answer: ReturnType<HttpTestingController['expectOne']>) => void, object]>([
    ['a reply', (r) => r.flush({ success: true, data: 5 }), { ok: true, reply: { success: true, data: 5 } }],
    [
      'a refusal',
      (r) => r.flush({ statusCode: 'TRP113', message: 'Driver is busy' }, { status: 400, statusText: 'Bad' }),
      { ok: false, text: 'Driver is busy', code: 'TRP113', fate: 'refused' },
    ],
    [
      'a legacy refusal',
      (r) => r.flush({ status: false, message: 'No such tag' }),
      { ok: false, text: 'No such tag', fate: 'refused' },
    ],
    [
      'a lost connection',
      (r) => r.error(new ProgressEvent('Failed to fetch')),
      { ok: false, text: 'Please check your internet connection', fate: 'silent' },
    ],
    [
      'no answer in time',
      () => vi.advanceTimersByTime(300_000),
      { ok: false, text: 'Something went wrong. Please try again.', fate: 'silent' },
    ],
    ['an empty reply', (r) => r.flush(null), { ok: false, fate: 'silent' }],
    [
      'a proxy that gave up',
      (r) => r.flush('<html>', { status: 504, statusText: 'Gateway Timeout' }),
      { ok: false, fate: 'silent' },
    ],
  ])('tells the screen of %s, and frees it', async (_outcome, respond, expected) => {
    const answer = ask();
    expect(loaders.custom()).toBe(true);
    respond(backend.expectOne(address));
    expect(await answer).toMatchObject(expected);
    expect(loaders.custom()).toBe(false);
    expect(nav.navigateRoot).not.toHaveBeenCalled();
  });

  it('is not sent while the phone is offline', async () => {
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    // The gateway shows the toast and returns a local reply before it builds a request, so this
    // resolves without the controller.
    expect(await ask()).toMatchObject({ ok: false, text: '' });
    expect(feedback.simpleToast).toHaveBeenCalledWith('Please check your internet connection');
    backend.expectNone(address);
  });

  it('ends an expired session once, however many requests are refused', async () => {
    const answers = [ask({ method: 'get' }), ask({ method: 'get' })];
    const refusal = { success: false, message: 'Your session is not valid' };
    // The first 403 finds its token still stored, shows the toast and logs out, which clears the
    // store. The second compares "Bearer now" with a missing token and ends nothing, hence one
    // toast and one navigation.
    for (const asked of backend.match(address)) asked.flush(refusal, { status: 403, statusText: 'Forbidden' });
    const [answer] = await Promise.all(answers);
    expect(answer).toMatchObject({ ok: false, text: '' }); // told already
    expect(feedback.errorToast).toHaveBeenCalledExactlyOnceWith('Your session has timed out. Please log in again.');
    expect(nav.navigateRoot).toHaveBeenCalledExactlyOnceWith('/landing-screen');
    // Sign-out clears the mobile number too and then writes the theme; no payment or transfer was
    // open that clear() would put back.
    expect({ ...localStorage }).toEqual({ theme: 'default' });
  });

  it('leaves a newer session alone when a request of the older one is refused', async () => {
    const answer = ask();
    // Has to come after ask(): the gateway took "Bearer now" on subscription, and the mismatch
    // with the newer token is what prevents the logout.
    localStorage.setItem('authToken', 'Bearer newer');
    backend.expectOne(address).flush(null, { status: 403, statusText: 'Forbidden' });
    await answer;
    expect(localStorage.getItem('authToken')).toBe('Bearer newer');
  });

  it.each<[string, string | undefined, object]>([
    ['goes there once it is told', 'https://legacy.example/api', { ok: true }],
    ['goes nowhere when nobody tells it', undefined, { ok: false, fate: 'unread' }],
  ])('asks first for the address of the fleet’s services where it is missing, and %s', async (_, base, expected) => {
    vi.useRealTimers(); // a script is fetched on the way
    globalInit.ask.mockImplementation(async () => base && localStorage.setItem('apiBaseURL', base));
    const answer = ask({ api_url: `${MISSING_BASE}/tickets/topics` });
    if (base) {
      // The base is asked for before anything is sent, so expectOne throws at first and waitFor
      // tries again until the request arrives.
      const sent = await vi.waitFor(() => backend.expectOne(`${base}/tickets/topics`));
      expect(sent.request.headers.get('Authorization')).toBe('Bearer now');
      sent.flush({ status: true, data: [] });
    }
    expect(await answer).toMatchObject(expected);
    backend.expectNone(() => true);
  });

  it('renames report columns on request and keeps names it does not know', async () => {
    const answer = ask({ mapcol: true });
    // Plain objects inherit "constructor": without the Object.hasOwn check, COLUMNS[name] would
    // yield a function instead of the name. The status must be true, or withColumns returns the
    // reply untouched.
    backend.expectOne(address).flush({ status: true, data: [], columns: ['TXN_AMOUNT', 'inserted_on', 'constructor'] });
    expect(await answer).toMatchObject({ reply: { columns: ['txn_amount', 'inserted_on', 'constructor'] } });
  });

  it('sends a bare text as JSON', () => {
    void ask({ param_data: 'D7' });
    const { body, headers } = backend.expectOne(address).request;
    // JSON.stringify turns D7 into four characters, quotes included; the type of param_data also
    // selects the header from JSON_ONLY.
    expect([body, headers.get('Content-Type')]).toEqual(['"D7"', 'application/json']);
  });

  it('sends a form alone', async () => {
    const file = new FormData();
    void ask({ param_data: { file, name: 'x' } });
    // Identity matters here: the very same form goes out, and its sibling "name" is dropped rather
    // than merged.
    expect(backend.expectOne(address).request.body).toBe(file);
  });
});

describe('the session token', () => {
  // The second column is the expected Authorization header, null where there is none. Being on the
  // backend's host is not enough, as the globalinit row shows, and a host that merely begins with
  // the text of the API base's host is a different host and gets no token.
  it.each([
    [address, 'Bearer now'],
    [` ${address}`, 'Bearer now'],
    ['https://legacy.example/api/tickets/topics', 'Bearer now'],
    [`${environment.backendHost}/svclocator/globalinit`, null],
    ['https://legacy.example.evil.example/api/x', null],
    ['https://ifsc.example/BTKB0000001', null],
    ['/assets/i18n/en.json', null],
  ])('on a request to %s: %s', (url, header) => {
    localStorage.setItem('apiBaseURL', 'https://legacy.example/api');
    // Resolving against a client origin makes the relative assets path absolute; rows that are
    // absolute already keep their own host.
    void request(gateway.fetchData({ method: 'get', api_url: new URL(url.trim(), 'https://client.example').href }));
    expect(backend.expectOne(() => true).request.headers.get('Authorization')).toBe(header);
  });

  it('goes nowhere on the strength of an empty API base', () => {
    localStorage.setItem('apiBaseURL', '');
    void request(gateway.fetchData({ method: 'get', api_url: 'https://elsewhere.example/x' }));
    expect(backend.expectOne(() => true).request.headers.has('Authorization')).toBe(false);
  });
});
