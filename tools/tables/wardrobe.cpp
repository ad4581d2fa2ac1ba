// The wardrobe as a designer writes it down, and the tables that the game makes of it.
//
//   collections.txt    what belongs together: a collection holds one piece of each kind
//   clothes.txt, accessories.txt, customisation.txt, makeup.txt    one line for each thing to wear
//   props.txt          currencies, boosters, presents
//   clients.txt        the people who wear it all
//   offers.txt         what pieces cost in offers
//
// Texts go by the id: txt_ID is a thing's name, txt_ID_Story what is told about it.
#include <cmath>
#include <filesystem>
#include <set>

#include "engine/base/text.h"
#include "icons.h"
#include "tables.h"

namespace {
class Wardrobe {
 public:
  Wardrobe(Tables& tables, const std::string& content, const std::string& built)
      : tables_(tables),
        folder_(content + "/wardrobe/"),
        materials_(built + "/materials/hairiconmaterials/"),
        painter_(content, built + "/icon_sources") {}

  void Build() {
    offers_ = ReadSheet(folder_ + "offers.txt", {"discount", "alone", "together", "coins for a gem"}).at(0);
    AddProps();
    AddClients();
    AddCollections();
    for (const auto& [id, level] : tables_.RowsOf("fashionWeekRewardConfig"))
      if (const JsonValue* reward = level.Find("PremiumReward"))
        ofPass_.insert(reward->Find("rewardId")->text);
    AddWearables("clothes.txt", "Clothes");
    AddWearables("accessories.txt", "Accessories");
    AddWearables("customisation.txt", "Customisation");
    AddWearables("makeup.txt", "Makeup");
    AddHairColours();
    painter_.Write();
  }

 private:
  void AddProps() {
    for (const SheetRow& row :
         ReadSheet(folder_ + "props.txt", {"id", "category", "reward", "name", "at start", "icon"})) {
      const std::string& reward = row["reward"];
      JsonValue& out = tables_.Add(reward.empty() ? "propConfig" : "propConfigRewardGroup", row["id"], row);
      Describe(out, row, row["category"]);
      if (!row["name"].empty()) out["name"] = TextValue(row["name"]);
      if (!reward.empty()) out["rewardType"] = TextValue(reward);
      if (!row["at start"].empty()) AddToBag(row, row["at start"]);
    }
  }

  void AddClients() {
    for (const SheetRow& row : ReadSheet(folder_ + "clients.txt", {"id", "person"})) {
      JsonValue& out = tables_.Add("clientConfig", row["id"], row);
      Describe(out, row, "Client");
      out["clientRes"] = TextValue(row["person"]);
    }
  }

  void AddCollections() {
    const std::vector<std::string> columns = {"id",     "group",       "feature", "shown",
                                              "source", "pieces from", "price",   "icon"};
    for (const SheetRow& row : ReadSheet(folder_ + "collections.txt", columns)) {
      const std::string& id = row["id"];
      JsonValue& out = tables_.Add("propConfigWardrobe", id, row);
      Describe(out, row, "WardrobeCollection");
      out["collectionIcon"] = TextValue("icons/" + id);
      out["capitalName"] = TextValue("txt_" + id + "_Capital");
      out["groupType"] = TextValue(row["group"]);
      Set(out, "featureId", row["feature"]);
      Set(out, "displayType", row["shown"]);
      AddSource(out, row["source"]);
      AddPrice(out, row);
      collections_[id] = {row["pieces from"], row["feature"] == "Birthstone", 0};
    }
  }

  void AddWearables(const std::string& file, const std::string& category) {
    const std::vector<SheetRow> rows = ReadSheet(
        folder_ + file,
        {"id", "kind", "rarity", "colour", "style", "theme", "collection", "hair colour", "price", "icon"});
    int place = int(rows.size());  // lists show the highest first, so the sheet's order is theirs
    for (const SheetRow& row : rows) {
      JsonValue& out = tables_.Add("propConfigDress", row["id"], row);
      Describe(out, row, category);
      out["clothesType"] = TextValue(row["kind"]);
      if (!row["rarity"].empty()) out["rarity"] = TextValue("Rarity_" + row["rarity"]);
      Set(out, "color", row["colour"]);
      SetPair(out, "tagA1", "tagA2", row, "style");
      SetPair(out, "tagB1", "tagB2", row, "theme");
      Set(out, "defaultColor", row["hair colour"]);
      // What colours her instead of being worn has the colour of its icon.
      const size_t paint = row["icon"].find('#');
      if (paint != std::string::npos && file != "accessories.txt")
        Set(out, "paint", row["icon"].substr(paint, 7));
      AddToCollection(out, row);
      out["UIIndex"] = NumberValue(place--);
      AddPrice(out, row);
    }
  }

  // Every hair style has an icon for every hair colour, and a material that shows it in the usual one's place.
  void AddHairColours() {
    std::filesystem::remove_all(materials_);
    std::filesystem::create_directories(materials_);
    const std::vector<SheetRow> rows = ReadSheet(folder_ + "customisation.txt");
    for (const SheetRow& style : rows) {
      if (style["kind"] != "HairStyle") continue;
      for (const SheetRow& colour : rows) {
        if (colour["kind"] != "HairColor") continue;
        const std::string name = style["id"] + "_" + colour["id"];
        painter_.Paint(style, name, colour);
        JsonValue material(JsonValue::Record);
        material["sprite"] = TextValue("icons/" + name);
        WriteIfChanged(materials_ + name + ".json", material.Print() + "\n");
      }
    }
  }

  void Describe(JsonValue& out, const SheetRow& row, const std::string& category) {
    const std::string& id = row["id"];
    out["category"] = TextValue(category);
    out["icon"] = TextValue("icons/" + id);
    out["name"] = TextValue("txt_" + id);
    if (tables_.Has("multilingualConfig", "txt_" + id + "_Story")) {
      out["description"] = TextValue("txt_" + id + "_Story");
    }
    // The others are pictures of their 3D models.
    if (category != "Client" && !row["icon"].empty()) painter_.Paint(row, id);
  }

  static void Set(JsonValue& out, const char* field, const std::string& text) {
    if (!text.empty()) out[field] = TextValue(text);
  }

  static void SetPair(JsonValue& out, const char* first, const char* second, const SheetRow& row,
                      const char* column) {
    const std::vector<std::string> words = row.List(column);
    if (words.size() > 2) row.Fail(std::string("at most two words for the ") + column);
    if (words.size() > 0) out[first] = TextValue(words[0]);
    if (words.size() > 1) out[second] = TextValue(words[1]);
  }

  void AddToCollection(JsonValue& out, const SheetRow& row) {
    const std::string& id = row["collection"];
    if (id.empty()) return;
    Collection* collection = collections_.Find(id);
    if (!collection) row.Fail("no collection " + id);
    out["collectionId"] = TextValue(id);
    out["collectionIndex"] = NumberValue(++collection->pieces);
    AddSource(out, ofPass_.contains(row["id"]) ? "FashionWeekPass" : collection->source);
  }

  // What a source hands out comes in the order of the sheets.
  void AddSource(JsonValue& out, const std::string& source) {
    if (source.empty()) return;
    out["source"] = TextValue(source);
    out["sourceIndex"] = NumberValue(++sources_[source]);
  }

  // What every player has from the first day.
  void AddToBag(const SheetRow& row, const std::string& count) {
    std::int64_t number = 0;
    if (!ParseInt(count, number) || number <= 0) row.Fail("\"" + count + "\" is no count");
    JsonValue& owned = tables_.Add("bagDefaultConfig", row["id"], row);
    owned["count"] = NumberValue(count);
    owned["star"] = NumberValue(1);
  }

  void AddPrice(JsonValue& out, const SheetRow& row) {
    const std::string& price = row["price"];
    if (price == "owned") {
      AddToBag(row, "1");
      return;
    }
    if (price.empty()) return;
    out["lockId"] = TextValue(AddPriceLock(tables_, price, row));
    if (row["collection"].empty() || price.ends_with("rubies")) return;  // rubies have no sales
    const double count = std::stod(price);
    const double gems = price.ends_with("coins") ? count / Offer("coins for a gem") : count;
    out["saleDiscount"] = NumberValue(offers_["discount"]);
    // Only some collections are ever offered as a whole.
    const bool isBirthstone = collections_.Find(row["collection"])->isBirthstone;
    if (!isBirthstone && !tables_.Has("collectionUnlockPopConfig", row["collection"])) return;
    if (isBirthstone) out["priceFunc"] = TextValue("BirthStoneOffer");
    out["collectionUnlockSinglePrice"] =
        TextValue(AddPriceLock(tables_, int(std::lround(gems * Offer("alone"))), Currency::Gems, row));
    out["collectionUnlockMultiPrice"] =
        TextValue(AddPriceLock(tables_, int(std::lround(gems * Offer("together"))), Currency::Gems, row));
  }

  double Offer(const char* column) const {
    double value = 0;
    if (!ParseFloat(offers_[column], value) || value <= 0)
      offers_.Fail(std::string("no number for ") + column);
    return value;
  }

  struct Collection {
    std::string source;  // of its pieces
    bool isBirthstone = false;
    int pieces = 0;
  };
  Tables& tables_;
  std::string folder_, materials_;
  IconPainter painter_;
  SheetRow offers_;
  Dict<std::string, Collection> collections_;
  std::set<std::string> ofPass_;    // what only Fashion Week's pass brings
  Dict<std::string, int> sources_;  // how many things each hands out
};
}  // namespace

void AddWardrobe(Tables& tables, const std::string& content, const std::string& built) {
  Wardrobe(tables, content, built).Build();
}
