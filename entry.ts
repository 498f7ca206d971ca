import 'expo-router/entry';
// A browser gets with the page only what this file imports; all else comes with the routes that need it. Every start
// needs these screens (the home tab lies beneath the login) and all layouts, which the router reads before it draws.
import './app/index';
import './app/login/index';
import './app/(tabs)/home/index';

require.context('./app', true, /_layout\.tsx$/, 'sync');
