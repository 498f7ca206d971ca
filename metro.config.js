const { getDefaultConfig } = require('expo/metro-config');

/** A build for the browser gets only the icons in use; live reload and phones keep the whole sets. */
module.exports = async () => {
  const config = getDefaultConfig(__dirname);
  // The QR decoder of a browser is served like a picture.
  config.resolver.assetExts.push('wasm');
  if (process.env.NODE_ENV !== 'production') return config;

  const { cutIcons } = await import('./scripts/cut-icons.mjs');
  const standIns = await cutIcons(__dirname);
  config.resolver.resolveRequest = (context, name, platform) => {
    const found = context.resolveRequest(context, name, platform);
    const cut = platform === 'web' && standIns.get(found.filePath ?? found.filePaths?.[0]);
    return cut ? context.resolveRequest(context, cut, platform) : found;
  };
  return config;
};
