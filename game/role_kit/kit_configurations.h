// What the test scenes can put on: the settings "rolekit/configurations". The build makes them from the wardrobe.
#pragma once
#include <string>
#include <vector>

#include "game/characters/config/dress_cover.h"
#include "game/role_kit/morph_mixer.h"

struct SkeletonConfiguration {
  std::string id;
  std::string asset;   // the model with the bones and the skin
  std::string person;  // whose head and colours she has
  RECORD(id, asset, person)
};

struct ClothConfiguration {
  std::string id;
  std::string asset;  // its model; none for what belongs to the skeleton itself
  std::string category;
  DressCoverConfig coverMasks;
  RECORD(id, asset, category, coverMasks)
};

struct MorphConfiguration {
  std::string id;
  std::string animStateName;  // in the layer of the morphs
  float full = 0;             // the shape in which body and clothes are made
  std::vector<MorphMixTransformInfo> mix;
  RECORD(id, animStateName, full, mix)
};

struct KitConfigurations {
  std::vector<SkeletonConfiguration> skeletons;
  std::vector<ClothConfiguration> clothes;
  std::string animLayerName = "Morph Layer";
  std::vector<MorphConfiguration> morphs;
  RECORD(skeletons, clothes, animLayerName, morphs)

  // The first of that id, or null.
  const SkeletonConfiguration* FindSkeleton(std::string_view id) const;
  const ClothConfiguration* FindCloth(std::string_view id) const;
  const MorphConfiguration* FindMorph(std::string_view id) const;
};
