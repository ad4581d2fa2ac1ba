/*
 * Runs one visit to the studio as a chain of coroutines. PlayWhatIWearToday leaves home and starts
 * PlayDay, which walks her in, hands a copy of the player to PlayRounds and sends her on the way
 * back. PlayRounds dresses, photographs and judges the copy until she stops, and returns the last
 * result, look and photos in Played. From these comes the timing with which home is entered. The
 * role, the stage and the day can vanish during an await, which is why so many steps test them
 * again.
 */
#include "game/photo/zurizada/zurizada_play.h"

#include <optional>

#include "engine/base/log.h"
#include "game/characters/role/role_factory.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup.h"
#include "game/common/guides.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/events/game_event_manager.h"
#include "game/events/walk_home.h"
#include "game/events/walk_in.h"
#include "game/missions/results/judging.h"
#include "game/photo/photo_model.h"
#include "game/photo/photo_walk.h"
#include "game/photo/photo_words.h"
#include "game/photo/zurizada/zurizada_analytics.h"
#include "game/photo/zurizada/zurizada_dressup_info_pop.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/photo/zurizada/zurizada_reward_ui.h"
#include "game/tutorial/step_reports.h"
#include "game/ui/panels/normal_tips.h"

constexpr StepReport told{"Tutorial step #WiW"};

static ZurizadaDay* Day() { return GameEntry::GetModule<ZurizadaModule>().Current(); }

// The first way of a day brings its theme by phone; her very first one is seen to its end.
static Task<> Walk() {
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // no counters on her way
  if (Day()->Data().isNew)
    co_await WalkIn::Play({.scene = "ootd/ootd_walkin",
                           .view = "walkIn",
                           .phone = "ui/ZurizadaDialogPlayer",
                           .messages = {{.text = Day()->GetStory()}},
                           .canSkip = GameEntry::GetModule<ZurizadaModule>().LastIndex() > 0});
  else
    co_await WalkIn::Play({});
  told(7);
  FTUETrigger::Dispatch(EFtueTriggerType::MissionEnterDialogEnd);
  // Cleared only after the walk: if that breaks off, the story is told again next time.
  if (Day()) GameEntry::GetModule<StorageManager>().Edit().zurizadaSaveData->_itemEventBean->isNew = false;
}

// What she is dressed for: so many points.
struct TargetTip : DressupInteractor {
  void OnShowEnded() override {
    constexpr const char* key = "txt_Zurizada_MinScore_Required";
    if (!Day()) return;
    const std::string points = NumberText(Day()->Target(Day()->CurrentRound()));
    NormalTipsControl::Instance().EnqueueMessage(
        {.info = GameMultilingualModule::GetLocalizationText(key, points), .eventKey = key});
  }
};

static Task<DressupResult> Dress(Ref<Role> herself) {
  Stage& stage = *Stage::Current();
  stage.Show(Stage::Player, false);
  stage.Show(Stage::Client, true);
  stage.Enter(Stage::Client, herself);
  co_await herself->WearOnly(OwnNature(*herself));
  // Changing takes time, and the game may have ended in it. PlayRounds then stops, as it tests the
  // role and the stage besides isSubmitted.
  if (!herself || !Stage::Current()) co_return {};
  herself->Play("standby", 0);
  Stage::Current()->Look("dressing", true);
  // The cover lifts once clothes, pose and stage are set, so the change stays hidden. PlayRounds
  // covers the stage again before the next look.
  Stage::Current()->Uncover();
  const ClientMissionConfig round = Day()->AsMission();
  DressupOrder order{.mode = "wiw_today",
                     .title = Day()->name(),
                     .note = Format("{0}/{1}", Day()->CurrentRound(), Day()->RoundCount()),
                     .requirements = round.Requirements(),
                     .bonusTags = round.BonusTags(),
                     .role = herself,
                     .onInfo = [] { ZurizadaDressUpInfoPop::Open(); },
                     .without = {DressCategory::Bag, DressCategory::Coat},
                     .resting = Day()->RestingClothes(),
                     .interactor = std::make_shared<TargetTip>()};
  const DressupResult look = co_await Dressup::Open(std::move(order));
  if (look.isSubmitted && herself) ZurizadaAnalytics::SendLook(*herself);
  co_return look;
}

// What PlayRounds brings back. The result and the look belong to the same finished round: if she
// wins one and leaves the next while dressing, both still tell of the won one.
struct Played {
  std::optional<ZurizadaResult> last;  // none: she has submitted nothing
  std::vector<std::string> look;
  Photos photos;
};

static Task<Played> PlayRounds(Ref<Role> herself) {
  Played played;
  std::optional<Task<Photos>> shooting;
  // Each turn is one look. A break before FinishRound leaves the round unplayed, since the day
  // learns the score only there.
  for (bool goesOn = true; goesOn && herself && Stage::Current();) {
    const DressupResult dressed = co_await Dress(herself);
    if (!dressed.isSubmitted || !herself || !Stage::Current() || !Day()) break;
    GameStateMgr::Instance().ChangeState(GameStateType::None);  // the result has the screen to itself
    Stage::Current()->Look("result");
    told(8);
    // Started but not awaited, so the photos are taken while she is judged. The reward sheet gets
    // the same task and hangs up a photo when it is ready.
    shooting = TakePhotos(herself);
    const int score = co_await Judge(Day()->AsMission(), dressed.dressIds, herself, "ui/ZurizadaResultView");
    if (!herself || !Stage::Current()) break;  // the game has ended: it is still to be played
    told(9);
    // The round is booked before its sheet opens, so her answer there decides only whether she
    // plays on.
    played.last = Day()->FinishRound(score, dressed.dressIds);
    played.look = herself->Look().Ids();
    FTUETrigger::Dispatch(EFtueTriggerType::MissionRewardClaimed);
    goesOn = co_await ZurizadaRewardUI::Show(*played.last, *shooting, herself);
    // 10 stands for going home, 12 for playing on after a won round, 11 for another try after a
    // lost one.
    told.FirstOf({10, 11, 12}, !goesOn ? 10 : played.last->isWin ? 12 : 11);
    if (Stage::Current()) co_await Stage::Current()->Cover();
    if (goesOn) Day()->StartRound(true);
  }
  // She may close the sheet before the photos are ready, so they are awaited here.
  if (shooting) played.photos = co_await *shooting;
  co_return played;
}

static Task<TriggerTiming> PlayDay() {
  // Held across every await of this coroutine: CheckGenerateEvent returns at once meanwhile, so it
  // can't end the day under her.
  const ZurizadaModule::Playing playing;
  Day()->StartRound();
  const Task<Ref<Role>> copying = RoleFactory::Copy(Home::Player());  // while she walks
  co_await Walk();
  const Guest herself(co_await copying);
  // The visit still ends in order without a copy: PlayRounds skips its loop, no result is set, and
  // MissionExit is returned below.
  if (!herself.role) LogError("What I wear today: no copy of the player could be made");
  Played played = co_await PlayRounds(herself.role);
  if (Stage::Current()) co_await Stage::Current()->Cover();
  // The walks below need only the ids and the photos, so the copy can go.
  RoleFactory::Delete(herself.role);
  // Takes the id and clears the current attempt in one step, ahead of the returns, so that no way
  // out leaves it standing.
  const std::string lastRound = std::exchange(MissionAttempt::Current(), {}).uuid;
  if (!played.last || !Stage::Current()) co_return TriggerTiming::MissionExit;
  if (played.last->isLast)
    co_await PhotoWalk::Play({.look = played.look,
                              .photos = played.photos,
                              .place = "pictures/wiw_street",
                              .words = RandomPhotoWords() + " <b>" +
                                       GameMultilingualModule::GetLocalizationText("txt_Zurizada_Post_Tag") +
                                       "</b>",
                              .choice = "ui/popup_zurizada_picture_select",
                              .post = "ui/popup_zurizada_picture_post",
                              .missionUuid = lastRound});
  else
    co_await WalkHome::Play({.look = played.look, .missionUuid = lastRound});
  co_return played.last->isWin ? TriggerTiming::MissionComplete : TriggerTiming::MissionLost;
}

Task<> PlayWhatIWearToday() {
  // Home::Leave has to stand last: the tests before it cut the chain short, so she leaves only if
  // there is a round to play.
  if (!Day() || Day()->IsComplete() || !Home::Player() || !Home::Leave()) co_return;
  const Task<TriggerTiming> play = PlayDay();
  // Waits for the end without taking the result; TimingAfter then makes a timing of the finished
  // task.
  co_await play.Ended();
  const TriggerTiming timing = Home::TimingAfter(play, "What I wear today");
  if (!Stage::Current()) co_return;  // the game has ended meanwhile
  // Playing is gone with PlayDay, so the day can be ended from here on. Time that ran out while
  // she played counts too.
  const auto isOn = [] { return Day() && !Day()->IsComplete() && !Day()->IsTimeUp(); };
  if (timing == TriggerTiming::MissionExit || !isOn()) co_return co_await Home::Enter(timing);
  // The next look is to come.
  co_await Home::Enter(TriggerTiming::None);
  // Asked again, because entering home takes time. After a win in round 1 of 3 the event opens
  // anew, unless its time has run out.
  if (isOn()) GameEntry::GetModule<GameEventManager>().OpenEventExpend(Day()->eventId());
}
