#include "tools/joiner/studio_sheet.h"

#include <cstdio>

#include "engine/base/json.h"
#include "tools/joiner/photograph.h"
#include "tools/tailor/table/picture.h"

namespace {

std::string Text(const JsonValue& row, const char* field) {
  const JsonValue* value = row.Find(field);
  return value ? value->text : "";
}

Vector3 Place(const std::string& text) {
  Vector3 place;
  std::sscanf(text.c_str(), "%f, %f, %f", &place.x, &place.y, &place.z);
  return place;
}

class StudioSheet {
 public:
  explicit StudioSheet(const std::string& built)
      : built_(built),
        settings_(Read("config/room_deco/room_deco_settings")),
        places_(Read("_GameData/decoPlacementConfig")),
        categories_(Read("_GameData/decoCategoryConfig")),
        items_(Read("_GameData/decoItemConfig")) {}

  const std::vector<JsonValue>& Studios() const { return Datas("DecoStudioSettings"); }

  std::vector<PlacedRoom> Furnished(const JsonValue& studio, int number) const {
    std::vector<PlacedRoom> rooms(1);
    rooms[0].room = ReadRoom(built_ + "/rooms/" + Text(studio, "id") + ".room");
    for (const JsonValue& point : studio.Find("scenePoints")->items) {
      const JsonValue& place = *places_.Find(Text(point, "id"));
      const std::vector<const JsonValue*> fitting = Fitting(place);
      const JsonValue& item = *fitting[size_t(number) % fitting.size()];
      const std::string scene = Text(item, "sceneObject");
      if (scene.empty())
        rooms[0].paints[Text(point, "id")] = PaintOf(item);
      else
        rooms.push_back({ReadRoom(built_ + "/" + scene + ".room"), Place(Text(point, "position")), {}});
    }
    return rooms;
  }

 private:
  JsonValue Read(const std::string& name) const {
    return JsonValue::Parse(ReadText(built_ + "/" + name + ".json"));
  }
  const std::vector<JsonValue>& Datas(const char* module) const {
    return settings_.Find(module)->Find("datas")->items;
  }

  std::vector<const JsonValue*> Fitting(const JsonValue& place) const {
    std::vector<const JsonValue*> fitting;
    const std::string wanted = Text(place, "specificDecoCategory");
    for (const auto& [id, item] : items_.members) {
      const std::string category = Text(item, "decoCategory");
      const bool isOfType = Text(*categories_.Find(category), "decoType") == Text(place, "decoType");
      if (isOfType && (wanted.empty() || wanted.find(category) != wanted.npos)) fitting.push_back(&item);
    }
    return fitting;
  }

  SurfacePaint PaintOf(const JsonValue& item) const {
    SurfacePaint paint;
    for (const JsonValue& values : Datas("DecoPaintSettings")) {
      if ("icons/" + Text(values, "id") != Text(item, "icon")) continue;
      Color::Parse(Text(values, "color"), paint.color);
      Color::Parse(Text(values, "above"), paint.above);
      Color::Parse(Text(values, "print"), paint.print);
      paint.cloth = TextureOf(built_, Text(values, "cloth"));
      paint.tile = float(values.Find("tile")->NumberOr(40));
    }
    return paint;
  }

  std::string built_;
  JsonValue settings_, places_, categories_, items_;
};

}  // namespace

Picture DrawStudioSheet(const std::string& built, int first, int columns, int width, int height) {
  const StudioSheet studios(built);
  Words view;
  view.Set("eye", "0,128,640");
  view.Set("tall", "372");
  view.Set("foot", "-84");
  Picture sheet(columns * width, int(studios.Studios().size()) * height);
  for (int row = 0; row < int(studios.Studios().size()); ++row)
    for (int column = 0; column < columns; ++column) {
      const Picture cell = Photograph(studios.Furnished(studios.Studios()[size_t(row)], first + column), view,
                                      width, height, built + "/textures");
      for (int y = 0; y < height; ++y)
        std::copy_n(cell.At(0, y), width * 4, sheet.At(column * width, row * height + y));
    }
  return sheet;
}
