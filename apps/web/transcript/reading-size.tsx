import { storedChoice } from "../lib/stored-choice";
import { useStoredState } from "../lib/use-stored-state";
import { useTranslations } from "../messages";
import { Stepper } from "../ui";

const SMALLEST = -2;
const LARGEST = 4;

export interface ReadingSize {
  level: number;
  /** Sizes in px */
  minutes: number;
  transcript: number;
}

export const readingLevel = storedChoice("dk.review.readingSize", (stored) => {
  const level = Number(stored ?? 0);
  return Number.isInteger(level) && level >= SMALLEST && level <= LARGEST ? level : 0;
});

/** How large minutes and transcripts are read on this computer. */
export function useReadingSize(): [ReadingSize, (level: number) => void] {
  const [level, setLevel] = useStoredState(readingLevel);
  const size = 14 + 2 * level;
  return [{ level, minutes: size, transcript: size }, setLevel];
}

interface FontSizeControlProps {
  label: string;
  size: ReadingSize;
  onChange: (level: number) => void;
  touch?: boolean;
}

export function FontSizeControl({ label, size, onChange, touch }: FontSizeControlProps) {
  const t = useTranslations("common.live");
  const { level, transcript } = size;
  return (
    <Stepper
      label={label}
      value={transcript}
      touch={touch}
      decrease={{
        label: t("fontSmaller"),
        content: "A−",
        disabled: level <= SMALLEST,
        onClick: () => onChange(level - 1),
      }}
      increase={{
        label: t("fontLarger"),
        content: "A+",
        disabled: level >= LARGEST,
        onClick: () => onChange(level + 1),
      }}
    />
  );
}
