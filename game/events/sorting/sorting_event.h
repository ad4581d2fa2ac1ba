// SortingEvent: one sorting event: five tables, one after the other. A spool moves a thing to an empty place. Three alike on a
// tray are put away, and when a tray is empty, what stood behind steps forward. An empty table pays its box.
#pragma once
#include <optional>

#include "game/events/currency_event_module.h"
#include "game/events/sorting/sorting_config.h"

ENUM(SortingGuideStep, int, None = 0, Gift = 1, Stage2 = 2, Finish = 3)

struct SortingItemSaveData : CurrencyRun {
  bool movedTile = false;
  int curStage = 1, mapIndex = 1;
  ::Dict<std::string, int>
      codeDict;  // what stands on a place; -1: nothing; not there: the first of its stack
  ::Dict<std::string, int> orderDict;  // how many of its stack are gone
  int matchCount = 0;                  // things put away on this table
  SortingGuideStep guideStep = SortingGuideStep::None;
  RECORD_OF(CurrencyRun, movedTile, curStage, mapIndex, codeDict, orderDict, matchCount, guideStep)
};
struct SortingSaveData {
  ::Dict<std::string, SortingItemSaveData> Dict;
  int lastIndex = 0, lastMapIndex = 0;
  SAVED_RECORD(Dict, lastIndex, lastMapIndex)
};

class SortingModule;

class SortingEvent : public CurrencyEvent {
 public:
  SortingEvent(SortingModule& module, std::string key, const SortingEventConfig& row);

  const SortingEventConfig& Config() const { return config_; }
  const SortingItemSaveData& Data() const;
  int Stage() const { return Data().curStage; }
  int GetCurCode(int place) const;   // 0: it is empty
  int GetNextCode(int place) const;  // what stands behind; 0: nothing

  // What a move has brought about, one after the other, so that it can be shown.
  struct Change {
    int tray = 0;
    bool isMatch = false;  // three alike have gone; else what stood behind has stepped forward
    std::array<int, SortingLayout::PLACES> front{}, behind{};  // after it
    int tidied = 0;                                            // things put away on this table by then
  };
  struct Move {
    int cost = 0;  // spools
    std::vector<Change> changes;
    bool isStageDone = false;
    RewardList box;
  };
  // Takes the spool, and gives the box with the last three, in one go. None when it can't be.
  std::optional<Move> MovePiece(int from, int to);

  bool CheckStuck() const;    // no place is left
  bool IsCanWarning() const;  // nothing shows three times, but there is more behind
  void RestartStage();
  int Things(int stage) const { return Layout(stage).Things(); }

  bool IsAllRewarded() const override { return Stage() == StageEventConfig::STAGES && IsTableEmpty(); }
  bool IsShopEnable() const override { return true; }
  bool IsCanClaim() const override;
  float GetProgress() const override;
  int RewardFor(const Win& win) const override;
  std::vector<Goal> GetGoals() const override;  // all that is left on the table
  std::string BoardPlace() const override { return "sorting_event_gameplay"; }
  CommonUIState uiState() const override;

  bool IsGuideOver() const { return Row().Index != 1 || Data().guideStep == SortingGuideStep::Finish; }
  void ChangeGuideStep(SortingGuideStep step);

 private:
  const SortingLayout& Layout(int stage) const;
  SortingItemSaveData& Edit();
  bool IsTableEmpty() const;
  bool IsTrayEmpty(int tray) const;
  bool IsCanBoom(int tray) const;
  bool IsGuidedMove(int from) const;  // on the second table the guide asks for it, and pays it
  bool CheckNewCode(int tray);        // what stood behind an empty tray steps forward
  void TidyUp(int tray, Move& move);
  Change Look(int tray, bool isMatch) const;

  const SortingEventConfig& config_;
};
