import { useSyncExternalStore } from "react";
import { MoonIcon, SunIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { chooseTheme, getThemeChoice, isDarkTheme, subscribeTheme, themeChoices } from "../../theme/theme";
import { MenuRow } from "../floating/menu-item";
import { IconButton } from "./icon-button";

/** Steps through light, dark and the system's theme. */
export function ThemeToggle({ variant = "icon" }: { variant?: "icon" | "menu" }) {
  const t = useTranslations("settings.theme");
  const choice = useSyncExternalStore(subscribeTheme, getThemeChoice);
  const isDark = useSyncExternalStore(subscribeTheme, isDarkTheme);

  const label = `${t("label")}: ${t(choice)}`;
  const next = themeChoices[(themeChoices.indexOf(choice) + 1) % themeChoices.length] ?? "system";
  const onClick = () => chooseTheme(next);
  const icon = isDark ? <MoonIcon size={20} /> : <SunIcon size={20} />;

  if (variant === "icon") {
    return (
      <IconButton label={label} onClick={onClick}>
        {icon}
      </IconButton>
    );
  }
  return (
    <MenuRow aria-label={label} title={label} lead={icon} hint={t(choice)} onClick={onClick}>
      {t("label")}
    </MenuRow>
  );
}
