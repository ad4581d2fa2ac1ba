// Lists what was built as assets, by the groups of content/assets/groups.json, and bundles the remote ones.
#pragma once
#include <string>

// Throws with the reason when a list names an asset that does not exist, or when two have one id.
void PackAssets(const std::string& rules, const std::string& content, const std::string& remote);
