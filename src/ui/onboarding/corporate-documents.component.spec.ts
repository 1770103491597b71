import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { CommonService } from '../../services/common.service';
import { onSubDoc, onSubDocChange } from './corporate-documents';
import { CorporateDocumentsComponent, type DocumentRoad } from './corporate-documents.component';

it('the second of two taps on "Delete" spares the file that moved up', async () => {
  const change = vi.fn(async () => ({ state: 'done', here: true }));
  const remove = vi.fn(() => of({ success: true, data: null }));
  const road: DocumentRoad = { rules: {}, upload: vi.fn(), remove, shortName: (name) => name, choose: onSubDocChange };
  TestBed.configureTestingModule({ providers: [{ provide: CommonService, useValue: { change } }] });
  const fixture = TestBed.createComponent(CorporateDocumentsComponent);
  fixture.componentRef.setInput('road', road);
  const files = [{ docId: 1, docOriginalName: 'one.pdf' }, {}, { docId: 3, docOriginalName: 'three.pdf' }];
  const asked = { corpDocMpgId: 41, documentTypeName: 'Partners', multipleDocumentAllowed: true, documents: files };
  fixture.componentRef.setInput('documentList', onSubDoc([asked]));
  await fixture.whenStable();
  const page: HTMLElement = fixture.nativeElement;
  const tap = async (): Promise<void> => {
    page.querySelectorAll<HTMLElement>('ion-button[color=danger]')[1].click();
    await fixture.whenStable();
  };

  await tap();
  await tap();
  expect(page.textContent).toContain('three.pdf');
  expect(remove).not.toHaveBeenCalled();

  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000);
  await tap();
  expect(remove).toHaveBeenCalledExactlyOnceWith(3);
  vi.restoreAllMocks();
});
