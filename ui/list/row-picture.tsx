import { Image, type ImageProps } from 'expo-image';

type RowPictureProps = Omit<ImageProps, 'source' | 'recyclingKey'> & { source?: string };

/** A picture in the row of a list, which reuses its rows: while it loads, the one before must not show. */
export const RowPicture = ({ source, ...rest }: RowPictureProps) => (
  <Image accessibilityLabel="" source={source} recyclingKey={source} contentFit="cover" transition={120} {...rest} />
);
