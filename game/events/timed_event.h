// IEvent: one run of a timed event, such as this month's maze. It answers when it runs, in which phase it is, and what its
// card shows. Its phase is never stored: whoever asks hears what the game's clock says now.
//
//   class MazeEvent : public IEvent {
//    public:
//     GameEventType eventType() const override { return GameEventType::Maze; }
//     std::string eventId() const override { return row_->id; }
//     DateTime startTime() const override { return row_->GetStartTime(); }
//     int durationDay() const override { return row_->Duration; }
//   };
//
// Who makes it, and ends it, is its control (event_control.h). docs/events.md leads through a whole event.
#pragma once
#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "engine/base/ref.h"
#include "game/items/rewards/reward_config.h"
#include "game/missions/states/common_state_view.h"

// As the calendar and the saved game name them. A new event brings its own: engine/base/coined.h.
ENUM(GameEventType, int, None = 0, GetTheLook = 1, FashionWeek = 2, Maze = 3, OOTD = 4, DynamicOffer = 5,
     Birthstone = 6, Zurizada = 7, FortuneWheel = 8, HiddenTreasure = 9, StoreSale = 10, Festival = 11,
     FantasySale = 12, PiggyBank = 13, Sorting = 14, TopStylist = 15, FashionContest = 16,
     FashionContestPremium = 17, FashionContestFast = 18, EngagementOffer = 19, FestivalSpecialOffer = 20,
     HairOffer = 21, Zodiac = 22, ExclusiveVip = 23, RvBinge = 24, DailyQuest = 25, FashionMerge = 26)

// Announced for a day, then it runs; some then sell for a day what she didn't win.
ENUM(EventState, int, None = 0, Teaser = 1, Active = 2, EndOfSale = 3, Finish = 4)

class EventMission;

// What its popups show of it: pictures and texts. What is empty stays as the popup's template has it.
struct EventScene {
  std::string place, person, title, info;
};
// When: it announces itself, it tells how far she is, it sells what she needs for it, it says goodbye.
enum class EventMoment { Opens, Runs, Sells, Ends };

class IEvent : public Object {
 public:
  IEvent() { KeepUntilDeleted(); }  // its control owns it; a card that still shows it finds that it is gone

  virtual std::string eventId() const = 0;  // of this run
  virtual GameEventType eventType() const = 0;
  virtual std::string GetEventName() const { return NameOf(eventType()); }  // in analytics

  // ---- when
  virtual DateTime startTime() const = 0;
  virtual int durationDay() const { return 0; }
  virtual DateTime endTime() const { return startTime().AddDays(durationDay()); }
  virtual bool HasSaleOfEnd() const { return false; }
  virtual DateTime saleOfEndTime() const { return HasSaleOfEnd() ? endTime().AddDays(1) : endTime(); }
  virtual DateTime teaserTime() const { return startTime().AddDays(-1); }  // from then on it is announced

  virtual EventState state() const;
  virtual bool IsShow() const;  // it runs
  bool IsTeaser() const { return state() == EventState::Teaser; }
  bool IsTimeout() const;
  virtual bool IsAssetReady() const { return true; }  // all that it shows is on the phone

  // ---- what its card, its page and its popups show
  virtual std::string name() const { return {}; }          // in the player's language
  virtual std::string GetStory() const { return {}; }      // what it is about
  virtual std::string GetIconPath() const { return {}; }   // the place on its stage: "pictures/tide_card"
  virtual std::string GetGuestPath() const { return {}; }  // who steps out of it: "pictures/tide_half"
  virtual EventScene GetScene(EventMoment moment) const;
  virtual std::vector<std::string> GetPieces() const { return {}; }  // what can be won or bought, by id
  virtual std::vector<RewardConfig> GetPresents() const;             // all that can be won; else its pieces
  virtual CommonUIState uiState() const { return CommonUIState::None; }  // Complete: she has done it all
  virtual float GetDiscount() const { return 1; }  // the factor of its prices in the end; 1 says nothing
  virtual std::vector<Ref<EventMission>> GetEventMissions() const { return {}; }
  Ref<EventMission> FindMission(std::string_view id) const;
  // It has begun, but presents itself first: until then its card stays closed.
  virtual bool IsHeldTeaser() const { return false; }
};
