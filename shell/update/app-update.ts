import { applicationId, nativeBuildVersion } from 'expo-application';
import { Platform } from 'react-native';

import { ApiError } from '@/core/api/api-error';
import { ensureSuccess, isObject, readText } from '@/core/api/envelope';
import { ossHost } from '@/core/api/environment';
import { api } from '@/core/api/request';
import { settings } from '@/core/settings';

export type AppUpdate = { description: string; url: string; isForced: boolean };

type InstalledApp = { editionType: string; versionType: string; editionNumber: number };

/** A package from anywhere else is never offered, whatever the service says. */
const packageHost = settings.updateHost || new URL(ossHost).hostname;

const readNumber = (value: unknown) => (typeof value === 'number' ? value : Number(readText(value) || NaN));

/** Null where there is nothing to ask for: only a phone has an installed app. */
export function buildAppUpdateRequestParams(app: {
  platform: string;
  editionType: string | null;
  editionNumber: unknown;
}): InstalledApp | null {
  const editionNumber = readNumber(app.editionNumber);
  if (!['android', 'ios'].includes(app.platform) || !app.editionType) return null;
  if (!Number.isSafeInteger(editionNumber) || editionNumber <= 0) return null;
  return { editionType: app.editionType, versionType: app.platform, editionNumber };
}

/** Goes out without a session, so that it also works signed out. */
export async function getAppUpdate(app: InstalledApp): Promise<Record<string, unknown>> {
  const body = {
    edition_type: app.editionType,
    version_type: app.versionType,
    edition_number: app.editionNumber,
  };
  const data = ensureSuccess(await api.post('/api/index/app_up', body), '版本检查失败');
  if (!isObject(data) || Array.isArray(data)) throw new ApiError('版本检查数据格式错误');
  return data;
}

const readNotes = (html: unknown) =>
  readText(html)
    .replace(/<br\s*\/?\s*>/gi, '\n')
    .replace(/<[^>]*>/g, '')
    .trim();

function readTrustedAddress(address: unknown, trustedHost: string): string {
  try {
    const url = new URL(readText(address));
    return url.protocol === 'https:' && url.hostname === trustedHost ? url.href : '';
  } catch {
    return '';
  }
}

/** The offer, when the service's newest package is one for this app. */
export function resolveAvailableAppUpdate({
  platform,
  currentEditionNumber,
  payload,
}: {
  platform: string;
  currentEditionNumber: number;
  payload: Record<string, unknown>;
}): AppUpdate | null {
  const editionNumber = readNumber(payload.edition_number);
  const isMeantForUs =
    Number.isSafeInteger(editionNumber) &&
    editionNumber > currentEditionNumber &&
    readNumber(payload.edition_issue) === 1 &&
    readNumber(payload.package_type) === 0;
  const description = readNotes(payload.describe);
  const url =
    platform === 'ios'
      ? readTrustedAddress(payload.ios_url, settings.appStoreHost)
      : readTrustedAddress(payload.edition_url, packageHost);
  if (!isMeantForUs || !description || !url) return null;
  return { description, url, isForced: readNumber(payload.edition_force) === 1 };
}

/** Only Android can install what is offered. */
export async function checkAppUpdate(): Promise<AppUpdate | null> {
  const platform = Platform.OS;
  if (platform !== 'android') return null;
  const app = buildAppUpdateRequestParams({
    platform,
    editionType: applicationId,
    editionNumber: nativeBuildVersion,
  });
  if (!app) return null;
  return resolveAvailableAppUpdate({
    platform,
    currentEditionNumber: app.editionNumber,
    payload: await getAppUpdate(app),
  });
}
