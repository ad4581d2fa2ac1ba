// GameEnumTool: what colours, styles, themes and kinds are called on the screen.
//
//   GameEnumTool::GetShowName(DressColor::Black)
//
// A value without a row in the table is shown by its own name.
#pragma once
#include "game/items/catalogue/prop_item_config.h"

struct GameEnumConfigData : PropItemConfig {  // its id: "DressColor_Black"
  std::string tip, capitalName;
  std::string multiTip;  // where several requirements stand in one list
  RECORD_OF(PropItemConfig, tip, capitalName, multiTip)
};
struct GameEnumConfigJson {
  Dict<std::string, GameEnumConfigData> enumData;
  RECORD(enumData)
};

class GameEnumTool {
 public:
  static const GameEnumConfigData* GetTagData(std::string_view key);  // null when there is none
  template <class T>
  requires std::is_enum_v<T>
  static const GameEnumConfigData* GetTagData(T value) {
    return GetTagData(Key(TypeName<T>(), NameOf(value)));
  }
  template <class T>
  static std::string GetShowName(T value) {
    return Text(GetTagData(value), &GameEnumConfigData::name, NameOf(value));
  }
  template <class T>
  static std::string GetCapitalName(T value) {
    return Text(GetTagData(value), &GameEnumConfigData::capitalName, Capitals(NameOf(value)));
  }
  template <class T>
  static std::string GetTip(T value) {
    return Text(GetTagData(value), &GameEnumConfigData::tip, NameOf(value));
  }

 private:
  static std::string Key(std::string_view typeName, std::string_view member);
  static std::string Text(const GameEnumConfigData* data, std::string GameEnumConfigData::*field,
                          std::string otherwise);
  static std::string Capitals(std::string text);
};
