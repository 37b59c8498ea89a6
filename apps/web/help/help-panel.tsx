import { clsx } from "clsx";
import { type KeyboardEvent, type RefObject, useEffect, useRef, useSyncExternalStore } from "react";
import { ChevronLeftIcon, SendIcon } from "../icons";
import type { AppLocale } from "../lib/locales";
import { onlineMeetingHelpPath } from "../lib/paths";
import { useMediaQuery } from "../lib/viewport";
import { useTranslations } from "../messages";
import { AppLink } from "../navigation/app-link";
import { reasonToStay, subscribeAtStake } from "../navigation/leaving/at-stake";
import { useAppPathname, useAppSearchParams } from "../navigation/use-location";
import {
  BodyLayer,
  MenuRow,
  MenuRowContent,
  MenuSeparator,
  menuRowLook,
  useFloatingLayer,
  useNextFocus,
  usePopoverPosition,
} from "../ui";
import { tabStops } from "../ui/layers/tab-stops";
import { useFocusBack } from "../ui/layers/use-focus-back";
import { articleGroups } from "./article-groups";
import { articlesForPage } from "./articles-for-page";
import { HelpLink } from "./help-link";
import { HelpSubmenu } from "./help-submenu";
import { SUBMENUS, type Submenu, useSubmenu } from "./use-submenu";

/** Beside the menu there is no room for another one. */
const IN_PLACE_QUERY = "(max-width: 820px)";
const OPENING_KEYS = ["Enter", " ", "ArrowLeft", "ArrowRight"];
/** The articles of the open submenu, where the focus goes from its entry */
const ARTICLES = "articles";

interface HelpPanelProps {
  locale: AppLocale;
  supportHref: string;
  trigger: RefObject<HTMLButtonElement | null>;
  onClose: () => void;
}

export default function HelpPanel({ locale, supportHref, trigger, onClose }: HelpPanelProps) {
  const t = useTranslations("help");
  const isInPlace = useMediaQuery(IN_PLACE_QUERY);
  const isRecording = useSyncExternalStore(subscribeAtStake, () => reasonToStay() === "recording");
  const forPage = articlesForPage(useAppPathname(), useAppSearchParams());
  const { open, show, hover, stay, pass } = useSubmenu(isInPlace);

  const root = useRef<HTMLDivElement>(null);
  const place = usePopoverPosition(true, trigger, root);
  const focusNext = useNextFocus(root);
  useEffect(() => {
    if (root.current) tabStops(root.current)[0]?.focus({ preventScroll: true });
  }, []);
  useFocusBack(trigger);

  const leaveSubmenu = () => {
    if (open) focusNext(open);
    show(null);
  };
  const onKeyDown = useFloatingLayer(root, {
    trigger,
    onPressOutside: onClose,
    onEscape() {
      if (open) leaveSubmenu();
      else onClose();
    },
  });
  const entry = (submenu: Submenu) => ({
    "aria-expanded": submenu === open,
    ...hover(submenu),
    onClick() {
      // Its own entry goes when the submenu takes the menu's place.
      if (isInPlace) focusNext(ARTICLES);
      show(submenu);
    },
    onKeyDown(event: KeyboardEvent) {
      if (!OPENING_KEYS.includes(event.key)) return;
      event.preventDefault();
      focusNext(ARTICLES);
      show(submenu);
    },
  });

  const articles = open && (
    // biome-ignore lint/a11y/useSemanticElements: a list of links is no set of fields
    <div role="group" aria-label={t(`menu.${open}`)} data-entry={ARTICLES}>
      <HelpSubmenu
        locale={locale}
        groups={articleGroups(open, locale, forPage)}
        isDense={open === "guide" && !isInPlace}
        onChoose={onClose}
      />
    </div>
  );
  return (
    <BodyLayer>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it holds the menu and what opens beside it */}
      <div
        ref={root}
        onKeyDown={onKeyDown}
        className="fixed z-(--layer) w-68 max-w-[calc(100vw-1rem)]"
        style={place}
      >
        <div
          role="dialog"
          aria-label={t("headerLabel")}
          className="ui-menu max-h-[calc(100dvh-5rem)] overflow-y-auto"
        >
          {articles && isInPlace ? (
            <>
              <MenuRow lead={<ChevronLeftIcon />} className="font-semibold" onClick={leaveSubmenu}>
                {t("menu.back")}
              </MenuRow>
              <MenuSeparator />
              {articles}
            </>
          ) : (
            <>
              <HelpLink
                href={onlineMeetingHelpPath(locale)}
                isMarked
                lead={<NoIcon />}
                onClick={onClose}
                {...pass}
              >
                {t("menu.start")}
              </HelpLink>
              {SUBMENUS.map((submenu) => (
                <div key={submenu} data-entry={submenu}>
                  <MenuRow
                    lead={<ChevronLeftIcon className="in-aria-expanded:text-brand-700" />}
                    className="aria-expanded:bg-brand-soft aria-expanded:font-medium aria-expanded:text-brand-700"
                    {...entry(submenu)}
                  >
                    {t(`menu.${submenu}`)}
                  </MenuRow>
                </div>
              ))}
              <MenuSeparator />
              <HelpLink href={`/${locale}/help#news`} isMarked lead={<NoIcon />} onClick={onClose} {...pass}>
                {t("menu.news")}
              </HelpLink>
              <HelpLink href={`/${locale}/help`} isMarked lead={<NoIcon />} onClick={onClose} {...pass}>
                {t("menu.center")}
              </HelpLink>
              <AppLink
                href={supportHref}
                onClick={onClose}
                {...menuRowLook({ className: "font-semibold text-brand-700" })}
                {...pass}
              >
                <MenuRowContent lead={<SendIcon className="text-brand-700" />}>
                  {t("menu.support")}
                </MenuRowContent>
              </AppLink>
              {isRecording && (
                <p className="phrase px-2.5 py-1.5 text-ink-600 text-xs">{t("menu.recordingContinues")}</p>
              )}
            </>
          )}
        </div>
        {articles && !isInPlace && (
          <div
            className={clsx(
              "ui-menu absolute top-0 right-full mr-1 max-h-[70vh] overflow-y-auto",
              open === "guide" ? "w-[min(35rem,100vw-23rem)]" : "w-[min(17rem,100vw-23rem)]",
            )}
            {...stay}
          >
            {articles}
          </div>
        )}
      </div>
    </BodyLayer>
  );
}

/** Keeps the entries' words on one edge. */
const NoIcon = () => <span className="block w-4" />;
