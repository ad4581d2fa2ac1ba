/*
 * Fills in the rarity and star parts of a card and decides which of them are seen. The setters for
 * visibility each store one flag and call Refresh, which works out every part from all flags
 * together, so their order doesn't matter. Parts that a card doesn't have are skipped.
 */
#include "game/items/views/dress_rarity_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/items/views/dressup_ui_asset.h"

REGISTER_TYPE(DressRarityFrameConfig::FrameConfig)
REGISTER_TYPE(DressRarityFrameConfig)
REGISTER_TYPE(DressRarityView)

SpriteName DressRarityFrameConfig::GetFrameSprite(DressRarity rarity) const {
  // The first entry wins if a rarity is listed twice.
  for (const FrameConfig& config : frameConfigs)
    if (config.rarity == rarity) return config.frameSprite;
  return {};
}

template <class T>
static void Show(const Ref<T>& part, bool isShown) {
  if (part) part->Owner()->SetActive(isShown);
}

void DressRarityView::Refresh() {
  // Read anew at each Refresh; when the star step opens later, the stars appear with the next
  // Refresh.
  const bool hasStars = m_ForceShow || NewFTUESaveData::IsOpen(EFtueStageType::Item_StarDisplay);
  Show(m_ImageRarity, isActive_ && isStarActive_ && hasStars);
  Show(m_TextStar, isActive_ && isStarActive_ && hasStars);
  Show(m_ImageRarityLine, isActive_ && isLineActive_);
  Show(m_RarityDesBackground, isActive_ && isLineActive_);
  Show(m_RarityDesText, isActive_ && isLineActive_);
}

void DressRarityView::SetRarity(DressRarity rarity) {
  // The pictures keep their last rarity here. A later call with another rarity changes them but
  // doesn't make them visible again.
  if (rarity == DressRarity::None) return SetActive(false);
  if (m_ImageRarity) {
    m_ImageRarity->sprite = DressupUIAsset::GetRaritySprite(rarity);
    // The size comes from the sprite, so this has to follow its assignment.
    m_ImageRarity->SetNativeSize();
  }
  if (m_ImageRarityLine && frameConfig) m_ImageRarityLine->sprite = frameConfig->GetFrameSprite(rarity);
  if (m_RarityDesBackground) m_RarityDesBackground->color = GetDesColor(rarity);
  if (m_RarityDesText) m_RarityDesText->SetText(GetDesName(rarity));
}

void DressRarityView::SetStar(int star) {
  if (m_TextStar) m_TextStar->SetText(std::to_string(star));
}

void DressRarityView::SetActive(bool isActive) {
  isActive_ = isActive;
  Refresh();
}

void DressRarityView::SetStarActive(bool isActive) {
  isStarActive_ = isActive;
  Refresh();
}

void DressRarityView::SetLineActive(bool isActive) {
  isLineActive_ = isActive;
  Refresh();
}
