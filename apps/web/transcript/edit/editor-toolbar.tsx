import type { ReactNode } from "react";
import { ScissorsIcon, SearchIcon } from "../../icons";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { FontSizeControl, type ReadingSize } from "../reading-size";
import { useEditor } from "./create-editor";
import type { EditorState } from "./editor-state";

interface EditorToolbarProps {
  state: EditorState;
  searchId: string;
  readingSize: ReadingSize;
  onReadingSize: (level: number) => void;
  player: ReactNode;
}

export function EditorToolbar({ state, searchId, readingSize, onReadingSize, player }: EditorToolbarProps) {
  const t = useTranslations("common.transcriptEdit");
  const review = useTranslations("common.review");
  const live = useTranslations("common.live");
  const isPhone = useIsPhone();
  const { cutting, replacing } = useEditor();
  return (
    <div className="flex flex-none flex-wrap items-center gap-2 border-ink-200 border-b px-6 pb-3 max-sm:px-4">
      {state.isCutting ? (
        <>
          <ScissorsIcon />
          <h3 className="mr-2 font-semibold max-sm:mr-auto">{t("cutMode.title")}</h3>
          <Button type="button" size="lg" data-focus="cut-cancel" onClick={cutting.leave}>
            {t("cutMode.cancel")}
          </Button>
        </>
      ) : (
        <>
          <Button
            type="button"
            variant={state.search.open ? "draft" : "default"}
            size="lg"
            className="max-sm:px-3"
            aria-expanded={state.search.open}
            aria-controls={searchId}
            data-focus="search-toggle"
            onClick={replacing.toggle}
          >
            <SearchIcon />
            {t("searchReplace")}
          </Button>
          <Button
            type="button"
            size="lg"
            className="max-sm:px-3"
            disabled={state.lock !== null}
            data-focus="cut"
            onClick={cutting.enter}
          >
            <ScissorsIcon />
            {t("cut")}
          </Button>
        </>
      )}
      <div className="mx-4 min-w-56 flex-1 *:min-h-0 *:border-none *:p-0 max-sm:order-last max-sm:mx-0 max-sm:basis-full max-sm:empty:hidden">
        {player}
      </div>
      {!(isPhone && state.isCutting) && (
        <div className="max-sm:ml-auto">
          <FontSizeControl
            label={`${review("transcriptTitle")} — ${live("fontSize")}`}
            size={readingSize}
            onChange={onReadingSize}
            touch={isPhone}
          />
        </div>
      )}
    </div>
  );
}
