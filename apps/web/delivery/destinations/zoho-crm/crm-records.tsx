import { useTranslations } from "../../../messages";
import { PlaceList } from "../../../ui";
import { AskedPlaces, PlaceBrowser } from "../places/place-browser";
import type { PlacesProps } from "../places/places-props";
import { usePlaceSearch } from "../places/use-place-search";
import { RECORD_KINDS, recordKindOf } from "./record-kinds";

/** The service finds nothing by a single letter. */
const SHORTEST_QUERY = 2;

/** People, companies and deals: too many to list, so there is only the one used last before a search. */
export function CrmRecords(props: PlacesProps) {
  const { chosen, note, disabled, onChoose } = props;
  const t = useTranslations("connectors.sendTo.zohoModal");
  const search = usePlaceSearch(props, SHORTEST_QUERY);
  const { found } = search;
  const listed = found?.places ?? (chosen ? [chosen] : []);
  const list = {
    chosen: chosen?.id ?? null,
    disabled,
    onChoose: (id: string) => onChoose(listed.find((record) => record.id === id) ?? null),
    onOpen: () => undefined,
  };
  const rowsOf = (records: typeof listed) =>
    records.map(({ id, label, detail }) => ({ id, label, hint: detail }));
  const groups = RECORD_KINDS.map((kind) => ({
    kind,
    records: listed.filter((record) => recordKindOf(record) === kind),
  })).filter(({ records }) => records.length > 0);

  return (
    <PlaceBrowser texts="zohoModal" search={search} disabled={disabled} note={note}>
      {found && listed.length > 0 ? (
        groups.map(({ kind, records }) => (
          <div key={kind}>
            <p aria-hidden="true" className="px-2 pt-2 pb-1 text-ink-600 text-xs">
              {t(`kinds.${kind}`)}
            </p>
            <PlaceList {...list} label={t(`kinds.${kind}`)} places={rowsOf(records)} />
          </div>
        ))
      ) : (
        <AskedPlaces
          {...list}
          label={t("folder")}
          places={rowsOf(listed)}
          isLoading={found?.isPending ?? false}
          failure={found?.isError ? t("searchFailed") : null}
          note={t(found ? "noTargets" : "searchHint")}
        />
      )}
    </PlaceBrowser>
  );
}
