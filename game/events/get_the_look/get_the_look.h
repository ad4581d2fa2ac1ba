// GetTheLookModule: "get the look", a run of small tasks, each of which brings a piece of one collection. The last task asks for all
// others, and brings the best piece. For a day before it begins a run is announced, and for a day after its end what is missing
// costs less. What she has won and not collected by then is hers all the same: a popup brings it the next time.
//
// Her first run begins as soon as she is ready for it, all others by the calendar. They take the rows of getTheLookConfig in turn.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/common/event_runs.h"
#include "game/core/start/framework_module.h"
#include "game/core/tables/static_data.h"
#include "game/events/event_control.h"
#include "game/events/event_mission.h"
#include "game/items/rewards/reward_module.h"

struct GTLEventConfig : GameStaticData {
  int seLevelRequire = 0, index = 0;
  std::string shopPackId;  // the group of its packs in the shop; empty: it has none
  std::string collectionId;
  float discount = 0;           // of what is missing on the last day
  std::string sceneDecoration;  // stands in her room
  std::string card, place;      // pictures: behind its card, and behind its popups
  std::string guest, opens,
      leaves;  // and who wears the look: on cards and pages, as it begins, and as it ends
  RECORD_OF(GameStaticData, seLevelRequire, index, shopPackId, collectionId, discount, sceneDecoration, card,
            place, guest, opens, leaves)
};
struct GTLEventConfigJson {
  Dict<std::string, GTLEventConfig> getTheLookConfig;
  RECORD(getTheLookConfig)
};

struct GTLEventBean {   // a run, as it is saved
  std::string id;       // of its row
  int beDataIndex = 1;  // its number in the calendar
  std::vector<EventMissionData> eventMission;
  std::int64_t autoOpenPopTime = 0;  // ticks; from then on it may announce itself
  bool previewPopupPlayed = false;
  bool isPlayedBtnAni = false, isShopBtnPlayedAni = false;  // its buttons have flown to their places
  std::int64_t startTime = 0;                               // of the first run
  SAVED_RECORD(id, beDataIndex, eventMission, autoOpenPopTime, previewPopupPlayed, isPlayedBtnAni,
               isShopBtnPlayedAni, startTime)
  operator SavedRun() const;  // over: she has done it all
};

ENUM(GTLGuideStep, int, None = 0, TapGo = 1, Claim = 2, Finish = 3)

struct GTLEventData {
  int generateIndex = 0;                  // of the row of the latest run
  std::optional<GTLEventBean> eventBean;  // the present run
  std::vector<GTLEventBean> eventDatas;   // all that have begun
  GTLGuideStep guideStep = GTLGuideStep::TapGo;
  std::vector<RewardConfig> autoRewards;  // forgotten ones, still to be shown
  bool isPlayedBtnAni = false;
  bool openOldUser = false;  // she has known it from a lower level on
  SAVED_RECORD(generateIndex, eventBean, eventDatas, guideStep, autoRewards, isPlayedBtnAni, openOldUser)
};

class GTLEvent : public IEvent {
 public:
  GTLEvent(const GTLEventConfig& row, GTLEventBean& bean);
  ~GTLEvent() override;

  const GTLEventConfig& Row() const { return row_; }
  GTLEventBean& Bean() const { return bean_; }
  std::string CollectionName() const;

  std::string eventId() const override { return row_.id; }
  GameEventType eventType() const override { return GameEventType::GetTheLook; }
  std::string GetEventName() const override { return row_.id; }
  DateTime startTime() const override;
  DateTime teaserTime() const override { return bean_.beDataIndex <= 1 ? startTime() : IEvent::teaserTime(); }
  int durationDay() const override;
  bool HasSaleOfEnd() const override { return true; }
  EventState state() const override;  // nothing is left to sell once all is done

  std::string name() const override;
  std::string GetStory() const override;
  std::string GetIconPath() const override { return row_.card; }
  std::string GetGuestPath() const override { return row_.guest; }
  EventScene GetScene(EventMoment moment) const override;
  std::vector<std::string> GetPieces() const override;
  CommonUIState uiState() const override;
  float GetDiscount() const override { return 1 - row_.discount; }
  std::vector<Ref<EventMission>> GetEventMissions() const override { return tasks_; }

  int DoneTasks() const;
  bool IsAllDone() const { return DoneTasks() == int(tasks_.size()); }
  bool HasUnclaimed() const;
  bool HasPiece(std::string_view id) const;
  std::vector<std::string> MissingPieces() const;
  void MarkOwned();      // a piece that she has by now needs no task
  void KeepForgotten();  // what waits to be collected becomes hers
  void Release();        // it is over
  void FinishTaskForDebugging();

 private:
  const GTLEventConfig& row_;
  GTLEventBean& bean_;
  std::vector<Ref<EventMission>> tasks_;
};

class GetTheLookModule : public FrameworkModule, public IEventControl, public IEventFirstTimeHandle {
 public:
  static GetTheLookModule& Get();
  void InitModule() override {}
  void LaterInit() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;

  GTLEvent* Current() const { return event_.get(); }  // null: there is no run
  IEvent* BaseEvent() const override { return event_.get(); }
  bool CheckGenerateEvent() override;
  std::vector<EventCollection> GetCollectionList() const override;
  int LastIndex() const override;
  DateTime GetFirstActivityEndTime() const override;

  static const GTLEventData& Read();
  static GTLEventData& Edit();
  static void KeepForgotten(Ref<GameReward> reward);  // that she has earned and not collected
  RewardList TakeForgotten();                         // grants what isn't hers yet
  void ResetForDebugging(int lastIndex);              // as if she had never seen one, or all up to that row

 private:
  bool Begin();
  bool Create(int number);
  void Resume(const GTLEventBean& bean);
  bool Activate();
  bool EndWhatIsOver();

  std::unique_ptr<GTLEvent> event_;
  EventState phase_ = EventState::None;  // when it was last looked at
  float untilLook_ = 0;                  // seconds
};
