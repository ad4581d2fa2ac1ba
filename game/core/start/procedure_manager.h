// ProcedureManager: the steps from the start of the program to the game, as states that hand over to the
// next. All of them pass within InitModule; GamingProcedure stays.
#pragma once
#include "game/core/start/framework_module.h"
#include "game/core/start/fsm.h"

class ProcedureManager;

class ProcedureBase : public FsmState<ProcedureManager> {};

class GameStartProcedure : public ProcedureBase {  // fits frame rate and quality to the device
  void OnEnter(Fsm<ProcedureManager>& fsm) override;
};
class VersionCheckProcedure : public ProcedureBase {
  void OnEnter(Fsm<ProcedureManager>& fsm) override;
};
class DownloadCheckProcedure : public ProcedureBase {
  void OnEnter(Fsm<ProcedureManager>& fsm) override;
};
class GamingProcedure : public ProcedureBase {};

class ProcedureManager : public FrameworkModule {
 public:
  bool IsBuildIn() const override { return true; }
  int Priority() const override { return 5; }
  void InitModule() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;
  void Shutdown() override;

  template <class Procedure>
  Procedure* GetProcedure() const {  // null before the module is initialised
    return fsm_ ? fsm_->template GetState<Procedure>() : nullptr;
  }
  ProcedureBase* CurrentProcedure() const;
  float CurrentProcedureTime() const;  // seconds of game time

 private:
  Pooled<Fsm<ProcedureManager>> fsm_;
};
