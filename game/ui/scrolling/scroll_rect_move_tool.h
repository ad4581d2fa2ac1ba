// ScrollRectMoveTool: brings an entry of a vertical list to the top, the middle or the bottom of the view, or
// just into sight, at once or gliding. A view makes one for its list:
//
//   ScrollRectMoveTool moves(list);
//   moves.SetItemDict({{firstRow, 0}, {secondRow, 1}});
//   moves.MoveToViewPort(secondRow, [=] { ... });
//
// The content hangs from its upper edge. No move leaves its ends, and a new one ends the last without its
// callback.
#pragma once
#include <functional>

#include "engine/base/dict.h"
#include "engine/motion/ease.h"
#include "engine/ui/layout.h"

class RectTransform;
class ScrollView;

class ScrollRectMoveTool {
 public:
  using ItemDict = Dict<const RectTransform*, int>;  // to the place in the list
  using EndAction = std::function<void()>;

  Padding padding;  // of the list's layout, as the next
  float spacing = 0;
  float topExtra = 0;         // more room above an entry
  float topSpacingExtra = 0;  // the same, but not above the first
  float bottomExtra = 0;
  float moveSpeed = 1;

  explicit ScrollRectMoveTool(ScrollView* list);
  void SetItemDict(ItemDict items) { items_ = std::move(items); }

  bool IsFirst(const RectTransform* target) const;
  bool IsEnd(const RectTransform* target) const;
  float GetTopSpacing(const RectTransform* target) const;
  float GetBottomSpacing(const RectTransform* target) const;
  float GetMoveTime(float distance) const;
  float GetTopPosY(const RectTransform& target) const;  // where the content must be for it
  float GetMiddlePosY(const RectTransform& target) const;
  bool InViewPort(const RectTransform* target) const;  // with the room around it

  void SetTop(const RectTransform& target);
  void SetMiddle(const RectTransform* target);
  void SetBottom(const RectTransform* target);
  void MoveToTop(const RectTransform& target, const EndAction& endAction = {});
  void MoveToMiddle(const RectTransform& target, const EndAction& endAction = {});
  void MoveToViewPort(const RectTransform* target, const EndAction& endAction = {});
  void MovePositionY(float position, const EndAction& endAction = {});  // a drag meanwhile adds to it
  void MovePositionY(float position, float moveTime, Ease easing, const EndAction& endAction = {});

 private:
  float ViewHeight() const;
  float ContentHeight() const;
  float LastPosition() const;  // the lower end of the list
  float Clamped(float top) const;
  float TopOf(const RectTransform& target) const;  // below the content's upper edge, so 0 or less
  void SetContentY(float position);

  Ref<ScrollView> m_ScrollRect;
  ItemDict items_;
  int _mMoveID = 0;
};
