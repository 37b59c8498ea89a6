import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import type { FlexibleTemplate, LayoutBlock } from "../format/flexible-template";

const SAMPLE_OF = {
  date_time: "samples.dateTime",
  meeting_name: "samples.meetingName",
  participants: "samples.participants",
  custom: "samples.custom",
} as const;

export function LayoutHeadSample({ title, metadata }: Pick<FlexibleTemplate, "title" | "metadata">) {
  const t = useTranslations("settings.templateLayoutV2");
  return (
    <>
      <h3 className="wrap-anywhere font-semibold text-lg">{title}</h3>
      {metadata.length > 0 && (
        <dl className="mt-1.5 grid grid-cols-[fit-content(50%)_minmax(0,1fr)] gap-x-4 gap-y-1.5 sm:grid-cols-[fit-content(25%)_minmax(0,1fr)_fit-content(25%)_minmax(0,1fr)]">
          {metadata.map(({ label, kind }, index) => (
            <div key={String(index)} className="contents">
              <dt className="wrap-anywhere min-w-10 text-ink-600">{label}</dt>
              <dd>{t(SAMPLE_OF[kind])}</dd>
            </div>
          ))}
        </dl>
      )}
    </>
  );
}

export const LayoutSectionSample = ({ title, blocks }: FlexibleTemplate["sections"][number]) => (
  <>
    <h4 className="wrap-anywhere font-semibold text-md">{title}</h4>
    {blocks.map((block, index) => (
      <LayoutBlockSample key={String(index)} block={block} />
    ))}
  </>
);

function LayoutBlockSample({ block }: { block: LayoutBlock }) {
  if (block.kind === "bullets") return <BulletsSample />;
  if (block.kind === "table") return <TableSample columns={block.columns} />;
  return [1, 2].map((turn) => (
    <div key={turn}>
      <h5 className="wrap-anywhere mt-2 font-semibold">{`${block.heading_label} ${turn}`}</h5>
      {block.layout === "table" ? <TableSample columns={block.columns} /> : <BulletsSample />}
    </div>
  ));
}

function BulletsSample() {
  const t = useTranslations("settings.templateLayoutV2.samples");
  return (
    <ul className="my-1 list-disc pl-5 leading-prose">
      <li>{t("bulletOne")}</li>
      <li>{t("bulletTwo")}</li>
    </ul>
  );
}

function TableSample({ columns }: { columns: readonly string[] }) {
  const t = useTranslations("settings.templateLayoutV2.samples");
  const row = (cell: (column: string) => ReactNode) =>
    columns.map((column, index) => <CellFrame key={String(index)}>{cell(column)}</CellFrame>);
  return (
    <div className="my-2 overflow-x-auto">
      <table className="w-full table-fixed border-collapse text-left">
        <thead className="bg-ink-50 font-semibold">
          <tr>{row((column) => column)}</tr>
        </thead>
        <tbody>
          <tr>{row(() => t("cell"))}</tr>
        </tbody>
      </table>
    </div>
  );
}

const CellFrame = ({ children }: { children: ReactNode }) => (
  <td className="wrap-anywhere min-w-20 border border-ink-200 px-2.5 py-1.5">{children}</td>
);
