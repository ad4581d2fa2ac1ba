/*
 * Builds a state machine of four procedures and starts it. Each of the first three hands over to
 * the next as soon as it is entered, so the machine comes to rest in GamingProcedure.
 */
#include "game/core/start/procedure_manager.h"

#include "game/core/start/game_entry.h"

GAME_MODULE(ProcedureManager)

void GameStartProcedure::OnEnter(Fsm<ProcedureManager>& fsm) {
  // Runs before the change of state, so the settings step has had its turn when the later
  // procedures are entered.
  GameEntry::RunStep("SettingsUtil.InitSettings");
  ChangeState<VersionCheckProcedure>(fsm);
}
void VersionCheckProcedure::OnEnter(Fsm<ProcedureManager>& fsm) { ChangeState<DownloadCheckProcedure>(fsm); }
void DownloadCheckProcedure::OnEnter(Fsm<ProcedureManager>& fsm) { ChangeState<GamingProcedure>(fsm); }

void ProcedureManager::InitModule() {
  Fsm<ProcedureManager>::States procedures;
  procedures.push_back(std::make_unique<GameStartProcedure>());
  procedures.push_back(std::make_unique<VersionCheckProcedure>());
  procedures.push_back(std::make_unique<DownloadCheckProcedure>());
  procedures.push_back(std::make_unique<GamingProcedure>());
  fsm_ = Fsm<ProcedureManager>::Create("Procedure", *this, std::move(procedures));
  fsm_->Start<GameStartProcedure>();
}

void ProcedureManager::Update(float elapseSeconds, float realElapseSeconds) {
  // Without a machine, before InitModule and after Shutdown, this does nothing, whereas the two
  // queries below throw.
  if (fsm_) fsm_->Update(elapseSeconds, realElapseSeconds);
}

void ProcedureManager::Shutdown() { fsm_.reset(); }

ProcedureBase* ProcedureManager::CurrentProcedure() const {
  if (!fsm_) throw std::logic_error("You must initialize procedure first.");
  // The cast holds because InitModule puts only classes derived from ProcedureBase into the
  // machine.
  return static_cast<ProcedureBase*>(fsm_->CurrentState());
}

float ProcedureManager::CurrentProcedureTime() const {
  if (!fsm_) throw std::logic_error("You must initialize procedure first.");
  return fsm_->CurrentStateTime();
}
