// What the role test scenes can put on: the skin, underwear, and everything in the wardrobe that has a model.
#include <filesystem>

#include "engine/base/text.h"
#include "tables.h"

static JsonValue Record(std::initializer_list<std::pair<const char*, JsonValue>> members) {
  JsonValue record(JsonValue::Record);
  for (const auto& [name, value] : members) record[name] = value;
  return record;
}
static JsonValue List(std::vector<JsonValue> items) {
  JsonValue list(JsonValue::List);
  list.items = std::move(items);
  return list;
}
// The coverMasks of the fixed underwear: one layer and one part, each in a list of its own.
static JsonValue Covers(const char* layer, const char* part) {
  return Record({{"layers", List({TextValue(layer)})}, {"parts", List({TextValue(part)})}});
}
static JsonValue Cloth(const std::string& id, const std::string& model, const std::string& category,
                       JsonValue covers) {
  return Record({{"id", TextValue(id)},
                 {"asset", TextValue(model)},
                 {"category", TextValue(category)},
                 {"coverMasks", std::move(covers)}});
}
// The id is the name of the animation state too, so renaming a morph here means renaming its
// state.
static JsonValue Morph(const char* id, int full, std::vector<JsonValue> mix) {
  return Record({{"id", TextValue(id)},
                 {"animStateName", TextValue(id)},
                 {"full", NumberValue(full)},
                 {"mix", List(std::move(mix))}});
}
// The fuller body holds its arms further off.
static JsonValue Arm(const std::string& side, int degrees) {
  // Arm("L", -4) gives the offset "0, 0, -4" on the path Hips/Spine/Chest/ClavicleL/ArmL. The
  // right arm gets 4, so the two turn opposite ways.
  const JsonValue turn =
      Record({{"type", TextValue("Rotation")}, {"offset", TextValue(Format("0, 0, {0}", degrees))}});
  return Record({{"path", TextValue("Hips/Spine/Chest/Clavicle" + side + "/Arm" + side)},
                 {"mode", TextValue("Additive")},
                 {"valueInfos", List({turn})}});
}

// Reads propConfigDress and dressCoverConfig, so both must be filled before. The skin and the
// underwear are written out by hand and come first; the wardrobe follows in the order of its rows.
void WriteRoleKit(Tables& tables, const std::string& folder) {
  JsonValue clothes = List({Cloth("skin", "", "Skin", JsonValue(JsonValue::Record)),
                            Cloth("underwear_001", "underwear_001", "Underwear", Covers("Inner", "Chest")),
                            Cloth("underwear_002", "underwear_002", "Underwear", Covers("Inner", "Hip"))});
  // clothesType is the id to look for in dressCoverConfig, and every row here must have one. The
  // cover row goes in whole, together with the id that Tables::Add gave it. The id of the dress
  // serves as its asset as well.
  for (const auto& [id, row] : tables.RowsOf("propConfigDress")) {
    const std::string kind(row.Find("clothesType")->TextOr(""));
    // What has no cover only colours her.
    if (const JsonValue* covers = tables.Find("dressCoverConfig", kind))
      clothes.items.push_back(Cloth(id, id, kind, *covers));
  }
  // "normal" has full 0 and mixes in nothing; "fat" has full 1 and turns both arms.
  const JsonValue settings =
      Record({{"skeletons", List({Record({{"id", TextValue("normal")},
                                          {"asset", TextValue("Body")},
                                          {"person", TextValue("player_02")}})})},
              {"clothes", clothes},
              {"animLayerName", TextValue("Morph Layer")},
              {"morphs", List({Morph("normal", 0, {}), Morph("fat", 1, {Arm("L", -4), Arm("R", 4)})})}});
  std::filesystem::create_directories(folder);
  WriteIfChanged(folder + "/configurations.json", settings.Print() + "\n");
}
