/*
 * Types into the rendered box and submits its form, then checks that the text is emitted exactly
 * once and unaltered.
 */
import { TestBed } from '@angular/core/testing';
import { SearchBoxComponent } from './search-box.component';

it('searches for what stands in the box, to the letter', async () => {
  const fixture = TestBed.createComponent(SearchBoxComponent);
  fixture.componentRef.setInput('capitals', true);
  const searched = vi.fn<(text: string) => void>();
  fixture.componentInstance.searched.subscribe(searched);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const box = page.querySelector('input')!;

  // The leading space and small letters are the point: `capitals` only sets a keyboard hint and
  // must not change the text.
  box.value = ' mh12ab';
  box.dispatchEvent(new Event('input', { bubbles: true }));
  page.querySelector('form')!.dispatchEvent(new Event('submit'));
  expect(searched).toHaveBeenCalledExactlyOnceWith(' mh12ab');
});
