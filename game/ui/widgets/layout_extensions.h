// What views ask of rectangles and lists beyond RectTransform and the layouts.
#pragma once
#include <vector>

class HorizontalLayout;
class RectTransform;
class Text;

namespace RectTransformExtensions {
// As wide as the text, and so much more.
void SetTextBgWidth(RectTransform& rect, const Text& text, float padding);
bool IsCenterInside(const RectTransform& rect, const RectTransform& container);
}  // namespace RectTransformExtensions

namespace HorizontalLayoutGroupExtensions {
float GetWidth(const HorizontalLayout& group);  // of all that it shows, at the present sizes
}

namespace ListExtensions {
// Those that are chosen first, then the others, each in their order.
template <class T, class Predicate>
std::vector<T> SortHeadList(const std::vector<T>& list, Predicate isChosen) {
  std::vector<T> sorted;
  for (const T& item : list)
    if (isChosen(item)) sorted.push_back(item);
  for (const T& item : list)
    if (!isChosen(item)) sorted.push_back(item);
  return sorted;
}
}  // namespace ListExtensions
