import type { ExternalActionItem } from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { clsx } from "clsx";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { useTranslations } from "../../messages";
import { ScrollRegion } from "../../ui";
import { PreviewSection } from "../controls/preview-section";
import { DESCRIPTION_COLUMN, previewRows, TITLE_COLUMN } from "./preview-rows";

interface CsvPreviewProps {
  provider: Tracker;
  items: readonly ExternalActionItem[];
}

/** The file as the tracker will show it. The first column stays while the others scroll. */
export function CsvPreview({ provider, items }: CsvPreviewProps) {
  const t = useTranslations("connectors.sendTo.csvModal");
  const { columns, rows } = previewRows(provider, items);
  const title = t("previewTitle", { count: items.length });
  const isTitle = (index: number) => index === TITLE_COLUMN;
  const isText = (index: number) => columns[index] === DESCRIPTION_COLUMN;
  const cell = (index: number) =>
    clsx(
      "px-3 text-left",
      isTitle(index) && "sticky left-0 z-10 border-ink-200 border-r",
      isTitle(index) || isText(index) ? "text-ink-900" : "text-ink-500",
    );
  return (
    <PreviewSection title={title}>
      <p className="phrase mt-0.5 mb-3 text-ink-600">
        {t("previewNote", { provider: connectorProviderLabels[provider] })}
      </p>
      <div className="overflow-clip rounded-card border border-ink-200">
        <ScrollRegion label={title}>
          <table className="w-max min-w-full border-separate border-spacing-0">
            <thead>
              <tr className="bg-ink-50">
                {columns.map((column, index) => (
                  <th
                    key={column}
                    scope="col"
                    className={clsx("mono h-9 bg-ink-50 font-medium text-xs", cell(index))}
                  >
                    {column}
                  </th>
                ))}
              </tr>
            </thead>
            <tbody>
              {rows.map((row, rowIndex) => (
                <tr key={items[rowIndex]?.id}>
                  {row.map((text, index) => (
                    <td
                      key={columns[index]}
                      className={clsx(
                        "wrap-anywhere whitespace-pre-line border-ink-200 border-t bg-surface py-2.25 align-top",
                        isTitle(index) && "phrase w-54 min-w-54 max-sm:w-36 max-sm:min-w-36",
                        isText(index) && "w-86 min-w-86",
                        cell(index),
                      )}
                    >
                      {text || "—"}
                    </td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        </ScrollRegion>
      </div>
    </PreviewSection>
  );
}
