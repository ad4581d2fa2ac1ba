/*
 * Plays a feature's own words on a tutorial screen over its panel. Run makes the node, waits for
 * Play and returns whether the words were told to the end, which Execute notes in isTold_.
 */
#include "game/tutorial/feature_tour.h"

#include "engine/base/task_wait.h"
#include "engine/loop/run_options.h"
#include "game/core/start/game_entry.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/tutorial/ftue_module.h"
#include "game/ui/panels/ui_manager.h"

bool FeatureTour::IsWanted() { return Options().isGuided && !ABTestValue::IsGroupZ; }

Task<bool> FeatureTour::Run(Ref<UIPanel> panel, Words words) {
  if (!IsWanted()) co_return false;
  const Ref<FeatureTour> tour = MakeRef<FeatureTour>(panel, words);
  co_await tour->Play();
  co_return tour->isTold_;
}

class TourScreen {  // for as long as it lives
 public:
  explicit TourScreen(Ref<FTUEUI> screen) : screen_(std::move(screen)) {}
  TourScreen(const TourScreen&) = delete;
  ~TourScreen() {
    if (screen_) screen_->ClosePanel();
  }

 private:
  Ref<FTUEUI> screen_;
};

Task<> FeatureTour::Execute() {
  co_await Until([&] { return !tourOf_ || !GameEntry::GetModule<FTUEModule>().HasTheWord(); });
  const Ref<FTUEUI> screen = co_await GameEntry::GetModule<UIManager>().OpenUI<FTUEUI>("ui/FTUEUI");
  // Both are looked at again, since either may have gone during the waits.
  if (!screen || !tourOf_) co_return;
  // Closes the screen on each way out from here, exceptions included.
  const TourScreen open(screen);
  screen->read.emplace();
  screen->StayOn(tourOf_->Owner());
  try {
    co_await words_(*screen);
  } catch (const GuideLater&) {
    co_return;
  }
  if (!screen) co_return;
  // Not reached after GuideLater, so lines already read aren't forgotten then.
  screen->read->Forget();
  isTold_ = true;
}
