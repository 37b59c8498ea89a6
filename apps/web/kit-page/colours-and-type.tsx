import { Part } from "./part";

const COLOURS = [
  "canvas surface overlay",
  "ink-50 ink-100 ink-200 ink-300 ink-400 ink-500 ink-600 ink-700 ink-800 ink-900",
  "action brand-from brand-to brand-soft brand-200 brand-600 brand-700 brand-800 navy",
  "ok-50 ok-200 ok-600 ok-700 warn-50 warn-200 warn-500 warn-700",
  "danger-50 danger-200 danger-600 danger-700 rec rec-fill mark mark-line hit",
  "folder-blue folder-cyan folder-green folder-lime folder-yellow folder-orange folder-red folder-pink folder-purple folder-brown",
];

export const ColourPart = () => (
  <Part
    title="Colour"
    text="Tokens of tokens.css. Grey ink does most of the work; blue acts, red records or destroys."
  >
    {COLOURS.map((row) => (
      <div key={row} className="flex flex-wrap gap-x-1.5 gap-y-2">
        {row.split(" ").map((name) => (
          <span key={name} className="w-[82px] font-mono text-[.625rem] text-ink-600 leading-[14px]">
            <i
              className="mb-[3px] block h-[34px] rounded-tag shadow-[inset_0_0_0_1px_rgb(128_140_160/.25)]"
              style={{ background: `var(--color-${name})` }}
            />
            {name}
          </span>
        ))}
      </div>
    ))}
  </Part>
);

const TYPE = [
  { size: "xl 22/32", look: "font-semibold text-xl", text: "会議を、行動へ。 128" },
  { size: "lg 18/28", look: "font-semibold text-lg", text: "新型流量計FX-2 量産スケジュール確認" },
  { size: "md 16/26", look: "font-semibold text-md", text: "録音の準備" },
  { size: "sm 14/22", look: "", text: "会議の内容と履歴は保持されます。Meeting notes, Biên bản cuộc họp" },
  {
    size: "xs 12/18",
    look: "text-ink-600 text-xs",
    text: "変更はすぐに保存されます。空欄にすると元の名前のままです。",
  },
  { size: "mono", look: "mono", text: "01:02:03　128　Ctrl K" },
];

export const TypePart = () => (
  <Part title="Type" text="Plus Jakarta Sans, Noto Sans JP; figures in JetBrains Mono.">
    <div>
      {TYPE.map(({ size, look, text }) => (
        <div key={size} className="grid grid-cols-[96px_1fr] items-baseline gap-4">
          <small className="font-mono text-2xs text-ink-600">{size}</small>
          <span className={look}>{text}</span>
        </div>
      ))}
    </div>
  </Part>
);
