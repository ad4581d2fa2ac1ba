// How good a score is, beside the one that the mission asks for.
#pragma once
#include <string>

#include "engine/base/enumeration.h"

ENUM(ScoreRate, int, None = 0, S = 1, A = 2, B = 3, C = 4)

struct ScoreRateConfig {
  ScoreRate scoreRate;
  float rateCoefficient;  // reached with this many times the required score
  float progress;         // where the bar then stands
};

struct ScoreUtil {
  static constexpr ScoreRateConfig ScoreRateConfigs[] = {
      {ScoreRate::S, 2.5f, 1.0f},  {ScoreRate::S, 2.0f, 0.925f}, {ScoreRate::A, 1.5f, 0.782f},
      {ScoreRate::B, 1.2f, 0.64f}, {ScoreRate::C, 1.0f, 0.5f},   {ScoreRate::None, 0, 0}};

  static ScoreRate GetScoreRate(int totalScore, int requireScore);
  static std::string GetScoreDes(int star);  // words for one, two and three stars
};
