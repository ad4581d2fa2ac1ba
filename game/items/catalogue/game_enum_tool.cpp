/*
 * Finds an enum value's row by type and member name, and picks the text to show.
 */
#include "game/items/catalogue/game_enum_tool.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(GameEnumConfigData)
TABLE_HOLDER(GameEnumConfigJson)

const GameEnumConfigData* GameEnumTool::GetTagData(std::string_view key) {
  return StaticDataService<GameEnumConfigJson>::Instance().GameData.enumData.Find(key);
}

// Cuts the namespace off: "a::DressColor" and "Black" give "DressColor_Black". Without a colon,
// npos + 1 wraps to 0 and the whole name stays.
std::string GameEnumTool::Key(std::string_view typeName, std::string_view member) {
  return Format("{0}_{1}", typeName.substr(typeName.rfind(':') + 1), member);
}

std::string GameEnumTool::Text(const GameEnumConfigData* data, std::string GameEnumConfigData::* field,
                               std::string otherwise) {
  return data ? GameMultilingualModule::GetLocalizationText(data->*field) : otherwise;
}

// Changes only a to z; other bytes, such as those of accented letters in UTF-8, stay.
std::string GameEnumTool::Capitals(std::string text) {
  for (char& letter : text)
    if (letter >= 'a' && letter <= 'z') letter -= 'a' - 'A';
  return text;
}
