/*
 * Decides whether a piece of news is due for the version being played, and shows its panel once.
 * TellNews walks the table, notes a due entry in the saved data and only then asks the entry's own
 * condition. VersionPopup is a panel for such news and fills itself when it opens.
 */
#include "game/notices/version_news.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/ui/image.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/home_popups.h"
#include "game/core/saving/document_version.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(TiskaVersionNotificationSaveData)
REGISTER_TYPE(VersionPopup)

static bool KnewAnOlderVersion() {
  const int installed = GameEntry::GetModule<StorageManager>().StorageData().installationData->installVersion;
  // The division drops the last two digits: 4210 is older than 4300 (42 < 43), but 4300 is not
  // older than 4310.
  return installed / 100 < documentVersion / 100;
}

static constexpr VersionNews allNews[] = {
    {4300, 4301, "ui/VersionPopup/TiskaVersionPopup_S43", &KnewAnOlderVersion}};

bool VersionNews::IsDue(int playedVersion, const TiskaVersionNotificationSaveData& told) const {
  // News of 4300 holds at 4310, but not at 4400 (43 against 44); news of 4310 has to wait while
  // 4300 is played.
  if (version / 100 != playedVersion / 100 || version > playedVersion) return false;
  return told.version < version ||
         (told.version == version && std::ranges::find(told.showedList, number) == told.showedList.end());
}

void VersionNews::MarkTold(TiskaVersionNotificationSaveData& told) const {
  // The list holds numbers of one version only, so a newer version starts it empty.
  if (told.version < version) told = {version, {}};
  told.showedList.push_back(number);
}

// News counts as told before it asks whether it is for her: who isn't meant now is not asked again.
static Task<PopupShowResult> TellNews() {
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  for (const VersionNews& news : allNews) {
    if (!news.IsDue(documentVersion, *storage.StorageData().versionNotification)) continue;
    news.MarkTold(*storage.Edit().versionNotification);
    if (news.isFor()) co_return co_await HomePopups::UntilClosed(news.panel);
  }
  co_return PopupShowResult::NotShow;
}
HOME_POPUP("VersionNotification", TellNews)

void VersionPopup::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  closeButton->onClick.Add<&VersionPopup::ClosePanel>(this);
  const std::vector<LoadableImage*> icons = clothes->GetAllInChildren<LoadableImage>();
  // The shorter row sets the end, so spare icons or spare pieces are left alone.
  for (std::size_t i = 0; i < std::min(icons.size(), pieces.size()); ++i)
    LoadIcon(*icons[i], GameEntry::GetModule<GameConfigManager>().GetItemConfig(pieces[i]));
  if (const Role* player = Home::Player())
    guest->texture =
        DrawPortrait(*player, {.middle = 1.2f, .half = 0.42f, .turn = 0, .width = 800, .height = 800});
  else
    guest->Owner()->SetActive(false);
}
