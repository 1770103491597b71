import { withoutQueries } from './crash-reports';

it('sends no query with a crash report, wherever it stands', () => {
  const report = {
    message: 'Http failure response for https://h.example/validate-pan-number?panNumber=ABCDE1234F: 0 Unknown Error',
    request: { url: 'https://h.example/x?custMobileNo=9000000001', query_string: 'custMobileNo=9000000001' },
    breadcrumbs: [{ category: 'fetch', data: { url: '/validate?emailId=a@b.in', status_code: 400 } }],
    spans: [{ description: 'GET /get-city?state=1', data: { 'http.query': 'panNumber=ABCDE1234F' } }],
  };
  const sent = JSON.stringify(withoutQueries(report));
  expect(sent).not.toMatch(/ABCDE1234F|9000000001|a@b\.in/);
  expect(sent).toContain('https://h.example/validate-pan-number');
  expect(sent).toContain('"status_code":400');
});
