import { SETTINGS } from '../../settings';

const BYTES_PER_MB = 1_048_576;
const DOCUMENT_TYPES = ['jpg', 'jpeg', 'pdf', 'png'];

export interface UploadFileRules {
  /** Extensions in lower case. */
  types: readonly string[];
  fits: (bytes: number) => boolean;
  /** Whether the name may hold dots beside the one before its extension. */
  dots: boolean;
  dotText: string;
  typeText: string;
  sizeText: string;
  /** Which fault is named when a file has both: by default the dot. */
  typeFirst: boolean;
}

export interface UploadProblem {
  rule: 'dot' | 'type' | 'size';
  text: string;
}

export const sizeFits = (bytes: number): boolean =>
  Number((bytes / BYTES_PER_MB).toFixed(2)) < SETTINGS.FILESIZE_LIMIT_IN_MB;

export const pdfValidation1 = (bytes: number): boolean => bytes / BYTES_PER_MB <= 20;

const DOCUMENT_RULES: UploadFileRules = {
  types: DOCUMENT_TYPES,
  fits: sizeFits,
  dots: false,
  dotText: 'File name should not contain "."',
  typeText: 'Invalid file format. Supported types are JPG/JPEG, PDF, PNG.',
  sizeText: SETTINGS.INVALID_FILESIZE_ALERT_MSG,
  typeFirst: false,
};

/** What is wrong with a picked file, or nothing. The rules are those for documents unless told otherwise. */
export function checkUpload(
  file: Pick<File, 'name' | 'size'>,
  different: Partial<UploadFileRules> = {},
): UploadProblem | undefined {
  const rules = { ...DOCUMENT_RULES, ...different };
  const dot = !rules.dots && fileDot(file.name) && ({ rule: 'dot', text: rules.dotText } as const);
  const type = !rules.types.includes(extension(file.name)) && ({ rule: 'type', text: rules.typeText } as const);
  const size = !rules.fits(file.size) && ({ rule: 'size', text: rules.sizeText } as const);
  return (rules.typeFirst ? type || dot : dot || type) || size || undefined;
}

const extension = (name: string): string => name.slice(name.lastIndexOf('.') + 1).toLowerCase();

/** Whether the name holds a dot beside the one before its extension. */
export const fileDot = (name: string): boolean => name.split('.').length > 2;

export const documentFileFormat = (type?: string): boolean => DOCUMENT_TYPES.includes(type?.toLowerCase() ?? '');
export const docFileFormat = ([type]: readonly string[]): boolean => documentFileFormat(type);
export const pdfFormat = (type?: string): boolean => type?.toLowerCase() === 'pdf';
export const xlsFileFormat = (type?: string): boolean => type?.toLowerCase() === 'csv';

/** The name as a picker shows it: its first characters and the whole extension. */
export function shortFileName(name: string, length = 15): string {
  const dot = name.lastIndexOf('.');
  return dot < 0 ? name.slice(0, length) : name.slice(0, dot).slice(0, length) + name.slice(dot);
}

export const fileNameSmall = (name?: string | null): string | undefined => (name ? shortFileName(name, 30) : undefined);
