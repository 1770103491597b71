/*
 * Checks what a caller gets for a sent document: the record itself when it was kept, otherwise a
 * text to show.
 */
import type { Answer } from '../request/answer';
import type { UploadedDocument } from '../../records/onboarding.records';
import type { SuccessReply } from '../../records/replies';
import { uploaded } from './uploaded';

const kept = { docId: 7, docUrl: 'https://files.example/7' };
const wrong = 'Something went wrong. Please try again.';
/**
 * An accepted reply still counts as lost when its data is null or has no docId.
 */
const reply = (data: unknown) => ({ ok: true, reply: { success: true, data } });
/**
 * An empty text is replaced by the offline message.
 */
const failed = (text: string) => ({ ok: false, text, fate: 'silent' }) as const;

it.each([
  ['kept', reply(kept), kept],
  ['lost: no data', reply(null), wrong],
  ['lost: no id', reply({ docUrl: '' }), wrong],
  ['refused', failed('Too large'), 'Too large'],
  ['not sent', failed(''), 'You are offline'],
])('a document is %s', (_, answer, told) => {
  expect(uploaded(answer as Answer<SuccessReply<UploadedDocument>>)).toEqual(told);
});
