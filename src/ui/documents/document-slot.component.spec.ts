/*
 * Tests the document slot through its rendered page, with the alerts, the camera and the question
 * of where a photo comes from replaced by stubs. Each test calls open(), which configures the test
 * bed, renders the slot and returns helpers that act as the user would. The helpers wait until the
 * view has settled, so expectations can follow directly.
 */
import { TestBed } from '@angular/core/testing';
import { Photos } from '../../platform/photos';
import { CommonService } from '../../services/common.service';
import { DocumentSlotComponent } from './document-slot.component';

/**
 * The real content is one byte. An own size property hides the read-only getter of File, so large
 * files cost no memory.
 */
const file = (name: string, size = 10): File => Object.defineProperty(new File(['x'], name), 'size', { value: size });
const photo = file('1798776000000.jpeg');

/**
 * Without takes, the camera stub resolves to undefined, as if the user had left it without a
 * photo.
 */
async function open(takes?: File, { keepsLast = false, blocked = '' } = {}) {
  const simpleAlert = vi.fn<CommonService['simpleAlert']>();
  const errorToast = vi.fn<CommonService['errorToast']>();
  const choose = async (): Promise<string> => 'Camera';
  TestBed.configureTestingModule({
    providers: [
      { provide: CommonService, useValue: { simpleAlert, errorToast, choose } },
      { provide: Photos, useValue: { offered: true, take: async () => takes } },
    ],
  });
  const fixture = TestBed.createComponent(DocumentSlotComponent);
  fixture.componentRef.setInput('label', 'Cancelled Cheque');
  fixture.componentRef.setInput('keepsLast', keepsLast);
  fixture.componentRef.setInput('blocked', blocked);
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const pick = async (...files: File[]): Promise<void> => {
    const chooser = page.querySelector('input')!;
    // The browser's files property accepts no plain array, so it is covered by an own one;
    // configurable lets a test pick more than once.
    Object.defineProperty(chooser, 'files', { configurable: true, value: files });
    chooser.dispatchEvent(new Event('change'));
    await fixture.whenStable();
  };
  const photograph = async (): Promise<void> => {
    page.querySelector<HTMLElement>('.camera')!.click();
    await new Promise((done) => setTimeout(done)); // the camera is asked in promises of its own
    await fixture.whenStable();
  };
  return { slot: fixture.componentInstance, page, pick, photograph, simpleAlert, errorToast };
}

describe('DocumentSlotComponent', () => {
  it('keeps the document when the chooser is closed without another', async () => {
    const { slot, page, pick, photograph } = await open();
    await pick(file('registration_certificate.pdf'));
    // The shown name is cut to the first 15 characters of "registration_certificate", plus the
    // extension, while file() keeps the full name.
    expect(page.textContent).toContain('registration_ce.pdf');
    // No files at all stands for a chooser that was closed; the camera on the next line gives
    // nothing either.
    await pick();
    await photograph();
    expect(slot.file()?.name).toBe('registration_certificate.pdf');
  });

  it('gives no document while the choice is refused, and a photo instead of it', async () => {
    const { slot, page, pick, photograph, simpleAlert } = await open(photo);
    await pick(file('a.pdf'));
    // This is 5,242 bytes below 5 × 1024 × 1024 = 5,242,880 and still has to be refused.
    await pick(file('b.pdf', 5_237_638));
    expect(slot.file()).toBeUndefined();
    expect(page.querySelector('[role=alert]')?.textContent).toContain('File size is more than 5MB');
    expect(simpleAlert).toHaveBeenCalledOnce();
    await photograph();
    expect(slot.file()).toBe(photo);
    expect(page.querySelector('[role=alert]')).toBeNull();
  });

  it('takes no photo either before a document can be chosen', async () => {
    const { slot, photograph, errorToast } = await open(photo, { blocked: 'Please select document type' });
    await photograph();
    expect(slot.file()).toBeUndefined();
    expect(errorToast).toHaveBeenCalledWith('Please select document type');
  });

  it('keeps the good document where a refused one is only mentioned', async () => {
    const { slot, page, pick, errorToast } = await open(undefined, { keepsLast: true });
    await pick(file('a.exe'));
    expect(page.querySelector('[role=alert]')?.textContent).toContain('Invalid file format');
    await pick(file('a.pdf'));
    // Now a good file is held, so this refusal goes to a toast. The first one had nothing to keep
    // and showed in the page, which is why exactly one toast is expected.
    await pick(file('b.exe'));
    expect(slot.file()?.name).toBe('a.pdf');
    expect(page.querySelector('[role=alert]')).toBeNull();
    expect(errorToast).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('Invalid file format'));
  });
});
