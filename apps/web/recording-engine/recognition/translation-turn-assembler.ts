import type { RecognitionToken, TranslationDraft, Utterance } from "./recognition-token";
import { SpeechClock } from "./speech-clock";
import { type DraftTurn, draftsOf, placeDraftTokens, toTranslationDraft } from "./translation-drafts";
import {
  acceptsTranslation,
  appendTranslation,
  matchesToken,
  newTurn,
  sealUnit,
  type TranslationTurn,
  turnUtterances,
  type UnassignedTranslation,
} from "./translation-turn";
import {
  addLanguageDuration,
  endsWithNumberMarker,
  HARD_LIMIT_MS,
  isLongSplit,
  isSentenceEnd,
  isUtteranceComplete,
  splitSentences,
} from "./utterance-rules";
import { extendTiming } from "./utterance-timing";

/** What needs a translation may run longer: the translation reads better in whole sentences. */
const TRANSLATED_SOFT_LIMIT_MS = HARD_LIMIT_MS;
const TRANSLATED_HARD_LIMIT_MS = 45_000;
const UNIT_LIMIT_MS = 90_000;
/** Of speech since a unit's last words: so long may its translation take … */
const TRANSLATION_WAIT_MS = 15_000;
/** … and so long one that comes later still is kept from the next unit. */
const LATE_TRANSLATION_MS = 60_000;
/** The same, by what the service says it has finished with; more for a sentence that is still open. */
const FINALIZED_WAIT_MS = 30_000;
const FINALIZED_OPEN_WAIT_MS = 60_000;

export type EmitUtterance = (utterance: Utterance, draftId: string) => void;

/**
 * Brings together what was said and its translation, which the service sends later, in a stream of its own and cut
 * in other places. A turn is what one speaker says in one language; the turns of one unit share a translation, which
 * is kept on the first of them. Units leave in the order in which they were spoken.
 */
export class TranslationTurnAssembler {
  readonly #emit: EmitUtterance;
  readonly #updateInterim: (text: string, speaker: string) => void;
  readonly #clock = new SpeechClock();
  #turns: TranslationTurn[] = [];
  #nextOrder = 0;
  #nextUnit = 0;
  /** The unit that translations go to at the moment, by its first turn. */
  #activeTarget: TranslationTurn | null = null;
  #isInTranslation = false;
  #unassigned: UnassignedTranslation[] = [];
  #snapshot: DraftTurn[] | null = null;
  /** How far the service has finished with the audio. */
  #finalizedMs: number | null = null;

  constructor(emit: EmitUtterance, updateInterim: (text: string, speaker: string) => void) {
    this.#emit = emit;
    this.#updateInterim = updateInterim;
  }

  /** Takes a final token. */
  add(token: RecognitionToken): void {
    const pieces = splitSentences(token.text);
    if (token.translation_status === "translation") {
      const startsRun = !this.#isInTranslation;
      this.#isInTranslation = true;
      pieces.forEach((piece, index) => {
        this.#addTranslation(token, piece, startsRun && index === 0);
      });
      return;
    }
    this.#isInTranslation = false;
    this.#clock.add(token);
    this.noteFinalAudio(token.end_ms);
    pieces.forEach((piece, index) => {
      this.#addSource(token, piece, pieces.length > 1, index === 0);
    });
    const last = this.#turns.at(-1);
    if (last) this.#headOf(last).sourceAhead = true;
  }

  noteFinalAudio(ms: number | undefined): void {
    if (Number.isFinite(ms)) this.#finalizedMs = Math.max(this.#finalizedMs ?? 0, ms as number);
  }

  /** Emits the units that are complete, or have waited long enough, up to the first that isn't. */
  flushReady(): void {
    for (const unit of this.#units()) {
      if (unit[0].emitted) continue;
      if (!this.#isReady(unit)) break;
      this.#emitUnit(unit);
    }
    for (const unit of this.#units()) {
      if (!unit[0].emitted || !(unit[0].targetClosed || this.#spokenSince(unit) > LATE_TRANSLATION_MS)) break;
      this.#remove(unit);
    }
  }

  /** Emits everything. */
  finish(): void {
    this.resetDrafts();
    this.#placeUnassigned();
    for (const unit of this.#units()) {
      this.#remove(unit);
      if (!unit[0].emitted) this.#emitUnit(unit);
    }
    const last = this.drafts.at(-1);
    this.#updateInterim(last?.source ?? "", last?.speaker ?? "");
  }

  /** What is being said and has not been emitted yet. */
  get drafts(): TranslationDraft[] {
    const drafts = this.#snapshot ?? draftsOf(this.#turns).filter(({ isEmitted }) => !isEmitted);
    return [...drafts, ...this.#unassigned].map(toTranslationDraft);
  }

  /** What `finish` would emit. */
  get waiting(): Utterance[] {
    return this.#units()
      .filter(([head]) => !head.emitted)
      .flatMap((unit) => turnUtterances(unit).map(({ utterance }) => utterance));
  }

  resetDrafts(): void {
    this.#snapshot = null;
  }

  /** Adds to the drafts what the service isn't sure of yet. */
  setDraftTokens(tokens: readonly RecognitionToken[]): void {
    const target = this.#activeTarget ? this.#turns.indexOf(this.#activeTarget) : null;
    this.#snapshot = placeDraftTokens(draftsOf(this.#turns), tokens, target);
  }

  #addSource(token: RecognitionToken, piece: string, isSplit: boolean, isFirst: boolean): void {
    const turn = this.#turnFor(token, piece);
    turn.text += piece;
    turn.spokenMs = this.#clock.spokenUntil === null ? null : this.#clock.ms;
    if (Number.isFinite(token.end_ms)) turn.lastEndMs = Math.max(turn.lastEndMs ?? 0, token.end_ms as number);
    if (isFirst || !isSplit) addLanguageDuration(turn.sourceLanguageDurations, token);
    extendTiming(turn.timing, token, isSplit);

    const { start, end } = turn.timing;
    if (!turn.needsTranslation) {
      turn.sealed = isUtteranceComplete(turn.text, start, end);
      if (turn.sealed) this.#close(this.#headOf(turn));
      return;
    }
    if (isSentenceEnd(turn.text)) turn.sealed = true;
    else if (isUtteranceComplete(turn.text, start, end, TRANSLATED_SOFT_LIMIT_MS, TRANSLATED_HARD_LIMIT_MS))
      turn.sealed = turn.capped = true;
    this.#boundUnit(turn);
  }

  /** The turn that the next words belong to: the last one, or a new one. */
  #turnFor(token: RecognitionToken, piece: string): TranslationTurn {
    const speaker = token.speaker ?? "";
    const language = token.language ?? "";
    const needsTranslation = token.translation_status !== "none";
    const last = this.#turns.at(-1);
    const isSameKind =
      last !== undefined &&
      last.speaker === speaker &&
      last.language === language &&
      last.needsTranslation === needsTranslation;

    if (last && endsWithNumberMarker(last.text, piece)) last.sealed = true;
    if (isSameKind && needsTranslation && !last.sealed) {
      const { start, end } = last.timing;
      if (isLongSplit(last.text, piece, start, end, TRANSLATED_SOFT_LIMIT_MS))
        last.sealed = last.capped = true;
    }

    const target = this.#activeTarget;
    const isCutHere =
      isSameKind && last.capped && target?.speaker === speaker && target.language === language;
    if (target && (target.targetComplete || isCutHere) && !(isSameKind && !last.sealed)) this.#close(target);

    const isSameUnit =
      isSameKind &&
      !last.emitted &&
      (!needsTranslation || !last.sealed || !this.#headOf(last).translated.trim());
    if (last && !isSameUnit) last.sealed = true;
    if (isSameUnit && !last.sealed) return last;

    const unit = isSameUnit ? last.unit : this.#nextUnit++;
    const turn = newTurn({ order: this.#nextOrder++, unit, speaker, language, needsTranslation });
    this.#turns.push(turn);
    return turn;
  }

  /** Whoever speaks without end still gets a translation now and then. */
  #boundUnit(turn: TranslationTurn): void {
    const head = this.#headOf(turn);
    if (head === turn) return;
    const starts = this.#turns.filter(({ unit }) => unit === turn.unit).map(({ timing }) => timing.start);
    const start = starts.find((one) => one !== null);
    if (start === undefined || (turn.timing.end ?? 0) - start <= UNIT_LIMIT_MS) return;
    this.#close(head);
    turn.unit = this.#nextUnit++;
  }

  #addTranslation(token: RecognitionToken, piece: string, startsRun: boolean): void {
    const active = this.#activeTarget;
    if (active && endsWithNumberMarker(active.translated, piece)) active.targetComplete = true;
    const head = this.#targetOf(token, startsRun);
    if (head) {
      this.#activeTarget = head;
      appendTranslation(head, piece);
      return;
    }
    this.#unassigned.push({
      id: `unassigned:${this.#nextOrder++}`,
      source: "",
      translated: piece,
      speaker: "",
      sourceLanguage: token.source_language ?? "",
    });
  }

  /** The unit that a translated sentence belongs to, by its first turn; null when nobody can tell. */
  #targetOf(token: RecognitionToken, startsRun: boolean): TranslationTurn | null {
    const candidates = this.#units()
      .map(([head]) => head)
      .filter((head) => acceptsTranslation(head) && matchesToken(head, token));
    const active = this.#activeTarget;
    if (active && candidates.includes(active)) {
      const next = candidates.find(({ order }) => order > active.order);
      const hasAll = startsRun && this.#isFullyTranslated(active);
      if (!next || !(active.targetComplete || hasAll)) return active;
      this.#close(active);
      return next;
    }
    const [first] = candidates;
    const isClear = candidates.every(
      ({ speaker, language }) => speaker === first?.speaker && language === first.language,
    );
    if (!first || !(token.speaker || isClear)) return null;
    if (active) this.#close(active);
    for (const [head] of this.#units()) if (head.order < first.order) this.#close(head);
    return first;
  }

  #isFullyTranslated(head: TranslationTurn): boolean {
    const last = this.#turns.findLast(({ unit }) => unit === head.unit) ?? head;
    return !head.sourceAhead && isSentenceEnd(last.text);
  }

  #isReady(unit: Unit): boolean {
    const [head] = unit;
    const isOpen = unit.some(({ sealed }) => !sealed);
    if (head.targetClosed) return !isOpen;
    const ends = unit.map(({ lastEndMs }) => lastEndMs).filter((end) => end !== null);
    const finalizedSince = (this.#finalizedMs ?? 0) - Math.max(...ends);
    if (ends.length && finalizedSince > (isOpen ? FINALIZED_OPEN_WAIT_MS : FINALIZED_WAIT_MS)) {
      sealUnit(unit);
      return true;
    }
    return !isOpen && head.needsTranslation && this.#spokenSince(unit) > TRANSLATION_WAIT_MS;
  }

  /** Speech since the unit's last words. */
  #spokenSince(unit: Unit): number {
    const spokenMs = unit.at(-1)?.spokenMs ?? null;
    return spokenMs === null ? 0 : this.#clock.ms - spokenMs;
  }

  #emitUnit(unit: Unit): void {
    for (const turn of unit) turn.emitted = true;
    for (const { utterance, turn } of turnUtterances(unit)) this.#emit(utterance, `turn:${turn.order}`);
  }

  #remove(unit: Unit): void {
    this.#close(unit[0]);
    this.#turns = this.#turns.filter((turn) => !unit.includes(turn));
  }

  #close(head: TranslationTurn): void {
    head.targetClosed = true;
    if (this.#activeTarget === head) this.#activeTarget = null;
  }

  /**
   * At the end a translation without a place goes to the first units that could have been meant. They become one, so
   * that it stands below everything it may translate.
   */
  #placeUnassigned(): void {
    for (const language of new Set(this.#unassigned.map(({ sourceLanguage }) => sourceLanguage))) {
      const translations = this.#unassigned.filter(({ sourceLanguage }) => sourceLanguage === language);
      const candidates = this.#units()
        .map(([head]) => head)
        .filter((head) => acceptsTranslation(head) && matchesToken(head, { source_language: language }));
      const [first] = candidates;
      if (!first) continue;
      if (!first.emitted) this.#mergeRun(first, new Set(candidates.map(({ unit }) => unit)));
      for (const { translated } of translations)
        for (const piece of splitSentences(translated)) appendTranslation(first, piece);
      this.#unassigned = this.#unassigned.filter((one) => !translations.includes(one));
    }
  }

  /** The units that follow without a gap give their translations to the first one. */
  #mergeRun(first: TranslationTurn, units: ReadonlySet<number>): void {
    for (const turn of this.#turns.slice(this.#turns.indexOf(first) + 1)) {
      if (!units.has(turn.unit)) break;
      if (turn.unit !== first.unit) {
        first.translated += turn.translated;
        first.translatedParts.push(...turn.translatedParts);
      }
      turn.unit = first.unit;
    }
  }

  #headOf(turn: TranslationTurn): TranslationTurn {
    return this.#turns.find(({ unit }) => unit === turn.unit) ?? turn;
  }

  /** In the order in which they were spoken. */
  #units(): Unit[] {
    const units = new Map<number, Unit>();
    for (const turn of this.#turns) {
      const unit = units.get(turn.unit);
      if (unit) unit.push(turn);
      else units.set(turn.unit, [turn]);
    }
    return [...units.values()];
  }
}

type Unit = [TranslationTurn, ...TranslationTurn[]];
