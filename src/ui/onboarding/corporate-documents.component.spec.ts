/*
 * Renders the document list and taps its "Delete" buttons to see which files remain. `show` wires
 * it up with a signal for the list, a mocked `remove` and a `change` that ends in the state a test
 * names.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { onSubDoc, onSubDocChange } from './corporate-documents';
import { CorporateDocumentsComponent, type DocumentRoad } from './corporate-documents.component';

/** One entry with two files and an empty place between them. */
async function show(state: 'done' | 'refused' | 'unknown') {
  // Ignores the request it is given: the outcome depends on `state` alone, not on what `remove`
  // returns.
  const change = async () => ({ state, awaited: true });
  const remove = vi.fn(() => of({ success: true, data: null }));
  const road: DocumentRoad = { rules: {}, upload: vi.fn(), remove, shortName: (name) => name, choose: onSubDocChange };
  TestBed.configureTestingModule({ providers: [{ provide: CommonService, useValue: { change } }] });
  const fixture = TestBed.createComponent(CorporateDocumentsComponent);
  fixture.componentRef.setInput('road', road);
  const files = [{ docId: 1, docOriginalName: 'one.pdf' }, {}, { docId: 3, docOriginalName: 'three.pdf' }];
  const asked = { corpDocMpgId: 41, documentTypeName: 'Partners', multipleDocumentAllowed: true, documents: files };
  const documents = signal(onSubDoc([asked]));
  fixture.componentRef.setInput('documents', documents);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  // Counts the "Delete" buttons from 0. All three places have one, as the empty place is not the
  // first: 0 is one.pdf, 1 the empty place, 2 three.pdf.
  const tap = async (at: number): Promise<void> => {
    page.querySelectorAll<HTMLElement>('ion-button[color=danger]')[at].click();
    await fixture.whenStable();
  };
  // The same files under new keys, because `onSubDoc` numbers each place afresh.
  return { page, remove, tap, readAnew: () => documents.set(onSubDoc([asked])) };
}

// Only a refusal proves that the file is still there; without an answer it is taken off the list.
it.each([
  ['refused', true],
  ['unknown', false],
] as const)('a file whose deletion ends "%s" stays: %s', async (state, stays) => {
  const { page, tap } = await show(state);
  await tap(0);
  expect(page.textContent.includes('one.pdf')).toBe(stays);
});

it('a file goes though the list has been read anew since its deletion was sent', async () => {
  const { page, remove, tap, readAnew } = await show('done');
  // The list is replaced while the deletion is under way, so the tapped place's key no longer
  // exists and the file has to be found by its `docId`.
  remove.mockImplementation(() => {
    readAnew();
    return of({ success: true, data: null });
  });
  await tap(0);
  expect(page.textContent).not.toContain('one.pdf');
  expect(page.textContent).toContain('three.pdf');
});

it('the second of two taps on "Delete" spares the file that moved up', async () => {
  const { page, remove, tap } = await show('done');
  await tap(1);
  // three.pdf has moved from 2 to 1, but this tap falls within the 600 ms in which taps are
  // ignored.
  await tap(1);
  expect(page.textContent).toContain('three.pdf');
  // The first tap sent nothing either, since an empty place has no `docId`.
  expect(remove).not.toHaveBeenCalled();

  // The spy still passes on the real time when the argument is worked out; from then on the clock
  // stands 1000 ms later, past the 600.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  await tap(1);
  expect(remove).toHaveBeenCalledExactlyOnceWith(3);
  vi.restoreAllMocks();
});
