import type { Grammar } from "./grammar";

const OPENING = /^(?:ok(?:ay)?|so|then|well|sure|yes|right|good|great|agreed|good morning)\b[,.]?\s+/i;
const DAY =
  "(?:today|tomorrow|tonight|(?:mon|tues|wednes|thurs|fri|satur|sun)day|\\w+ \\d{1,2}(?:st|nd|rd|th)?\\b)";

const COMMON_WORDS = new Set(
  "about after again also been before could does done everything from good have here into just keep like make mainly meeting more morning need next other please shall should some still sure that their them then there these they thing this those today tomorrow until very wait want week were what when where which while will with would your".split(
    " ",
  ),
);

export const english: Grammar = {
  locale: "en",
  cues: [
    ["risk", /\b(?:risks?|worr(?:y|ied)|concern(?:ed|s)?|problem|delay(?:ed)?|too late|might fail)\b/i],
    ["requirement", /\b(?:must|has to|have to|required?|condition)\b/i],
    ["change_request", /\b(?:would like (?:it|them|the)|want(?:s|ed)? (?:it|them|the)|instead of)\b/i],
    ["request", /\b(?:(?:could|can|would) you|please)\b/i],
    ["question", /\?$/],
    [
      "unsettled",
      /\b(?:not (?:sure|decided|clear)|unclear|waiting for|still need|open question|to be confirmed)\b/i,
    ],
    ["decision", /\b(?:agreed?|decided?|as planned|let's go with|is complete)\b|^then we\b|\bwe go\b/i],
    ["remark", /\bnext (?:meeting|time)\b/i],
    ["proposal", /\b(?:I'd like|I would like|I suggest|why don't we|we could|how about)\b/i],
    ["promise", /\b(?:I'll|we'll|will|going to)\b/i],
  ],
  agreement: /^(?:yes|sure|ok(?:ay)?|agreed|right|good idea|fine|let's)\b/i,
  toTitle: (sentence) => {
    let rest = sentence.trim().replace(/^\p{Lu}\p{L}+, (?=(?:could|can|would) you|please)/u, "");
    while (OPENING.test(rest)) rest = rest.replace(OPENING, "");
    rest = rest
      .replace(/[.!?]+$/, "")
      .replace(/^(?:(?:could|can|would) you(?: please)?|please|I'll|I will|I suggest(?: that)?) /i, "")
      .replace(/^(?:we (?=(?:review|go|keep|use|start|stop)\b))/i, "");
    return rest.charAt(0).toUpperCase() + rest.slice(1);
  },
  keywords: (text) =>
    (text.match(/\b[A-Za-z][\w-]{3,}/g) ?? []).filter((word) => !COMMON_WORDS.has(word.toLowerCase())),
  person: /^(\p{Lu}\p{L}+),? (?:could|can|would|please|will)\b/u,
  directedTo: /\b(?:from|ask|check with|confirm with) ((?:the |our )?\p{L}+)/iu,
  due: new RegExp(
    `\\b(?:by |on |before |until )?((?:the )?end of (?:the )?\\w+|this (?:morning|afternoon|evening|week)|next (?:week|month)|${DAY}(?: (?:morning|afternoon|evening))?|the \\w+(?:first|second|third|th|st|nd|rd)\\b)`,
    "i",
  ),
};
