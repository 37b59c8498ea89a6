import { DAY, MINUTE } from "../../store/clock";

const GUESSES = 5;
/** Of one link, from all addresses together */
const GUESSES_A_DAY = 500;

/**
 * Keeps passcodes from being guessed. It is the guesser's network address that waits, longer each time, so that he shuts
 * nobody else out; the link itself is locked only for a guesser with very many addresses.
 */
export function createGuessLocks() {
  const addresses = new Map<string, { wrong: number; until: number }>();
  const links = new Map<string, { wrong: number; since: number }>();

  const guessesFrom = (address: string) => {
    const known = addresses.get(address);
    return known && Date.now() < known.until + DAY ? known : { wrong: 0, until: 0 };
  };
  const guessesAt = (link: string) => {
    const known = links.get(link);
    return known && Date.now() < known.since + DAY ? known : { wrong: 0, since: Date.now() };
  };

  return {
    /** How long nobody may try that link from there */
    waitMs(address: string, link: string): number {
      const { wrong, since } = guessesAt(link);
      const end = Math.max(guessesFrom(address).until, wrong < GUESSES_A_DAY ? 0 : since + DAY);
      return Math.max(0, end - Date.now());
    },
    addWrong(address: string, link: string): void {
      const wrong = guessesFrom(address).wrong + 1;
      const lockMs = wrong % GUESSES === 0 ? Math.min(MINUTE * 2 ** (wrong / GUESSES - 1), DAY) : 0;
      addresses.set(address, { wrong, until: Date.now() + lockMs });
      const atLink = guessesAt(link);
      links.set(link, { ...atLink, wrong: atLink.wrong + 1 });
    },
    forget(): void {
      addresses.clear();
      links.clear();
    },
  };
}
