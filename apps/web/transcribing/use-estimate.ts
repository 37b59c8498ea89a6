import { useEffect, useState } from "react";
import { useTranslations } from "../messages";

/** How long it will take, or that it takes longer; null while nobody knows. */
export function useEstimate(seconds: number | null): string | null {
  const t = useTranslations("common.live.completion");
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    setOver(false);
    if (seconds === null) return;
    const timer = setTimeout(setOver, seconds * 1000, true);
    return () => clearTimeout(timer);
  }, [seconds]);
  if (seconds === null) return null;
  if (isOver) return t("longer");
  const time =
    seconds <= 60 ? t("seconds", { value: seconds }) : t("minutes", { value: Math.ceil(seconds / 60) });
  return t("estimate", { label: t("duration"), time });
}
