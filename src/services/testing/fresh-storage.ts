import { hideAllLoaders } from '../core/loaders';

/** Test files that run one after the other share a browser: no test may find there what another left. */
beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  hideAllLoaders();
});
