/*
 * Keeps the living places in the order of their making and answers with the latest that has a
 * name. Without one, the last resort answers: the loading scene until EndLoading, then the main
 * scene.
 */
#include "game/core/analytics/analytics_place.h"

#include <vector>

#include "game/core/analytics/analytics_key.h"
#include "game/core/start/singleton.h"

static std::vector<const AnalyticsPlace*>& Places() {
  static std::vector<const AnalyticsPlace*> places;
  return places;
}
static const char*& LastResort() {
  static const char* place = AnalyticsKey::Location_Loading;
  return place;
}

static void EndWithTheGame() {  // what was going on then doesn't go on in the next one
  // Only the list is emptied; a place that outlives the reset finds nothing to erase in its
  // destructor.
  RuntimeResetter::Register("AnalyticsPlace", [] {
    Places().clear();
    LastResort() = AnalyticsKey::Location_Loading;
  });
}

AnalyticsPlace::AnalyticsPlace(std::function<std::string()> name) : name_(std::move(name)) {
  EndWithTheGame();
  Places().push_back(this);
}
// Erases by address, so places may end in any order.
AnalyticsPlace::~AnalyticsPlace() { std::erase(Places(), this); }

void AnalyticsPlace::EndLoading() {
  EndWithTheGame();
  LastResort() = AnalyticsKey::Location_MainScene;
}

std::string AnalyticsKey::SceneLocation() {
  for (std::size_t i = Places().size(); i-- > 0;)
    if (std::string name = Places()[i]->name_(); !name.empty()) return name;
  return LastResort();
}
