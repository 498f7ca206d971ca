// A browser loads a route's code when it is opened, in front of an empty window; only what several routes share
// comes with the page itself. So what every start needs is shared with this one, which nobody waits for: the first
// screens, and all layouts, which the router reads before it draws what lies in them.
import './index';
import './login/index';
import './(tabs)/home/index';

export { UnknownAddress as default } from '@/shell/unknown-address';

require.context('.', true, /_layout\.tsx$/, 'sync');
