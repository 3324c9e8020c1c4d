/** Hands on what the microphone hears. It runs beside the page, as sound does. */
registerProcessor(
  'microphone-tap',
  class extends AudioWorkletProcessor {
    process([[samples] = []]) {
      if (samples) this.port.postMessage(samples)
      return true
    }
  }
)
