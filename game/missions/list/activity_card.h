// ActivityCard: a card of the missions' panel. It grows out of the row that was tapped, and lies in front of the lists until
// she goes back.
#pragma once
#include <optional>

#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/core/analytics/analytics_place.h"

class ActivityCard : public Component {
 public:
  void GrowFrom(const SceneObject* row);  // the next time; null: it comes where it stands
  virtual void Show();                    // also when a card that lay in front of it has gone
  virtual void Hide();
  COMPONENT(Component)

 protected:
  bool IsHiding() const { return isHiding_; }
  virtual std::string Place() const { return {}; }  // in analytics, while it shows; empty: that of the page

 private:
  std::optional<AnalyticsPlace> place_;
  std::optional<Vector3> origin_;
  bool isHiding_ = true;
};
