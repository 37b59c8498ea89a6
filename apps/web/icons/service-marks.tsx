import { Icon, type IconProps } from "./icon";

export const GoogleMark = (props: IconProps) => (
  <Icon viewBox="0 0 18 18" stroke="none" {...props}>
    <path
      fill="var(--color-oauth-google-blue)"
      d="M17.2 9.2c0-.6-.1-1.1-.2-1.6H9v3.2h4.6a4 4 0 0 1-1.7 2.6v2.1h2.8c1.6-1.5 2.5-3.7 2.5-6.3z"
    />
    <path
      fill="var(--color-oauth-google-green)"
      d="M9 17.5c2.3 0 4.2-.8 5.7-2l-2.8-2.1c-.8.5-1.7.8-2.9.8-2.2 0-4.1-1.5-4.8-3.5H1.3v2.2A8.5 8.5 0 0 0 9 17.5z"
    />
    <path
      fill="var(--color-oauth-google-yellow)"
      d="M4.2 10.7a5.1 5.1 0 0 1 0-3.4V5.1H1.3a8.6 8.6 0 0 0 0 7.8z"
    />
    <path
      fill="var(--color-oauth-google-red)"
      d="M9 3.8c1.3 0 2.4.4 3.3 1.3l2.4-2.5A8.5 8.5 0 0 0 1.3 5.1l2.9 2.2C4.9 5.3 6.8 3.8 9 3.8z"
    />
  </Icon>
);

export const MicrosoftMark = (props: IconProps) => (
  <Icon viewBox="0 0 18 18" stroke="none" {...props}>
    <path fill="var(--color-oauth-ms-red)" d="M1 1h7.6v7.6H1z" />
    <path fill="var(--color-oauth-ms-green)" d="M9.4 1H17v7.6H9.4z" />
    <path fill="var(--color-oauth-ms-blue)" d="M1 9.4h7.6V17H1z" />
    <path fill="var(--color-oauth-ms-yellow)" d="M9.4 9.4H17V17H9.4z" />
  </Icon>
);
