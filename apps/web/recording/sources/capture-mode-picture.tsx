import {
  type CaptureMode,
  usesMicrophone,
  usesSystemAudio,
} from "../../recording-engine/capture/capture-mode";

/** Who is heard: people behind the screen, people at the table, or both. */
export const CaptureModePicture = ({ mode }: { mode: CaptureMode }) => (
  <svg
    viewBox="0 0 160 120"
    aria-hidden="true"
    fill="none"
    stroke="currentColor"
    strokeWidth="2"
    strokeLinecap="round"
    strokeLinejoin="round"
    className="w-28 flex-none rounded-tag bg-white/10"
  >
    {usesSystemAudio(mode) ? (
      <>
        <rect x="46" y="22" width="68" height="46" rx="4" />
        <path d="M36 76h88" />
        <Person x={66} y={42} />
        <Person x={94} y={42} />
        <Voice x={122} y={45} />
      </>
    ) : (
      <>
        <Person x={52} y={40} />
        <Person x={108} y={40} />
        <Voice x={66} y={40} />
        <path d="M94 34a9 9 0 0 0 0 12M89 30a15 15 0 0 0 0 20" />
        <path d="M30 70h100" />
      </>
    )}
    <Person x={80} y={94} />
    {usesMicrophone(mode) && <Voice x={94} y={94} />}
  </svg>
);

const Person = ({ x, y }: { x: number; y: number }) => (
  <path d={`M${x - 5} ${y}a5 5 0 1 0 10 0a5 5 0 1 0-10 0M${x - 10} ${y + 18}a10 10 0 0 1 20 0`} />
);

const Voice = ({ x, y }: { x: number; y: number }) => (
  <path d={`M${x} ${y - 6}a9 9 0 0 1 0 12M${x + 5} ${y - 10}a15 15 0 0 1 0 20`} />
);
