/*
 * Builds the track of levels, runs its tape up to the present points and hands out waiting
 * rewards. Opening the panel calls ShowLevels, which fills the list and starts the animation; a
 * tap on a row's claim button goes through onClaim to the panel's Claim. Rows are drawn from
 * points_, the total the track shows at that moment, not from the real one, so a row that is set
 * up during the animation agrees with its neighbours.
 */
#include "game/missions/level/stylist_xp_panel.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewards/gift_box_popup.h"
#include "game/common/rewards/stylist_xp_reward_panel.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/level/level_row.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(LevelList)
REGISTER_TYPE(StylistXpPanel)

constexpr int levelsAhead = 1000;  // there is no last one: nobody scrolls that far

static std::string LevelName(int level) {
  return GameMultilingualModule::GetLocalizationText("txt_Level_Name", level);
}

// The portrait, points_ and levels_ must be ready before InitUI, because InitItemView draws rows
// from them. The animation comes last, since it works on the rows then in sight.
void LevelList::ShowLevels() {
  if (Home::Player()) portrait_ = DrawPortrait(*Home::Player(), {.middle = 1.43f, .half = 0.2f});
  levels_.clear();
  points_ = GameEntry::GetModule<StylistXpControl>().TrackXp();
  const int level = GameEntry::GetModule<StylistXpControl>().Level();
  for (int i = level + levelsAhead; i >= 1; --i) levels_.emplace_back().level = i;
  InitUI();
  const int waiting = GameEntry::GetModule<StylistXpControl>().WaitingLevel();
  // Levels run downwards to 1, so level n lies at index size - n. At level 5 with nothing waiting
  // there are 1005 entries: level 5 is at 1000, and the jump goes to 996, which is level 9. A
  // waiting level takes precedence over the present one.
  _mLoopListView->JumpTo(std::max(0, int(levels_.size()) - (waiting ? waiting : level) - 4));
  FillTrack(points_);
}

// Up to what she has earned since she looked the last time. Each level on the way lights up.
void LevelList::FillTrack(int from) {
  constexpr float waitSeconds = 0.5f, seconds = 1.3f;
  const int to = GameEntry::GetModule<StylistXpControl>().GetXP();
  if (from >= to) return;
  // Marked when the animation is set up, not when it ends. Both ends of the run are already held
  // in from and to, so the mark cannot disturb it.
  GameEntry::GetModule<StylistXpControl>().MarkTrackShown();
  Tween::Value(Owner(), float(from), float(to), seconds,
               [this](float points) {
                 // The exchange yields the points of the previous step while storing the new ones.
                 // One step may cross several levels: from 3 to 5, both rows 4 and 5 light up
                 // below.
                 const int before = StylistLevels::LevelAt(std::exchange(points_, int(points))),
                           level = StylistLevels::LevelAt(points_);
                 if (level > before) {
                   UISound::PlaySfx("audio/sfx/points");
                   // Crossing a level changes how cards look, not just the tape, so the rows are
                   // refreshed before they light up. Between crossings Fill is enough.
                   _mLoopListView->RefreshAll();
                 }
                 for (const int index : _mLoopListView->ShownIndexes()) {
                   LevelRow& row = *_mLoopListView->Shown(index)->Get<LevelRow>();
                   row.Fill(points_);
                   if (levels_[index].level > before && levels_[index].level <= level) row.LightUp();
                 }
               })
      .Delay(waitSeconds)
      .Easing(Ease::SineOut);
}

void LevelList::InitItemView(SceneObject& view, const LevelData& data, int) {
  LevelRow& row = *view.Get<LevelRow>();
  row.Show(data.level, points_, portrait_);
  // The same view can be set up again for another level. Without this, a tap would also claim the
  // level it showed before.
  row.claim->onClick.RemoveAll(this);
  row.claim->onClick.Add(
      this, [this, level = data.level, reward = row.reward] { onClaim(level, reward->Owner()->Position()); });
}

void StylistXpPanel::OnCreated() {
  closeButton->onClick.Add<&StylistXpPanel::ClosePanel>(this);
  // The list does not wait for the claim; the task runs on by itself.
  list->onClaim = [this](int level, Vector3 from) { Claim(level, from).Forget(); };
}

void StylistXpPanel::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  list->ShowLevels();
  FTUETrigger::Dispatch(EFtueTriggerType::StylistXpUIOpen);
}

bool StylistXpPanel::OnBackButtonPress() {
  ClosePanel();
  return true;
}

// It has done its work when nothing else waits.
Task<> StylistXpPanel::Claim(int level, Vector3 from) {
  // Kept for the test at the end: the panel may be gone by the time the gift box and the reward
  // panel have finished.
  const Ref<StylistXpPanel> self = this;
  const Ref<GameReward> reward = GameEntry::GetModule<StylistXpControl>().ClaimReward(level);
  // Nothing was handed out, so no box opens and no trigger is sent.
  if (!reward) co_return;
  // Refreshed before the box opens, so that the row behind it already shows the reward as taken.
  list->_mLoopListView->RefreshAll();
  co_await GiftBoxPopup::Open(GiftBoxPopup::PathOf(reward->RewardId()), from);
  if (reward->GetCategory() == PropCategory::ProgressShop) {  // a trail of presents lay in it
    HomePopups::SetShown("Progressive_Offer_InActive", false);
    co_await HomePopups::RunOne("Progressive_Offer_InActive", SingleShowMode::Force);
  } else {
    // Only a gift pack brings its description along as a subtitle; other rewards leave it empty.
    const std::string story = reward->IsGiftPack() ? reward->Desc() : "";
    co_await StylistXpRewardPanel::Present({reward}, {.title = LevelName(level), .subTitle = story});
  }
  FTUETrigger::Dispatch(EFtueTriggerType::StylistRewardClaimed);
  if (self && GameEntry::GetModule<StylistXpControl>().WaitingLevel() == 0) ClosePanel();
}
