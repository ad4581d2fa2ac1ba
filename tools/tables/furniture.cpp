// The shop of the studios, from what its furniture looks like (content/furniture/studio_icons.txt, a line for each colour of a shape)
// and what it costs (content/furniture/shop); and where things stand in each studio.
#include <filesystem>
#include <sstream>

#include "engine/base/text.h"
#include "tables.h"

namespace {
using Words = Dict<std::string, std::string>;

// Lines of furniture: "s_sofa_001 icon=s_sofa_001 like=sofa main=#EC8FA0". What stands after a slash is its form; the first
// thing there may be the shape that it only shows in another size.
class Looks {
 public:
  void Read(const std::string& file) {
    std::istringstream lines(ReadFile(file));
    for (std::string line; std::getline(lines, line);) {
      std::istringstream words(line);
      std::string id;
      if (!(words >> id) || id[0] == '#' || id[0] == '/') continue;
      // An id that comes again, in this file or the next one read, keeps its words and takes the
      // new ones over them.
      Words& look = looks_[id];
      for (std::string word; words >> word && word != "/";)
        if (const std::size_t equals = word.find('='); equals != word.npos)
          look[word.substr(0, equals)] = word.substr(equals + 1);
      // The loop has eaten the slash, so this is the first word behind it: "s_sofa_002
      // icon=s_sofa_002 / sofa" becomes like=sofa. A like= before the slash wins. Without a slash
      // the words are used up and nothing is set.
      if (std::string shape; !look.Find("like") && words >> shape) look["like"] = shape;
    }
  }
  const Dict<std::string, Words>& All() const { return looks_; }
  // Climbs from shape to shape until one has the word, and gives "" if none has or if the shape
  // has no line. The chain of "like" must therefore come to an end and not lead back to itself.
  std::string Word(const Words& look, const std::string& word) const {  // its own, or that of its shape
    if (const std::string* own = look.Find(word)) return *own;
    const std::string* like = look.Find("like");
    const Words* shape = like ? looks_.Find(*like) : nullptr;
    return shape ? Word(*shape, word) : "";
  }

 private:
  Dict<std::string, Words> looks_;
};

JsonValue Places(const std::string& text, const SheetRow& row,
                 double scale) {  // the game's x runs the other way
  const std::vector<std::string> numbers = Split(text, ',');
  double x = 0, y = 0, z = 0;
  // With a scale of .01, "120, 0, -60" turns into x -1.2, y 0 and z -0.6.
  if (numbers.size() != 3 || !ParseFloat(numbers[0], x) || !ParseFloat(numbers[1], y) ||
      !ParseFloat(numbers[2], z))
    row.Fail("\"" + text + "\" is no place, as 120, 0, -60");
  return TextValue(Format("{0}, {1}, {2}", -x * scale, y * scale, z * scale));
}

// Pieces and their locks go into the caller's tables, which are written later; paints and places
// gather in settings_, which Build writes itself once both steps have filled it.
class Furniture {
 public:
  Furniture(Tables& tables, const std::string& content) : tables_(tables), folder_(content + "/furniture/") {
    // Both files are read before any piece is made, since a line in one may take its words from a
    // shape in the other.
    looks_.Read(folder_ + "studio_icons.txt");
    looks_.Read(folder_ + "festival_pieces.txt");
  }

  void Build(const std::string& built) {
    AddPieces();
    AddPlaces();
    std::filesystem::create_directories(built + "/config/room_deco");
    WriteIfChanged(built + "/config/room_deco/room_deco_settings.json", settings_.Print() + "\n");
  }

 private:
  // In the order of the shapes; the colours of each in the order of their lines.
  void AddPieces() {
    AddShapes(
        ReadSheet(folder_ + "shop/shapes.txt", {"shape", "category", "studio", "price", "only in", "level"}));
    AddShapes(ReadSheet(folder_ + "shop/festivals.txt",
                        {"shape", "category", "price", "festival", "coins", "place"}));
  }

  // Serves both sheets, though their columns differ: the tests for empty cells pass over what a
  // row doesn't have. The order starts again at 1 for each sheet and runs on through its shapes.
  void AddShapes(const std::vector<SheetRow>& shapes) {
    int order = 0;
    for (const SheetRow& shape : shapes) {
      // One lock for the shape, shared by all its colours.
      const std::string lock = AddPriceLock(tables_, shape["price"], shape);
      int colours = 0;
      for (const auto& [id, look] : looks_.All()) {
        const std::string* like = look.Find("like");
        // Only a line's own "like" counts here, not that of its shape. A line without an icon is
        // not for sale: it may just describe a shape for others to take words from.
        if (!like || *like != shape["shape"] || !look.Find("icon")) continue;
        JsonValue& out = tables_.Add("decoItemConfig", id, shape);
        out["decoCategory"] = TextValue(shape["category"]);
        out["name"] = TextValue("txt_Deco_" + shape["shape"]);
        out["icon"] = TextValue("icons/" + id);
        out["storeLockId"] = TextValue(lock);
        out["order"] = NumberValue(++order);
        if (!shape["festival"].empty()) AddFestival(shape, out);
        if (!shape["studio"].empty() && shape["studio"] != "studio_001")
          out["unlockedWithStudio"] = TextValue(shape["studio"]);
        if (!shape["only in"].empty()) out["studioExclusivity"] = TextValue(shape["only in"]);
        if (!shape["level"].empty()) out["unlockedWithPlayerLevel"] = NumberValue(shape["level"]);
        // The paper may come from the shape. A piece with paper gets a paint record under its id
        // in place of a scene object of its own.
        if (looks_.Word(look, "paper").empty())
          out["sceneObject"] = TextValue("rooms/studio/" + id);
        else
          AddPaint(id, look);
        ++colours;
      }
      // Catches a misspelt shape, which would otherwise leave the row without a single piece in
      // the shop.
      if (colours == 0) shape.Fail("no line of studio_icons.txt is like " + shape["shape"]);
    }
  }

  void AddFestival(const SheetRow& shape, JsonValue& out) {
    const std::string lock = "Festival_" + shape["coins"];
    // The name holds the price, so pieces that cost the same share a lock: the first at 50 coins
    // adds "Festival_50", and later ones find it.
    if (!tables_.Has("storeLockConfig", lock)) {
      JsonValue& price = tables_.Add("storeLockConfig", lock, shape);
      price["storeType"] = TextValue("FestivalCoin");
      price["currencyCount"] = NumberValue(shape["coins"]);
    }
    out["FestivalType"] = TextValue(shape["festival"]);
    out["festivalLockId"] = TextValue(lock);
    out["festivalAutoPlacementID"] = TextValue(shape["place"]);
  }

  void AddPaint(const std::string& id, const Words& look) {
    JsonValue paint(JsonValue::Record);
    paint["id"] = TextValue(id);
    // Each word is looked up by itself, so a line may give only its main colour and leave print,
    // paper and tile to the shape. Without a "top", the upper part takes the main colour.
    const std::string colour = looks_.Word(look, "main"), above = looks_.Word(look, "top");
    paint["color"] = TextValue(colour);
    paint["above"] = TextValue(above.empty() ? colour : above);
    paint["print"] = TextValue(looks_.Word(look, "print"));
    paint["cloth"] = TextValue("textures/" + looks_.Word(look, "paper"));
    paint["tile"] = NumberValue(looks_.Word(look, "tile"));
    JsonValue& paints = settings_["DecoPaintSettings"]["datas"];
    paints.kind = JsonValue::List;
    paints.items.push_back(paint);
  }

  void AddPlaces() {
    Dict<std::string, JsonValue> studios;
    for (const SheetRow& row : ReadSheet(folder_ + "shop/places.txt", {"studio", "place", "at", "sign"})) {
      JsonValue point(JsonValue::Record);
      point["id"] = TextValue(row["place"]);
      point["position"] = Places(row["at"], row, .01);
      point["iconOffset"] = Places(row["sign"], row, .01);
      // Rows of one studio needn't stand together: each adds its point to the same record, and
      // kind and id are just set again to the same values. The list is filled after the last row
      // for that reason.
      JsonValue& studio = studios[row["studio"]];
      studio.kind = JsonValue::Record;
      studio["id"] = TextValue(row["studio"]);
      studio["scenePoints"].kind = JsonValue::List;
      studio["scenePoints"].items.push_back(point);
    }
    JsonValue& list = settings_["DecoStudioSettings"]["datas"];
    list.kind = JsonValue::List;
    for (const auto& [id, studio] : studios) list.items.push_back(studio);
  }

  Tables& tables_;
  std::string folder_;
  Looks looks_;
  JsonValue settings_{JsonValue::Record};
};
}  // namespace

void AddFurniture(Tables& tables, const std::string& content, const std::string& built) {
  Furniture(tables, content).Build(built);
}
