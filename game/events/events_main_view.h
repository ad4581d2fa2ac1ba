// EventsMainView: the page of timed events in the missions' panel. What she can do now stands on top, what is only announced
// below, what she has done at the end.
#pragma once
#include <optional>

#include "game/events/event_card.h"

class ActivityMainView;
class EventInfoPage;
class GameTipView;

class EventsMainView : public ILoopListControl<EventItemData>, public IActivityUIControl {
 public:
  Ref<SceneObject> infoPopRoot;  // the events' own pages lie there

  enum ActivityType ActivityType() const override { return ActivityType::Events; }
  std::string Location() const override { return "ActivityMainView_event"; }
  bool IsOpen() const override;  // there is something to see
  void InitData() override;
  void Show(bool isBackBtn) override;

  void Open(EventItemViewBase& card);    // as a tap on it
  void Remove(EventItemViewBase& card);  // its event is over
  void ShowTip(const std::string& textKey, SceneObject* place);

  const std::vector<EventItemData>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const EventItemData& row, int index) override;
  COMPONENT(ILoopListControl, infoPopRoot)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnLateUpdate() override;

 private:
  ActivityMainView& Panel() const;
  void AddNew();
  void AddRow(std::string row, Ref<IEvent> event);
  std::optional<int> FindRow(std::string_view eventId) const;  // none: its event has ended
  void JumpToTarget(const std::string& eventId, bool isOpen);
  void OpenPage(const std::string& path, Ref<IEvent> event, const SceneObject* card);

  std::vector<EventItemData> rows_;
  Ref<EventInfoPage> page_;
  Ref<GameTipView> tip_;
  bool hasNews_ = false;
  int gapIndex_ = 0;  // where a card has gone
  float gap_ = 0;     // and how much of its room is still open
};
