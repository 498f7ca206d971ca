import { useState } from 'react';

/** The tab that was pressed last, until a link that comes in names another. */
export function useLinkedTab<Tab>(linked: Tab) {
  const [tab, setTab] = useState({ linked, active: linked });
  if (tab.linked !== linked) setTab({ linked, active: linked });
  const select = (active: Tab) => setTab((held) => ({ ...held, active }));
  return [tab.active, select] as const;
}
