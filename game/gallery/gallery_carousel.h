// GalleryCarousel: a ring of pages to try, for developers. Each tap adds one more.
#pragma once
#include "game/gallery/gallery_panel.h"

class CarouselView;
class QzButton;

class GalleryCarousel : public GallerySample {
 public:
  Ref<CarouselView> ring;
  Ref<SceneObject> page;  // the original of one
  Ref<QzButton> more;
  COMPONENT(GallerySample, ring, page, more)

 protected:
  void OnCreated() override;

 private:
  void AddPage();
  std::vector<Ref<SceneObject>> pages_;
};
