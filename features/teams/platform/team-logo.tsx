import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';

import { getApiBaseUrl } from '@/core/api/environment';
import { resolveSafeRichTextImageUrl } from '@/ui/media/media-source';
import { Picture } from '@/ui/media/picture';

import { TEAM_LOGO_COLORS, TEAM_LOGO_ICONS } from './tables';

const NAVY = '#1D2452';

/** The address to load a team's or a player's picture from; empty where there is none to trust. */
export const resolveTeamPicture = (uri: string) => resolveSafeRichTextImageUrl(uri, `${getApiBaseUrl()}/`);

type TeamLogoProps = {
  uri: string;
  /** A team's or a user's id: who has no picture always gets the same plate. */
  seed?: number;
  size?: number;
  circular?: boolean;
  square?: boolean;
};

export function TeamLogo({ uri, seed = 0, size = 64, circular, square }: TeamLogoProps) {
  const plate = Math.trunc(Math.abs(seed) || 0) % TEAM_LOGO_ICONS.length;
  return (
    <Picture
      source={resolveTeamPicture(uri)}
      standIn={<MaterialCommunityIcons name={TEAM_LOGO_ICONS[plate]} size={Math.round(size * 0.46)} color="#FFFFFF" />}
      style={{
        width: size,
        height: size,
        borderRadius: circular ? size / 2 : Math.round(size * (square ? 0.14 : 0.28)),
        backgroundColor: square ? NAVY : TEAM_LOGO_COLORS[plate],
      }}
    />
  );
}

export const CompactTeamLogo = (logo: Pick<TeamLogoProps, 'uri' | 'seed'>) => <TeamLogo {...logo} square size={52} />;
