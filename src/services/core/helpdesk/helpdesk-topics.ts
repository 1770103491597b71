/*
 * Turns a flat list of topic entries into two session values, 'IdBasedCat' with the entries keyed
 * by topic id and 'subCat' with them grouped by category; the caller gets the groups as well.
 */
import type { HelpdeskTopicEntry, HelpdeskTopicGroup } from '../../records/helpdesk.records';
import { sessionStore } from '../session/session-store';

/** Leaves the topic catalogue in the session, where the helpdesk's screens look for it, and gives its groups. */
export function keepTopics(entries: readonly HelpdeskTopicEntry[]): HelpdeskTopicGroup[] {
  // Of two entries with one topicId the later wins here, while both stay in the groups below.
  sessionStore.setJson('IdBasedCat', Object.fromEntries(entries.map((entry) => [entry.topicId, entry])));
  const groups = new Map<string, HelpdeskTopicGroup>();
  for (const { category, categoryDesc, topicId, id, properties, help_text, statusId } of entries) {
    // The Map keeps categories in the order of their first entry.
    const group = groups.get(category) ?? { category_desc: category, subCate: [] };
    groups.set(category, group);
    group.subCate.push({
      category_desc: categoryDesc,
      category_id: topicId,
      category_type: category,
      id,
      favourite: properties?.favourite,
      tags: properties?.tags,
      help_text,
      status_id: statusId,
    });
  }
  const subCat = [...groups.values()];
  sessionStore.setJson('subCat', subCat);
  return subCat;
}
