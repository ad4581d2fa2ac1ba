// AssetGroup: assets that are needed together, such as those of a mission.
#pragma once
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/text.h"

struct AssetGroup : Object {
  std::string GroupId;
  std::vector<std::string> AssetIds;
  int Priority = 0;  // among the groups of one strategy, 0 to 65535

  AssetGroup(std::string groupId, std::vector<std::string> assetIds, int priority = 0)
      : GroupId(std::move(groupId)), AssetIds(std::move(assetIds)), Priority(priority) {}
  std::string ToString() const {
    return Format("{0} <{1}>: {{{2}}}", GroupId, Priority, Join(AssetIds, ", "));
  }
};
