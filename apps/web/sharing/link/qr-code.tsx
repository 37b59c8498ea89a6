import encodeQr from "qr";
import { useMemo } from "react";

/** Cameras find the code by the white around it. */
const QUIET_ZONE = 4;

interface QrCodeProps {
  text: string;
  label: string;
  className: string;
}

/** For a phone's camera: dark on white in every theme. */
export function QrCode({ text, label, className }: QrCodeProps) {
  const rows = useMemo(() => encodeQr(text, "raw", { ecc: "medium", border: QUIET_ZONE }), [text]);
  const squares = rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : "")));
  return (
    <svg
      role="img"
      aria-label={label}
      viewBox={`0 0 ${rows.length} ${rows.length}`}
      shapeRendering="crispEdges"
      className={`bg-white text-overlay ${className}`}
    >
      <path fill="currentColor" d={squares.join("")} />
    </svg>
  );
}
