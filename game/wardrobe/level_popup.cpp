/*
 * Fills a panel with the wardrobe's current level and the points gathered towards the next one, as
 * text and as a bar. All three buttons and the back button lead to the same ClosePanel.
 */
#include "game/wardrobe/level_popup.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/wardrobe/wardrobe_level.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(StarUpExpPopup)

void StarUpExpPopup::OnCreated() {
  for (const Ref<QzButton>& button : {m_ButtonClose, m_ButtonOk, dim})
    button->onClick.Add<&StarUpExpPopup::ClosePanel>(this);
}

void StarUpExpPopup::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  const int level = WardrobeLevel::Current(), exp = WardrobeLevel::Exp();
  title->SetText(GameMultilingualModule::GetLocalizationText("txt_Wardrobe_Level", level));
  const LevelExpConfig* config = WardrobeLevel::Config(level);
  // Without a row for this level only the title is set, and text and bar keep what they had.
  // Otherwise 30 points of 100 read "30/100".
  if (!config) return;
  m_ProgressText->SetText(Format("{0}/{1}", exp, config->needExp));
  bar->SetValue(config->ShareOf(exp));
}

bool StarUpExpPopup::OnBackButtonPress() {
  ClosePanel();
  return true;
}
