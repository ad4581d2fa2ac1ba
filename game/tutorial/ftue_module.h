// FTUEModule: begins the guides when their moments come, and remembers which the player has seen.
#pragma once
#include "game/common/guides.h"
#include "game/core/saving/storage_rollback.h"
#include "game/core/start/framework_module.h"
#include "game/tutorial/guide.h"

struct GuideEntry;

class FTUEModule : public FrameworkModule, public IPreInitFrameworkModule {
 public:
  void PreInit() override;
  bool IsPreInitialized() const override { return true; }
  void InitModule() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;

  static bool IsDone(std::string_view key);
  bool IsRunning() const { return current_ != nullptr; }
  void Complete();  // the running guide counts as seen from now on, even if she still looks at its last words
  void OnPresentGiven();
  void KeepProgress();  // a game that dies no longer goes back to its beginning
  void Skip();          // she wants none

 private:
  void OnMoment(EFtueTriggerType moment);
  static void TakeOverOldReports();
  void MarkDone(const GuideEntry& guide);
  Task<> Run(const Guide& guide);
  const GuideEntry* NextDue();

  const GuideEntry* current_ = nullptr;
  Ref<FTUEUI> screen_;
  bool hasCopy_ = false;  // of the document, from before the running guide
};
