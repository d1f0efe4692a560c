/** Of the built-in leaders, by handle. Made up, and in lower case, as the backend keeps wallets. */
export const LEADER_WALLETS = {
  north_ridge: '0xed2a5192e3af165c411c5ffa436c07dca21e4426',
  quiet_tide: '0x03e62e4f191fc8cb4c4f11f9b2d3837496fab40e',
  slow_ferry: '0x2088495e38effb80796250f602e6dc0a667e350b',
  long_road_to_harbour: '0x3231a483928ba9309a74b666c8c907ed9e6e6988',
  copperleaf: '0x905653cd4313618851bca8b702d93a418fe1eee0',
  evenkeel: '0x6b46d02765ee9344c2d4046314069e4d9c65bac2',
  dry_season: '0xf787943fb4f5f57b7df75ed541bdc5f8ecf9f99c',
} as const;
