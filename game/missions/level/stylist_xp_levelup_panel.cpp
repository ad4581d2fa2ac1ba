/*
 * Announces the level just reached, with a portrait of the player and one of four texts. The
 * button and the back key both end in Leave, which closes the panel only once isShowEnd holds, so
 * an early tap has no effect.
 */
#include "game/missions/level/stylist_xp_levelup_panel.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/services/vibration_module.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(StylistXpLevelupPanel)

void StylistXpLevelupPanel::OnCreated() { _claimButton->onClick.Add<&StylistXpLevelupPanel::Leave>(this); }

void StylistXpLevelupPanel::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  popupResult = "claim";
  constexpr int sentences = 4;  // in turn: many levels come within her first hour
  const int level = GameEntry::GetModule<StylistXpControl>().Level();
  textLevel->SetText(std::to_string(level));
  // The remainder runs from 0 to 3 and the keys from 1 to 4: level 4 takes text 1, level 5 text 2,
  // level 7 text 4, level 8 text 1 again.
  words->SetText(
      GameMultilingualModule::GetLocalizationText(Format("txt_Level_Present_{0}", level % sentences + 1)));
  // Without a player in the home there is nobody to draw, so the picture is hidden and the
  // portrait skipped.
  herself->Owner()->SetActive(Home::Player() != nullptr);
  if (Home::Player())
    herself->texture =
        DrawPortrait(*Home::Player(), {.middle = 1.26f, .half = 0.42f, .width = 640, .height = 640});
  FTUETrigger::Dispatch(EFtueTriggerType::LevelUp);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Success);
}

void StylistXpLevelupPanel::Leave() {
  if (isShowEnd()) ClosePanel();
}

bool StylistXpLevelupPanel::OnBackButtonPress() {
  Leave();
  return true;
}
