import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { of, throwError } from 'rxjs';
import { vehicleRecord } from './vehicle-record';

it('saves nothing without knowing what is there', async () => {
  TestBed.configureTestingModule({ providers: [provideRouter([])] });
  const there = of({ success: true, data: ['rc'] });
  const read = vi.fn(() => there);
  const record = TestBed.runInInjectionContext(() => vehicleRecord(read));
  await record.open(7);
  read.mockReturnValue(throwError(() => new Error('no network')));
  await record.load();

  const build = vi.fn(() => of({ success: true, data: null }));
  const save = () => record.save(build, { isThere: () => false });
  expect(await save()).toBe('Something went wrong. Please try again.');
  expect(build).not.toHaveBeenCalled();
  read.mockReturnValue(there);
  expect(await save()).toBeUndefined();
  expect(build).toHaveBeenCalledOnce();
});
