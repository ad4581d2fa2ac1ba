// ChallengePKSearchView: an open magazine. She is on its left page; on the right one face follows the other, slower and slower,
// until the leafing stops at her rival.
#pragma once
#include <memory>

#include "engine/ui/image.h"

class LoadableImage;

class ChallengePKSearchView : public Component {
 public:
  Ref<Picture2D> searchPlayerIcon, searchOpponentIcon;
  Ref<LoadableImage> somebody;  // who isn't
  Ref<SceneObject> leaf;        // the page that turns

  void Begin(std::shared_ptr<const Texture> herself);
  Task<> Find(std::shared_ptr<const Texture> rival);  // the pages that are still to turn
  COMPONENT(Component, searchPlayerIcon, searchOpponentIcon, somebody, leaf)

 protected:
  void OnDestroyed() override;

 private:
  Routine Leaf();
  Routine Turn(float seconds, std::shared_ptr<const Texture> next);
  void ShowSomebody();

  std::shared_ptr<const Texture> rival_;
  bool isFound_ = false;
  int lastFace_ = -1;
};
