import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ListFrameComponent } from './list-frame.component';

/** Stands for the browser's, which tells where the end of the rows is. */
let end: (top: number, inSight: boolean) => void;

describe('ListFrameComponent', () => {
  beforeEach(() => {
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        observe = vi.fn();
        disconnect = vi.fn();
        constructor(report: (marks: unknown[]) => void) {
          end = (top, isIntersecting) => report([{ isIntersecting, boundingClientRect: { top } }]);
        }
      },
    );
  });
  afterEach(() => vi.unstubAllGlobals());

  const listOf = (rows: number[]) => ({
    rows: signal(rows),
    failed: signal(false),
    failure: signal(undefined),
    loading: signal(false),
    again: signal(false),
    done: signal(false),
    place: vi.fn(),
    more: vi.fn(),
    retry: vi.fn(),
    pastEnd: vi.fn(),
  });

  function show(list: ReturnType<typeof listOf>) {
    const fixture = TestBed.createComponent(ListFrameComponent);
    fixture.componentRef.setInput('list', list);
    fixture.componentRef.setInput('empty', 'Nothing yet');
    fixture.detectChanges();
    return fixture;
  }

  it('does not tell that there is nothing while that is read again', () => {
    const list = listOf([]);
    const fixture = show(list);
    expect(fixture.nativeElement.textContent).toContain('Nothing yet');
    list.loading.set(true);
    fixture.detectChanges();
    expect(fixture.nativeElement.textContent).not.toContain('Nothing yet');
  });

  it('knows whether the end of the rows was scrolled for, or was in sight from the start or after another page', () => {
    const list = listOf([1]);
    show(list);
    end(600, true);
    expect(list.more).toHaveBeenLastCalledWith(false);
    end(900, false);
    end(800, true);
    expect(list.more).toHaveBeenLastCalledWith(true);

    list.done.set(true);
    end(0, false); // the page is hidden by another
    end(800, true);
    expect(list.pastEnd).not.toHaveBeenCalled();
    end(900, false);
    end(800, true);
    expect([list.pastEnd.mock.calls.length, list.more.mock.calls.length]).toEqual([1, 2]);
  });
});
