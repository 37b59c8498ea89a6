import { useId, useState } from "react";
import { useTranslations } from "../../../messages";
import { DUE_DATE_MAX, DUE_DATE_MIN, isDueDate } from "../../../saved-items/due-dates";
import { Button, DateInput } from "../../../ui";

interface DayFormProps {
  /** "" for none */
  due: string;
  large?: boolean;
  onChoose: (day: string) => void;
}

/** Any day that is none of the usual ones */
export function DayForm({ due, large = false, onChoose }: DayFormProps) {
  const t = useTranslations("common.myList.dueCell");
  const id = useId();
  /** Null until somebody types: then the day that holds stands here. */
  const [typed, setTyped] = useState<string | null>(null);
  const day = typed ?? due;
  const isNew = isDueDate(day) && day !== due;
  return (
    <form
      className="grid grid-cols-[minmax(0,1fr)_auto] gap-x-2 gap-y-1"
      onSubmit={(event) => {
        event.preventDefault();
        if (!isNew) return;
        setTyped(null);
        onChoose(day);
      }}
    >
      <label htmlFor={id} className="col-span-2 text-xs">
        {t("pick")}
      </label>
      <DateInput
        id={id}
        controlSize={large ? "md" : "sm"}
        min={DUE_DATE_MIN}
        max={DUE_DATE_MAX}
        value={day}
        onChange={({ target }) => setTyped(target.value)}
      />
      <Button size={large ? "lg" : "md"} disabled={!isNew}>
        {t("apply")}
      </Button>
    </form>
  );
}
