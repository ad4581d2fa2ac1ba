/*
 * Dots are reused: SetCount adds the missing ones and hides the surplus, and SetSelected lights
 * one by its child index.
 */
#include "game/ui/scrolling/dot_navigation_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"

REGISTER_TYPE(DotNavigationView)

void DotNavigationView::SetCount(int count) {
  while (int(Owner()->Children().size()) < count) Instantiate("parts/OfferDot", Owner());
  for (std::size_t i = 0; i < Owner()->Children().size(); ++i)
    Owner()->Children()[i]->SetActive(int(i) < count);
}

void DotNavigationView::SetSelected(float progress) {
  // The margin absorbs rounding just below a whole page: 1.995 gives 2, but 1.5 still gives 1.
  const int page = int(progress + 0.01f);
  for (std::size_t i = 0; i < Owner()->Children().size(); ++i)
    Owner()->Children()[i]->Find("selectedDot")->SetActive(int(i) == page);
}
