/** How much of a title fits a notice, counted in Latin letters */
const MAX_WIDTH = 72;
const ELLIPSIS_WIDTH = 2;

/** From the CJK ranges on, characters take the room of two letters. */
const widthOf = (character: string) => ((character.codePointAt(0) ?? 0) >= 0x2e80 ? 2 : 1);

/** Shortens an item's title for a message about it. */
export function truncateTitle(text: string): string {
  const characters = [...text];
  const total = characters.reduce((width, character) => width + widthOf(character), 0);
  if (total <= MAX_WIDTH) return text;
  let width = ELLIPSIS_WIDTH;
  const end = characters.findIndex((character) => {
    width += widthOf(character);
    return width > MAX_WIDTH;
  });
  return `${characters.slice(0, end).join("").trimEnd()}…`;
}
