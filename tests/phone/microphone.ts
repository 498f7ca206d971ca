// A phone's microphone as expo-audio hands it out: behind a permission, and at rest while the app is out of sight.
import type { Engine } from './engine.ts';
import type { Files } from './files.ts';
import { SharedObject } from './native-modules.ts';
import { type Cover, createPermission } from './permission.ts';

export function createMicrophone({ later }: Engine, files: Files, cover: Cover) {
  const permission = createPermission(cover);
  const recorders = new Set<AudioRecorder>();
  const modes: object[] = [];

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
      const url = files.write('file:///voice.m4a').uri;
      later(() => this.emit('recordingStatusUpdate', { isFinished: true, hasError: false, url }));
    }
  }

  return {
    setRule: permission.setRule,
    /** What the whole phone was set to, one after the other. */
    modes,
    hold: () => recorders.forEach((recorder) => recorder.hold()),
    goOn: () => recorders.forEach((recorder) => recorder.isHeld && recorder.record()),
    module: {
      AudioRecorder,
      setAudioModeAsync: async (mode: object) => void modes.push(mode),
      getRecordingPermissionsAsync: permission.read,
      requestRecordingPermissionsAsync: permission.request,
    },
  };
}
