import { searchDestinationTargets } from "@rurove/api-client/resources/minutes-destinations";
import { useTranslations } from "../../../messages";
import { PlaceList } from "../../../ui";
import { usePlaces } from "../../sending/use-places";
import { AskedPlaces, PlaceBrowser } from "../places/place-browser";
import type { PlacesProps } from "../places/places-props";
import { usePlaceSearch } from "../places/use-place-search";
import { RECORD_KINDS, recordKindOf } from "./record-kinds";

/** The service finds nothing by a single letter. */
const SHORTEST_QUERY = 2;

/** People, companies and deals: too many to list, so there is only the one used last before a search. */
export function CrmRecords({ sessionId, bindingId, chosen, note, disabled, onChoose, onError }: PlacesProps) {
  const t = useTranslations("connectors.sendTo.zohoModal");
  const { typed, type, query } = usePlaceSearch(SHORTEST_QUERY);
  const search = query === null ? null : searchDestinationTargets;
  const found = usePlaces(onError, search, sessionId, bindingId, query ?? "");

  const listed = search ? (found.data?.targets ?? []) : chosen ? [chosen] : [];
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
    <PlaceBrowser
      title={t("folder")}
      searchLabel={t("search")}
      typed={typed}
      onType={type}
      disabled={disabled}
      note={note}
    >
      {search && listed.length > 0 ? (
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
          isLoading={search !== null && found.isPending}
          failure={found.isError ? t("searchFailed") : null}
          note={t(search ? "noTargets" : "searchHint")}
        />
      )}
    </PlaceBrowser>
  );
}
