// GalleryRail: a whole look on a rail whose middle is seen best, for developers.
#include "engine/base/type_info.h"
#include "game/events/get_the_look/look_rail.h"
#include "game/gallery/gallery_panel.h"

class GalleryRail : public GallerySample {
 public:
  Ref<GTLActiveRewardListView> itemParent;
  std::vector<std::string> pieces;
  COMPONENT(GallerySample, itemParent, pieces)

 protected:
  void OnCreated() override {
    GallerySample::OnCreated();
    itemParent->ShowUI(pieces);
  }
};
REGISTER_TYPE(GalleryRail)
