// GalleryScrolling: all that scrolls sideways, for developers: pages, a strip that snaps, one without end,
// and strips in a list.
#pragma once
#include "game/gallery/gallery_panel.h"
#include "game/ui/scrolling/scroll_rect_content.h"
#include "game/ui/scrolling/scroll_rect_page.h"

class GalleryScrolling : public GallerySample {
 public:
  Ref<ScrollRectPage> pages;
  Ref<ScrollRectContentLoop> looping;
  Ref<SceneObject> strips;

  void OnInit(const std::string& name) override;
  COMPONENT(GallerySample, pages, looping, strips)

 private:
  void FillRing();
  void FillStrips();
};
