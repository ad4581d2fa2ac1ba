/*
 * Runs a tutorial's Execute as a coroutine and tidies up however it ends. Play enters the player
 * in a shared list and listens for moments, which UntilMoment awaits through seen_. When the panel
 * dies, UntilMoment throws PanelGone, which unwinds Execute back to Play.
 */
#include "game/common/ftue_node_player.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/ui/panels/ui_back_service.h"

struct PanelGone {};

static std::vector<Ref<FtueNodePlayer>>& Playing() {
  static std::vector<Ref<FtueNodePlayer>> players;
  return players;
}

bool FtueNodePlayer::IsAnyFtuing() {
  return std::ranges::any_of(
      Playing(), [](const Ref<FtueNodePlayer>& player) { return player->IsPlaying() && player->IsFtuing(); });
}

Task<> FtueNodePlayer::Play() {
  // Keeps the player alive to the last line, even after its entry in the list is erased.
  const Ref<FtueNodePlayer> self = this;
  if (isPlaying_) co_return;
  isPlaying_ = true;
  Playing().push_back(self);
  UIBackService::AddDisable<&FtueNodePlayer::IsPlaying>(this);
  GlobalEvent::AddEvent<&FtueNodePlayer::OnMoment>("FTUE_EVENT_TRIGGER", this);
  try {
    co_await Execute();
  } catch (const PanelGone&) {
  } catch (...) {
    LogError("A feature's tutorial ends early: {0}", DescribeException(std::current_exception()));
  }
  isPlaying_ = false;
  std::erase(Playing(), self);
  GlobalEvent::RemoveEvent<&FtueNodePlayer::OnMoment>("FTUE_EVENT_TRIGGER", this);
  UIBackService::RemoveDisable<&FtueNodePlayer::IsPlaying>(this);
  // Comes last, so that a listener finds the player idle and may call Play again.
  endAction();
}

void FtueNodePlayer::OnMoment(const Arguments& moment) { seen_.insert(moment.Get<EFtueTriggerType>(0)); }

Task<> FtueNodePlayer::UntilMoment(EFtueTriggerType moment) {
  seen_.erase(moment);
  co_await Until([&] { return !panel_ || seen_.contains(moment); });
  if (!panel_) throw PanelGone();
}
