import { useLocale } from "use-intl";
import { newMeetingPath } from "../../lib/paths";
import { importChoicesOf } from "../../recording-parts/start-menu/import-menu";
import { useStartOptions } from "../../recording-parts/start-menu/use-start-options";
import { useHasSeat } from "../../service/usage";

export type FolderStart = ReturnType<typeof useFolderStart>;

/** How a meeting can begin in this folder. */
export function useFolderStart(folderId: string) {
  const locale = useLocale();
  const startOptions = useStartOptions();
  const { options } = startOptions;
  return {
    startOptions,
    /** Null while it isn't known, which blocks nothing */
    hasSeat: useHasSeat(),
    offersImport: !options || importChoicesOf(options).length > 0,
    hrefOf: (source?: string) => newMeetingPath(locale, { source, folderId }),
  };
}
