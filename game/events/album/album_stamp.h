// DARRewardItemView: a stamp of the album, as it stands on its page.
#pragma once
#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "game/events/album/album.h"

class LoadableImage;
class QzButton;
class Text;

class DARRewardItemView : public Component {
 public:
  Ref<LoadableImage> icon;
  Ref<Text> count, day;
  Ref<QzButton> button;
  std::vector<Ref<SceneObject>> lockedStateGraphics, startedStateGraphics, unclaimedStateGraphics,
      claimedStateGraphics;

  std::function<void(DARRewardItemView&)> onTap;
  void SetStamp(const AlbumStamp& stamp);
  // Call it after SetStamp; before that there is nothing to refer to.
  const AlbumStamp& Stamp() const { return *stamp_; }
  // As last drawn, so it can lag behind the module until the next update.
  StampState State() const { return state_; }
  COMPONENT(Component, icon, count, day, button, lockedStateGraphics, startedStateGraphics,
            unclaimedStateGraphics, claimedStateGraphics)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void ShowState();

  // Not owned: it points into the album, which must outlive this view.
  const AlbumStamp* stamp_ = nullptr;
  // Unknown until the first stamp is set, so that the first drawing counts as no change.
  StampState state_ = StampState::Unknown;
};

// A page: a postcard of a place, and its stamps.
class DARRewardSetView : public Component {
 public:
  // Filled from the front in the album's order; their number limits the stamps a page can show.
  std::vector<Ref<DARRewardItemView>> rewardItemViews;
  Ref<class LoadablePicture> place;
  void SetPage(const Album& album, int page, const std::string& picture,
               const std::function<void(DARRewardItemView&)>& onTap);
  COMPONENT(Component, rewardItemViews, place)
};
