/*
 * Takes the picker through one load that fails and a second that succeeds without rows, then lets
 * options arrive, and reads the text of its content at each stage. The promise behind `source` is
 * settled by hand through `answer`, which holds the loading state for as long as a check needs it.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { Answer } from '../../services/core/request/answer';
import { fetched } from '../../services/core/request/fetched';
import { PickerComponent } from './picker.component';
import type { Option } from './picker-field.component';

describe('PickerComponent', () => {
  it('tells options that are on their way, and those that did not come, from none', async () => {
    const options = signal<Option[]>([]);
    let answer!: (answer: Answer<unknown>) => void;
    // An empty object will do for the dialog: `searched` stays true, so the effect that sizes it
    // returns early, and no option is clicked.
    TestBed.configureTestingModule({ providers: [{ provide: IonModalToken, useValue: {} }] });
    const source = TestBed.runInInjectionContext(() =>
      fetched(() => new Promise<Answer<unknown>>((resolve) => (answer = resolve))),
    );
    const fixture = TestBed.createComponent(PickerComponent);
    for (const [name, value] of Object.entries({ heading: 'State', options, source }))
      fixture.componentRef.setInput(name, value);
    const text = async () => {
      await new Promise((settled) => setTimeout(settled));
      await fixture.whenStable();
      return fixture.nativeElement.querySelector('ion-content').textContent.trim();
    };

    void source.load();
    expect(await text()).toBe('');
    answer({ ok: false, text: 'The server is busy', fate: 'broken' });
    expect(await text()).toContain('The server is busy');

    // Has to come before the next `answer`: the click loads again, which puts a new `resolve` into
    // that variable.
    fixture.nativeElement.querySelector('app-failed ion-button').click();
    answer({ ok: true, reply: [] });
    expect(await text()).toBe('No data found');
    const nameless = { value: 'XX', text: null as unknown as string }; // such records exist
    options.set([{ value: 'MH', text: 'Maharashtra' }, nameless]);
    expect(await text()).toBe('Maharashtra');
  });
});
