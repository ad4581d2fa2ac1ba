/*
 * Asks for a rating and leads on according to the answer. AskForRating opens RateUsView, remembers
 * what its OnSubmit event brings and waits until the view has gone; then five stars bring the
 * question about the store, and fewer bring HelpUsView. Inside the view, Choose sets the goal
 * stars_ and OnUpdate lets shown_ catch up with it, star by star.
 */
#include "game/notices/rating.h"

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/common/features.h"
#include "game/common/home_popups.h"
#include "game/core/device/native_binding.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/services/external/addresses.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/support_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(RateUsSaveData)
REGISTER_TYPE(RateUsView)
REGISTER_TYPE(HelpUsView)

static constexpr float betweenStars = 0.13f;

void RateUsView::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  // The index is captured by value, one for each button; the leftmost button stands for one star.
  for (int i = 0; i < static_cast<int>(starButtons.size()); ++i)
    starButtons[i]->onClick.Add(this, [this, i] { Choose(i + 1); });
  submitButton->onClick.Add(this, [this] { Close(true); });
  closeButton->onClick.Add(this, [this] { Close(false); });
}

static SceneObject& FilledStar(const QzButton& button) { return *button.Owner()->Find("filled"); }

// Surplus stars go at once, missing ones are left to OnUpdate. With 4 shown and 2 chosen, the
// stars at indexes 2 and 3 are hidden and shown_ becomes 2; with 5 chosen next, three more appear
// one by one.
void RateUsView::Choose(int stars) {
  stars_ = stars;
  for (int i = stars; i < shown_; ++i) FilledStar(*starButtons[i]).SetActive(false);
  shown_ = std::min(shown_, stars);
}

void RateUsView::OnUpdate() {
  UIPanel::OnUpdate();
  // The time also runs while nothing is due, so the first star after a pause appears without delay
  // and the next ones 0.13 seconds apart. At most one appears in a frame.
  untilNext_ -= FrameClock::Current().delta;
  if (shown_ >= stars_ || untilNext_ > 0) return;
  FilledStar(*starButtons[shown_++]).SetActive(true);
  untilNext_ = betweenStars;
}

void RateUsView::Close(bool isSubmitted) {
  popupResult = std::to_string(stars_);
  // The event must come before ClosePanel, since AskForRating reads the number once the view is
  // closing.
  if (isSubmitted) OnSubmit(stars_);
  ClosePanel();
}

// Back counts as closing without an answer, even if stars have been chosen.
bool RateUsView::OnBackButtonPress() {
  Close(false);
  return true;
}

void HelpUsView::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  contactButton->onClick.Add(this, [this] {
    // Support is opened first, then the popup closes with its result.
    ExternalManager::Instance().support->ContactUs();
    Answer("contact us");
  });
  notNowButton->onClick.Add(this, [this] { Answer("not now"); });
  closeButton->onClick.Add<&HelpUsView::ClosePanel>(this);
}

void HelpUsView::Answer(const char* result) {
  popupResult = result;
  ClosePanel();
}

static void AskForStore() {
  const auto text = [](std::string_view key) { return GameMultilingualModule::GetLocalizationText(key); };
  NativeBinding::Instance().ShowAlertView(text("txt_RateUs_Store_Title"), text("txt_RateUs_Store_Info"),
                                          text("txt_Yes"), text("txt_No"), "", [](int answer) {
                                            if (answer == 0)
                                              AddressSettings::OpenPage(&AddressSettings::storePage);
                                          });
}

// When she reaches the level that opens it.
static Task<PopupShowResult> AskForRating() {
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  // A count above 0 means that she has been asked before, whatever she answered.
  if (!Features::IsOpen(FeatureID::RateUs) || storage.StorageData().rateUsSaveData->rateUsCount > 0)
    co_return PopupShowResult::NotShow;
  const Ref<RateUsView> view =
      co_await GameEntry::GetModule<UIManager>().OpenUI<RateUsView>(RateUsView::path);
  if (!view) co_return PopupShowResult::NotShow;
  // Counted only once the view is open; a view that failed to load leaves the question for another
  // time.
  ++storage.Edit().rateUsSaveData->rateUsCount;
  // Shared with the callback, which the view may keep longer than this coroutine runs. -1 means
  // closed without submitting, which differs from submitting 0 stars.
  const auto submitted = std::make_shared<int>(-1);
  view->OnSubmit.Add([submitted](int stars) { *submitted = stars; });
  co_await Until([view] { return !view || view->IsDying(); });
  if (*submitted == 5) AskForStore();
  // Submitting without a star counts as 0 and leads here too, while -1 ends without a further
  // question.
  if (*submitted >= 0 && *submitted < 5) co_await HomePopups::UntilClosed(HelpUsView::path);
  co_return PopupShowResult::Ended;
}
HOME_POPUP("RateUs", AskForRating)
