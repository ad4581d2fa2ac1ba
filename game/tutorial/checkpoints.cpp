/*
 * Ties guides to files that hold the player's document. Once Record has set a folder, each listed
 * guide that begins has the document saved and written there under its checkpoint's key. Load goes
 * the other way: it reads a file from the game's read-only folder, parses it and puts it in place
 * of the current document.
 */
#include "game/tutorial/checkpoints.h"

#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "game/core/saving/storage_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

struct Checkpoint {
  std::string_view key, guide;  // no guide: it is made by hand, at a level
};
constexpr Checkpoint checkpoints[] = {{"Step1_Start", "DirectorNode_Step1"},
                                      {"Step2_FirstMission", "DirectorNode_Step2"},
                                      {"Step3_StarterPack", "DirectorNode_Step3_StarterOffer"},
                                      {"Step4", "DirectorNode_Step4"},
                                      {"Step5_BuyItem", "DirectorNode_Step5_1"},
                                      {"Step6_Shop", "DirectorNode_Step6"},
                                      {"Step7_AvatarCustom", "DirectorNode_Step7"},
                                      {"Step10_BoosterUpgrade", "DirectorNode_Step_BoosterUpgrade"},
                                      {"Step11_OOTD", "DirectorNode_Step9_OOTD"},
                                      {"12_BreakupEquality", "DirectorNode_BreakupEquality"},
                                      {"Step13", "DirectorNode_Step_SelfieMission"},
                                      {"Step_GTL", ""},
                                      {"Step_FC", ""},
                                      {"Step_FW", ""}};

static std::string recordsTo;

static std::string FileOf(std::string_view key) {
  return Format("{0}/FTUERecord/{1}.json", GameFolders().readOnly, key);
}

std::vector<std::string> Checkpoints::Keys() {
  std::vector<std::string> keys;
  // Keeps the order of the table and leaves out checkpoints without a file: Step4 is listed only
  // if FTUERecord/Step4.json exists.
  for (const Checkpoint& checkpoint : checkpoints)
    if (Files::Exists(FileOf(checkpoint.key))) keys.emplace_back(checkpoint.key);
  return keys;
}

bool Checkpoints::Load(const std::string& key) {
  std::string text;
  if (!Files::Read(FileOf(key), text)) return false;
  // Parsed before the storage is touched, so a text that can't be read leaves the player's
  // document as it is.
  std::unique_ptr<StorageData> document = StorageData::FromJson(text);
  if (!document) return false;
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  storage.ForceEnableSave();  // no copy of a running guide may come back in its place
  storage.Replace(std::move(document));
  storage.Save();
  return true;
}

void Checkpoints::OnGuideBegins(std::string_view guide) {
  if (recordsTo.empty()) return;
  for (const Checkpoint& checkpoint : checkpoints) {
    if (checkpoint.guide != guide) continue;
    // The text below comes from the preferences, so without this save it would be the document as
    // last saved, not as it is now.
    GameEntry::GetModule<StorageManager>().Save();
    // The file is named after the checkpoint, not the guide: DirectorNode_Step5_1 goes to
    // Step5_BuyItem.json, where FileOf looks for that key.
    const std::string file = Format("{0}/{1}.json", recordsTo, checkpoint.key);
    if (!Files::Write(file, Preferences::GetText(StorageManager::DOCUMENT_KEY)))
      LogError("{0} can't be written", file);
  }
}

Task<> Checkpoints::Record(const std::vector<std::string>& words) {
  recordsTo = words[1];
  co_return;
}
