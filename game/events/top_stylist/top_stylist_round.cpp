/*
 * Plays one round from the dressing to the verdict. Dress opens the wardrobe against the clock and
 * leaves the time and the payments in the battle; Submit then scores the look. Once her points are
 * known, DressRivals settles the place she is to get and the rivals' clothes, and they change
 * while the bubble game runs. The show is handed that task. Stage::Current() is asked again after
 * the long waits, since the stage can be gone by then.
 */
#include "game/events/top_stylist/top_stylist_round.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/bots/bot_requirements.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/events/top_stylist/top_stylist_battle_scene.h"
#include "game/events/top_stylist/top_stylist_bubble_mini_game_view.h"
#include "game/events/top_stylist/top_stylist_clock.h"
#include "game/events/top_stylist/top_stylist_debug.h"
#include "game/events/top_stylist/top_stylist_plan.h"
#include "game/events/top_stylist/top_stylist_rivals.h"
#include "game/events/top_stylist/top_stylist_search_opponent_view.h"
#include "game/events/top_stylist/top_stylist_show.h"
#include "game/items/scoring/score_manager.h"

using End = TopStylistRoundEnd;

// A look that covers her counts as it is, also when the time was up before all wishes were met.
static Task<> Submit(Ref<TopStylistBattle> battle, std::vector<std::string> ids) {
  const Ref<TopStylistCompetitor> player = battle->player;
  // Taken from what the role wears, not from the ids: unless both upper and lower parts are
  // covered, the round is submitted empty.
  const DressedParts covered = player->role->Covered();
  const int number = battle->round + 1;
  if (covered.upper && covered.lower) {
    const MissionScore score =
        GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower(ids, battle->Round().BonusTags());
    player->SubmitRound(number, score, std::move(ids));
    TopStylistAnalytics::SendLook(*player->role);
  } else {
    player->SubmitRound(number, {}, {});
    co_await player->role->WearOnly(AvatarDressData::Load().AllIds());  // what she came in
  }
}

static Task<End> Dress(Ref<TopStylistBattle> battle) {
  constexpr float mostLate = 5;  // seconds
  const Ref<Role> herself = battle->player->role;
  Stage& stage = *Stage::Current();
  stage.Show(Stage::Player, false);
  stage.Show(Stage::Client, true);
  stage.Enter(Stage::Client, herself);
  co_await herself->WearOnly({});
  if (!herself || !Stage::Current()) co_return End::Left;
  herself->Play("standby", 0);
  Stage::Current()->Look("dressing", true);
  Stage::Current()->Uncover();
  // The mirrors stay open until the stage is set up and uncovered. The exchange leaves null, so a
  // later round skips this.
  if (battle->mirrors) std::exchange(battle->mirrors, nullptr)->ClosePanel();
  const TopStylistRoundConfig& round = battle->Round();
  // Held here as well, because its time is read after the wardrobe has closed.
  const auto clock =
      std::make_shared<TopStylistClock>(battle->round + 1, int(battle->rounds.size()), round.roundLength);
  TopStylistClock::current = clock;
  DressupOrder order{.mode = "top_stylist",
                     .title = GameMultilingualModule::GetLocalizationText(
                         "txt_TopStylist_General_Round_WithNum", battle->round + 1),
                     .requirements = round.Requirements(),
                     .bonusTags = round.BonusTags(),
                     .role = herself,
                     .without = FromRequirementConfigs(round.Requirements()).categoryIds,
                     .resting = battle->player->resting,
                     .sellsLocked = true,
                     .interactor = clock};
  const DressupResult look = co_await Dressup::Open(std::move(order));
  GameStateMgr::Instance().ChangeState(GameStateType::None);  // the show has the screen to itself
  if (!herself || !Stage::Current()) co_return End::Left;
  if (!look.isSubmitted) co_return battle->round == 0 ? End::Left : End::Failed;
  // Below zero the time is over: at -4 her look still counts, at -5 the round is lost. This is
  // checked before Submit, so nothing is scored then.
  if (clock->SecondsLeft() <= -mostLate) co_return End::Failed;
  // Gathered over the rounds: once true, it stays true.
  battle->wasPaying |= look.wasPaying;
  battle->secondsLeft = clock->SecondsLeft();
  battle->clockEnd = clock->End();
  co_await Submit(battle, look.dressIds);
  co_return End::Judged;
}

// Her rivals' looks are decided when hers is.
static Task<> DressRivals(Ref<TopStylistBattle> battle) {
  const TopStylistCompetitor& player = *battle->player;
  // value_or has its argument worked out first, so PlaceFor runs also when a debug place is set.
  const int place = TopStylistDebug::place.value_or(
      TopStylistPlan::PlaceFor(battle->round, battle->Round().competitors, *battle->rates, player.isDressed));
  // Works from her total with this round, so Submit must be through. The rivals' scores are set
  // here, before the slower change of clothes begins.
  TopStylistRivals::Dress(battle->all, battle->Round(), battle->round + 1, place);
  co_await TopStylistRivals::Change(battle->all);
}

Task<TopStylistRoundEnd> PlayTopStylistRound(Ref<TopStylistBattle> battle) {
  for (const Ref<TopStylistCompetitor>& one : battle->all) one->BeginRound();
  const End dressed = co_await Dress(battle);
  if (dressed != End::Judged) co_return dressed;
  // Not awaited here: the rivals change their clothes during the mini game, and the show gets the
  // task.
  const Task<> dressing = DressRivals(battle);
  // Zero seconds or fewer mean no mini game; secondsLeft itself can be negative here, down to
  // almost -5.
  if (const float seconds = TopStylistPlan::MiniGameSeconds(battle->secondsLeft); seconds > 0)
    co_await TopStylistBubbleMiniGameView::Play(battle, seconds);
  if (!Stage::Current()) co_return End::Left;
  const bool isJudged = co_await TopStylistShow::Play(battle, dressing);
  if (!Stage::Current()) co_return End::Left;
  if (isJudged) co_return End::Judged;
  LogError("Top stylist: the round {0} couldn't be judged", battle->Round().id);
  co_return End::Failed;
}
