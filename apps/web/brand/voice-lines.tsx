import { useId } from "react";

export interface VoiceLine {
  /** Heights at even steps; from the last one on the line runs straight. */
  wave: readonly number[];
  /** Where it ends in something to do. */
  end: number;
  sky?: boolean;
}

interface Props {
  lines: readonly VoiceLine[];
  width: number;
  height: number;
  /** The distance between two heights of a wave. */
  step: number;
  className?: string;
}

/** Voices become lines: the drawing that tells what the product does. */
export function VoiceLines({ lines, width, height, step, className }: Props) {
  const gradient = useId();
  return (
    <svg
      viewBox={`0 0 ${width} ${height}`}
      width={width}
      height={height}
      className={className}
      aria-hidden="true"
    >
      <linearGradient id={gradient} gradientUnits="userSpaceOnUse" x1="0" x2={width}>
        <stop offset="0" stopColor="var(--color-logo-sky)" stopOpacity="0" />
        <stop offset="0.35" stopColor="var(--color-logo-sky)" stopOpacity="0.55" />
        <stop offset="1" stopColor="var(--color-brand-600)" stopOpacity="0.55" />
      </linearGradient>
      {lines.map(({ wave, end, sky }) => (
        <g key={wave.join()}>
          <path d={linePath(wave, end, step)} fill="none" stroke={`url(#${gradient})`} strokeWidth="1.25" />
          <circle
            cx={end}
            cy={wave.at(-1)}
            r="3.5"
            fill={sky ? "var(--color-logo-sky)" : "var(--color-brand-600)"}
          />
        </g>
      ))}
    </svg>
  );
}

/** Each curve arrives with the slope between its neighbours, so that no corner shows. */
function linePath(wave: readonly number[], end: number, step: number): string {
  const heightAt = (index: number) => wave[Math.min(Math.max(index, 0), wave.length - 1)] as number;
  const slopeAt = (index: number) => (heightAt(index + 1) - heightAt(index - 1)) / 6;
  const curves = wave.slice(1).map((height, index) => {
    const [from, to] = [index * step, (index + 1) * step];
    const leaving = `${from + step / 3} ${heightAt(index) + slopeAt(index)}`;
    return `C${leaving} ${to - step / 3} ${height - slopeAt(index + 1)} ${to} ${height}`;
  });
  return `M0 ${wave[0]}${curves.join("")}H${end}`;
}
