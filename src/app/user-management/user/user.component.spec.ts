/*
 * Renders the user list through the router with a stubbed service, and checks what a row shows for
 * a type that has no note.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { RouterTestingHarness } from '@angular/router/testing';
import { of } from 'rxjs';
import { UsersService } from '../../../services/users.service';
import { UserComponent } from './user.component';

describe('UserComponent', () => {
  it('lists a user of another type by name alone', async () => {
    // The second type has no entry in the component's table of types, so its row gets no note.
    const users = [
      { id: 1, participantName: 'Asha', userType: 'DRIVER' },
      { id: 2, participantName: 'Reddy Transport', userType: 'CORPORATE_CUSTOMER' },
    ];
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: '', component: UserComponent }]),
        { provide: UsersService, useValue: { getAllUser: () => of({ success: true, data: users }) } },
      ],
    });
    const harness = await RouterTestingHarness.create('/');
    // The rows appear only after the list has loaded.
    await harness.fixture.whenStable();
    const rows = [...harness.routeNativeElement!.querySelectorAll('[appBadgeRow] .text')];
    // Name and note are adjacent in the text, hence 'AshaDRIVER'. The order is checked too: types
    // sort backwards, so 'driver' precedes 'corporate_customer'.
    expect(rows.map((row) => row.textContent!.trim())).toEqual(['AshaDRIVER', 'Reddy Transport']);
  });
});
