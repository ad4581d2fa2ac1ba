/*
 * Fills a ring with numbered copies of one page: the first on creation, another for each tap.
 */
#include "game/gallery/gallery_carousel.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/ui/scrolling/carousel_view.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GalleryCarousel)

void GalleryCarousel::OnCreated() {
  GallerySample::OnCreated();
  more->onClick.Add<&GalleryCarousel::AddPage>(this);
  AddPage();
}

void GalleryCarousel::AddPage() {
  const Ref<SceneObject> added = Instantiate(page.Get(), ring->content->Owner());
  // Switched on here, so the original itself can stay hidden.
  added->SetActive(true);
  pages_.push_back(added);
  added->GetInChildren<Text>()->SetText(std::to_string(pages_.size()));
  // The ring gets the whole list each time, not just the new page.
  ring->SetPages(pages_);
}
