// Static tables: the game's fixed data, one file a table. A table holder names its tables; each is a map from
// row id to row, and its field's name is the file's name.
//
//   struct MapButtonConfig : GameStaticData { int priority = 0; RECORD_OF(GameStaticData, priority) };
//   struct MapButtonConfigData {
//     Dict<std::string, MapButtonConfig> mapButtonConfig;     // from _GameData/mapButtonConfig.json
//     RECORD(mapButtonConfig)
//   };
//
// In the .cpp file, which includes type_info.h: REGISTER_TYPE for the rows and
// TABLE_HOLDER(MapButtonConfigData) for the holder, whose tables are then loaded when the game starts.
// Everybody reads them by
//
//   StaticDataService<MapButtonConfigData>::Instance().GameData.mapButtonConfig.Find("shop")
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/record.h"

struct GameStaticData {  // what every row begins with
  std::string id = "_id_";
  RECORD(id)
};

struct StaticDataHook {
  // May rewrite a table's text before it is read: the way in for data that is mended from afar.
  static inline std::string (*DataUpdateFunc)(std::string_view tableName, const std::string& text) = nullptr;
};

// Reads every table that `type` names into `loaded`. One that can't be read is logged and keeps the rows that
// it has in `present`.
void LoadStaticTables(void* loaded, const void* present, const TypeInfo& type);
bool LoadStaticTable(std::string_view name, void* table, const TypeInfo& type);

template <class T>
class StaticDataService {
 public:
  static StaticDataService& Instance() {
    static StaticDataService service;
    return service;
  }

  T GameData;  // empty before the first Init

  T& Init() {  // again: reads every file anew; rows that others hold stay valid
    auto loaded = std::make_unique<T>();
    LoadStaticTables(loaded.get(), &GameData, T::Info());
    std::swap(*loaded, GameData);
    former_.push_back(std::move(loaded));
    return GameData;
  }

 private:
  std::vector<std::unique_ptr<T>> former_;
};

// The holders of all areas that are part of this build.
struct StaticTableHolders {
  static bool Register(void (*load)());
  static void LoadAll();
};

#define TABLE_HOLDER(Type)                                                       \
  REGISTER_TYPE(Type)                                                            \
  [[maybe_unused]] static const bool REGISTER_NAME(registeredTables, __LINE__) = \
      StaticTableHolders::Register([] { StaticDataService<Type>::Instance().Init(); });
