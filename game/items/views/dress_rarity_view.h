// DressRarityView: how rare a piece is and how many stars it has, on its card. A card leaves out what it has
// no room for.
#pragma once
#include <vector>

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/items/catalogue/dress_rarity.h"

class DressRarityFrameConfig : public Component {  // the card's frame for each rarity
 public:
  struct FrameConfig {
    DressRarity rarity = DressRarity::None;
    SpriteName frameSprite;
    RECORD(rarity, frameSprite)
  };
  std::vector<FrameConfig> frameConfigs;
  SpriteName GetFrameSprite(DressRarity rarity) const;  // none for a rarity that is not listed
  COMPONENT(Component, frameConfigs)
};

class DressRarityView : public Component {
 public:
  Ref<Image> m_ImageRarity;      // shown with the stars
  Ref<Image> m_ImageRarityLine;  // the frame
  Ref<Text> m_TextStar;
  Ref<Image> m_RarityDesBackground;  // of the rarity's name
  Ref<Text> m_RarityDesText;
  Ref<DressRarityFrameConfig> frameConfig;
  bool m_ForceShow = false;  // stars also while they are not yet part of the player's game
  COMPONENT(Component, m_ImageRarity, m_ImageRarityLine, m_TextStar, m_RarityDesBackground, m_RarityDesText,
            frameConfig, m_ForceShow)

  void SetRarity(DressRarity rarity);  // None hides all, until SetActive shows it again
  void SetStar(int star);
  void SetActive(bool isActive);
  void SetStarActive(bool isActive);
  void SetLineActive(bool isActive);  // the frame and the rarity's name

 protected:
  void OnCreated() override { Refresh(); }

 private:
  void Refresh();
  bool isActive_ = true, isStarActive_ = true, isLineActive_ = true;
};
