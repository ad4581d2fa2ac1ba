// HomeBanner: whether a banner lies over the home just now. Tips wait until it has gone.
#pragma once

struct HomeBanner {
  static inline bool isShown = false;
};
