import type { Grammar } from "./grammar";

const OPENING =
  /^(?:ok(?:ay)?|al+ ?right|so|then|well|now|and|but|because|sure|yes|yeah|right|good|great|thanks|sounds good|agreed|hi|hello|good morning|(?:one|my) (?:concern|problem|thing)(?: is)?)\b[,.!:]?\s+/i;
const DAY =
  "(?:today|tomorrow|tonight|(?:next )?(?:mon|tues|wednes|thurs|fri|satur|sun)day|\\w+ \\d{1,2}(?:st|nd|rd|th)?\\b|(?:january|february|march|april|may|june|july|august|september|october|november|december) \\w+)";
const HOUR = "(?: (?:morning|afternoon|evening))?(?: at (?!the\\b)\\w+)?";
/** "it", "that" as the thing that is spoken about, not as the beginning of a clause. */
const PRONOUN =
  /^.{0,30}\b(?:it|them|that|this|one)(?=(?: (?:again|by|for|next|now|on|right|soon|this|to|today|tomorrow|until|with)\b.*)?$)/i;

const words = (text: string) => new Set(text.split(" "));

const COMMON_WORDS = words(
  "about after again also been before could does done everything from good have here into just keep like make mainly meeting more morning need next other please shall should some still sure that their them then there these they thing this those today tomorrow until very wait want week were what when where which while will with would your",
);
/** What follows a noun, or only looks like one behind an article. */
const NO_NOUNS = words(
  "and are as at back because but by can could day days did do does first for from had has have if in into is it last list lot may might month months must needs new next now of on or our over same says should so starts still takes than that the then third time to today tomorrow until was way week weeks were when which who will with would writes year years yet you your",
);

export const english: Grammar = {
  locale: "en",
  opening: OPENING,
  passing:
    /^(?:today )?(?:I(?:'d like| want| would like) to talk about|let's (?:begin|get started|go through|look at|move on|see|start|talk)|thanks?\b)/i,
  cues: [
    [
      "unsettled",
      /\b(?:not (?:clear|decided|sure|yet)|haven't (?:agreed|decided|heard)|don't know|no idea|unclear|waiting for|still need|open question|to be (?:confirmed|decided)|(?:have|need) to (?:ask|check|confirm|find out))\b/i,
    ],
    [
      "risk",
      /\b(?:risks?|worr(?:y|ied)|concern(?:ed|s)?|problem|delay(?:ed)?|too late|might (?:fail|not))\b/i,
    ],
    ["requirement", /\b(?:must|has to|have to|required?|condition)\b/i],
    [
      "change_request",
      /\b(?:would like (?:it|them|the)|want(?:s|ed)? (?:it|them|the)|instead of)\b|^(?:\w+ ){0,2}(?:clients?|customers?|dealers|people|users)(?: have| has| are)? (?:ask|request|want|wish)/i,
    ],
    ["request", /\b(?:(?:could|can|would) (?:anybody|anyone|somebody|someone|you)|please)\b/i],
    ["request", /^(?!He|It|She|That|The|There|They|This|You)\p{Lu}\p{L}+ will\b/u],
    ["question", /\?$/],
    [
      "decision",
      /\b(?:agreed?|decided?|as planned|let's go with|is complete)\b|^we (?:go|keep|review|start|stop|use)\b/i,
    ],
    ["remark", /\b(?:next (?:meeting|time)|(?:meet|talk) again|same time|see you)\b/i],
    [
      "proposal",
      /\b(?:I'd like|I would like|I(?:'d| would)? (?:propose|recommend|suggest)|why don't we|we could|how about)\b/i,
    ],
    ["decision", /^let's\b/i],
    ["promise", /\b(?:I|we)(?:'ll| will|(?:'m| am|'re| are) going to)\b|^I can\b/i],
  ],
  agreement:
    /^(?:yes|sure|ok(?:ay)?|agreed|right|good idea|sounds good|fine|of course|no problem|will do|let's)\b/i,
  toTitle: (sentence) => {
    let rest = sentence.trim().replace(/^\p{Lu}\p{L}+, (?=(?:could|can|would) you|please)/u, "");
    while (OPENING.test(rest)) rest = rest.replace(OPENING, "");
    rest = rest
      .replace(/[.!?]+$/, "")
      .replace(/,? please$/i, "")
      .replace(
        /^(?:(?:could|can|would) (?:anybody|anyone|somebody|someone|you)(?: please)?|please|(?:I|we)(?:'ll| will| can)|let's|I(?:'d| would)? (?:propose|recommend|suggest)(?: that)?(?: we)?|there(?:'s| is) a risk(?: that)?) /i,
        "",
      )
      .replace(/^(?:we (?=(?:review|go|keep|use|start|stop)\b))/i, "");
    if (
      /^(?:not yet|I don't know(?: yet)?|agreed|good idea|fine|makes sense|of course|no problem|will do|do that)$/i.test(
        rest,
      )
    )
      return "";
    return rest.charAt(0).toUpperCase() + rest.slice(1);
  },
  questionEnd: "?",
  refersBack: PRONOUN,
  clauseEnd: /, (?=(?:so|but|because|and)\b)| (?=because\b)|; /i,
  keywords: (text) =>
    (text.match(/\b[A-Za-z][\w-]{3,}/g) ?? []).filter((word) => !COMMON_WORDS.has(word.toLowerCase())),
  subjects: (text) =>
    [
      ...text.matchAll(/\b(?:the|an?|any|my|new|old|our|their|your) ([a-z][\w-]*)(?: ([a-z][\w-]*))?/gi),
    ].flatMap(([, noun = "", next = ""]) => {
      if (NO_NOUNS.has(noun.toLowerCase())) return [];
      return next && !NO_NOUNS.has(next.toLowerCase()) ? [`${noun} ${next}`] : [noun];
    }),
  person: /^(\p{Lu}\p{L}+),? (?:could|can|would|please|will)\b/u,
  directedTo:
    /\b(?:from|ask|(?:check|confirm)(?: \w+)? with) ((?:the |our )?\p{L}+(?: (?:department|team))?)/iu,
  due: new RegExp(
    `\\b(?:by |on |before |until )?((?:the )?end of (?:the )?\\w+|this (?:morning|afternoon|evening|week)|next (?:week|month)|${DAY}${HOUR}|the \\w+(?:first|second|third|th|st|nd|rd)\\b)`,
    "i",
  ),
};
