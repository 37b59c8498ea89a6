import { isWithoutBlanks } from "./word-pieces";

/** About as long as people take to say it, in milliseconds. */
export const speakingTime = (text: string): number => 400 + text.length * (isWithoutBlanks(text) ? 150 : 65);
