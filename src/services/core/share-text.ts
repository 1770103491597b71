import { CONSTANTS } from '../constants';

/** The frame around every record that the client shares. */
export const shareText = (lines: readonly string[]): string =>
  [CONSTANTS.SHARE_TOP_HEADER, ...lines, '', CONSTANTS.SHARE_FOOTER_NOTE].map((line) => `${line}\n`).join('');
