// GalleryStage: a developers' page that has the stage to itself while it is open.
#pragma once
#include "game/gallery/gallery_panel.h"

class Stage;

class GalleryStage : public GallerySample {
 public:
  void OnShow(const Arguments& args) override;
  void OnDispose() override;
  COMPONENT(GallerySample)

 protected:
  virtual void OnStage(Stage&) {}  // the player has left it

 private:
  Task<> TakeStage();
  bool isOnStage_ = false;
};
