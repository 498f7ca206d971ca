/** What the system's settings say. Where they say "ask", the user agrees. */
export type Rule = 'ask' | 'allow' | 'refuse';

/** Lays something of the system over the app for as long as the user looks at it. */
export type Cover = (look?: () => void) => void;

/** As expo-modules-core tells of it: a refusal for good is kept in mind until it asks the next time. */
export function createPermission(cover: Cover) {
  let rule: Rule = 'ask';
  let isBlocked = false;
  const read = async () => ({ granted: rule === 'allow', canAskAgain: !isBlocked });
  return {
    setRule: (chosen: Rule) => void (rule = chosen),
    read,
    request: () => {
      if (rule === 'ask') cover(() => (rule = 'allow'));
      isBlocked = rule === 'refuse';
      return read();
    },
  };
}
