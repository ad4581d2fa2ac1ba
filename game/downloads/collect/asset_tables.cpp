/*
 * Registers the types of the tables and hands out the one shared set of them.
 */
#include "game/downloads/collect/asset_tables.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(PieceAssets)
REGISTER_TYPE(ClientAssets)
REGISTER_TYPE(PersonAssets)
REGISTER_TYPE(FaceChoiceAssets)
REGISTER_TYPE(MissionAssets)
REGISTER_TYPE(MissionRewardAssets)
REGISTER_TYPE(LevelAssets)
REGISTER_TYPE(PackContents)
REGISTER_TYPE(OfferAssets)
REGISTER_TYPE(CollectionOfferAssets)
REGISTER_TYPE(AssetTables)

const AssetTables& AssetTables::Get() {
  StaticDataService<AssetTables>& service = StaticDataService<AssetTables>::Instance();
  // An empty dress table is taken to mean that nothing has been read yet.
  return service.GameData.propConfigDress.empty() ? service.Init() : service.GameData;
}
