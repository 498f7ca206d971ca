// A browser loads a route's code when it is opened, in front of an empty window; only what several routes share
// comes with the page itself. So what every start needs is shared with this one, which nobody waits for.
import './_layout';
import './index';
import './login/index';
import './(tabs)/_layout';
import './(tabs)/home/_layout';
import './(tabs)/home/index';

export { UnknownAddress as default } from '@/shell/unknown-address';
