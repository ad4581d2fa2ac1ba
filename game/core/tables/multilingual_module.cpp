/*
 * Holds two tables of texts, one for dialogs and one for the rest, and answers a key from the
 * column of the current language. PreInit fills both; before that, a lookup finds no row and gives
 * the key back. The language is asked at each lookup, so SetCurrentLanguage works from the next
 * text on without loading again, but texts already handed out stay as they are.
 */
#include "game/core/tables/multilingual_module.h"

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "game/core/device/native_binding.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/core/tables/static_data.h"

GAME_MODULE(GameMultilingualModule)

struct MultilingualConfig {
  std::string id, EnglishText, FrenchText, GermanText, JapaneseText, SpainText;
  RECORD(id, EnglishText, FrenchText, GermanText, JapaneseText, SpainText)
};
REGISTER_TYPE(MultilingualConfig)

namespace {

using Table = Dict<std::string, MultilingualConfig>;
Table texts, dialogTexts;

void LoadTable(Table& table, std::string_view name) {
  // Filled apart from the table in use, so a failed load leaves the old texts in place.
  Table loaded;
  if (!LoadStaticTable(name, &loaded, InfoOf<Table>()))
    return LogWarning("{0}s is null, please check the config !!!", name);
  table = std::move(loaded);
}

std::string TextOf(const MultilingualConfig& row, std::string_view key) {
  const GameLanguage language = GameMultilingualModule::CurrentLanguage();
  const std::string* text = &row.EnglishText;
  if (language == GameLanguage::French) text = &row.FrenchText;
  if (language == GameLanguage::German) text = &row.GermanText;
  if (language == GameLanguage::Japanese) text = &row.JapaneseText;
  if (language == GameLanguage::Spain) text = &row.SpainText;
  // A gap in a translation falls back to English. If that is empty too, the result has no text of
  // its own: the key is shown only when the whole row is missing.
  if (text->empty()) {
    LogWarning("The key name {0} in the {1} text is empty !!!", key, language);
    text = &row.EnglishText;
  }
  // The table writes a line break as a backslash and an n, two characters that become one here.
  const std::string lines = Replace(*text, "\\n", "\n");
  return DebugMultilingual::UseDebugMode ? "<color=#2be43e>" + lines + "</color>" : lines;
}

}  // namespace

void GameMultilingualModule::PreInit() {
  LoadMultilingualData();
  isPreInitialized_ = true;
}

void GameMultilingualModule::LoadMultilingualData() {
  // Registered under one name, so loading several times still leaves one reset, which empties both
  // tables.
  RuntimeResetter::Register("GameMultilingualModule", [] { texts = dialogTexts = {}; });
  LoadTable(dialogTexts, "dialogMultilingualConfig");
  LoadTable(texts, "multilingualConfig");
}

// "de" or "de-AT"; English where the game doesn't speak the phone's language.
static GameLanguage PhoneLanguage() {
  const std::string code = NativeBinding::Instance().GetLanguageCode().substr(0, 2);
  if (code == "fr") return GameLanguage::French;
  if (code == "de") return GameLanguage::German;
  if (code == "ja") return GameLanguage::Japanese;
  if (code == "es") return GameLanguage::Spain;
  return GameLanguage::English;
}

GameLanguage GameMultilingualModule::CurrentLanguage() {
  // The languages begin at 1, so 0 can mean that none was chosen. Until then the phone's language
  // is asked at each call.
  const int chosen = Preferences::GetInt(SAVEKEY, 0);
  return chosen ? static_cast<GameLanguage>(chosen) : PhoneLanguage();
}

void GameMultilingualModule::SetCurrentLanguage(GameLanguage language) {
  Preferences::SetInt(SAVEKEY, static_cast<int>(language));
  Preferences::Save();
}

std::string GameMultilingualModule::GetLocalizationText(std::string_view key) {
  const MultilingualConfig* row = texts.Find(key);
  return row ? TextOf(*row, key) : std::string(key);
}

std::string GameMultilingualModule::GetDialogLocalizationText(std::string_view key) {
  if (key.empty()) {
    LogInfo("The key name is null, please check !!!");
    return {};
  }
  // Looks in the dialog table alone: a key that stands only in the other one comes back as itself.
  if (const MultilingualConfig* row = dialogTexts.Find(key)) return TextOf(*row, key);
  LogInfo("The key name {0} in the {1} not config, please check !!!", key, CurrentLanguage());
  return std::string(key);
}
