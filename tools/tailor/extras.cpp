#include "tools/tailor/extras.h"

#include <regex>
#include <sstream>
#include <stdexcept>

#include "engine/draw/model_file.h"

static ClothTarget ReadTarget(const std::string& rule) {
  const size_t colon = rule.find(':');
  if (colon == rule.npos) throw std::runtime_error("room=PIECE:WIDTH, not " + rule);
  std::regex(rule.substr(0, colon));  // refuses a broken one
  return {rule.substr(0, colon), std::stof(rule.substr(colon + 1)) * modelUnit};
}

void AddExtras(ExtraConfigs& to, const Description& garment) {
  if (garment.words.Has("wings")) to.attachments.push_back({garment.id, "Chest", "attachments/wings", true});
  std::istringstream room(garment.words.Text("room", ""));
  ClothTuningConfiguration tuning{garment.id, {}};
  for (std::string rule; std::getline(room, rule, ',');) tuning.clothTargets.push_back(ReadTarget(rule));
  if (!tuning.clothTargets.empty()) to.tunings.push_back(std::move(tuning));
}
