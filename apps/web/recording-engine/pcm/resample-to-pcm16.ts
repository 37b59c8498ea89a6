import { BYTES_PER_SAMPLE, type PcmBytes } from "./pcm-frame";

/** Carried from chunk to chunk, so that their borders can't be heard. */
export interface ResamplerState {
  inputSamples: number;
  outputSamples: number;
  previousSample: number;
}

export const createResamplerState = (): ResamplerState => ({
  inputSamples: 0,
  outputSamples: 0,
  previousSample: 0,
});

/** `ratio` is the rate of the input by that of the output. */
export function resampleToPcm16(samples: Float32Array, ratio: number, state: ResamplerState): PcmBytes {
  if (samples.length === 0) return new Uint8Array();
  const last = state.inputSamples + samples.length - 1;
  const count = Math.max(0, Math.floor(last / ratio) + 1 - state.outputSamples);
  const pcm = new Uint8Array(count * BYTES_PER_SAMPLE);
  const view = new DataView(pcm.buffer);
  for (let index = 0; index < count; index += 1) {
    const position = (state.outputSamples + index) * ratio - state.inputSamples;
    const before = Math.floor(position);
    const left = before < 0 ? state.previousSample : (samples[before] as number);
    const right = samples[Math.min(before + 1, samples.length - 1)] as number;
    const value = Math.max(-1, Math.min(1, left + (right - left) * (position - before)));
    view.setInt16(index * BYTES_PER_SAMPLE, Math.round(value * 32_767), true);
  }
  state.inputSamples += samples.length;
  state.outputSamples += count;
  state.previousSample = samples.at(-1) as number;
  return pcm;
}
