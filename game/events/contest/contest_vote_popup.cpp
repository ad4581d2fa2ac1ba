/*
 * Runs the voting from leaving home to coming back. Play covers the stage, opens the panel, starts
 * Vote and waits on end_; Vote repeats PlayRound and the question whether to go on. PlayRound
 * shows one pair after another and waits on choice_ for each vote, while Make prepares the next
 * pair. Whoever ends the visit completes end_, and each wait in PlayRound is followed by a check
 * of it. Roles that were made have to be deleted on every way out.
 */
#include "game/events/contest/contest_vote_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_factory.h"
#include "game/common/activities.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/random_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/events/contest/contest_poses.h"
#include "game/events/contest/contest_vote_leave_pop.h"
#include "game/events/contest/game_standby_tip.h"
#include "game/events/rival_clothes.h"
#include "game/services/vibration_module.h"
#include "game/sound/sound_manager.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(ContestVoteStepItem)
REGISTER_TYPE(ContestVoteButton)
REGISTER_TYPE(ContestVotePopup)

// ---- its parts

void ContestVoteStepItem::Show(int step, int current, bool isVoted) {
  // With current at 3, steps 1 and 2 are done and lose their number, 3 is selected, and 4 and 5
  // are locked.
  m_BgDone->SetActive(step < current);
  m_BgLock->SetActive(step > current);
  m_BgSelNo->SetActive(step == current && !isVoted);
  m_BgSelOk->SetActive(step == current && isVoted);
  m_TextStep->SetText(step < current ? std::string() : std::to_string(step));
  m_TextStep->color = step > current ? laterColor : nowColor;
}

// Undoes ShowLikes, so it has to run for both buttons before each new pair.
void ContestVoteButton::Ask() {
  normal->SetActive(true);
  picked->SetActive(false);
  other->SetActive(false);
  hit->SetActive(false);
}

void ContestVoteButton::ShowLikes(int likes, bool isPicked) {
  normal->SetActive(false);
  picked->SetActive(isPicked);
  other->SetActive(!isPicked);
  hit->SetActive(isPicked);
  (isPicked ? likes1 : likes2)->SetText(NumberText(likes));
}

// ---- the vote

Task<> ContestVotePopup::Play() {
  if (!Home::Leave()) co_return;
  {
    // The lock ends with this block: touches are held back only until the stage is covered, and
    // the panel can be used once it opens.
    const TouchLock lock("ContestVote");
    GameStateMgr::Instance().ChangeState(GameStateType::None);
    GameEntry::GetModule<GameSoundManager>().PlayBGM("contest/bgm/contest");
    if (Stage::Current()) co_await Stage::Current()->Cover();
  }
  const Ref<ContestVotePopup> panel =
      Stage::Current()
          ? co_await GameEntry::GetModule<UIManager>().OpenUI<ContestVotePopup>("ui/ContestVotePopup")
          : nullptr;
  if (panel) {
    panel->Vote().Forget();
    co_await panel->end_.Task();
  }
  if (!Stage::Current()) co_return;
  // Covered before the panel closes, because OnDestroyed deletes the two women and puts the
  // adviser's place back.
  co_await Stage::Current()->Cover();
  if (panel) panel->ClosePanel();
  co_await Home::Enter(TriggerTiming::None);
  Activities::Open(ActivityType::Contest);
}

void ContestVotePopup::OnCreated() {
  m_BtmRoot->SetActive(false);
  m_BtnBack->onClick.Add(this, [this] { AskToLeave().Forget(); });
  m_BtnLeft->Owner()->Get<QzButton>()->onClick.Add(this, [this] { Choose(true); });
  m_BtnRight->Owner()->Get<QzButton>()->onClick.Add(this, [this] { Choose(false); });
  Stage& stage = *Stage::Current();
  // Place moves this root next to the client's, so its own position is kept for OnDestroyed.
  adviserPlace_ = stage.adviserRoot->LocalPosition();
  stage.Show(Stage::Player, false);
  stage.Show(Stage::Client, true);
  stage.Show(Stage::Adviser, true);
  stage.Look("voting", true);
}

void ContestVotePopup::OnDestroyed() {
  Remove(pair_);
  if (Stage* stage = Stage::Current()) {
    stage->adviserRoot->SetLocalPosition(*adviserPlace_);
    stage->Show(Stage::Adviser, false);
  }
  // Both waits are released, or Play and PlayRound would hang. end_ goes first, so that PlayRound
  // sees the end and doesn't take the false for a vote.
  end_.Succeed();
  choice_.Succeed(false);
  UIPanel::OnDestroyed();
}

bool ContestVotePopup::OnBackButtonPress() {
  AskToLeave().Forget();
  return true;
}

Task<> ContestVotePopup::Vote() {
  const Ref<ContestVotePopup> self = this;
  Stage::Current()->Uncover();
  while (self && !IsDying() && !end_.IsDone()) {
    // True only after all the votes of a round. A round that was broken off isn't counted and asks
    // nothing more.
    const bool isFull = co_await PlayRound();
    if (!self || IsDying() || !isFull) co_return;
    // Counted before the question, since the popup reads the number of rounds to show the reward.
    ContestVote::FinishRound();
    if (!co_await ContestVoteLeavePop::Ask(true)) continue;
    if (self) end_.Succeed();
  }
}

// The next two get ready while she looks at these.
Task<bool> ContestVotePopup::PlayRound() {
  constexpr float seen = 1.5f, fades = 0.2f;
  const Ref<ContestVotePopup> self = this;
  const auto hasLeft = [self] { return !self || self->IsDying() || self->end_.IsDone(); };
  const ContestConfig* contest = ContestVote::Next();
  if (!contest) {
    end_.Succeed();
    co_return false;
  }
  m_TxtTitle->SetText(GameMultilingualModule::GetLocalizationText(contest->missionName));
  std::string wishes;
  for (const RequirementConfig& wish : contest->Requirements())
    wishes += (wishes.empty() ? "" : " · ") + wish.Name();
  m_TxtWishes->SetText(wishes);
  ShowSteps(1, false);
  isRoundFull_ = false;
  Task<Pair> coming = Make(contest);
  for (int step = 1; step <= ContestVote::votesInRound; ++step) {
    // Waits here only if the pair isn't ready yet. It now belongs to this method, which deletes it
    // if she has left meanwhile.
    Pair next = co_await coming;
    if (hasLeft()) {
      RoleFactory::Delete(next.left);
      RoleFactory::Delete(next.right);
      co_return false;
    }
    if (!next.left || !next.right) {  // there is nothing to choose
      Remove(next);
      end_.Succeed();
      co_return false;
    }
    Remove(pair_);
    pair_ = next;
    Place(pair_);
    // Started as soon as the present pair stands, so that the next one loads during the vote. The
    // last step gets an empty task, which is what the test after the loop looks for.
    coming = step < ContestVote::votesInRound ? Make(contest) : Task<Pair>();
    Tween::Fade(night.Get(), 0, fades);
    ShowSteps(step, false);
    m_BtnLeft->Ask();
    m_BtnRight->Ask();
    m_BtmRoot->SetActive(true);
    m_StandbyTip->SetShowEnable(true);
    // A source that has been answered stays so; each step needs a new one.
    choice_ = {};
    const bool isLeft = co_await choice_.Task();
    if (hasLeft()) break;
    // From the fifth vote on, AskToLeave does nothing, because Vote asks by itself after the likes
    // have been seen.
    isRoundFull_ = step == ContestVote::votesInRound;
    m_StandbyTip->SetShowEnable(false);
    const ContestVote::Likes likes = ContestVote::Count(isLeft);
    m_BtnLeft->ShowLikes(likes.left, isLeft);
    m_BtnRight->ShowLikes(likes.right, !isLeft);
    ShowSteps(step, true);
    co_await Seconds(seen);
    if (hasLeft()) break;
    // The last pair stays on the stage behind the question, until the next round replaces it or
    // the panel goes.
    if (step == ContestVote::votesInRound) co_return true;
    m_BtmRoot->SetActive(false);
    Tween::Fade(night.Get(), 1, fades);
    // The next pair is swapped in once the dark has closed, so the change isn't seen.
    co_await Seconds(fades);
  }
  if (!coming) co_return false;
  const Pair late = co_await coming;  // she has left while they got ready
  RoleFactory::Delete(late.left);
  RoleFactory::Delete(late.right);
  co_return false;
}

// Reads and writes the panel's fields before its first wait only. After that it works with locals,
// since the panel may be gone while the roles load.
Task<ContestVotePopup::Pair> ContestVotePopup::Make(const ContestConfig* contest) {
  std::vector<std::vector<std::string>> looks = ContestVote::Dress(*contest);
  looks.resize(2);  // without any they come in their own clothes
  // Who has just been here comes again only when there is nobody else.
  std::vector<std::string> people = RivalClothes::People(4);
  // If people_ holds A and B and the four are A, C, B, D, the sort gives C, D, A, B, and C and D
  // come. Being stable, it keeps the drawn order among equals.
  std::ranges::stable_sort(people, {},
                           [this](const std::string& one) { return std::ranges::count(people_, one); });
  people.resize(2);
  people_ = people;
  const std::vector<std::string> left = co_await RivalClothes::Fetch(looks[0], contest->id + "_left");
  const std::vector<std::string> right = co_await RivalClothes::Fetch(looks[1], contest->id + "_right");
  constexpr int tries = 3;
  Pair pair;
  // Each try makes only the one that is still lacking. If either is null after three, the pair
  // goes back incomplete and PlayRound ends the visit.
  for (int i = 0; i < tries && !(pair.left && pair.right); ++i) {
    if (!pair.left) pair.left = co_await RoleFactory::Create(people[0], left, MorphyType::Normal);
    if (!pair.right) pair.right = co_await RoleFactory::Create(people[1], right, MorphyType::Normal);
  }
  co_return pair;
}

void ContestVotePopup::Place(const Pair& pair) {
  Stage& stage = *Stage::Current();
  // With both roots on one spot, the same offsets, mirrored by side, put the two women level with
  // each other.
  stage.adviserRoot->SetLocalPosition(stage.clientRoot->LocalPosition());  // with her shadow
  stage.adviserRoot->SetLocalRotation({});
  const auto place = [&](const Ref<Role>& role, Stage::Place where, float side) {
    if (!role) return;
    stage.Enter(where, role);
    role->Owner()->SetLocalPosition({side * apart, 0, -way});
    role->Owner()->SetLocalRotation({});
    role->Motion()->rootMotion = true;
    role->Play("walk_fashion_show", 0);
  };
  place(pair.left, Stage::Client, 1);  // to the viewer's left is +x
  place(pair.right, Stage::Adviser, -1);
  StartRoutine(ComeForward(pair));
}

// The last steps of their walk. Then they turn a little to each other, and no two strike the same pose.
Routine ContestVotePopup::ComeForward(Pair pair) {
  constexpr float turned = 8, toPose = 0.5f;
  co_await Seconds(walks);
  std::vector<ContestPose> poses =
      ListUtil::RandomSortList(std::vector<ContestPose>(contestPoses.begin(), contestPoses.end()));
  // Each takes the last pose of the shuffled copy and removes it, so the other can't get it. The
  // left one turns by -8 degrees, the right one by 8.
  const auto pose = [&](const Ref<Role>& role, float side) {
    if (!role) return;
    role->Play(poses.back().movement, toPose);
    poses.pop_back();
    Tween::Rotate(role->Owner(), {0, -side * turned, 0}, toPose).Easing(Ease::SineInOut);
  };
  pose(pair.left, 1);
  pose(pair.right, -1);
}

// Each reference is emptied as its role is handed over, so a later call can't delete the same role
// twice.
void ContestVotePopup::Remove(Pair& pair) {
  RoleFactory::Delete(std::exchange(pair.left, nullptr));
  RoleFactory::Delete(std::exchange(pair.right, nullptr));
}

void ContestVotePopup::ShowSteps(int current, bool isVoted) {
  int step = 0;
  for (ContestVoteStepItem* heart : steps->GetAllInChildren<ContestVoteStepItem>(true))
    heart->Show(++step, current, isVoted);
}

void ContestVotePopup::Choose(bool isLeft) {
  // Only the first press for a pair is taken and felt; while the likes are shown, choice_ is
  // already answered.
  if (choice_.Succeed(isLeft))
    GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::Selection);
}

Task<> ContestVotePopup::AskToLeave() {
  // The exchange stands last on purpose: if an earlier test refuses, isAsking_ stays false and she
  // can ask again later.
  if (end_.IsDone() || isRoundFull_ || std::exchange(isAsking_, true)) co_return;
  const Ref<ContestVotePopup> self = this;
  const bool leaves = co_await ContestVoteLeavePop::Ask(false);
  if (!self) co_return;
  isAsking_ = false;
  if (!leaves) co_return;
  // end_ before choice_: PlayRound wakes on the choice and has to find the visit over, or the
  // false would count as a vote for the right.
  end_.Succeed();
  choice_.Succeed(false);
}
