/*
 * Places the page numbers and the slider for a scroll position between 0 and 1. SetPages must come
 * first, since it sets the count that the dots and the scrolling work with. ScrollButton then
 * moves the slider, lets Place set each number by its distance from it, and scrolls the strip to
 * keep the slider in the middle.
 */
#include "game/events/album/album_strip.h"

#include <algorithm>
#include <cmath>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/album/album.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DARPageNavigation)

void DARPageNavigation::OnCreated() {
  for (std::size_t i = 0; i < pageButtons.size(); ++i) {
    pageButtons[i]->Owner()->Find("_text")->Get<Text>()->SetText(std::to_string(i + 1));
    // The label counts from 1, but onPage gets the index from 0.
    pageButtons[i]->onClick.Add(this, [this, i] {
      if (onPage) onPage(int(i));
    });
  }
}

void DARPageNavigation::SetPages(int count) {
  // Pages beyond the last button get no number.
  pages_ = std::min(count, int(pageButtons.size()));
  for (std::size_t i = 0; i < pageButtons.size(); ++i) pageButtons[i]->Owner()->SetActive(int(i) < pages_);
  if (pages_ > 0) Owner()->Rect()->SetWidth(pageButtons.front()->Owner()->Rect()->Width() * float(pages_));
  ShowDots();
}

void DARPageNavigation::ShowDots() {
  for (int i = 0; i < pages_; ++i)
    pageButtons[std::size_t(i)]->Owner()->Find("_redDot")->SetActive(
        GameEntry::GetModule<DailyActivityRewardsModule>().HasUnclaimed(i));
}

void DARPageNavigation::ScrollButton(float position) {
  if (pages_ == 0) return;
  const float width = pageButtons.front()->Owner()->Rect()->Width();
  // With 5 pages and buttons 100 wide, 0.5 gives page 2 and a middle of 2.5 * 100 = 250.
  const float page = std::clamp(position, 0.0f, 1.0f) * float(pages_ - 1), middle = (page + 0.5f) * width;
  slider->Rect()->anchoredPosition.x = middle;
  for (int i = 0; i < pages_; ++i) Place(*pageButtons[std::size_t(i)], float(i) - page, float(i) * width);
  const float hidden = strip->HiddenSize().x;
  // When the whole strip fits, nothing is hidden and there is nothing to divide by. The clamp
  // holds the strip at its ends near the first and last page.
  if (hidden > 0)
    strip->SetHorizontalPosition(std::clamp((middle - strip->ViewSize().x / 2) / hidden, 0.0f, 1.0f));
}

void DARPageNavigation::Place(QzButton& button, float distance, float home) const {
  constexpr float reach = 2;  // pages
  // One page away gives 0.5; from two pages on, all numbers look alike.
  const float share = std::min(1.0f, std::abs(distance) / reach);
  Text& number = *button.Owner()->Find("_text")->Get<Text>();
  const float far = std::pow(share, colorPower);
  number.color = {Lerp(nearColor.r, farColor.r, far), Lerp(nearColor.g, farColor.g, far),
                  Lerp(nearColor.b, farColor.b, far), 1};
  const float scale = scaleCurve.At(share);
  number.Owner()->SetLocalScale({scale, scale, 1});
  const float aside = offsetStride * offsetCurve.At(share);
  // Numbers to the right of the slider move right, the others left.
  button.Owner()->Rect()->anchoredPosition.x = home + (distance > 0 ? aside : -aside);
}
