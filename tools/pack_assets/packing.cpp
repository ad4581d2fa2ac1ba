#include "tools/pack_assets/packing.h"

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
#include "tools/pack_assets/bundle_cut.h"

// Whatever is wrong in there is told with the file's name.
static void InFile(const std::string& path, const std::function<void(const std::string& text)>& read) {
  try {
    read(ReadText(path));
  } catch (const std::exception& mistake) {
    throw std::runtime_error(path + ": " + mistake.what());
  }
}

static void WriteIfChanged(const std::string& path, const std::string& text) {
  std::string old, error;
  if (Files::Read(path, old) && old == text) return;
  if (!Files::Write(path, text, &error)) throw std::runtime_error(error);
}

static AssetBundle Pack(const std::string& name, const std::set<std::string>& files,
                        const std::string& content, const std::string& remote) {
  std::vector<BundledFile> contents;
  for (const std::string& file : files) contents.push_back({file, ReadText(content + "/" + file)});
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

static AssetTables ReadTables(const std::string& content) {
  AssetTables tables;
  for (const TypeInfo::Field& field : AssetTables::Info().fields)
    ReadJson(ReadText(Format("{0}/_GameData/{1}.json", content, field.name)), field.In(&tables),
             field.type());
  return tables;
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

// Packs what doesn't ship, and tells where everything is.
static void PackBundles(const std::vector<ListedAsset>& assets, const BundleCuts& cuts,
                        const std::string& content, const std::string& remote, AssetCatalogue& shipped,
                        AssetCatalogue& downloads) {
  std::map<std::string, std::set<std::string>> filesOf;  // one file may be two assets
  for (const ListedAsset& asset : assets)
    if (const std::string bundle = cuts.Of(asset); !bundle.empty()) filesOf[bundle].insert(asset.file);
  std::map<std::string, int> places;
  for (const auto& [name, files] : filesOf) {
    places[name] = static_cast<int>(downloads.bundles.size());
    downloads.bundles.push_back(Pack(name, files, content, remote));
  }
  for (const ListedAsset& asset : assets) {
    const std::string bundle = cuts.Of(asset);
    if (!bundle.empty() && GameAssetUtil::IsAwaitedByStart(asset.rule->group))
      throw std::runtime_error(
          Format("{0} is remote, but every start waits for the group {1}", asset.id, asset.rule->group));
    (bundle.empty() ? shipped : downloads)
        .assets.push_back(
            {{asset.id, asset.file}, asset.rule->kind, asset.file, bundle.empty() ? -1 : places[bundle]});
  }
  DeleteOldBundles(downloads, remote);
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
  AssetCatalogue shipped, downloads;
  PackBundles(assets, BundleCuts(groups.ships, collector, catalogue, assets), content, remote, shipped,
              downloads);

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
