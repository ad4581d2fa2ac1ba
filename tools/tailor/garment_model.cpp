#include "tools/tailor/garment_model.h"

#include <map>
#include <stdexcept>

#include "tools/tailor/body/body.h"
#include "tools/tailor/body/body_model.h"
#include "tools/tailor/body/fit.h"
#include "tools/tailor/clothes/garment.h"
#include "tools/tailor/clothes/hanging.h"
#include "tools/tailor/extras.h"

static int LayerOf(const Description& garment) {  // what is worn over what
  static const std::map<std::string, int> layers = {
      {"Underwear", 0}, {"Shoes", 1}, {"Shirt", 2},  {"Skirt", 3},    {"Pants", 3},
      {"Dress", 3},     {"Coat", 5},  {"Bag", 6},    {"Necklace", 6}, {"Earrings", 6},
      {"Bracelet", 6},  {"Ring", 6},  {"Shades", 6}, {"Nails", 6}};
  const auto layer = layers.find(garment.Category());
  if (layer == layers.end()) throw std::runtime_error(garment.id + ": unknown category");
  return int(garment.words.Number("layer", float(layer->second)));
}

// Skirts and coats hang the more loosely, the further they are from her legs.
static float LooseCloth(vec3 p) {
  if (p.y > 770) return 0;
  return Ramp(780, 380, p.y) * glm::clamp(Legs(p, 0) / 34 - .15f, 0.f, 1.f);
}

Model MakeGarment(const Description& description, const Model& body) {
  ExtraConfigs extras;
  AddExtras(extras, description);  // its words are no business of the pieces
  Garment garment = Make(description);
  Model model = ToModel(garment.panels);
  model.heel = garment.heel;
  model.sole = garment.sole;
  model.layer = LayerOf(description);
  if (model.layer >= 3 && description.Category() != "Pants") Loosen(model, LooseCloth);
  AddCopies(model);
  Fit(model, body);
  if (model.layer <= 5 && model.sole == 0 && !garment.apart) GrowWithHer(model, body);
  if (garment.apart) CoverUpperArms(model, body);
  model.orders = OrdersOf(model);
  if (description.Category() != "Pants") model.legs = LegsUnder(model);
  HangFromHips(model);
  return model;
}
