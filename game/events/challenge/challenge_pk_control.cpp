/*
 * Runs one battle between her look and a rival's as a chain of awaited steps. Open shows the panel
 * with the search already going; Play then fixes both scores in Judge, finds and dresses the
 * rival, brings both women on, counts the points and crowns the better look. The steps share
 * score_, rival_, opponent_ and the two faces, so they have to run in that order. The panel may be
 * closed during a wait, so whatever still uses its members afterwards first checks its own Ref and
 * IsGone.
 */
#include "game/events/challenge/challenge_pk_control.h"

#include "engine/base/clock.h"
#include "engine/base/math.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "game/characters/role/role_factory.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/guides.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/random_tool.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/challenge/challenge_analytics.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_pk_score_view.h"
#include "game/events/challenge/challenge_pk_search_view.h"
#include "game/events/challenge/challenge_pk_win_view.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/rival_clothes.h"
#include "game/items/scoring/score_manager.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengePKControl)

static std::shared_ptr<const Texture> FaceOf(const Role& role) {
  return DrawPortrait(role, {.middle = 1.4f, .half = 0.25f, .turn = 0, .width = 320, .height = 320});
}

// All that is needed of day is read before the first wait, as it comes by reference. The panel
// keeps a Ref to the player but doesn't delete her; the rival's role is the one it has to clear
// away.
Task<Ref<ChallengePKControl>> ChallengePKControl::Open(Ref<Role> player, const ChallengeMission& day) {
  const std::string rival = day.Rival();
  const Ref<ChallengePKControl> battle =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ChallengePKControl>("ui/ChallengePKView");
  if (!battle) co_return nullptr;
  battle->player_ = player;
  battle->playerFace_ = FaceOf(*player);
  battle->playerName_ = GameEntry::GetModule<StorageManager>().StorageData().playerData->ShownName();
  battle->rivalName_ = rival;
  battle->m_SearchRoot->Begin(battle->playerFace_);
  co_return battle;
}

void ChallengePKControl::OnCreated() {
  // Remembered before FindRival moves the adviser's root to the client's place. Without a stage it
  // stays empty, and OnDestroyed puts nothing back.
  if (Stage* stage = Stage::Current()) adviserPlace_ = stage->adviserRoot->LocalPosition();
  m_ScoreRoot->Owner()->SetActive(false);
  m_WinRoot->Owner()->SetActive(false);
  m_SkipBtn->Owner()->SetActive(false);
  m_SkipBtn->onClick.Add(this, [this] {
    isSkipped_ = true;
    m_SkipBtn->Owner()->SetActive(false);
  });
}

void ChallengePKControl::OnDestroyed() {
  // The ground hangs under the stage, not under this panel, so it wouldn't go with it.
  if (ground_) ground_->Owner()->Destroy();
  if (Stage* stage = Stage::Current()) {
    if (adviserPlace_) stage->adviserRoot->SetLocalPosition(*adviserPlace_);
    // The adviser's place is emptied before the rival is deleted below, so that the stage isn't
    // left with a role that has gone.
    stage->Enter(Stage::Adviser, nullptr);
    stage->Show(Stage::Adviser, false);
  }
  RoleFactory::Delete(opponent_);
  UIPanel::OnDestroyed();
}

Task<BattleScores> ChallengePKControl::Play(std::vector<std::string> dressIds, const ChallengeMission& day) {
  const Ref<ChallengePKControl> self = this;
  // Copied, because day isn't touched after the first wait: the analytics that follow the search
  // ask the manager again for the current day.
  const std::string battle = day.NextBattle().id;
  ChallengeAnalytics::SendJoin(day);
  Judge(dressIds, day);
  // Taken before any wait, so the caller gets the full result even when the panel is closed
  // halfway.
  const BattleScores scores{score_.totalScore, rival_.score.totalScore};
  co_await FindRival(battle);
  if (!self || IsGone()) co_return scores;
  if (const ChallengeMission* current = GameEntry::GetModule<ChallengeManager>().Current())
    ChallengeAnalytics::SendLeave(*current);
  co_await ComeIn();
  if (self && !IsGone()) co_await Count();
  if (self && !IsGone()) co_await ShowWinner();
  co_return scores;
}

// Both looks are worth something before anybody sees it.
void ChallengePKControl::Judge(const std::vector<std::string>& dressIds, const ChallengeMission& day) {
  const BattleConfig& battle = day.NextBattle();
  const bool isWin = day.Outcome().isWin;
  score_ = GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower(dressIds, battle.BonusTags());
  // Points go into the Bonus entry and the total alike, so the parts keep adding up. Less than one
  // point makes no entry, and so no empty Bonus round in Count.
  const auto add = [this](int points) {
    if (points < 1) return;
    score_.Entry(ScoreCategoryType::Bonus).score += points;
    score_.totalScore += points;
  };
  // A floor for her score: at 500 against 420 it adds 80 points, while -1 against 420 gives a
  // negative difference, which add ignores.
  add(debugScore - score_.totalScore);
  // The rival is dressed against her score as it stands here, so this has to come before the
  // modifier below raises it.
  rival_ = ChallengeRival::Dress(day.Config(), battle, score_.totalScore, isWin, dressIds, day.RivalsWore());
  if (ChallengeMission* current = GameEntry::GetModule<ChallengeManager>().Current())
    current->RememberRival(rival_.dressIds);
  // Only a rival who is already behind brings her these points, so they widen a lead and never
  // turn the result. playTimes + 1 counts the battle being played. With a modifier of 0.1, 1000
  // points against 950 become 1100.
  if (rival_.score.totalScore < score_.totalScore)
    add(RoundToInt(ChallengeTables::Get().ModifierOf(day.Data().playTimes + 1) * float(score_.totalScore)));
}

Task<> ChallengePKControl::FindRival(std::string battle) {
  const Ref<ChallengePKControl> self = this;
  std::vector<std::string> worn = co_await RivalClothes::Fetch(rival_.dressIds, battle);
  if (!self || IsGone()) co_return;
  const Ref<Role> found = co_await RoleFactory::Create(RivalClothes::Person(), worn, MorphyType::Normal);
  // She isn't in opponent_ yet, so OnDestroyed couldn't find her, and she has to be deleted here.
  if (!self || IsGone()) co_return RoleFactory::Delete(found);
  opponent_ = found;
  if (found) {
    Stage& stage = *Stage::Current();
    stage.Show(Stage::Adviser, true);
    stage.adviserRoot->SetLocalPosition(stage.clientRoot->LocalPosition());  // with her shadow
    stage.Enter(Stage::Adviser, found);
    found->Play("OOTD_standby", 0);
    constexpr float untilHairRests = 1;
    co_await Seconds(untilHairRests);
    if (!self || IsGone() || !found) co_return;
    rivalFace_ = FaceOf(*found);
  }
  // The leafing goes on until it gets a face, so null would keep it turning forever. If no rival
  // could be made, the player's own face takes that place and the battle goes on with one woman on
  // the stage.
  co_await m_SearchRoot->Find(rivalFace_ ? rivalFace_ : playerFace_);
}

// The rival comes from the side, and stops beside her.
Task<> ChallengePKControl::ComeIn() {
  constexpr float outside = 1.3f, comes = 0.6f, fades = 0.3f;
  const Ref<ChallengePKControl> self = this;
  Stage& stage = *Stage::Current();
  ground_ = ChallengePKBgCanvasView::Create();
  stage.Look("challenge", true);
  stage.Uncover();
  // Both stand at the height of the client's root. With the default fields she is put at x 0.3,
  // turned by -10 degrees; the rival starts at -1.3, turned by 10, and slides to -0.3.
  const float floor = stage.clientRoot->Position().y;
  player_->Owner()->SetPosition({apart, floor, 0});
  player_->Owner()->SetRotation(Quaternion::Euler({0, -turned, 0}));
  player_->Play("OOTD_standby", 0);
  if (opponent_) {
    opponent_->Owner()->SetPosition({-outside, floor, 0});
    opponent_->Owner()->SetRotation(Quaternion::Euler({0, turned, 0}));
    Tween::Move(opponent_->Owner(), {-apart, floor, 0}, comes).Easing(Ease::CubicOut);
  }
  // The callback holds the root object and not the panel. The fade takes 0.3 seconds and so ends
  // within the 0.6 that this step waits.
  Tween::Fade(m_SearchRoot->Owner(), 0, fades).OnDone([root = Ref<SceneObject>(m_SearchRoot->Owner())] {
    root->SetActive(false);
  });
  co_await Seconds(comes);
}

// Groups of pieces, from top to toe; the bonus comes last.
static std::vector<std::vector<ScoreCategoryType>> GroupsOf(const MissionScore& one,
                                                            const MissionScore& other) {
  using enum ScoreCategoryType;
  std::vector<std::vector<ScoreCategoryType>> groups{
      {Dress, Hair_Makeup, Accessories, Coat, Shirt}, {Bottom, Shoes}, {Bonus}};
  // A part stays if either look has it, so both sides count in the same rounds. If neither has
  // Coat, Shirt or Bonus but both have Shoes, the first group shrinks to three parts at most and
  // the last one goes.
  for (auto& group : groups)
    std::erase_if(group, [&](ScoreCategoryType part) { return !one.Find(part) && !other.Find(part); });
  std::erase_if(groups, [](const auto& group) { return group.empty(); });
  return groups;
}

namespace {

// Each pose once. Of two who stand beside each other only one spreads her arms.
class DuelPoses {
 public:
  // Each call takes one or two narrow poses. GroupsOf gives three groups at most, so the six
  // narrow ones just last; a fourth group would need a longer list, because Take expects one that
  // isn't empty.
  std::pair<int, int> Next() {
    const bool isOneWide = GameRandom().Range(0, 3) > 0;
    int first = Take(isOneWide ? wide_ : narrow_), second = Take(narrow_);
    if (GameRandom().Range(0, 2) == 0) std::swap(first, second);
    return {first, second};
  }

 private:
  static int Take(std::vector<int>& poses) {
    const int pose = poses.back();
    poses.pop_back();
    return pose;
  }
  std::vector<int> wide_ = ListUtil::RandomSortList(std::vector{2, 5, 8, 11, 12}),
                   narrow_ = ListUtil::RandomSortList(std::vector{1, 3, 4, 6, 9, 10});
};

}  // namespace

Task<> ChallengePKControl::Count() {
  constexpr float begins = 1, toPose = 0.2f, rests = 0.35f;
  const Ref<ChallengePKControl> self = this;
  // Holds its own copy of self, so it can be asked after the panel has gone. A skip counts as over
  // too, though the panel is still there.
  const auto isOver = [self] { return !self || self->IsGone() || self->isSkipped_; };
  m_ScoreRoot->Begin({playerName_, playerFace_, score_}, {rivalName_, rivalFace_, rival_.score});
  m_SkipBtn->Owner()->SetActive(GameEntry::GetModule<ChallengeManager>().HasPlayed());
  const double begin = FrameClock::Current().time + begins;
  // Polled against the clock instead of slept through, so that a skip cuts the first second short.
  co_await Until([=] { return isOver() || FrameClock::Current().time >= begin; });
  FTUETrigger::Dispatch(EFtueTriggerType::Mission_ScoreShow);
  DuelPoses poses;
  const auto strike = [](const Ref<Role>& role, int pose) {
    if (role) role->Play(Format("OOTD_pose{0:00}", pose), 0.2f);
  };
  for (const std::vector<ScoreCategoryType>& group : GroupsOf(score_, rival_.score)) {
    if (isOver()) break;
    const auto [own, other] = poses.Next();
    strike(player_, debugPose > 0 ? debugPose : own);
    strike(opponent_, other);
    co_await Seconds(toPose);
    if (isOver()) break;
    // Held and polled, not awaited directly: a skip can then leave the loop while points are still
    // in the air, and ShowTotals stops those.
    const Task<> counting = m_ScoreRoot->Count(group);
    co_await Until([&] { return isOver() || counting.IsDone(); });
    if (!isOver()) co_await Seconds(rests);
  }
  // A skip also arrives here and goes on to the totals; only a closed panel leaves.
  if (!self || IsGone()) co_return;
  m_SkipBtn->Owner()->SetActive(false);
  m_ScoreRoot->ShowTotals();
}

Task<> ChallengePKControl::ShowWinner() {
  constexpr float moves = 0.35f, celebrates = 2.4f;
  const Ref<ChallengePKControl> self = this;
  // Strictly more is needed, so a tie goes to the rival: 900 against 900 makes isWin false.
  const bool isWin = score_.totalScore > rival_.score.totalScore;
  for (const Ref<Role>& role : {player_, opponent_})
    if (role) role->Play("OOTD_standby", 0.2f);
  co_await m_ScoreRoot->Celebrate(isWin);
  if (!self || IsGone()) co_return;
  const auto place = [this](const Ref<Role>& role, float side, bool isWinner) {
    if (!role) return;
    // Each keeps her side and height, and only the depth changes: with a step of 0.2 the winner
    // goes to z 0.2 and the other one to -0.2.
    Tween::Move(role->Owner(), {side, role->Owner()->Position().y, isWinner ? step : -step}, moves)
        .Easing(Ease::CubicInOut);
    role->Play(isWinner ? "OOTD_win" : "OOTD_lose", 0.15f);
  };
  place(player_, apart, isWin);
  place(opponent_, -apart, !isWin);
  m_ScoreRoot->Owner()->SetActive(false);
  m_WinRoot->ShowWin(isWin, isWin ? playerName_ : rivalName_, isWin ? playerFace_ : rivalFace_);
  if (ground_) ground_->ShowWin(isWin);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
      isWin ? VibrationPresetType::Success : VibrationPresetType::Failure);
  UISound::PlaySfx(isWin ? "audio/sfx/leaderboard_position" : "audio/sfx/popUp");
  co_await Seconds(celebrates);
}
