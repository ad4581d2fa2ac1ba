// ConfigGroup: rows of a static table in their order, each as an item that knows its place.
//
//   ConfigGroup<TopStylistRoundConfig, TopStylistRoundConfigItem> rounds(&creator);
//   for (const auto& [id, row] : table) rounds.AddSubConfigItem(row);
//   if (auto* next = rounds.GetNextSubConfigItem(current, false)) Enter(*next);
//
// A ConfigItemGroup is an item that has such a group itself: an event that holds battles that hold rounds.
// What can't be answered is none, after a warning.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/record.h"
#include "game/core/log/log_util.h"

template <class TConfig>
constexpr std::string_view ConfigTypeName() {
  constexpr std::string_view name = TypeName<TConfig>();
  return name.substr(name.rfind(':') + 1);
}

template <class TConfig>
class ConfigItem {
 public:
  ConfigItem(TConfig config, int index) : config_(std::move(config)), index_(index) {}
  virtual ~ConfigItem() = default;

  int Index() const { return index_; }
  const TConfig& Config() const { return config_; }
  virtual std::string ToString() const {
    return Format("[{0}]: {1} ({2})", ConfigTypeName<TConfig>(), config_.id, index_);
  }

 private:
  TConfig config_;
  int index_;
};

template <class TConfig, class TConfigItem>
class IConfigItemCreator {  // decides which items a group holds
 public:
  virtual ~IConfigItemCreator() = default;
  virtual std::unique_ptr<TConfigItem> CreateConfigItem(const TConfig& config, int index) const = 0;
  virtual std::string GetConfigId(const TConfig& config) const { return config.id; }
};

template <class TConfig, class TConfigItem>
class ConfigGroup : public ILogTarget {
 public:
  using Creator = IConfigItemCreator<TConfig, TConfigItem>;
  explicit ConfigGroup(const Creator* creator) : _creator(creator) {}  // which must outlive the group

  const std::vector<std::string>& AllSubConfigIds() const { return _ids; }
  void ClearAllSubConfigItems() {
    _ids.clear();
    _configItems.clear();
  }

  // The first row with an id wins.
  TConfigItem* AddSubConfigItem(const TConfig& config) {
    const std::string id = _creator->GetConfigId(config);
    if (id.empty()) return Refuse("AddSubConfigItem", id + ", empty id");
    if (_configItems.contains(id)) return Refuse("AddSubConfigItem", id + ", id exists");
    std::unique_ptr<TConfigItem>& item = _configItems[id];
    item = _creator->CreateConfigItem(config, Count());
    _ids.push_back(id);
    return item.get();
  }

  TConfigItem* GetSubConfigItem(std::string_view configId) const {
    if (configId.empty()) return nullptr;
    if (const std::unique_ptr<TConfigItem>* item = _configItems.Find(configId)) return item->get();
    return Refuse("GetSubConfigItem", std::string(configId) + " not exists");
  }

  // After no id comes the first item. With `cycling` the first follows the last.
  TConfigItem* GetNextSubConfigItem(std::string_view configId, bool cycling) const {
    if (configId.empty()) return At(0);
    const TConfigItem* item = GetSubConfigItem(configId);
    if (!item) return nullptr;
    const int next = item->Index() + 1;
    return At(cycling ? next % Count() : next);
  }

  // Before no id, and before an unknown one, comes the last item.
  TConfigItem* GetPrevSubConfigItem(std::string_view configId, bool cycling) const {
    if (_ids.empty()) return nullptr;
    const TConfigItem* item = GetSubConfigItem(configId);
    const int previous = (item ? item->Index() : Count()) - 1;
    return At(cycling ? (Count() + previous) % Count() : previous);
  }

  std::string ToString() const {
    return Format("config: [{0}] count: {1}", ConfigTypeName<TConfig>(), Count());
  }

 private:
  int Count() const { return static_cast<int>(_ids.size()); }
  TConfigItem* At(int index) const {
    return index >= 0 && index < Count() ? _configItems.Find(_ids[index])->get() : nullptr;
  }
  TConfigItem* Refuse(std::string_view operation, const std::string& reason) const {
    LogUtil::LogWarning(this, operation, Format("{0}, config: {1}", ConfigTypeName<TConfig>(), reason));
    return nullptr;
  }

  const Creator* _creator;
  std::vector<std::string> _ids;
  Dict<std::string, std::unique_ptr<TConfigItem>> _configItems;
};

template <class TConfig, class TSubConfig, class TSubConfigItem>
class ConfigItemGroup : public ConfigItem<TConfig>, public ConfigGroup<TSubConfig, TSubConfigItem> {
  using Item = ConfigItem<TConfig>;
  using Group = ConfigGroup<TSubConfig, TSubConfigItem>;

 public:
  ConfigItemGroup(TConfig config, int index, const typename Group::Creator* creator)
      : Item(std::move(config), index), Group(creator) {}
  std::string ToString() const override {
    return Format("{0}, sub: {1}", Item::ToString(), Group::ToString());
  }
};
