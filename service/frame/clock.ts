type Appointment = { due: number; happen: () => void };

/** A timer that is set for longer goes off at once. */
const LONGEST_WAIT = 2 ** 31 - 1;

export type Clock = ReturnType<typeof createClock>;

/** The time of one world, in seconds. A test puts it forward instead of waiting. */
export function createClock() {
  let ahead = 0;
  /** The next one first. */
  const appointments: Appointment[] = [];
  let alarm: NodeJS.Timeout | undefined;

  const milliseconds = () => Date.now() + ahead;
  const now = () => Math.floor(milliseconds() / 1000);

  function setAlarm() {
    clearTimeout(alarm);
    const [next] = appointments;
    if (next) alarm = setTimeout(() => advance(0), Math.min(next.due - milliseconds(), LONGEST_WAIT)).unref();
  }

  /** All that falls due on the way happens at its own time, and so does whatever that sets off. */
  function advance(seconds: number) {
    const finallyAhead = ahead + seconds * 1000;
    while (appointments[0] && appointments[0].due <= Date.now() + finallyAhead) {
      const { due, happen } = appointments.shift()!;
      ahead = Math.max(ahead, due - Date.now());
      try {
        happen();
      } catch (error) {
        console.error(error);
      }
    }
    ahead = finallyAhead;
    setAlarm();
  }

  return {
    now,
    advance,

    /** For a state that is reckoned when it is read: under review until `hasPassed(sentAt, 20)`. */
    hasPassed: (since: number, seconds: number) => now() >= since + seconds,

    /** For what changes other state or tells somebody. `happen` checks for itself that it is still wanted. */
    after: (seconds: number, happen: () => void) => {
      appointments.push({ due: milliseconds() + seconds * 1000, happen });
      appointments.sort((one, other) => one.due - other.due);
      setAlarm();
    },

    stop: () => {
      appointments.length = 0;
      setAlarm();
    },
  };
}
