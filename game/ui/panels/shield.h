// Shield: something that covers a panel, such as an area that takes all touches, for as long as this lives:
//
//   const Shield shield(blockInput);
//   co_await ShowPresents();   // however that ends, the panel can be used again
#pragma once
#include "engine/scene/scene_object.h"

class Shield {
 public:
  explicit Shield(Ref<SceneObject> cover) : cover_(std::move(cover)) { cover_->SetActive(true); }
  Shield(const Shield&) = delete;
  ~Shield() {
    if (cover_) cover_->SetActive(false);
  }

 private:
  Ref<SceneObject> cover_;
};
