import { defaultServiceOrigin } from '@/core/platform/service-origin';
import { SITE_ENV_NAMES, checkOrigin, settings } from '@/core/settings';

type SiteEnv = (typeof SITE_ENV_NAMES)[number];
type Site = { host: string; webSocket: string; ossHost: string };

function site(apiOrigin: string): Site {
  // Whoever could open the page can reach the service that served it, under whatever name.
  const host = apiOrigin ? checkOrigin('API origin', apiOrigin) : defaultServiceOrigin;
  return {
    host,
    webSocket: `${host.replace(/^http/, 'ws')}/ws/v2`,
    ossHost: settings.fileOrigin ? checkOrigin('File origin', settings.fileOrigin) : host,
  };
}

export const siteConfig: Record<SiteEnv, Site> = {
  prod: site(settings.prodApiOrigin),
  dev: site(settings.devApiOrigin),
};

export const SITE_ENV = settings.siteEnv.trim() || 'prod';

/** A name that nobody knows must never reach the live service. */
const active = siteConfig[SITE_ENV as SiteEnv] ?? siteConfig.dev;

export const { host, webSocket, ossHost } = active;

export const getApiBaseUrl = () => host;

console.log(`当前环境：${SITE_ENV}`);
