import { useTranslations } from "../messages";
import { TabBar } from "../ui";

export type Sheet = "minutes" | "transcript";

interface SheetTabsProps<Other extends string> {
  panelId: string;
  value: Sheet | NoInfer<Other>;
  onChange: (sheet: Sheet | NoInfer<Other>) => void;
  /** Beside the two that every meeting has */
  others?: readonly { id: Other; label: string; absent?: boolean }[];
}

/** One sheet at a time, on phones. Keep the others on the page, so that each keeps its place. */
export function SheetTabs<Other extends string = never>({
  panelId,
  value,
  onChange,
  others = [],
}: SheetTabsProps<Other>) {
  const t = useTranslations("common.review");
  return (
    <div className="*:px-4 **:[[role=tablist]]:*:flex-1">
      <TabBar<Sheet | Other>
        value={value}
        onChange={onChange}
        fitOnPhone
        items={[
          { id: "minutes", label: t("tabMinutes") },
          { id: "transcript", label: t("transcriptTitle") },
          ...others,
        ]}
        aria={{ label: t("phone.paneLabel"), panelId }}
      />
    </div>
  );
}
