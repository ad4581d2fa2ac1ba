// GalleryPresents: shows rewards in every way that the game has, for developers. They are really granted.
#pragma once
#include "game/gallery/gallery_panel.h"
#include "game/items/rewards/reward_config.h"

class QzButton;
class StarUpPlayEffect_Submit;

class GalleryPresents : public GallerySample {
 public:
  Ref<QzButton> piece, two, six, eleven, mystery, level, home, calendar, missing, guide, event, unpaid,
      boosters, star;
  Ref<StarUpPlayEffect_Submit> newStar;
  COMPONENT(GallerySample, piece, two, six, eleven, mystery, level, home, calendar, missing, guide, event,
            unpaid, boosters, star, newStar)

 protected:
  void OnCreated() override;
};
