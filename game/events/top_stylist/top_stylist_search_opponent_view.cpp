/*
 * Shows the search for rivals as a row of mirrors and reports whether they have come. Find ties
 * one mirror to each competitor, lets the dark ones run through figures and starts a ComeIn task
 * per rival. It then looks at the tasks once a frame and lights the mirror of whoever is there.
 * The first in the list has to be the player, as the search begins with the second. A rival who
 * fails, or too long a wait, ends it with false.
 */
#include "game/events/top_stylist/top_stylist_search_opponent_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/assets/module/asset_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/rival_clothes.h"
#include "game/events/top_stylist/top_stylist_rivals.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/no_internet_popup.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(TopStylistSearchCompetitor)
REGISTER_TYPE(TopStylistSearchOpponentView)

static constexpr const char* searching = "audio/sfx/ootd_look_oponent";

// ---- a mirror

void TopStylistSearchCompetitor::Init(Ref<TopStylistCompetitor> info, Color color) {
  info_ = std::move(info);
  light->color = color;
  if (info_->isPlayer) return Light();
  frame->sprite = darkFrame;
  bgGo->SetActive(true);
  iconParent->SetActive(false);
  nameText->SetText({});
}

// Takes the picture and the name as they are now, so for a rival they have to be set before Find()
// is called.
void TopStylistSearchCompetitor::Light() {
  frame->sprite = litFrame;
  bgGo->SetActive(false);
  iconParent->SetActive(true);
  opponentIcon->texture = info_->greeting;
  nameText->SetText(info_->name);
  isShown_ = true;
}

void TopStylistSearchCompetitor::Search() {
  if (!isShown_) StartRoutine(Wait());
}

// Everybody knows the clients: it might be one of them.
Routine TopStylistSearchCompetitor::Wait() {
  constexpr const char* figures[] = {"mila", "noor", "greta", "yuki", "amara", "chiara"};
  constexpr int count = int(std::size(figures));
  constexpr float each = 0.34f;
  const std::string text = GameMultilingualModule::GetLocalizationText("txt_TopStylist_General_Searching");
  // Runs until Find() stops it. The random start lets the mirrors differ in their dots, which go
  // from none to three: step 5 shows one.
  for (int step = GameRandom().Range(0, 4);; ++step) {
    // At least 1 is added, so the -1 of the beginning gives a valid index too; from 4, a step of 3
    // leads to 7 % 6 = 1.
    lastFigure_ = (lastFigure_ + GameRandom().Range(1, count)) % count;
    const std::string picture = Format("pictures/{0}_greets", figures[lastFigure_]);
    if (AssetManager::IsAssetPrepared(picture)) figure->Show(picture);
    nameText->SetText(text + std::string(std::size_t(step % 4), '.'));
    co_await Seconds(each);
  }
}

void TopStylistSearchCompetitor::Find() {
  // Wait has no end of its own and would write over the name. Stopping must come first, or Appear
  // would be stopped as well.
  StopAllRoutines();
  StartRoutine(Appear());
}

Routine TopStylistSearchCompetitor::Appear() {
  constexpr float flickers = 0.08f, comes = 0.35f;
  IVibrationService& hand = GameEntry::GetModule<VibrationModule>().GetVibrationService();
  hand.PlayPreset(VibrationPresetType::LightImpact);
  for (int i = 0; i < 2; ++i) {  // the lamps go on as old ones do
    frame->sprite = litFrame;
    co_await Seconds(flickers);
    frame->sprite = darkFrame;
    co_await Seconds(flickers);
  }
  // The flicker ends dark after four times 0.08, or 0.32 seconds, so the lit frame has to be set
  // once more.
  Light();
  iconParent->SetLocalScale({0.9f, 0.9f, 1});
  Tween::Scale(iconParent.Get(), 1, comes).Easing(Ease::BackOut);
  Tween::Scale(Owner(), 1.04f, 0.12f).BackAndForth(1);
  GameEntry::GetModule<GameSoundManager>().PlaySfx("audio/sfx/opponent_found");
  hand.PlayPreset(VibrationPresetType::Success);
}

// ---- all of them

void TopStylistSearchOpponentView::OnDestroyed() {
  // Find stops the looped sound when it succeeds; after a failure it goes on until the panel is
  // destroyed.
  GameEntry::GetModule<GameSoundManager>().StopSFX(searching);
  UIPanel::OnDestroyed();
}

Task<Ref<TopStylistSearchOpponentView>> TopStylistSearchOpponentView::Open() {
  return GameEntry::GetModule<UIManager>().OpenUI<TopStylistSearchOpponentView>(
      "ui/top_stylist/TopStylistSearchOpponentView");
}

// Each takes her time, so that they don't come at once.
static Task<bool> ComeIn(Ref<TopStylistCompetitor> rival) {
  const float least = float(GeneralDataMgr::GetInt("TopStylist_OpponentSearchTime_Min", 2)),
              most = float(GeneralDataMgr::GetInt("TopStylist_OpponentSearchTime_Max", 5));
  // Set before the loading, so that the loading counts: with 4 drawn, a rival who is loaded after
  // 3 seconds waits one more, and one loaded after 6 doesn't wait.
  const double soonest = FrameClock::Current().time + GameRandom().Range(least, most);
  constexpr int tries = 3;
  bool isHere = co_await TopStylistRivals::Come(rival);
  for (int i = 1; i < tries && !isHere && !rival->hasLeft; ++i) {
    co_await RivalClothes::TellOffline("txt_TopStylist_Connection_Lose_Title",
                                       "txt_TopStylist_Connection_Lose_Info");
    if (!rival->hasLeft) isHere = co_await TopStylistRivals::Come(rival);
  }
  co_await Until([soonest] { return FrameClock::Current().time >= soonest; });
  co_return isHere;
}

Task<bool> TopStylistSearchOpponentView::Find(TopStylists all) {
  constexpr float toLook = 1, patience = 30;
  // Becomes null when the panel is destroyed, so it tells after a wait whether the members can
  // still be used.
  const Ref<TopStylistSearchOpponentView> self = this;
  for (std::size_t i = 0; i < all.size(); ++i) {
    SceneObject* place = competitorParent->Find(competitorSubParentPrefix + std::to_string(i + 1));
    if (!place) co_return false;
    mirrors_.push_back(place->GetInChildren<TopStylistSearchCompetitor>(true));
    mirrors_.back()->Init(all[i], lights[i % lights.size()]);
  }
  if (all.size() < 2) co_return false;
  co_await Until([&] { return !self || isShowEnd(); });
  if (!self) co_return false;
  GameEntry::GetModule<GameSoundManager>().PlaySound(searching, SoundType::SFX, true);
  std::vector<Task<bool>> coming;
  for (std::size_t i = 1; i < all.size(); ++i) {
    mirrors_[i]->Search();
    coming.push_back(ComeIn(all[i]));
  }
  double end = FrameClock::Current().time + patience;
  std::vector<bool> isFound(coming.size());
  for (std::size_t found = 0; found < coming.size();) {
    co_await Frames(1);
    // While the notice is open the end moves on, so she has the full 30 seconds again once it is
    // closed.
    if (GameEntry::GetModule<UIManager>().GetUI(NoInternetPopup::UIPath))
      end = FrameClock::Current().time + patience;  // she reads that they can't come
    if (!self || FrameClock::Current().time > end) co_return false;
    for (std::size_t i = 0; i < coming.size(); ++i) {
      if (isFound[i] || !coming[i].IsDone()) continue;
      if (!coming[i].Result()) co_return false;
      isFound[i] = true;
      ++found;
      // The tasks leave out the player, so task 0 belongs to mirror 1.
      mirrors_[i + 1]->Find();
    }
  }
  GameEntry::GetModule<GameSoundManager>().StopSFX(searching);
  // The last mirror needs 0.32 seconds to flicker and 0.35 to grow, which leaves about 0.7 of the
  // 1.4 to look at it.
  co_await Seconds(toLook + 0.4f);
  co_return true;
}
