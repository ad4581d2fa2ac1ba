#include "tools/pack_assets/group_rules.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "game/downloads/collect/game_asset_collector.h"

REGISTER_TYPE(GroupRule)
REGISTER_TYPE(ShippingRule)
REGISTER_TYPE(GroupRules)

std::string ReadText(const std::string& path) {
  std::string text, error;
  if (!Files::Read(path, text, &error)) throw std::runtime_error(error);
  return text;
}

static std::vector<std::string> FilesOf(const GroupRule& rule, const std::string& content) {
  std::vector<std::string> files;
  if (rule.files.ends_with(".json")) {  // sprites that lie together
    const std::string folder = rule.files.substr(0, rule.files.rfind('/') + 1);
    const JsonValue list = JsonValue::Parse(ReadText(content + "/" + rule.files));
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

std::vector<ListedAsset> ListAssets(const GroupRules& rules, const std::string& content,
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
