import { isSafeAdminPath } from "@rurove/desktop-contract/paths";
import {
  Fragment,
  type ReactNode,
  useCallback,
  useEffect,
  useMemo,
  useRef,
  useState,
  useSyncExternalStore,
} from "react";
import { AppLayout } from "../frame/app-layout";
import { ErrorPage } from "../frame/error-page";
import { localeOfPath } from "../lib/locales";
import type { AppUrl } from "../navigation/app-url";
import { type PageFrame, queryRecord, type RouteParams } from "../navigation/define-route";
import {
  getAppLocation,
  getCommittedAppLocation,
  navigateTo,
  subscribeAppLocation,
} from "../navigation/hash-router";
import { guardAgain } from "../navigation/leaving/at-stake";
import { isSamePage, tellPageOnScreen } from "../navigation/page-on-screen";
import { RouteContext } from "../navigation/route-context";
import { NotFoundSignal, RedirectSignal } from "../navigation/signals";
import { admitToAppFrame } from "./admit-to-app-frame";
import { matchRoute } from "./routes";
import { isRecordingOnScreen, useRecordingStays } from "./use-recording-stays";

/** Most pages are there before anybody could make out the shape of what is coming. */
const LOADING_SHOWN_AFTER_MS = 400;

interface Screen {
  page: ReactNode;
  appFrame: PageFrame | false;
  params: RouteParams;
}

/** Shows the page of the committed location; the one before stays until it is ready. */
export function RouterOutlet({ notFound }: { notFound: ReactNode }) {
  const location = useSyncExternalStore(subscribeAppLocation, getCommittedAppLocation);
  const [screen, setScreen] = useState<(Screen & { location: AppUrl }) | null>(null);
  const [refreshes, setRefreshes] = useState(0);
  const shown = useRef<AppUrl | null>(null);
  const refresh = useCallback(() => setRefreshes((count) => count + 1), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a refresh loads the same location again
  useEffect(() => {
    let isWanted = true;
    let late: ReturnType<typeof setTimeout> | undefined;
    const show = (next: Screen) => {
      if (!isWanted || isRecordingOnScreen()) return;
      clearTimeout(late);
      shown.current = location;
      setScreen({ ...next, location });
    };
    const route = matchRoute(location.pathname);
    // A page that is on screen stays until it is there anew, with what is typed on it.
    if (route?.loading && !isSamePage(shown.current, location)) {
      const { loading: Loading, appFrame, params } = route;
      const showLoading = () => show({ page: <Loading />, appFrame, params });
      if (!shown.current) showLoading();
      else late = setTimeout(showLoading, LOADING_SHOWN_AFTER_MS);
    }

    loadScreen(location, notFound).then(show, (error: unknown) => {
      if (!isWanted) return;
      if (error instanceof RedirectSignal) return follow(error.href, !shown.current);
      // The member can only try again; whoever writes the page needs the reason.
      console.error(error);
      const page = <ErrorPage error={asError(error)} reset={refresh} />;
      show({ page, appFrame: route?.appFrame ?? {}, params: {} });
    });
    // Also when the session ends: what one member's page wanted must not move the next member's window.
    return () => {
      isWanted = false;
      clearTimeout(late);
    };
  }, [location, refreshes, notFound, refresh]);

  useRecordingStays(screen?.location, location);
  const context = useMemo(
    () => ({
      params: screen?.params ?? {},
      frame: screen?.appFrame || {},
      refresh,
    }),
    [screen, refresh],
  );
  const isLeft = !isSamePage(screen?.location, location);
  useEffect(() => {
    // Whoever comes back before the next page was there still has on this one what he had agreed to lose.
    if (!isLeft) guardAgain();
  }, [isLeft]);
  const onScreen = screen?.location ?? null;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the window may also turn back to the page that is there
  useEffect(() => tellPageOnScreen(onScreen), [onScreen, location]);
  useEffect(() => () => tellPageOnScreen(null), []);
  if (!screen) return null;
  const page = <Fragment key={subjectOf(screen.params)}>{screen.page}</Fragment>;
  return (
    <RouteContext value={context}>{screen.appFrame ? <AppLayout>{page}</AppLayout> : page}</RouteContext>
  );
}

/** What the page is about. Another meeting's page begins anew; the same in another language goes on. */
const subjectOf = ({ locale: _, ...subject }: RouteParams) => Object.values(subject).join("/");

async function loadScreen(location: AppUrl, notFound: ReactNode): Promise<Screen> {
  const locale = localeOfPath(location.pathname);
  try {
    const route = matchRoute(location.pathname);
    if (!route) throw new NotFoundSignal();
    const { appFrame, params } = route;
    const page = await route.page({
      params: Promise.resolve(params),
      searchParams: Promise.resolve(queryRecord(location)),
    });
    if (appFrame) await admitToAppFrame(locale);
    return { page, appFrame, params };
  } catch (error) {
    if (!(error instanceof NotFoundSignal)) throw error;
    await admitToAppFrame(locale);
    return { page: notFound, appFrame: {}, params: {} };
  }
}

/**
 * Administration opens in the browser and moves nothing here: an empty window goes on to the meetings. Whoever is sent
 * away from there too would go round in circles.
 */
function follow(href: string, isEmpty: boolean): void {
  navigateTo(href, "replace");
  const meetings = `/${localeOfPath(href)}/meetings`;
  const isStranded = isEmpty && isSafeAdminPath(href);
  if (isStranded && getAppLocation().pathname !== meetings) navigateTo(meetings, "replace");
}

const asError = (thrown: unknown) => (thrown instanceof Error ? thrown : new Error(String(thrown)));
