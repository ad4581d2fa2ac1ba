// SortingMainPop: a shelf with ten trays, and the cat on top. A thing in the hand lies under the finger and catches where it is
// let go.
#pragma once
#include "engine/base/task.h"
#include "engine/ui/pointer_event.h"
#include "game/events/currency_board.h"
#include "game/events/sorting/sorting_event.h"

class Image;
class SortingMapGroupView;
class StageBoxes;
class Text;

class SortingMainPop : public CurrencyBoard<SortingEvent> {
 public:
  Ref<SceneObject> m_BoardRoot, hand, m_TextEffect, tipView;  // the trays; what she holds; a word; a hint
  Ref<Image> held;
  Ref<Text> m_TextEffectUI;
  Ref<StageBoxes> m_GiftItemViews;

  void OnDispose() override;
  int ShownStage() const { return shownStage_; }  // the table that she sees: the next one comes after the box
  // Her guide asks for this move, and for no other one. None: she is free.
  void Ask(int from, int to) { asked_ = {from, to}; }

  // ---- a thing in the hand; one at a time
  void Take(SceneObject& piece, const PointerEvent& event);
  void Carry(const PointerEvent& event);
  void Drop(const PointerEvent& event);
  COMPONENT(UIPanel, intro, ground, m_BoardRoot, hand, m_TextEffect, tipView, held, m_TextEffectUI,
            m_GiftItemViews)

 protected:
  void ShowEvent() override;
  void OnUpdate() override;

 private:
  void ShowTable();
  SortingMapGroupView& Tray(int tray) const { return *trays_[std::size_t(tray - 1)]; }
  const SceneObject& SlotOf(int place) const;
  int PlaceUnderHand() const;  // an empty one; 0: none
  void PutBack();
  void ShowAsked();
  Task<> ShowMove(SortingEvent::Move move, int to);
  void ShowWord(bool isLast);
  Task<> Finish(RewardList box);
  Task<> AskToRestart();

  std::vector<Ref<SortingMapGroupView>> trays_;
  int shownStage_ = 0;
  struct {
    int from = 0, to = 0;  // 0: any
  } asked_;
  int from_ = 0;  // the place of what she holds; 0: nothing
  int finger_ = 0;
  int framesAlone_ = 0;  // in which no finger held it
  int lastWord_ = 0;
  float idle_ = 0, stayed_ = 0;  // seconds without a touch, and since she came
};
