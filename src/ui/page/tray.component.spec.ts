/*
 * Tests the tray through a small host, whose buttons set the one signal that its two trays share.
 * Each test puts the host into the document, clicks as a user would, and then looks at which tray
 * shows, where the focus is or how far the tray is scrolled.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TrayComponent } from './tray.component';

@Component({
  imports: [TrayComponent],
  template: `
    <button (click)="tray.set('details')">Row</button>
    <button (click)="tray.set('filter')">Filter</button>
    <button (click)="tray.set('details')">Next row</button>
    <app-tray name="details" heading="Details" [(open)]="tray" />
    <app-tray name="filter" heading="Filter" [(open)]="tray" />
  `,
})
class HostComponent {
  protected readonly tray = signal<'' | 'details' | 'filter'>('');
}

describe('TrayComponent', () => {
  it('has one tray open at a time, closes on Escape and gives the focus back', async () => {
    // The tray may call this when it takes the focus, and a test DOM can lack it. One that exists
    // is kept.
    Element.prototype.scrollIntoView ??= () => undefined;
    const fixture = TestBed.createComponent(HostComponent);
    const page: HTMLElement = fixture.nativeElement;
    document.body.append(page);
    await fixture.whenStable();
    const shown = () =>
      [...page.querySelectorAll('app-tray:not([hidden])')].map(
        (tray) => tray.ariaLabel ?? tray.getAttribute('aria-label'),
      );
    const [row, filter] = page.querySelectorAll('button');
    const press = async (button?: HTMLElement) => {
      button?.click(); // and no focus, as on an iPhone
      await fixture.whenStable();
    };

    await press(row);
    expect(shown()).toEqual(['Details']);
    // The tray waits for `drawn()` twice before it takes the focus, which `whenStable` need not
    // cover, so this polls.
    await vi.waitFor(() => expect(document.activeElement?.getAttribute('aria-label')).toBe('Details'));

    await press(filter);
    expect(shown()).toEqual(['Filter']);
    await vi.waitFor(() => expect(document.activeElement?.getAttribute('aria-label')).toBe('Filter'));

    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    await fixture.whenStable();
    expect(shown()).toEqual([]);
    // Filter and not the row: the focus goes back to the page's button that was tapped last.
    expect(document.activeElement).toBe(filter);
  });

  it('begins at its top, also where another row fills it while it is open', async () => {
    const fixture = TestBed.createComponent(HostComponent);
    const page: HTMLElement = fixture.nativeElement;
    document.body.append(page);
    await fixture.whenStable();
    const tray = page.querySelector('app-tray')!;
    const [row, , nextRow] = page.querySelectorAll('button');
    // The first click opens the tray. The second sets the signal to the name it already holds, so
    // only the remembered button changes, and that alone must bring the tray back to its top.
    for (const button of [row, nextRow]) {
      tray.scrollTop = 200; // where the user left the one before
      button?.click();
      await vi.waitFor(() => expect(tray.scrollTop).toBe(0));
    }
  });
});
