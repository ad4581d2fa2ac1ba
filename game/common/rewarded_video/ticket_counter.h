// TicketCounter: as long as its button for a video shows and she holds tickets, their counter stands at the top.
#pragma once
#include <memory>

#include "engine/scene/component.h"

class RaisedCounters;

class TicketCounter : public Component {
 public:
  TicketCounter();
  ~TicketCounter() override;
  COMPONENT(Component)

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  std::unique_ptr<RaisedCounters> counter_;
};
