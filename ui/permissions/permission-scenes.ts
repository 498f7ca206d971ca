import { ANDROID_PERMISSION_TYPES, type AndroidPermissionType } from '@/core/platform/permission-types';

/** What a permission is needed for: the user is told before the system asks. */
export const ANDROID_PERMISSION_SCENES = {
  CHAT_CAMERA: 'chat-camera',
  PUBLISH_CAMERA: 'publish-camera',
  GAME_CERT_CAMERA: 'game-cert-camera',
  CHAT_MICROPHONE: 'chat-microphone',
  PUBLISH_MICROPHONE: 'publish-microphone',
  GAME_CERT_MICROPHONE: 'game-cert-microphone',
  SAVE_INVITE_QR: 'save-invite-qr',
  SAVE_IMAGE: 'save-image',
  PUSH_NOTIFICATION: 'push-notification',
} as const;

export type AndroidPermissionScene = (typeof ANDROID_PERMISSION_SCENES)[keyof typeof ANDROID_PERMISSION_SCENES];

export type AndroidPermissionSceneConfig = {
  permissionType: AndroidPermissionType;
  title: string;
  icon: 'camera-outline' | 'microphone-outline' | 'image-outline' | 'bell-outline';
  /** Shown before the system asks. */
  message: string;
  /** Shown when the system will not ask any more. */
  settingsMessage: string;
};

const CAMERA = {
  permissionType: ANDROID_PERMISSION_TYPES.CAMERA,
  title: '相机权限使用说明',
  icon: 'camera-outline',
} as const;

const MICROPHONE = {
  permissionType: ANDROID_PERMISSION_TYPES.MICROPHONE,
  title: '麦克风权限使用说明',
  icon: 'microphone-outline',
} as const;

const ALBUM = {
  permissionType: ANDROID_PERMISSION_TYPES.MEDIA_LIBRARY_WRITE,
  title: '相册权限使用说明',
  icon: 'image-outline',
} as const;

const NOTIFICATION = {
  permissionType: ANDROID_PERMISSION_TYPES.NOTIFICATION,
  title: '通知权限使用说明',
  icon: 'bell-outline',
} as const;

const SCENE_CONFIGS: Record<AndroidPermissionScene, AndroidPermissionSceneConfig> = {
  'chat-camera': {
    ...CAMERA,
    message:
      '为了让您在客服会话中拍照并发送图片给客服，Talvo电竞需要使用相机权限。相机仅在您主动点击拍照发送后使用，不会在后台开启。',
    settingsMessage: '客服拍照发送需要使用相机权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'publish-camera': {
    ...CAMERA,
    message:
      '为了让您拍摄视频并发布动态，Talvo电竞需要使用相机权限。相机仅在您主动选择拍摄视频后使用，不会在后台开启。',
    settingsMessage: '拍摄发布视频需要使用相机权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'game-cert-camera': {
    ...CAMERA,
    message:
      '为了让您拍摄并上传游戏认证图片，Talvo电竞需要使用相机权限。相机仅在您主动选择拍摄后使用，不会在后台开启。',
    settingsMessage: '拍摄游戏认证图片需要使用相机权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'chat-microphone': {
    ...MICROPHONE,
    message:
      '为了让您在聊天中录制并发送语音消息，Talvo电竞需要使用麦克风权限。麦克风仅在您主动录音时使用，不会在后台录音。',
    settingsMessage: '发送聊天语音需要使用麦克风权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'publish-microphone': {
    ...MICROPHONE,
    message: '为了让您录制语音并发布动态，Talvo电竞需要使用麦克风权限。麦克风仅在您主动录音时使用，不会在后台录音。',
    settingsMessage: '发布语音动态需要使用麦克风权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'game-cert-microphone': {
    ...MICROPHONE,
    message: '为了让您录制游戏认证语音介绍，Talvo电竞需要使用麦克风权限。麦克风仅在您主动录音时使用，不会在后台录音。',
    settingsMessage: '录制游戏认证语音介绍需要使用麦克风权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'save-invite-qr': {
    ...ALBUM,
    message:
      '为了把推广二维码保存到您的系统相册，Talvo电竞需要使用相册写入权限。该权限仅在您主动点击保存到相册时使用。',
    settingsMessage: '保存推广二维码需要使用相册写入权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'save-image': {
    ...ALBUM,
    message: '为了把您长按保存的图片写入系统相册，Talvo电竞需要使用相册写入权限。该权限仅在您主动长按保存图片时使用。',
    settingsMessage: '长按保存图片需要使用相册写入权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
  'push-notification': {
    ...NOTIFICATION,
    message:
      '为了及时向您发送聊天消息、订单状态和活动提醒，Talvo电竞需要使用通知权限。您可以随时在系统设置中关闭通知。',
    settingsMessage: '接收聊天、订单和活动提醒需要使用通知权限。当前权限已关闭，请前往系统设置开启后再使用。',
  },
};

export function getAndroidPermissionScene(scene: AndroidPermissionScene): AndroidPermissionSceneConfig {
  const config = (SCENE_CONFIGS as Partial<typeof SCENE_CONFIGS>)[scene];
  if (!config) throw new Error(`未注册的权限使用场景：${scene ?? ''}`);
  return config;
}
