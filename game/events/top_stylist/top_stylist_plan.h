// What is drawn before a round is judged: the place that she is meant to get, and whether she has time for the bubbles.
#pragma once

struct TopStylistWinRateConfig;

struct TopStylistPlan {
  // From 0. Her rivals are dressed for it; no promise, since she may have dressed carelessly.
  static int DrawPlace(int round, int competitors, const TopStylistWinRateConfig& rates);
  // In her first battle she comes first, second and first.
  static int PlaceFor(int round, int competitors, const TopStylistWinRateConfig& rates, bool isDressed);
  static float MiniGameSeconds(float secondsLeft);  // 0: none; the sooner she was ready, the longer
};
