/*
 * Opens the camera on request, takes one QR code from it and hands a valid redemption code to the
 * caller; other codes get a toast. The camera view is drawn only after permission and decoder are
 * both ready. The isHandled ref gates the camera's callbacks: it is lowered for an opening and
 * raised by a scan, a failure, the close button or unmounting. A second ref lets those callbacks
 * see the newest props.
 */
import { type BarcodeSettings, Camera, CameraView } from 'expo-camera';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { prepareQrDecoder } from '@/core/platform/qr-decoder';
import { useAction } from '@/core/use-action';
import { Home } from '@/ui/kits';
import { showAppToast } from '@/ui/overlay/toast';

import { parseNetbarRedemptionQr } from './redemption';

const QR_ONLY: BarcodeSettings = { barcodeTypes: ['qr'] };
const NOT_STARTED = '摄像头启动失败，请手动输入兑奖码。';

const complain = (message: string) => showAppToast({ type: 'error', message });

/** Why the camera can't be opened; empty if it can. */
async function readyCamera(): Promise<string> {
  try {
    // The request is made only where permission isn't granted already.
    const isGranted =
      (await Camera.getCameraPermissionsAsync()).granted || (await Camera.requestCameraPermissionsAsync()).granted;
    if (!isGranted) return '未取得摄像头权限，可在系统设置中开启，或手动输入兑奖码。';
  } catch {
    return '摄像头暂不可用，请手动输入兑奖码。';
  }
  // Stands outside the try, and turns a rejection into text itself, so a decoder that fails gets
  // its own message and not the camera's.
  return prepareQrDecoder().then(
    () => '',
    () => NOT_STARTED,
  );
}

type ScannerProps = { disabled?: boolean; onScanned: (code: string) => void };

/** One scan for each opening of the camera, whatever the code held. */
export function NetbarRedemptionScanner({ disabled = false, onScanned }: ScannerProps) {
  const [isOpen, setOpen] = useState(false);
  const [opening, run] = useAction();
  /** The camera reports a code over and over, in a browser even after it was closed. */
  const isHandled = useRef(true);
  /** A browser's camera keeps the callback of its first drawing. */
  const latest = useRef({ disabled, onScanned });
  // Has no dependency list, so the ref is renewed after each render.
  useEffect(() => {
    latest.current = { disabled, onScanned };
  });
  useEffect(() => () => void (isHandled.current = true), []);

  const openCamera = () =>
    run('open', async () => {
      const obstacle = await readyCamera();
      if (obstacle) return complain(obstacle);
      // Lowered before the view is shown; otherwise the camera's first report would be dropped.
      isHandled.current = false;
      setOpen(true);
    });

  function close() {
    isHandled.current = true;
    setOpen(false);
  }

  function handleScan({ data }: { data: string }) {
    if (isHandled.current || latest.current.disabled) return;
    // Closes before the code is judged. The ref changes at once, while setOpen waits for the next
    // render, so repeats arriving in between are ignored.
    close();
    const code = parseNetbarRedemptionQr(data);
    if (code) latest.current.onScanned(code);
    else complain('这不是 Talvo 电竞奖品兑奖码，请扫描中奖记录中的二维码。');
  }

  function handleFailure() {
    if (isHandled.current) return;
    close();
    complain(NOT_STARTED);
  }

  // Disabling hides the camera but leaves isOpen as it is, so the view returns when the scanner is
  // enabled again.
  if (!isOpen || disabled)
    return <Home.Button label="打开摄像头扫描二维码" disabled={disabled || !!opening} onPress={openCamera} />;

  return (
    <>
      <View style={styles.frame}>
        <CameraView
          facing="back"
          barcodeScannerSettings={QR_ONLY}
          style={styles.camera}
          onBarcodeScanned={handleScan}
          onMountError={handleFailure}
        />
      </View>
      <Home.Button look="word" label="关闭摄像头" onPress={close} />
    </>
  );
}

const styles = StyleSheet.create({
  frame: { height: 260, overflow: 'hidden', borderRadius: 16, backgroundColor: '#171743' },
  camera: { flex: 1 },
});
