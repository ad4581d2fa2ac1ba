/*
 * Keeps copies of the player's document as files, with an index that decides which of them count.
 * Adding a copy changes the index in memory, hands the file to the disk writer and then saves the
 * index; removing one only strikes it from the index. Files that are no longer listed go after the
 * newest index has been saved without an error. At the start the index is walked from its end to
 * find a copy to return to, so flows must be registered before CheckBackups().
 */
#include "game/core/saving/storage_rollback.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/disk_writer.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"

using ForResumeInfo = StorageRollbackInfo::ForResumeInfo;
REGISTER_TYPE(StorageRollbackInfo::ForResumeInfo)
REGISTER_TYPE(StorageRollbackInfo)

static std::string Folder() { return GameFolders().persistent + "/storage_backup"; }

// The key "Maze" gives Maze.json and Maze_for_resume.json, so both kinds of copy of one flow can
// lie side by side.
static std::string FileName(std::string_view backupKey, bool forResume) {
  return std::string(backupKey) + (forResume ? "_for_resume.json" : ".json");
}

std::string StorageRollbackUnit::GetBackupFilePath(std::string_view backupKey, bool forResume) {
  return Folder() + "/" + FileName(backupKey, forResume);
}

// A later flow with the same key takes the place of the earlier one. The file names become known
// even if the index lists no copy, so that a leftover file can still be cleaned up.
void StorageRollbackUnit::RegisterRollbackable(Ref<IStorageRollbackable> rollbackable) {
  if (!rollbackable) return;
  rollbackables_[rollbackable->BackupKey()] = rollbackable;
  Know(rollbackable->BackupKey());
}

void StorageRollbackUnit::Know(const std::string& backupKey) {
  for (const bool forResume : {false, true}) fileNames_.insert(FileName(backupKey, forResume));
}

// Loads the index on first use and keeps it for all later calls. Keys found in it become known
// too, even when no flow has registered for them, or their files would stay in the folder after
// leaving the index.
StorageRollbackInfo& StorageRollbackUnit::Info() {
  if (info_) return *info_;
  info_ = std::make_unique<StorageRollbackInfo>();
  const std::string text = Preferences::GetText(INFO_KEY);
  if (text.empty()) return *info_;
  try {
    ReadJson(text, *info_);
  } catch (const JsonError& error) {
    // Reading may have filled part of the record before it threw, so the index starts again from
    // empty.
    LogUtil::LogWarning(this, "LoadRollbackInfo", Format("no info because of exception: {0}", error.what()));
    *info_ = {};
  }
  for (const std::string& key : info_->backupKeys) Know(key);
  for (const ForResumeInfo& info : info_->forResumeInfos) Know(info.backupKey);
  return *info_;
}

void StorageRollbackUnit::SaveInfo() {
  Preferences::SetText(INFO_KEY, WriteJson(Info()));
  // Saves can overlap: if number 5 begins before number 4 is answered, the answer to 4 finds
  // saves_ at 5 and deletes nothing; the answer to 5 does the cleaning.
  Preferences::Save([self = Ref<StorageRollbackUnit>(this), save = ++saves_](const std::string& error) {
    // Until the newest index is on the disk, the old one still needs its files.
    if (error.empty() && save == self->saves_) self->DeleteUnlistedFiles();
  });
}

void StorageRollbackUnit::DeleteUnlistedFiles() {
  // Starts from all known names and strikes those in the index; what remains may go. If only the
  // plain copy of "Maze" is listed, Maze_for_resume.json is deleted. The disk task gets its own
  // copy of the set, so later changes to the index don't reach it.
  std::set<std::string> unlisted = fileNames_;
  for (const std::string& key : Info().backupKeys) unlisted.erase(FileName(key, false));
  for (const ForResumeInfo& info : Info().forResumeInfos) unlisted.erase(FileName(info.backupKey, true));
  DiskWriter::Run([unlisted](std::string&) {
    for (const std::string& name : Files::List(Folder()))
      if (unlisted.contains(name)) Files::Delete(Folder() + "/" + name);
    return true;
  });
}

StorageRollbackUnit::Backup StorageRollbackUnit::CheckBackups(const StorageData& currData) {
  const std::vector<std::string>& keys = Info().backupKeys;
  // The index is unsigned, so it is tested before it is lowered: two keys give 1, then 0, and an
  // empty list gives no round.
  for (std::size_t i = keys.size(); i-- > 0;) {
    const Ref<IStorageRollbackable>* rollbackable = rollbackables_.Find(keys[i]);
    if (!rollbackable || !*rollbackable) {
      LogUtil::LogWarning(this, "CheckBackups", keys[i] + ": no rollbackable");
      continue;
    }
    std::unique_ptr<StorageData> backup = LoadBackupFile(keys[i], false);
    if (!backup) {
      LogUtil::LogWarning(this, "CheckBackups", keys[i] + ": no backup data");
      continue;
    }
    // A refusal ends the search, and older copies are not asked. StorageManager::RollBack() takes
    // the empty answer as a sign to keep the current document.
    if (!(*rollbackable)->ShouldRollbackBackup(currData, *backup)) return {};
    return {*rollbackable, std::move(backup)};
  }
  return {};
}

std::unique_ptr<StorageData> StorageRollbackUnit::NewestReadable() {
  const std::vector<std::string>& keys = Info().backupKeys;
  for (std::size_t i = keys.size(); i-- > 0;)
    if (std::unique_ptr<StorageData> backup = LoadBackupFile(keys[i], false)) return backup;
  // Of the copies that were set aside, the one of the most advanced player is the newest.
  std::vector<ForResumeInfo> infos = Info().forResumeInfos;
  // Sorts a copy, so the index keeps its own order. Level 12 with 80 xp comes before level 12 with
  // 50, and both before level 11 with 900; equal entries stay as they were.
  std::stable_sort(infos.begin(), infos.end(), [](const ForResumeInfo& a, const ForResumeInfo& b) {
    return a.level != b.level ? a.level > b.level : a.xp > b.xp;
  });
  for (const ForResumeInfo& info : infos)
    if (std::unique_ptr<StorageData> backup = LoadBackupFile(info.backupKey, true)) return backup;
  return nullptr;
}

void StorageRollbackUnit::AddBackup(const IStorageRollbackable& rollbackable, const StorageData& currData,
                                    bool forResume) {
  const std::string key = rollbackable.BackupKey();
  if (key.empty()) return;
  Know(key);
  if (forResume) {
    if (!UpdateForResumeInfo(key, currData)) return;
  } else {
    // Erasing first avoids a duplicate and moves the key to the end, where the newest is expected:
    // adding A to [A, B] gives [B, A].
    std::erase(Info().backupKeys, key);
    Info().backupKeys.push_back(key);
  }
  // The file comes first. When it can't be written, an older one under its name must not pass for it.
  DiskWriter::Run([path = GetBackupFilePath(key, forResume), text = WriteJson(currData)](std::string& error) {
    // The text was made when the task was created, so later edits of the document don't get into
    // the copy. After a failed write the comma expression deletes the file and still reports
    // false.
    return Files::Write(path, text, &error) || (Files::Delete(path), false);
  });
  SaveInfo();
}

// True means that the index has changed and AddBackup() must write the file; false makes it leave
// both as they are. A key has at most one entry here.
bool StorageRollbackUnit::UpdateForResumeInfo(const std::string& backupKey, const StorageData& currData) {
  const StylistProgress now(currData);
  std::vector<ForResumeInfo>& infos = Info().forResumeInfos;
  const auto known = std::find_if(infos.begin(), infos.end(),
                                  [&](const ForResumeInfo& info) { return info.backupKey == backupKey; });
  if (known == infos.end()) {
    infos.push_back({backupKey, now.level, now.xp});
    return true;
  }
  if (now.level < known->level || now.xp <= known->xp) return false;  // the older copy is further on
  *known = {backupKey, now.level, now.xp};
  return true;
}

void StorageRollbackUnit::RemoveBackup(const IStorageRollbackable& rollbackable) {
  if (std::erase(Info().backupKeys, rollbackable.BackupKey()) > 0) SaveInfo();
}

// LoadDocument() calls this with false after installing a stored document, so a start without
// listed copies costs no extra save. With true the index is saved even if it was empty.
void StorageRollbackUnit::ClearAllBackups(bool alsoForResume) {
  if (Info().backupKeys.empty() && !alsoForResume) return;
  Info().backupKeys.clear();
  if (alsoForResume) Info().forResumeInfos.clear();
  SaveInfo();
}

std::unique_ptr<StorageData> StorageRollbackUnit::LoadBackupFile(const std::string& backupKey,
                                                                 bool forResume) {
  const std::string path = GetBackupFilePath(backupKey, forResume);
  std::string text;
  if (Files::Read(path, text)) return StorageData::FromJson(text);
  LogUtil::LogWarning(this, "LoadBackupFile",
                      Format("{0}: file path is empty or not exists: {1}", backupKey, path));
  return nullptr;
}
