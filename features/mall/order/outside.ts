import { beginAccountWork } from '@/core/account/work';
import { uploadUserImage } from '@/core/api/upload';
import { wait } from '@/core/async';
import { pickPicture } from '@/core/platform/pick-picture';
import { showSystemAlert } from '@/ui/overlay/system-alert';

import {
  applyMallReturn,
  cancelMallOrder,
  confirmMallOrderReceived,
  getMallOrder,
  getMallOrderLogistics,
  getMallReturnLogistics,
  submitMallReturnLogistics,
  submitMallTrackedReturnLogistics,
} from '../api';
import { requestMallWechatPayment } from './payment';

/** All that the order page and its forms reach for; a test hands in its own. */
export const outside = {
  getMallOrder,
  getMallOrderLogistics,
  getMallReturnLogistics,
  requestMallWechatPayment,
  cancelMallOrder,
  confirmMallOrderReceived,
  applyMallReturn,
  submitMallReturnLogistics,
  submitMallTrackedReturnLogistics,
  pickPicture,
  beginAccountWork,
  uploadUserImage,
  showSystemAlert,
  wait,
};

export type Outside = typeof outside;
