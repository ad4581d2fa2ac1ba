#include "tools/pack_assets/packing.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/assets/asset_catalogue.h"
#include "engine/assets/bundle.h"
#include "engine/base/checksum.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"

struct GroupRule {
  std::string files;     // a folder of the built content, or the list of sprites
  std::string kind;      // of its assets, as the engine calls it
  std::string group;     // in the catalogue
  std::string idPrefix;  // ids are paths without the first folder; this stands before them
  int priority = 0;      // of the download
  bool isRemote = false;
  RECORD(files, kind, group, idPrefix, priority, isRemote)
};
REGISTER_TYPE(GroupRule)

struct GroupRules {
  std::vector<GroupRule> groups;
  RECORD(groups)
};
REGISTER_TYPE(GroupRules)

static std::string Read(const std::string& path) {
  std::string text, error;
  if (!Files::Read(path, text, &error)) throw std::runtime_error(error);
  return text;
}

static void WriteIfChanged(const std::string& path, const std::string& text) {
  std::string old, error;
  if (Files::Read(path, old) && old == text) return;
  if (!Files::Write(path, text, &error)) throw std::runtime_error(error);
}

static std::vector<std::string> FilesOf(const GroupRule& rule, const std::string& content) {
  std::vector<std::string> files;
  if (rule.files.ends_with(".json")) {  // sprites lie together on pages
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
    if (entry.is_regular_file())
      files.push_back(rule.files + entry.path().lexically_relative(folder).string());
  std::ranges::sort(files);
  return files;
}

static std::string IdOf(const GroupRule& rule, const std::string& file) {
  const std::size_t start = file.find('/') + 1, ending = file.rfind('.');
  const bool hasEnding = ending != file.npos && ending > file.rfind('/');
  return rule.idPrefix + file.substr(start, hasEnding ? ending - start : file.npos);
}

static AssetBundle Pack(const GroupRule& rule, const std::vector<std::string>& files,
                        const std::string& content, const std::string& remote) {
  std::vector<BundledFile> contents;
  for (const std::string& file : files) contents.push_back({file, Read(content + "/" + file)});
  const std::string bundle = PackBundle(contents);
  const std::string name = Replace(std::string(rule.files, 0, rule.files.size() - 1), "/", "_");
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

static void CheckIds(const JsonValue& list, const std::set<std::string>& ids) {
  for (const JsonValue& item : list.items) CheckIds(item, ids);
  for (const auto& [name, value] : list.members) {
    if (name.ends_with("ssetIds"))
      for (const JsonValue& id : value.items)
        if (!ids.contains(id.text)) throw std::runtime_error("there is no asset " + id.text);
    CheckIds(value, ids);
  }
}

void PackAssets(const std::string& rules, const std::string& content, const std::string& remote) {
  GroupRules groups;
  ReadJson(Read(rules + "/groups.json"), groups);
  AssetCatalogue shipped, downloads;
  std::set<std::string> ids;
  JsonValue configurations(JsonValue::Record);
  JsonValue& assets = configurations["assets"] = JsonValue(JsonValue::List);
  for (const GroupRule& rule : groups.groups) {
    const std::vector<std::string> files = FilesOf(rule, content);
    if (files.empty()) continue;
    if (rule.isRemote && rule.kind == "Sprite")
      throw std::runtime_error(rule.files +
                               ": sprites lie in pages that ship with the game. Only files can be remote");
    int bundle = -1;
    if (rule.isRemote) {
      bundle = static_cast<int>(downloads.bundles.size());
      downloads.bundles.push_back(Pack(rule, files, content, remote));
    }
    for (const std::string& file : files) {
      const std::string id = IdOf(rule, file);
      if (!ids.insert(id).second) throw std::runtime_error("two assets have the id " + id);
      (rule.isRemote ? downloads : shipped).assets.push_back({{id, file}, rule.kind, file, bundle});
      JsonValue asset(JsonValue::Record);
      asset["id"] = JsonValue(JsonValue::Text, id);
      asset["priority"] = JsonValue(JsonValue::Number, std::to_string(rule.priority));
      asset["guid"] = JsonValue(JsonValue::Text, file);
      asset["aaGroup"] = JsonValue(JsonValue::Text, rule.group);
      assets.items.push_back(std::move(asset));
    }
  }

  DeleteOldBundles(downloads, remote);
  const std::string folder = content + "/asset_system/";
  for (const std::string list : {"level", "event"}) {
    const std::string text = Read(rules + "/" + list + "s.json");
    CheckIds(JsonValue::Parse(text), ids);
    WriteIfChanged(folder + "asset_configurations_" + list + ".json", text);
  }
  WriteIfChanged(folder + "asset_configurations.json", configurations.Print(1));
  WriteIfChanged(folder + "shipped_assets.json", WriteJson(shipped));
  const std::string list = WriteJson(downloads);
  WriteIfChanged(folder + "remote_assets.json", list);
  WriteIfChanged(remote + "/remote_assets.json", list);
  WriteIfChanged(remote + "/remote_assets.checksum", Checksum(list));
}
