// DecoFitting: one place that she furnishes. What she taps stands there at once, also when it isn't hers yet; when she has done, what
// she hasn't bought gives way to the last piece that was hers.
//
//   fitting.Begin(room, sofa);
//   co_await fitting.Try(chaise);        // false: it can't be loaded, or she has tapped another one since
//   fitting.Buy(chaise);                 // price and piece change in one step
//   co_await fitting.End();
#pragma once
#include <set>

#include "game/decoration/room/studio_room.h"

class DecoFitting : public Object {
 public:
  void Begin(StudioRoom& room, DecoPlacement& placement);
  Task<> End();
  DecoPlacement* Placement() const { return placement_; }  // null: she furnishes nothing

  Task<bool> Try(DecoItem* item);  // null takes away what stands there
  Task<bool> MoveHere(DecoItem& item, DecoPlacement& from);
  bool Buy(DecoItem& item);  // false, and nothing changes, when she can't pay it
  bool IsHers() const;       // what stands there; nothing is hers, too

 private:
  Ref<StudioRoom> room_;
  DecoPlacement* placement_ = nullptr;
  DecoItem *first_ = nullptr, *saved_ = nullptr;  // at the beginning; the last that was hers
  std::set<const DecoItem*> bought_, moved_;
};
