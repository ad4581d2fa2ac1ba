#include "game/tutorial/feature_tour.h"

#include "engine/loop/run_options.h"
#include "game/core/start/game_entry.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/ui/panels/ui_manager.h"

bool FeatureTour::IsWanted() { return Options().isGuided && !ABTestValue::IsGroupZ; }

Task<> FeatureTour::Run(Ref<UIPanel> panel, Words words) {
  if (IsWanted()) co_await MakeRef<FeatureTour>(panel, words)->Play();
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
  const Ref<FTUEUI> screen = co_await GameEntry::GetModule<UIManager>().OpenUI<FTUEUI>("ui/FTUEUI");
  if (!screen || !tourOf_) co_return;
  const TourScreen open(screen);
  tourOf_->OnDisposeAction.Add(screen.Get(), [screen] { screen->Leave(); });
  co_await words_(*screen);
}
