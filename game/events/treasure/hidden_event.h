// HiddenEvent: one treasure: five boards, one after the other. A brush clears a field. What is free of sand is found; a board
// where all is found pays its box.
#pragma once
#include <optional>

#include "game/events/currency_event_module.h"
#include "game/events/treasure/hidden_board.h"

ENUM(HiddenGuideStep, int, None = 0, Gift = 1, Finish = 2)

struct HiddenItemSaveData : CurrencyRun {
  bool openedTile = false;
  int curStage = 1, mapIndex = 1;
  ::Dict<std::string, std::vector<int>> stageOpenDict;  // swept fields by board, each as column x 100 + row
  HiddenGuideStep GuideStep = HiddenGuideStep::None;
  RECORD_OF(CurrencyRun, openedTile, curStage, mapIndex, stageOpenDict, GuideStep)
};
struct HiddenSaveData {
  ::Dict<std::string, HiddenItemSaveData> Dict;
  int lastIndex = 0, lastMapIndex = 0;
  SAVED_RECORD(Dict, lastIndex, lastMapIndex)
};

class HiddenModule;

class HiddenEvent : public CurrencyEvent {
 public:
  HiddenEvent(HiddenModule& module, std::string key, const HiddenEventConfig& row);

  const HiddenEventConfig& Config() const { return config_; }
  const HiddenItemSaveData& Data() const;
  int Stage() const { return Data().curStage; }
  const HiddenBoard& Board(int stage) const;
  bool IsOpenTile(int stage, HiddenField field) const;
  bool IsFound(int stage, const HiddenThing& thing) const;
  bool IsStageDone(int stage) const;

  struct Sweep {
    const HiddenThing* found = nullptr;  // with this field
    bool isStageDone = false;
    RewardList box;  // what the board has paid then
  };
  // Takes the brushes, and gives the box with the last thing, in one go. None when she can't.
  std::optional<Sweep> OpenTile(HiddenField field);

  bool IsAllRewarded() const override { return IsStageDone(StageEventConfig::STAGES); }
  bool IsShopEnable() const override;
  bool IsCanClaim() const override;
  float GetProgress() const override;
  int RewardFor(const Win& win) const override;
  std::vector<Goal> GetGoals() const override;  // a good part of the board
  std::string BoardPlace() const override;
  CommonUIState uiState() const override;

  bool IsGuideOver() const { return Row().Index != 1 || Data().GuideStep == HiddenGuideStep::Finish; }
  void ChangeGuideStep(HiddenGuideStep step);

 private:
  int CoveredFields() const;  // of all boards that are left
  int SweptFields(int stage) const;

  const HiddenEventConfig& config_;
};
