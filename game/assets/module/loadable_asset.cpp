/*
 * Turns a project path into the name below its first "/Resources/" folder, without the file
 * ending.
 */
#include "game/assets/module/loadable_asset.h"

std::string AssetUtil::GetResourcesPathFromAssetPath(std::string_view assetPath) {
  constexpr std::string_view folder = "/Resources/";
  const std::size_t start = assetPath.find(folder);
  if (start == assetPath.npos) return {};
  const std::string_view path = assetPath.substr(start + folder.size());
  // Without a slash, npos + 1 wraps to 0. A dot before the name belongs to a folder and cuts
  // nothing off.
  const std::size_t name = path.rfind('/') + 1, ending = path.rfind('.');
  return std::string(path.substr(0, ending != path.npos && ending >= name ? ending : path.npos));
}
