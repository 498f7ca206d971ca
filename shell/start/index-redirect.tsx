import { type Href, useIsFocused, useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { openRoute } from '@/ui/page/open-route';

import { HOME, type StartLink, findFirstRoute } from './first-route';
import { type SplashAd, loadStartupAd } from './splash-ad';
import { StartupSplashAd } from './startup-splash-ad';
import { StartupVisual } from './startup-visual';

/** The address "/": mounted once the consent question is answered, it leads on to where the user belongs. */
export function IndexRedirect() {
  const router = useRouter();
  const { daren_id, code, state } = useLocalSearchParams() as StartLink;
  const [route, setRoute] = useState<Href | null>(null);
  const [tapped, setTapped] = useState<Href>();
  const [ad, setAd] = useState<SplashAd | null | 'loading'>('loading');

  useEffect(() => {
    let current = true;
    void findFirstRoute({ daren_id, code, state }).then((found) => current && setRoute(found));
    return () => {
      current = false;
    };
  }, [daren_id, code, state]);

  useEffect(() => {
    let current = true;
    void loadStartupAd().then((found) => current && setAd(found));
    return () => {
      current = false;
    };
  }, []);

  // A link may have laid a screen over this one, which is then led on at the return.
  const isOnShow = useIsFocused();
  const next = ad === null && isOnShow ? route : null;
  useEffect(() => {
    if (next === HOME) router.dismissTo(next);
    else if (next) router.replace(next);
    if (next && tapped) openRoute(tapped);
  }, [next, tapped, router]);

  function leaveAd(target?: Href) {
    setTapped(target);
    setAd(null);
  }

  if (route && ad && ad !== 'loading') return <StartupSplashAd ad={ad} onFinish={leaveAd} />;
  return <StartupVisual />;
}
