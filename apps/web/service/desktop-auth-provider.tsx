import type { ApiClient } from "@rurove/api-client/create-client";
import type { DesktopBridge } from "@rurove/desktop-contract/bridge";
import type { LocalApi, LocalAuthResult, LocalSessionState } from "@rurove/desktop-contract/local-api";
import { createContext, type ReactNode, useContext, useMemo, useState } from "react";
import type { AppLocale } from "../lib/locales";
import { createLocalApiClient } from "./create-local-api-client";
import { useSessionState } from "./use-session-state";

export interface DesktopSessionSummary {
  readonly userId: string;
  readonly orgId: string;
  readonly role: string;
  readonly epoch: string;
}

export interface DesktopAuthContext {
  state: LocalSessionState;
  locale: AppLocale;
  bridge: DesktopBridge | null;
  setLocale: ((locale: AppLocale) => void) | null;
  /** The client of this session, null unless signed in. */
  api: ApiClient | null;
  session: DesktopSessionSummary | null;
  /** The member was signed in and has not signed out. */
  hasExpired: boolean;
  login(email: string, password: string): Promise<LocalAuthResult>;
  selectOrg(orgId: string): Promise<LocalAuthResult>;
  logout(): Promise<LocalAuthResult>;
  refresh(): Promise<void>;
}

interface Props {
  facade: LocalApi;
  bridge: DesktopBridge | null;
  locale: AppLocale;
  onLocaleChange?: (locale: AppLocale) => void;
  children: ReactNode;
}

/** For pages that go on with the session they had */
export const AuthContext = createContext<DesktopAuthContext | null>(null);

export function useDesktopAuth(): DesktopAuthContext {
  const context = useContext(AuthContext);
  if (!context) throw new Error("useDesktopAuth needs DesktopAuthProvider");
  return context;
}

/** Tells every component who is signed in, as the shell knows it, and carries out sign-in and sign-out. */
export function DesktopAuthProvider({ facade, bridge, locale, onLocaleChange, children }: Props) {
  const { state, apply, load } = useSessionState(facade);

  const [isSigningOut, setSigningOut] = useState(false);
  const [known, setKnown] = useState({ status: state.status, hasExpired: false });
  // What can't be told at the moment is no news.
  if (state.status !== known.status && state.status !== "unknown") {
    const hasExpired = known.status === "signed-in" && state.status === "signed-out" && !isSigningOut;
    setKnown({ status: state.status, hasExpired });
    setSigningOut(false);
  }

  const access = useMemo(() => {
    if (state.status !== "signed-in") return { api: null, session: null };
    const { userId, orgId, role, epoch } = state;
    return {
      api: createLocalApiClient(facade, state),
      session: Object.freeze({ userId, orgId, role, epoch }),
    };
  }, [facade, state]);

  const operations = useMemo(() => {
    async function change(
      operation: (localApi: LocalApi) => Promise<LocalAuthResult>,
    ): Promise<LocalAuthResult> {
      const result = await operation(facade);
      if (result.ok) apply(result.state);
      return result;
    }
    return {
      login: (email: string, password: string) => change((localApi) => localApi.login(email, password)),
      selectOrg: (orgId: string) => change((localApi) => localApi.selectOrg(orgId)),
      async logout() {
        setSigningOut(true);
        const result = await change((localApi) => localApi.logout());
        if (!result.ok) setSigningOut(false);
        return result;
      },
      refresh: () => load(facade.refresh()),
    };
  }, [facade, apply, load]);

  const context = useMemo<DesktopAuthContext>(
    () => ({
      state,
      locale,
      bridge,
      setLocale: onLocaleChange ?? null,
      hasExpired: known.hasExpired,
      ...access,
      ...operations,
    }),
    [state, locale, bridge, onLocaleChange, known.hasExpired, access, operations],
  );
  return <AuthContext value={context}>{children}</AuthContext>;
}
