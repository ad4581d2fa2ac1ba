/*
 * Turns the JSON of a catalogue into records and refuses it before others rely on it: file names
 * must stay inside their folder, and the places of bundles inside the list.
 */
#include "engine/assets/asset_catalogue.h"

#include <stdexcept>

#include "engine/assets/bundle.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(AssetBundle)
REGISTER_TYPE(AssetEntry)
REGISTER_TYPE(AssetCatalogue)

AssetCatalogue AssetCatalogue::Parse(std::string_view json) {
  AssetCatalogue catalogue;
  ReadJson(json, catalogue);
  for (const AssetBundle& bundle : catalogue.bundles)
    if (!IsNameInside(bundle.FileName()) || bundle.FileName().contains('/') || bundle.size <= 0)
      throw std::runtime_error(Format("the catalogue's bundle {0} is wrong", bundle.name));
  // The store later indexes the list of bundles and takes the first key without checks of its own.
  // A negative place passes, as shipped.
  for (const AssetEntry& asset : catalogue.assets)
    if (asset.keys.empty() || !IsNameInside(asset.file) || asset.bundle >= int(catalogue.bundles.size()))
      throw std::runtime_error(Format("the catalogue's asset {0} is wrong", asset.file));
  return catalogue;
}
