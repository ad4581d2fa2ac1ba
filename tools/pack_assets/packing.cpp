#include "tools/pack_assets/packing.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <map>
#include <set>

#include "engine/assets/asset_catalogue.h"
#include "engine/assets/bundle.h"
#include "engine/base/checksum.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "game/assets/game/game_asset_util.h"
#include "game/downloads/collect/game_asset_collector.h"

// How what a line names is bundled: all of it together, or each thing that the game asks for alone. Then what the first
// day needs ships, and of Things also what belongs to nothing alone, such as bodies. Of Each every other file comes alone, or
// with its folder.
ENUM(BundleCut, int, Whole = 0, Things = 1, Each = 2)

struct GroupRule {
  std::string files;               // a folder of the built content, or the list of sprites
  std::vector<std::string> names;  // only what begins so; a later line takes the rest of the folder
  std::string kind;                // of its assets, as the engine calls it
  std::string group;               // in the catalogue
  std::string idPrefix;            // ids are paths without the first folder; this stands before them
  int priority = 0;                // of the download
  bool isRemote = false;
  BundleCut cut = BundleCut::Whole;
  RECORD(files, names, kind, group, idPrefix, priority, isRemote, cut)
};
REGISTER_TYPE(GroupRule)

struct ShippingRule {
  int untilLevel = 0;                 // with all that a player needs who reaches it
  std::vector<std::string> things;    // and these pieces and offers
  std::vector<std::string> assets;    // and these: "pictures/counter"
  RECORD(untilLevel, things, assets)
};
REGISTER_TYPE(ShippingRule)

struct GroupRules {
  ShippingRule ships;
  std::vector<GroupRule> groups;
  RECORD(ships, groups)
};
REGISTER_TYPE(GroupRules)

static std::string Read(const std::string& path) {
  std::string text, error;
  if (!Files::Read(path, text, &error)) throw std::runtime_error(error);
  return text;
}

// Whatever is wrong in there is told with the file's name.
static void InFile(const std::string& path, const std::function<void(const std::string& text)>& read) {
  try {
    read(Read(path));
  } catch (const std::exception& mistake) {
    throw std::runtime_error(path + ": " + mistake.what());
  }
}

static void WriteIfChanged(const std::string& path, const std::string& text) {
  std::string old, error;
  if (Files::Read(path, old) && old == text) return;
  if (!Files::Write(path, text, &error)) throw std::runtime_error(error);
}

static std::vector<std::string> FilesOf(const GroupRule& rule, const std::string& content) {
  std::vector<std::string> files;
  if (rule.files.ends_with(".json")) {  // sprites that lie together
    const std::string folder = rule.files.substr(0, rule.files.rfind('/') + 1);
    const JsonValue list = JsonValue::Parse(Read(content + "/" + rule.files));
    if (const JsonValue* sprites = list.Find("sprites"))
      for (const auto& [name, sprite] : sprites->members) files.push_back(folder + name);
    return files;
  }
  const std::filesystem::path folder = content + "/" + rule.files;
  if (!std::filesystem::exists(folder)) return files;
  using Walk = std::filesystem::recursive_directory_iterator;
  for (const auto& entry : Walk(folder, std::filesystem::directory_options::follow_directory_symlink))
    if (entry.is_regular_file() && entry.path().filename() != "made.txt")  // what a tool notes for itself
      files.push_back(rule.files + entry.path().lexically_relative(folder).string());
  std::ranges::sort(files);
  return files;
}

static bool IsOf(const GroupRule& rule, const std::string& file) {
  if (rule.names.empty()) return true;
  const std::string name = file.substr(rule.files.size());
  return std::ranges::any_of(rule.names,
                             [&name](const std::string& start) { return name.starts_with(start); });
}

static std::string IdOf(const GroupRule& rule, const std::string& file) {
  const std::size_t start = file.find('/') + 1, ending = file.rfind('.');
  const bool hasEnding = ending != file.npos && ending > file.rfind('/');
  return rule.idPrefix + file.substr(start, hasEnding ? ending - start : file.npos);
}

static AssetBundle Pack(const std::string& name, const std::set<std::string>& files,
                        const std::string& content, const std::string& remote) {
  std::vector<BundledFile> contents;
  for (const std::string& file : files) contents.push_back({file, Read(content + "/" + file)});
  const std::string bundle = PackBundle(contents);
  AssetBundle packed{name, static_cast<std::int64_t>(bundle.size()), Checksum(bundle)};
  WriteIfChanged(remote + "/" + packed.FileName() + ".bundle", bundle);
  return packed;
}

static void DeleteOldBundles(const AssetCatalogue& downloads, const std::string& remote) {
  std::set<std::string> current;
  for (const AssetBundle& bundle : downloads.bundles) current.insert(bundle.FileName() + ".bundle");
  for (const std::string& file : Files::List(remote))
    if (file.ends_with(".bundle") && !current.contains(file)) Files::Delete(remote + "/" + file);
}

// "pictures/fw_001*" stands for all assets that begin so.
static void WriteOutIds(JsonValue& list, const AssetConfigurations& catalogue) {
  for (JsonValue& item : list.items) WriteOutIds(item, catalogue);
  for (auto& [name, value] : list.members) {
    WriteOutIds(value, catalogue);
    if (!name.ends_with("ssetIds")) continue;
    std::vector<JsonValue> ids;
    for (const JsonValue& id : value.items) {
      const std::size_t before = ids.size();
      const bool isStart = id.text.ends_with('*');
      const std::string_view start = std::string_view(id.text).substr(0, id.text.size() - isStart);
      for (const Asset& asset : catalogue.assets)
        if (isStart ? asset.id.starts_with(start) : asset.id == start)
          ids.emplace_back(JsonValue::Text, asset.id);
      if (ids.size() == before) throw std::runtime_error("there is no asset " + id.text);
    }
    value.items = std::move(ids);
  }
}

struct ListedAsset {
  const GroupRule* rule;
  std::string id, file;
};

static std::vector<ListedAsset> ListAssets(const GroupRules& rules, const std::string& content,
                                           AssetConfigurations& catalogue) {
  std::vector<ListedAsset> assets;
  std::set<std::string> ids, picked;  // by a line with names
  for (const GroupRule& rule : rules.groups) {
    if (rule.isRemote && rule.files.ends_with(".json"))
      throw std::runtime_error(rule.files +
                               ": these sprites lie together and ship. Only files can be remote");
    const std::size_t before = assets.size();
    for (const std::string& file : FilesOf(rule, content)) {
      if (!IsOf(rule, file) || picked.contains(file)) continue;
      if (!rule.names.empty()) picked.insert(file);
      assets.push_back({&rule, IdOf(rule, file), file});
      if (!ids.insert(assets.back().id).second)
        throw std::runtime_error("two assets have the id " + assets.back().id);
      catalogue.assets.push_back(
          {.id = assets.back().id, .priority = rule.priority, .guid = file, .aaGroup = rule.group});
    }
    if (!rule.names.empty() && assets.size() == before)
      throw std::runtime_error(Format("nothing in {0} belongs to {1}", rule.files, rule.group));
  }
  return assets;
}

static AssetTables ReadTables(const std::string& content) {
  AssetTables tables;
  for (const TypeInfo::Field& field : AssetTables::Info().fields)
    ReadJson(Read(Format("{0}/_GameData/{1}.json", content, field.name)), field.In(&tables), field.type());
  return tables;
}

static AssetIds FirstDay(const ShippingRule& rule, const GameAssetCollector& collector) {
  AssetIds ids;
  collector.AddBagDefaults(ids, true);
  for (int level = 1; level <= rule.untilLevel; ++level) collector.AddLevel(ids, level);
  for (const std::string& thing : rule.things) {
    collector.AddPiece(ids, thing);
    collector.AddOffer(ids, thing);
  }
  return ids;
}

static std::string BundleOfEach(const ListedAsset& asset) {
  const std::string path = asset.file.substr(asset.rule->files.size());
  const std::size_t folder = path.find('/');
  return folder == path.npos ? Replace(asset.id, "/", "_") : path.substr(0, folder);
}

// The bundle of each file that does not ship.
static std::map<std::string, std::string> CutByThings(const ShippingRule& rule,
                                                      const GameAssetCollector& collector,
                                                      const AssetConfigurations& catalogue,
                                                      const std::vector<ListedAsset>& assets) {
  const AssetIds firstDay = FirstDay(rule, collector);
  const auto fileOf = [&catalogue](const std::string& id, const std::string& whose) {
    const Asset* asset = catalogue.GetAssetById(id);
    if (!asset) throw std::runtime_error(Format("there is no asset {0}, which {1} needs", id, whose));
    return asset->guid;
  };
  std::set<std::string> ships;
  for (const std::string& id : firstDay.All()) ships.insert(fileOf(id, "the first day"));
  std::map<std::string, std::string> bundles;
  for (const GameAssetCollector::Thing& thing : collector.Things()) {
    std::vector<std::string> files;
    for (const std::string& id : thing.assetIds) files.push_back(fileOf(id, thing.name));
    const bool doesShip = std::ranges::any_of(files, [&](const auto& file) { return ships.contains(file); });
    for (const std::string& file : files)
      if (doesShip)
        ships.insert(file);
      else
        bundles.emplace(file, thing.name);
  }
  for (const std::string& id : rule.assets) {  // alone: a picture without the rest of who is on it
    ships.insert(fileOf(id, "the first day"));
    bundles.erase(fileOf(id, "the first day"));
  }
  for (const ListedAsset& asset : assets)
    if (asset.rule->cut == BundleCut::Each && !ships.contains(asset.file))
      bundles.emplace(asset.file, BundleOfEach(asset));
  return bundles;
}

static JsonValue LevelLists(const GameAssetCollector& collector) {
  JsonValue lists(JsonValue::Record);
  JsonValue& levels = lists["levelInfos"] = JsonValue(JsonValue::List);
  constexpr int first = 4;  // nothing is fetched ahead for lower ones
  for (int level = first; level <= collector.LastLevel(); ++level) {
    AssetIds ids;
    collector.AddLevel(ids, level);
    JsonValue info(JsonValue::Record);
    info["level"] = JsonValue(JsonValue::Number, std::to_string(level));
    JsonValue& assetIds = info["assetIds"] = JsonValue(JsonValue::List);
    for (const std::string& id : ids.All()) assetIds.items.emplace_back(JsonValue::Text, id);
    levels.items.push_back(std::move(info));
  }
  return lists;
}

void PackAssets(const std::string& rules, const std::string& content, const std::string& remote) {
  GroupRules groups;
  AssetConfigurations catalogue;
  std::vector<ListedAsset> assets;
  InFile(rules + "/groups.json", [&](const std::string& text) {
    ReadJson(text, groups);
    assets = ListAssets(groups, content, catalogue);
  });
  const AssetTables tables = ReadTables(content);
  const GameAssetCollector collector(tables, catalogue);
  const std::map<std::string, std::string> things = CutByThings(groups.ships, collector, catalogue, assets);

  // Which bundle holds which files. One file may be two assets.
  std::map<std::string, std::set<std::string>> filesOf;
  const auto bundleOf = [&](const ListedAsset& asset) -> std::string {
    if (!asset.rule->isRemote) return {};
    if (asset.rule->cut == BundleCut::Whole)
      return Replace(asset.rule->files.substr(0, asset.rule->files.size() - 1), "/", "_");
    const auto thing = things.find(asset.file);
    return thing == things.end() ? "" : thing->second;
  };
  for (const ListedAsset& asset : assets)
    if (const std::string bundle = bundleOf(asset); !bundle.empty()) filesOf[bundle].insert(asset.file);

  AssetCatalogue shipped, downloads;
  std::map<std::string, int> places;
  for (const auto& [name, files] : filesOf) {
    places[name] = static_cast<int>(downloads.bundles.size());
    downloads.bundles.push_back(Pack(name, files, content, remote));
  }
  for (const ListedAsset& asset : assets) {
    const std::string bundle = bundleOf(asset);
    if (!bundle.empty() && GameAssetUtil::IsAwaitedByStart(asset.rule->group))
      throw std::runtime_error(
          Format("{0} is remote, but every start waits for the group {1}", asset.id, asset.rule->group));
    (bundle.empty() ? shipped : downloads)
        .assets.push_back(
            {{asset.id, asset.file}, asset.rule->kind, asset.file, bundle.empty() ? -1 : places[bundle]});
  }

  DeleteOldBundles(downloads, remote);
  const std::string folder = content + "/asset_system/";
  std::string events;
  InFile(rules + "/events.json", [&](const std::string& text) {
    JsonValue lists = JsonValue::Parse(text);
    WriteOutIds(lists, catalogue);
    events = lists.Print(1);
  });
  const std::string levels = LevelLists(collector).Print(1);
  for (const char* players : {"", "_S43_G"}) {  // those of an experiment ask for lists of their own
    WriteIfChanged(folder + "asset_configurations_event" + players + ".json", events);
    WriteIfChanged(folder + "asset_configurations_level" + players + ".json", levels);
  }
  WriteIfChanged(folder + "asset_configurations.json", WriteJson(catalogue));
  WriteIfChanged(folder + "shipped_assets.json", WriteJson(shipped));
  const std::string list = WriteJson(downloads);
  for (const std::string& place : {folder, remote + "/"}) {
    WriteIfChanged(place + "remote_assets.json", list);
    WriteIfChanged(place + "remote_assets.checksum", Checksum(list));
  }
}
