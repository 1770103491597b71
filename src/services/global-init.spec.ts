import { TestBed } from '@angular/core/testing';
import { NEVER, of, Subject } from 'rxjs';
import { GlobalInit } from './global-init';
import { RequestGateway } from './core/request/request-gateway';

describe('GlobalInit', () => {
  const fetchData = vi.fn();

  beforeEach(() => {
    localStorage.setItem('apiBaseURL', 'https://old.example');
    fetchData.mockReset();
    TestBed.configureTestingModule({ providers: [{ provide: RequestGateway, useValue: { fetchData } }] });
  });

  afterEach(() => vi.useRealTimers());

  it('keeps the addresses and gives the flags; asked twice at once, it sends one request', async () => {
    const replies = new Subject();
    fetchData.mockReturnValue(replies);
    const answers = [1, 2].map(() => TestBed.inject(GlobalInit).ask());
    replies.next({
      status: true,
      data: { login: 'https://login.example', apibase: 'https://api.example', selfonboard: 'true' },
    });
    expect((await Promise.all(answers)).map((said) => said.selfonboard)).toEqual(['true', 'true']);
    expect(fetchData).toHaveBeenCalledOnce();
    expect(localStorage.getItem('loginURL')).toBe('https://login.example');
    expect(localStorage.getItem('apiBaseURL')).toBe('https://api.example');
  });

  it('asks anew where the first question hangs, and takes its answer where that comes first all the same', async () => {
    vi.useFakeTimers();
    const late = new Subject();
    fetchData.mockReturnValueOnce(late).mockReturnValue(NEVER);
    const ask = () => TestBed.inject(GlobalInit).ask();
    void ask();
    await vi.advanceTimersByTimeAsync(3000);
    const told = vi.fn();
    void ask().then(told);
    expect(fetchData).toHaveBeenCalledTimes(2);
    late.next({ status: true, data: { selfonboard: 'true' } });
    await vi.advanceTimersByTimeAsync(0);
    expect(told).toHaveBeenCalledWith({ selfonboard: 'true' });
  });

  it.each([
    ['a refusal', { status: false, data: { selfonboard: 'true', apibase: 'https://api.example' } }, 'true'],
    ['an empty reply', null, undefined],
    ['no answer', { d_type: 'local', status: false, data: [], error: '', message: '' }, undefined],
  ])('%s leaves the addresses as they were', async (_case, reply, selfonboard) => {
    fetchData.mockReturnValue(of(reply));
    expect((await TestBed.inject(GlobalInit).ask()).selfonboard).toBe(selfonboard);
    expect(localStorage.getItem('apiBaseURL')).toBe('https://old.example');
  });
});
