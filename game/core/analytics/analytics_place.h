// AnalyticsPlace: where events say that they happen. It holds for as long as it lives; of several the latest counts, and when
// that ends it is the one before again:
//
//   const AnalyticsPlace place("scoring_Normal");
//
// Panels needn't make one: their template names it (sceneLocation). Who asks is told by AnalyticsKey::SceneLocation.
#pragma once
#include <functional>
#include <string>

class AnalyticsPlace {
 public:
  explicit AnalyticsPlace(std::string name)
      : AnalyticsPlace([name = std::move(name)] { return name; }) {}
  // Where the name changes meanwhile. An empty one leaves it to the place before.
  explicit AnalyticsPlace(std::function<std::string()> name);
  AnalyticsPlace(const AnalyticsPlace&) = delete;
  ~AnalyticsPlace();

  static void EndLoading();  // where there is no other place, it is the home from now on

 private:
  friend struct AnalyticsKey;
  std::function<std::string()> name_;
};
