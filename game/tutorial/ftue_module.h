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
  bool IsAnotherDue() const;  // the running one may rest meanwhile
  bool HasTheWord() const { return screen_ && screen_->HasTheWord(); }  // it speaks, or points at something
  bool IsSpeaking() const { return screen_ && screen_->bubble->IsActiveSelf(); }
  void Complete();  // the running guide counts as seen from now on, even if she still looks at its last words
  void OnClientCame();  // the one whom the running guide is about: she is being dressed
  void OnPresentGiven();
  void KeepProgress();  // a game that dies no longer goes back
  void Skip();          // she wants none

 private:
  void OnMoment(EFtueTriggerType moment);
  static void TakeOverOldReports();
  void MarkDone(const GuideEntry& guide);
  void KeepCopy();
  Task<> Run(const Guide& guide);
  const GuideEntry* NextDue();

  const GuideEntry* current_ = nullptr;
  Ref<FTUEUI> screen_;
  std::string mission_;   // that the running guide is about, once its client has come
  bool hasCopy_ = false;  // of the document, to which a game that dies goes back
};
