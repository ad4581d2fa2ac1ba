// StudioVisit: the time she spends in her studios: the menu and she herself give way, the room lies open, a sign on each place. The main
// view begins it when it opens and ends it when it closes.
#pragma once
#include "game/core/analytics/analytics_place.h"
#include "game/decoration/flows/fitting.h"
#include "game/decoration/room/deco_camera.h"

class DecoScenePlacementIcon;
class HomeStudio;

class StudioVisit : public Object {
 public:
  static StudioVisit* Current();  // null while she is elsewhere

  // `signs` is the area of the interface that they stand in.
  explicit StudioVisit(SceneObject* signs);
  Task<> Begin();
  Task<> End();  // home again, whatever has failed before

  Event<bool> onBrowsing;  // she looks around: the street with her houses shows
  Event<bool> onTour;      // the camera passes along the room by itself, and she may hurry it on
  void Hurry() { isHurried_ = true; }
  bool IsBrowsing() const { return camera_ && camera_->IsBrowsing() && !isBusy_; }
  int Flags() const { return camera_ ? camera_->Flags() : BrowsableNone; }
  Event<bool>* MovedEvent() { return camera_ ? &camera_->onMoved : nullptr; }

  DecoStudio* Studio() const;
  Task<bool> GoTo(DecoStudio& studio);  // the one before stays when it can't be loaded
  void Tap(DecoPlacement& placement);
  DecoFitting& Fitting() { return *fitting_; }
  void Focus(float covered);        // the place that she furnishes, above a sheet that covers so much
  Task<> CloseSheet();              // she has done with that place
  Task<> ShowKeys();                // the track of keys
  void PutInPlace(DecoItem& item);  // a new one of a festival, unless she is furnishing
  DecoScenePlacementIcon* Sign(const DecoPlacement& placement) const;
  void CallWithSigns(bool isOn);          // all of them hop now and then
  bool HasSignNear(Vector3 place) const;  // on the screen

 private:
  Task<> Furnish(DecoPlacement& placement);
  Task<> Browse(bool isReset);
  Task<bool> Enter(DecoStudio& studio);
  Task<> WelcomeKeys();
  Task<bool> ShowNews();  // true: she has just finished the studio
  Task<> TellOfKeys();
  Task<> Reveal();
  Task<bool> Finish();
  Task<> PassBy(std::vector<DecoPlacement*> places, std::function<void(DecoPlacement&)> atEach,
                bool mayHurry);
  void OpenWhatIsFree();
  void BeginMove();  // she looks around no more
  void MakeSigns();
  void ShowSigns();
  void HideSigns();

  std::optional<AnalyticsPlace> place_;
  Ref<SceneObject> area_;
  Ref<HomeStudio> home_;
  Ref<DecoCamera> camera_;
  Ref<DecoFitting> fitting_ = MakeRef<DecoFitting>();
  std::vector<Ref<DecoScenePlacementIcon>> signs_;
  bool isBusy_ = true, isOver_ = false, isHurried_ = false;
};
