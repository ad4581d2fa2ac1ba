// IEventSelfieHandle: what a timed event lends to a photo shoot. While it runs, the player finds a mission for herself among
// the others: somebody is missing in the event's picture, and she is dressed in its collection. The run is its own handle,
// and lends as long as it lives:
//
//   class MazeEvent : public IEvent, public IEventSelfieHandle {
//    public:
//     MazeEvent() : IEventSelfieHandle(static_cast<IEvent&>(*this)) {}
//     std::string CollectionID() const override { return row_.CollectionId; }
//     ...
//
// The mission is the row of eventSelfieMissionConfig that is called like the run's eventId, without which there is none.
// Every CurrencyEvent is one already: it only needs its row.
#pragma once
#include <string>

#include "game/events/timed_event.h"

class IEventSelfieHandle {
 public:
  explicit IEventSelfieHandle(const IEvent& event);
  virtual ~IEventSelfieHandle();
  IEventSelfieHandle(const IEventSelfieHandle&) = delete;
  IEventSelfieHandle& operator=(const IEventSelfieHandle&) = delete;

  const IEvent& Event() const { return event_; }
  virtual bool IsOpen() const { return event_.IsShow(); }
  bool HasMission() const;  // game/photo knows
  virtual std::string CollectionID() const = 0;
  virtual std::string MissionBg() const = 0;       // the place of its picture: "pictures/regatta"
  virtual std::string Sign() const { return {}; }  // a sprite that stands for it
  virtual std::string WatermarkText() const;       // key of the line on her post
  virtual bool IsPopupShown() const = 0;           // in this run; each event remembers it in its own record
  virtual void SetPopupShown() = 0;

  // Whose turn it is: the one that was open first keeps it until it closes, then the newest takes it.
  // Who has no mission is passed over. Null: none is open.
  static IEventSelfieHandle* Current();

 private:
  const IEvent& event_;
};
