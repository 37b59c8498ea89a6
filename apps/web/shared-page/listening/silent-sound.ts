const RATE = 24_000;
const BYTES_A_SAMPLE = 2;
const HEADER_BYTES = 44;

/** A tenth of a second of nothing. Played while somebody presses a button, it lets the page play sound later. */
export function silentSound(): Blob {
  const bytes = (RATE / 10) * BYTES_A_SAMPLE;
  const file = new DataView(new ArrayBuffer(HEADER_BYTES + bytes));
  const write = (at: number, text: string) => {
    for (const [index, letter] of text.split("").entries()) file.setUint8(at + index, letter.charCodeAt(0));
  };
  write(0, "RIFF");
  file.setUint32(4, HEADER_BYTES - 8 + bytes, true);
  write(8, "WAVEfmt ");
  file.setUint32(16, 16, true);
  file.setUint16(20, 1, true);
  file.setUint16(22, 1, true);
  file.setUint32(24, RATE, true);
  file.setUint32(28, RATE * BYTES_A_SAMPLE, true);
  file.setUint16(32, BYTES_A_SAMPLE, true);
  file.setUint16(34, 8 * BYTES_A_SAMPLE, true);
  write(36, "data");
  file.setUint32(40, bytes, true);
  return new Blob([file], { type: "audio/wav" });
}
