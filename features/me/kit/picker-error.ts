import { errorText } from '@/core/errors';

const PICKER_WORDS = /ImagePicker|native module|requestMediaLibraryPermissions/i;

/** The words are looked for in the error itself: `errorText` would hide what the picker says. */
export const pickerErrorText = (error: unknown, fallback: string) =>
  error instanceof Error && PICKER_WORDS.test(error.message)
    ? '当前安装包暂不支持相册上传，请更新到最新版本后重试'
    : errorText(error, fallback);
