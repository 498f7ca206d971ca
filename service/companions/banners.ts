const titles = ['城市赛报名开启', '周末水友赛', '电竞师招募中', '签到领钻石'];

export const banners = titles.map((title, index) => ({
  id: index + 1,
  image: `/pictures/banner/${index + 1}.svg?title=${encodeURIComponent(title)}`,
}));
