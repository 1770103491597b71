/** Test files that run one after the other share a browser's storage: no test may find there what another left. */
beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
});
