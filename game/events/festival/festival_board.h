// FestivalBoard: the twelve cards (parts/LakeBoard, parts/SweetBoard). When one is paid for, she chooses it here.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/events/festival/festival_event.h"

class FestivalCardItemView;

class FestivalBoard : public Component {
 public:
  std::string reason;              // of what she gets, in analytics
  std::function<void()> onChosen;  // and its present is hers: it has been celebrated

  void Show(Ref<FestivalEvent> event);
  void Update();  // she may choose, if a card is paid
  bool IsOpening() const { return isOpening_; }
  COMPONENT(Component)

 private:
  Task<> Open(Ref<FestivalCardItemView> card);

  Ref<FestivalEvent> event_;
  std::vector<FestivalCardItemView*> cards_;
  bool isOpening_ = false;
};
