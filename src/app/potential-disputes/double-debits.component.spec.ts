import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { of } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { PotentialDisputeService } from '../../services/potential-dispute.service';
import { DoubleDebitsComponent } from './double-debits.component';

describe('DoubleDebitsComponent', () => {
  const getPotentialDisputeList = vi.fn(() =>
    of({ status: true, data: [{ id: 7, transactionId: 'T1', amount: 150 }] }),
  );
  const getDDCount = () => of({ status: true, data: null });
  const invalidDoubleDebit = vi.fn(() => of({ status: true, data: null }));
  const askText = vi.fn<CommonService['askText']>();
  const simpleAlert = vi.fn();
  let fixture: ComponentFixture<DoubleDebitsComponent>;

  beforeEach(async () => {
    vi.clearAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([]),
        {
          provide: PotentialDisputeService,
          useValue: { getPotentialDisputeList, getDDCount, invalidDoubleDebit },
        },
      ],
    });
    Object.assign(TestBed.inject(CommonService), { askText, simpleAlert });
    fixture = TestBed.createComponent(DoubleDebitsComponent);
    await fixture.whenStable();
  });

  it.each([
    ['Both were right', undefined],
    ['x'.repeat(100), undefined],
    ['x'.repeat(101), 'Remark should be less than 100 character.'],
    ['', 'Remark should not be empty.'],
    [undefined, undefined],
  ])('marks a debit as right with a remark of 1 to 100 characters: %s', async (remark, problem) => {
    const page: HTMLElement = fixture.nativeElement;
    askText.mockResolvedValue(remark);
    page.querySelector<HTMLElement>('.row button')!.click();
    await fixture.whenStable();
    page.querySelector<HTMLElement>('.pad button:last-child')!.click();
    const sent = remark && !problem;
    await vi.waitFor(() => expect(getPotentialDisputeList).toHaveBeenCalledTimes(sent ? 2 : 1));
    expect(invalidDoubleDebit.mock.calls).toEqual(sent ? [[{ remark, txnId: 'T1' }]] : []);
    expect(simpleAlert.mock.calls).toEqual(problem ? [['Error', problem]] : []);
  });
});
