// GameMultilingualModule: every text that the player reads, by its key, in the player's language.
//
//   GameMultilingualModule::GetLocalizationText("txt_General_Time_001", days, hours)
//
// A key without a text is shown itself.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/enumeration.h"
#include "engine/base/text.h"
#include "game/core/start/framework_module.h"

ENUM(GameLanguage, int, English = 1, French = 2, German = 3, Japanese = 4, Spain = 5)

struct DebugMultilingual {
  static inline bool UseDebugMode = false;  // shows in green which texts come from the tables
};

class GameMultilingualModule : public FrameworkModule, public IPreInitFrameworkModule {
 public:
  static constexpr const char* SAVEKEY = "VelloLanguageSetting_SAVEKEY";

  bool IsPreInitialized() const override { return isPreInitialized_; }
  void PreInit() override;
  void InitModule() override {}

  static void LoadMultilingualData();
  static GameLanguage CurrentLanguage();
  static void SetCurrentLanguage(GameLanguage language);

  static std::string GetLocalizationText(std::string_view key);
  template <class... Values>
    requires(sizeof...(Values) > 0)
  static std::string GetLocalizationText(std::string_view key, const Values&... values) {
    return Format(GetLocalizationText(key), values...);
  }
  static std::string GetDialogLocalizationText(std::string_view key);

 private:
  bool isPreInitialized_ = false;
};
