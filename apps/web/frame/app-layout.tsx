import type { ReactNode } from "react";
import { loadedLater } from "../lib/loaded-later";
import { ErrorBoundary } from "../ui";
import { PageErrorBoundary } from "./error-page";
import { AppHeader } from "./header/app-header";
import { MainScroller } from "./main-scroller";
import { MembershipGate } from "./membership/membership-gate";
import { OrgAdminWelcome } from "./membership/org-admin-welcome";
import { BottomNav } from "./navigation/bottom-nav";
import { SideNav } from "./navigation/side-nav";

const AppTour = loadedLater(() => import("../tour/app-tour"));

/** Header and navigation around every page. A recording on a phone has the whole window. */
export function AppLayout({ children }: { children: ReactNode }) {
  return (
    <div className="relative flex h-dvh flex-col overflow-hidden max-sm:has-data-phone-recording:*:[header]:hidden">
      <ErrorBoundary>
        <AppHeader />
      </ErrorBoundary>
      <div className="flex min-h-0 flex-1">
        <ErrorBoundary>
          <SideNav />
        </ErrorBoundary>
        <MainScroller>
          <PageErrorBoundary>
            <MembershipGate>{children}</MembershipGate>
          </PageErrorBoundary>
        </MainScroller>
      </div>
      <ErrorBoundary>
        <BottomNav />
        <OrgAdminWelcome />
        <AppTour />
      </ErrorBoundary>
    </div>
  );
}
