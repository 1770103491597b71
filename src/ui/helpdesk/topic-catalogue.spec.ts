/*
 * Checks the catalogue against a mocked service: a reply of the wrong shape counts as a failure,
 * and a stale visit makes it read again.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { Visits } from '../../services/core/page/page-life';
import { ServiceRequestService } from '../../services/service-request.service';
import { TopicCatalogue } from './topic-catalogue';

describe('TopicCatalogue', () => {
  const getAllServiceRequestCategories = vi.fn();
  let catalogue: TopicCatalogue;

  beforeEach(() => {
    // `load` asks for the document types as well, so this call needs an answer too.
    const getDocList = () => of({ status: true, data: {} });
    const requests = { getAllServiceRequestCategories, getDocList };
    TestBed.configureTestingModule({ providers: [{ provide: ServiceRequestService, useValue: requests }] });
    catalogue = TestBed.inject(TopicCatalogue);
  });

  const answer = (data: unknown) => getAllServiceRequestCategories.mockReturnValue(of({ status: true, data }));
  // The status 1 matters, as `groups` leaves out topics with another one.
  const topic = (category: string) => ({ topicId: category, category, categoryDesc: category, id: 1, statusId: 1 });

  it('says so when what came is no list of topics', async () => {
    // The request succeeds, but an object is not a list.
    answer({});
    await catalogue.load();
    expect([catalogue.failed(), catalogue.groups()]).toEqual([true, undefined]);
  });

  it('shows what it has read again after a long time', async () => {
    answer([topic('Request')]);
    await catalogue.load();
    answer([topic('Feedback')]);
    // No second `load` here: the signal alone must bring the new topics.
    TestBed.inject(Visits).stale.next();
    await vi.waitFor(() => expect(catalogue.groups()).toMatchObject([{ category_desc: 'Feedback' }]));
  });
});
