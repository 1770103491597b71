import type { Observable } from 'rxjs';
import type { LocalReply, StatusReply } from '../../records/replies';
import { request } from './answer';
import { sessionStore } from '../session/session-store';

/** Tables that the session keeps for every screen. Most name what pickers offer, by its key. */
export type KeptTable =
  'activeVehicle' | 'tagVehicles' | 'vehicleClass' | 'ticketDocTypeList' | 'disputeDocTypeList' | 'vehicleDocTypeList';

/** Reads a table anew, out of the user's sight. The old one stays where that fails. */
export async function keepTable(
  key: KeptTable,
  asked: Observable<StatusReply<Record<string, unknown>> | LocalReply>,
): Promise<void> {
  const answer = await request(asked);
  const table = answer.ok && answer.reply.status === true && (answer.reply.data as Record<string, string> | null);
  if (table) sessionStore.setJson(key, table);
}
