// A phone's microphone as expo-audio hands it out: behind a permission, and at rest while the app is out of sight.
import type { Engine } from './engine.ts';
import { SharedObject } from './native-modules.ts';

/** What the system's settings say. Where they say "ask", the user agrees. */
type Rule = 'ask' | 'allow' | 'refuse';

/** `cover` lays the system's question over the app. */
export function createMicrophone({ later }: Engine, cover: (question: () => void) => void) {
  let rule: Rule = 'ask';
  /** The package keeps a refusal for good in mind until it asks the next time. */
  let isBlocked = false;
  const recorders = new Set<AudioRecorder>();

  class AudioRecorder extends SharedObject {
    isRecording = false;
    isHeld = false;
    heldMillis = 0;
    startedAt = 0;
    get durationMillis() {
      return this.heldMillis + (this.isRecording ? Date.now() - this.startedAt : 0);
    }
    getStatus() {
      return { isRecording: this.isRecording, durationMillis: this.durationMillis };
    }
    async prepareToRecordAsync() {
      recorders.add(this);
    }
    record() {
      this.startedAt = Date.now();
      this.isRecording = true;
      this.isHeld = false;
    }
    hold() {
      if (!this.isRecording) return;
      this.heldMillis = this.durationMillis;
      this.isHeld = true;
      this.isRecording = false;
    }
    async stop() {
      this.isRecording = this.isHeld = false;
      this.heldMillis = 0;
      later(() => this.emit('recordingStatusUpdate', { isFinished: true, hasError: false, url: 'file:///voice.m4a' }));
    }
  }

  const permission = () => ({ granted: rule === 'allow', canAskAgain: !isBlocked });

  return {
    setRule: (chosen: Rule) => void (rule = chosen),
    hold: () => recorders.forEach((recorder) => recorder.hold()),
    goOn: () => recorders.forEach((recorder) => recorder.isHeld && recorder.record()),
    module: {
      AudioRecorder,
      getRecordingPermissionsAsync: async () => permission(),
      requestRecordingPermissionsAsync: async () => {
        if (rule === 'ask') cover(() => (rule = 'allow'));
        isBlocked = rule === 'refuse';
        return permission();
      },
    },
  };
}
