// GTLEventInfoPop: the page of "get the look" in the missions' panel: the look, how much of it is hers, and the tasks. What she can
// collect stands on top, the best piece at the end. On the last day what is missing costs less.
#pragma once
#include "game/events/event_info_page.h"
#include "game/events/event_mission.h"

class GTLCollectionView;
class GTLEvent;
class GTLMisFinalItemView;
class GTLMisItemView;
class LoadableImage;
class ScrollView;

class GTLEventInfoPop : public EventInfoPage {
 public:
  Ref<GTLCollectionView> box;
  std::vector<Ref<SceneObject>> cells;  // the first pieces of the look
  Ref<Text> more;
  Ref<SceneObject> tied, falling;  // curtains
  Ref<GTLMisItemView> task;        // the original of the rows
  Ref<GTLMisFinalItemView> last;

  void SetEvent(Ref<IEvent> event) override;
  void Hide() override;
  COMPONENT(EventInfoPage, box, cells, more, tied, falling, task, last)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  std::string Place() const override;

 private:
  GTLEvent* Event() const;
  void ShowPieces();
  void ShowTasks();
  Task<> Claim(Ref<EventMission> task);
  Task<> Buy(Ref<EventMission> task);
  Task<> PutIntoBox(Ref<GameReward> piece, Ref<SceneObject> from);

  std::vector<Ref<GTLMisItemView>> rows_;
  EventState phase_ = EventState::None;
  bool isBusy_ = false;
};
