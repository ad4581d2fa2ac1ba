// GTLMisItemView: a task of "get the look" in its page. On the last day the row sells the piece that she has not won.
#pragma once
#include "engine/base/math.h"
#include "game/events/event_task_view.h"

class GTLMisItemView : public Component {
 public:
  Ref<SceneObject> normal, sale, discount;
  Ref<Text> category, collection;
  Ref<QzButton> price, rightItemBtn;
  Color color, tooDearColor;  // of the price

  std::function<void(GTLMisItemView&)> onClaim, onBuy;
  void ShowUI(Ref<EventMission> task, bool isSale, const std::string& collectionName, float factor);
  EventMission& Task() const;
  SceneObject* Piece() const;
  COMPONENT(Component, normal, sale, discount, category, collection, price, rightItemBtn, color, tooDearColor)

 protected:
  void OnCreated() override;
};

// The last task, whose piece hangs on a hook of its own.
class GTLMisFinalItemView : public Component {
 public:
  Ref<Text> des, progress;
  Ref<Slider> share;
  Ref<LoadableImage> gown;
  Ref<QzButton> icon, claim;
  Ref<SceneObject> lock, complete;

  std::function<void(GTLMisFinalItemView&)> onClaim;
  void ShowUI(Ref<EventMission> task, int done, int others);
  EventMission& Task() const { return *task_; }
  COMPONENT(Component, des, progress, share, gown, icon, claim, lock, complete)

 protected:
  void OnCreated() override;

 private:
  Ref<EventMission> task_;
};
