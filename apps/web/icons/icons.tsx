import { clsx } from "clsx";
import { Icon, type IconProps } from "./icon";

/** Small parts that are filled, not stroked */
const solid = { fill: "currentColor", stroke: "none" };

export const ListIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="4.5" cy="6" r="1.1" {...solid} />
    <circle cx="4.5" cy="12" r="1.1" {...solid} />
    <circle cx="4.5" cy="18" r="1.1" {...solid} />
    <path d="M9 6h11M9 12h11M9 18h11" />
  </Icon>
);

export const OrganizationIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4.5 20.5V5a1 1 0 0 1 1-1h8a1 1 0 0 1 1 1v15.5M14.5 10h4a1 1 0 0 1 1 1v9.5M3 20.5h18M8 8h.01M11 8h.01M8 12h.01M11 12h.01M8 16h.01M11 16h.01" />
  </Icon>
);

export const BotIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="5" y="8" width="14" height="11.5" rx="3" />
    <path d="M12 8V5M2.8 12.2v3M21.2 12.2v3M9.5 16.2h5" />
    <circle cx="12" cy="4" r="1.2" {...solid} />
    <circle cx="9.3" cy="12.6" r="1.2" {...solid} />
    <circle cx="14.7" cy="12.6" r="1.2" {...solid} />
  </Icon>
);

export const CalendarIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="4" y="5.5" width="16" height="15" rx="2" />
    <path d="M4 10h16M8.5 3.5v4M15.5 3.5v4" />
  </Icon>
);

export const EyeIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M2.5 12S6 5.5 12 5.5 21.5 12 21.5 12 18 18.5 12 18.5 2.5 12 2.5 12z" />
    <circle cx="12" cy="12" r="2.9" />
  </Icon>
);

export const PencilIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M15 3.8 18.7 7.5 9 17.2l-4.3.6.6-4.3zM4.5 21h15" />
  </Icon>
);

export const MoreIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="5.5" cy="12" r="1.4" {...solid} />
    <circle cx="12" cy="12" r="1.4" {...solid} />
    <circle cx="18.5" cy="12" r="1.4" {...solid} />
  </Icon>
);

export const FolderIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M3.5 7a2 2 0 0 1 2-2h3.7a2 2 0 0 1 1.4.6L12 7h6.5a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-13a2 2 0 0 1-2-2z" />
  </Icon>
);

export const SettingsIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="12" r="2.9" />
    <path d="M10.16 5.35L10.44 2.93L13.56 2.93L13.84 5.35L15.4 6L17.31 4.49L19.51 6.69L18 8.6L18.65 10.16L21.07 10.44L21.07 13.56L18.65 13.84L18 15.4L19.51 17.31L17.31 19.51L15.4 18L13.84 18.65L13.56 21.07L10.44 21.07L10.16 18.65L8.6 18L6.69 19.51L4.49 17.31L6 15.4L5.35 13.84L2.93 13.56L2.93 10.44L5.35 10.16L6 8.6L4.49 6.69L6.69 4.49L8.6 6z" />
  </Icon>
);

export const AccountIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="12" r="9" />
    <circle cx="12" cy="10" r="3" />
    <path d="M6.1 18.7a6.6 6.6 0 0 1 11.8 0" />
  </Icon>
);

export const PersonIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="8" r="3.75" />
    <path d="M4.5 20a7.5 7.5 0 0 1 15 0" />
  </Icon>
);

export const SunIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="12" r="3.9" />
    <path d="M12 5.1L12 2.9M16.88 7.12L18.43 5.57M18.9 12L21.1 12M16.88 16.88L18.43 18.43M12 18.9L12 21.1M7.12 16.88L5.57 18.43M5.1 12L2.9 12M7.12 7.12L5.57 5.57" />
  </Icon>
);

export const MoonIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M20 14.3A8.3 8.3 0 1 1 9.7 4a6.8 6.8 0 0 0 10.3 10.3z" />
  </Icon>
);

export const CloseIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M6 6l12 12M18 6 6 18" />
  </Icon>
);

export const SearchIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="11" cy="11" r="6.5" />
    <path d="m16 16 4.5 4.5" />
  </Icon>
);

export const PlusIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M12 5v14M5 12h14" />
  </Icon>
);

export const CheckIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m5 12.6 4.6 4.6L19 7.6" />
  </Icon>
);

export const WarningIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M10.7 4.8 2.9 18.2a1.5 1.5 0 0 0 1.3 2.3h15.6a1.5 1.5 0 0 0 1.3-2.3L13.3 4.8a1.5 1.5 0 0 0-2.6 0zM12 9.8v4.2M12 17.2h.01" />
  </Icon>
);

export const MicrophoneIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="9" y="3" width="6" height="11" rx="3" />
    <path d="M5.5 11.5a6.5 6.5 0 0 0 13 0M12 18v3" />
  </Icon>
);

export const VolumeIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4 9.5v5h3.5l4.5 4v-13l-4.5 4zM15.5 9.2a4 4 0 0 1 0 5.6M18 6.5a7.8 7.8 0 0 1 0 11" />
  </Icon>
);

export const WaveformIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4 10v4M8 7v10M12 4v16M16 8v8M20 10.5v3" />
  </Icon>
);

export const UploadIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M12 15.5v-11M7.5 9 12 4.5 16.5 9M5 20h14" />
  </Icon>
);

export const DownloadIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M12 4v11M7.5 10.5 12 15l4.5-4.5M4.5 15.5v3A1.5 1.5 0 0 0 6 20h12a1.5 1.5 0 0 0 1.5-1.5v-3" />
  </Icon>
);

export const ImageIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="3.5" y="5" width="17" height="14" rx="2" />
    <circle cx="8.6" cy="9.8" r="1.6" />
    <path d="m4 17 4.7-4.3 3.2 2.8 3.6-3.7 4.8 4.6" />
  </Icon>
);

export const DocumentIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M14 3.5H7A1.5 1.5 0 0 0 5.5 5v14A1.5 1.5 0 0 0 7 20.5h10a1.5 1.5 0 0 0 1.5-1.5V8zM14 3.5V8h4.5M9 11.5h6M9 14.3h6M9 17.1h3.5" />
  </Icon>
);

export const HelpIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="12" r="9" />
    <path d="M9.6 9.5a2.45 2.45 0 1 1 3.5 2.2c-.8.4-1.1 1-1.1 1.8v.3M12 16.8h.01" />
  </Icon>
);

export const BookmarkIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M7 4h10a1.5 1.5 0 0 1 1.5 1.5v15L12 16l-6.5 4.5v-15A1.5 1.5 0 0 1 7 4z" />
  </Icon>
);

export const SendIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M20.5 3.5 10.3 13.7M20.5 3.5 14 20.5l-3.7-6.8-6.8-3.7z" />
  </Icon>
);

export const ExternalLinkIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M14 4h6v6M20 4l-9 9M18.5 14v4.5A1.5 1.5 0 0 1 17 20H5.5A1.5 1.5 0 0 1 4 18.5V7a1.5 1.5 0 0 1 1.5-1.5H10" />
  </Icon>
);

export const SignOutIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M10 4H6a2 2 0 0 0-2 2v12a2 2 0 0 0 2 2h4M15.5 16l4-4-4-4M19.5 12H9.5" />
  </Icon>
);

export const ReplyIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M9 6 4 11l5 5M4 11h9.5a6 6 0 0 1 6 6v1.5" />
  </Icon>
);

export const PauseIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="6.4" y="5" width="3.8" height="14" rx="1.2" {...solid} />
    <rect x="13.8" y="5" width="3.8" height="14" rx="1.2" {...solid} />
  </Icon>
);

export const PlayIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M7.5 5.3v13.4a.9.9 0 0 0 1.4.8l10.7-6.7a.9.9 0 0 0 0-1.6L8.9 4.5a.9.9 0 0 0-1.4.8z" {...solid} />
  </Icon>
);

export const StopIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="5.8" y="5.8" width="12.4" height="12.4" rx="2.4" {...solid} />
  </Icon>
);

export const FiltersIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4 8h8.5M20 8h-1M4 16h1M20 16h-8.5" />
    <circle cx="15.8" cy="8" r="2.3" {...solid} />
    <circle cx="8.2" cy="16" r="2.3" {...solid} />
  </Icon>
);

export const ChevronDownIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m6 9.5 6 6 6-6" />
  </Icon>
);

export const ChevronUpIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m6 14.5 6-6 6 6" />
  </Icon>
);

export const ChevronLeftIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m14.5 6-6 6 6 6" />
  </Icon>
);

export const ChevronRightIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m9.5 6 6 6-6 6" />
  </Icon>
);

export const ChevronsLeftIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m12 6-6 6 6 6M18 6l-6 6 6 6" />
  </Icon>
);

export const ChevronsRightIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m6 6 6 6-6 6M12 6l6 6-6 6" />
  </Icon>
);

export const CopyIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="8.5" y="8.5" width="12" height="12" rx="2.2" />
    <path d="M15.5 5.2A1.7 1.7 0 0 0 13.8 3.5H5.2a1.7 1.7 0 0 0-1.7 1.7v8.6a1.7 1.7 0 0 0 1.7 1.7" />
  </Icon>
);

export const ArrowRightIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4.5 12h15M13.5 6l6 6-6 6" />
  </Icon>
);

export const TwoWayArrowsIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4 8h15M15.5 4.5 19 8l-3.5 3.5M20 16H5M8.5 12.5 5 16l3.5 3.5" />
  </Icon>
);

export const SortIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M7.5 19V5M4 8.5 7.5 5 11 8.5M16.5 5v14M13 15.5l3.5 3.5 3.5-3.5" />
  </Icon>
);

export const CommentIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M5.5 4.5h13a2 2 0 0 1 2 2V15a2 2 0 0 1-2 2H12l-4.5 3.5V17h-2a2 2 0 0 1-2-2V6.5a2 2 0 0 1 2-2z" />
  </Icon>
);

export const LockIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="5" y="10.5" width="14" height="10" rx="2" />
    <path d="M8 10.5V8a4 4 0 0 1 8 0v2.5" />
  </Icon>
);

export const ChatIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M5.5 4.5h13a2 2 0 0 1 2 2V15a2 2 0 0 1-2 2H12l-4.5 3.5V17h-2a2 2 0 0 1-2-2V6.5a2 2 0 0 1 2-2zM7.5 9h9M7.5 12.5h5.5" />
  </Icon>
);

export const ChatsIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M14 4H5.2A2.2 2.2 0 0 0 3 6.2v9.3l3.2-2.7H14a2.2 2.2 0 0 0 2.2-2.2V6.2A2.2 2.2 0 0 0 14 4zM19.3 8.6a2.2 2.2 0 0 1 1.7 2.1V20l-3.2-2.7H11a2.2 2.2 0 0 1-2-1.2" />
  </Icon>
);

export const ShareUpIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M12 15V4M8 7.8 12 3.8l4 4M5 12v6.5A1.5 1.5 0 0 0 6.5 20h11a1.5 1.5 0 0 0 1.5-1.5V12" />
  </Icon>
);

export const SparkleIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M10.5 5c.8 4.6 2.9 6.7 7.5 7.5-4.6.8-6.7 2.9-7.5 7.5-.8-4.6-2.9-6.7-7.5-7.5 4.6-.8 6.7-2.9 7.5-7.5zM19 3.2v4.2M16.9 5.3h4.2" />
  </Icon>
);

export const QrCodeIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="4" y="4" width="6" height="6" rx="1" />
    <rect x="14" y="4" width="6" height="6" rx="1" />
    <rect x="4" y="14" width="6" height="6" rx="1" />
    <path d="M14 14h2.5v2.5M20 14v2.5M14 20v-.5M17 20h3v-1" />
  </Icon>
);

export const KeyIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="8" cy="16" r="4.4" />
    <path d="M11.2 12.8 20 4M16.4 7.6l2.9 2.9M13.8 10.2l1.9 1.9" />
  </Icon>
);

export const WorldIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="12" r="9" />
    <ellipse cx="12" cy="12" rx="4" ry="9" />
    <path d="M3 12h18" />
  </Icon>
);

export const LanguageGlobeIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="12" r="9" />
    <ellipse cx="12" cy="12" rx="4" ry="9" />
    <path d="M3 12h18M4.3 7.5h15.4M4.3 16.5h15.4" />
  </Icon>
);

export const RefreshIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M19.6 12.5a7.6 7.6 0 1 1-2.1-5.8L19.5 9M19.5 4v5h-5" />
  </Icon>
);

export const UsageIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4 20h16M7 16.3v-4.8M12 16.3V6.5M17 16.3V9.5" />
  </Icon>
);

export const HistoryIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4.6 8.2A8.5 8.5 0 1 1 3.5 12M4 4.2v4.3h4.3M12 7.6V12l3 2.2" />
  </Icon>
);

export const BookIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M12 6.5c-1.5-1.5-4-2-8-2v13c4 0 6.5.5 8 2 1.5-1.5 4-2 8-2v-13c-4 0-6.5.5-8 2zM12 6.5v13" />
  </Icon>
);

export const DatabaseIcon = (props: IconProps) => (
  <Icon {...props}>
    <ellipse cx="12" cy="6" rx="7.5" ry="2.75" />
    <path d="M4.5 6v12c0 1.5 3.4 2.75 7.5 2.75s7.5-1.25 7.5-2.75V6M4.5 12c0 1.5 3.4 2.75 7.5 2.75s7.5-1.25 7.5-2.75" />
  </Icon>
);

export const TrashIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4.5 6.5h15M9 6.5V5a1 1 0 0 1 1-1h4a1 1 0 0 1 1 1v1.5M6.5 6.5l.8 12.6a1.5 1.5 0 0 0 1.5 1.4h6.4a1.5 1.5 0 0 0 1.5-1.4l.8-12.6M10 10.5v6M14 10.5v6" />
  </Icon>
);

export const TranslateLettersIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M3 18 7.4 6.5 11.8 18M4.6 14h5.6M20.8 11.4V18" />
    <circle cx="17.6" cy="14.7" r="3.1" />
  </Icon>
);

export const PipWindowIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M20.5 10.5v-4A1.5 1.5 0 0 0 19 5H5a1.5 1.5 0 0 0-1.5 1.5v10A1.5 1.5 0 0 0 5 18h4.5" />
    <rect x="12.8" y="13.3" width="8.2" height="6.2" rx="1.2" />
  </Icon>
);

export const SeeThroughIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="12" cy="12" r="8.5" />
    <path d="M12 3.5a8.5 8.5 0 0 1 0 17z" {...solid} />
  </Icon>
);

export const RestoreWindowIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M4 9V5.5A1.5 1.5 0 0 1 5.5 4H9M15 4h3.5A1.5 1.5 0 0 1 20 5.5V9M20 15v3.5a1.5 1.5 0 0 1-1.5 1.5H15M9 20H5.5A1.5 1.5 0 0 1 4 18.5V15" />
  </Icon>
);

export const GripIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="9" cy="6" r="1.2" {...solid} />
    <circle cx="15" cy="6" r="1.2" {...solid} />
    <circle cx="9" cy="12" r="1.2" {...solid} />
    <circle cx="15" cy="12" r="1.2" {...solid} />
    <circle cx="9" cy="18" r="1.2" {...solid} />
    <circle cx="15" cy="18" r="1.2" {...solid} />
  </Icon>
);

export const PanelCloseIcon = (props: IconProps) => (
  <Icon {...props}>
    <rect x="3.5" y="5" width="17" height="14" rx="2" />
    <path d="M14.5 5v14M7 9.5 9.5 12 7 14.5" />
  </Icon>
);

export const UndoIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="M8 4.5 4 8.5l4 4M4 8.5h9.5a5.5 5.5 0 0 1 0 11H8" />
  </Icon>
);

export const ScissorsIcon = (props: IconProps) => (
  <Icon {...props}>
    <circle cx="6" cy="6.5" r="2.75" />
    <circle cx="6" cy="17.5" r="2.75" />
    <path d="M8.2 8.2 20.5 18M8.2 15.8 20.5 6" />
  </Icon>
);

export const SpinnerIcon = (props: IconProps) => (
  <Icon {...props} className={clsx("animate-spin", props.className)}>
    <path d="M12 3.5a8.5 8.5 0 1 1-8.5 8.5" />
  </Icon>
);

export const CollapseDownIcon = (props: IconProps) => (
  <Icon {...props}>
    <path d="m6 7 6 6 6-6M5 18h14" />
  </Icon>
);

interface ToggleIconProps extends IconProps {
  filled?: boolean;
}

const star =
  "M12 3.6 14.32 9.4 20.56 9.82 15.76 13.82 17.29 19.88 12 16.55 6.71 19.88 8.24 13.82 3.44 9.82 9.68 9.4z";

export const StarIcon = ({ size = 20, ...props }: IconProps) => (
  <Icon size={size} strokeWidth={1.7} {...props}>
    <path d={star} />
  </Icon>
);

export const StarToggleIcon = ({ filled = false, ...props }: ToggleIconProps) => (
  <Icon {...props}>
    <path d={star} fill={filled ? "currentColor" : undefined} />
  </Icon>
);

export const FlagIcon = ({ filled = false, ...props }: ToggleIconProps) => (
  <Icon {...props}>
    <path d="M5.5 21V4" />
    <path d="M5.5 4.5h12.5l-2.8 4 2.8 4H5.5" fill={filled ? "currentColor" : undefined} />
  </Icon>
);

export const MoreVerticalIcon = ({ size = 20, ...props }: IconProps) => (
  <Icon size={size} {...props}>
    <circle cx="12" cy="5.5" r="1.4" {...solid} />
    <circle cx="12" cy="12" r="1.4" {...solid} />
    <circle cx="12" cy="18.5" r="1.4" {...solid} />
  </Icon>
);

/** Drawn in one filled shape, on an area of its own */
export const InstallDesktopIcon = (props: IconProps) => (
  <Icon viewBox="0 0 960 960" {...solid} {...props}>
    <path d="M160 160h300v80H200v400h560V500h80v180a40 40 0 0 1-40 40H600v80H360v-80H160a40 40 0 0 1-40-40V200a40 40 0 0 1 40-40zM640 140h80v218l74-74 56 56-170 170-170-170 56-56 74 74z" />
  </Icon>
);

/* One drawing under the name of each of its uses */
export {
  ArrowRightIcon as OneWayArrowIcon,
  LanguageGlobeIcon as GlobeIcon,
  PencilIcon as EditPenIcon,
  TwoWayArrowsIcon as ReplaceArrowsIcon,
  VolumeIcon as SpeakerSoundIcon,
};
