// What some clothes bring along, as the tailor writes it down from the words in their lines and the game reads it.
#pragma once
#include <string>
#include <vector>

#include "engine/base/record.h"

// A model that hangs below a bone while the piece is worn.
struct AttachmentUnderBoneConfiguration {
  std::string ClothId, BoneName, PrefabPath;
  bool IsWing = false;  // hidden together with the ornament of its piece
  RECORD(ClothId, BoneName, PrefabPath, IsWing)
};

struct ClothTarget {
  std::string clothMatch;  // a regular expression, found anywhere in the id of another piece
  float tuningValue = 0;   // metres
  RECORD(clothMatch, tuningValue)
};

// How much further than usual a piece keeps from what it lies on and swings against. The first worn one that has a target decides.
struct ClothTuningConfiguration {
  std::string ClothId;
  std::vector<ClothTarget> clothTargets;
  RECORD(ClothId, clothTargets)
};

struct ExtraConfigs {
  std::vector<AttachmentUnderBoneConfiguration> attachments;
  std::vector<ClothTuningConfiguration> tunings;
  RECORD(attachments, tunings)
};
