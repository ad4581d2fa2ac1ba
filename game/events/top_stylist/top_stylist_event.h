// TopStylistEvent: one run of the evening show, with its battles. TopStylistModule begins it, from Monday to Thursday; the very
// first one comes with her level.
#pragma once
#include "game/core/start/framework_module.h"
#include "game/events/event_control.h"
#include "game/events/skippable_wait.h"

struct TopStylistBattleConfig;
struct TopStylistCurrentData;

class TopStylistEvent : public IEvent {
 public:
  explicit TopStylistEvent(const TopStylistCurrentData& saved);

  std::string eventId() const override { return id_; }
  GameEventType eventType() const override { return GameEventType::TopStylist; }
  DateTime startTime() const override { return start_; }
  DateTime endTime() const override { return end_; }
  std::string name() const override;
  std::string GetStory() const override;
  std::string GetIconPath() const override { return "pictures/bg_top_stylist"; }
  CommonUIState uiState() const override;

 private:
  std::string id_;
  DateTime start_, end_;
};

class TopStylistModule : public FrameworkModule, public IEventControl {
 public:
  void InitModule() override {}
  void LaterInit() override;

  bool IsOpen() const;                               // her level has opened it
  bool CanPlay() const;                              // it runs, and a battle is left
  const TopStylistBattleConfig* NextBattle() const;  // null: none is left
  SkippableWait Wait() const;                        // until she can play that
  void EndWait(WaitSkip skip);
  bool HasNewBattle() const;  // that she hasn't seen yet, and can play
  void MarkBattleSeen();

  void OpenPage();  // of its battles, in the missions' panel

  // While one lives, no event ends, and no second battle begins.
  struct Playing {
    Playing();
    ~Playing();
    Playing(const Playing&) = delete;
  };
  bool IsPlaying() const { return playing_ > 0; }

  IEvent* BaseEvent() const override { return event_.get(); }
  bool CheckGenerateEvent() override;
  int LastIndex() const override { return 0; }
  void Skip(const std::string& eventId);  // for testers: to this event, or to the next one

 private:
  bool Begin();
  std::unique_ptr<TopStylistEvent> event_;
  int playing_ = 0;
};
