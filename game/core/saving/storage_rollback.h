// Rollback copies of the player's document, for flows that must not leave half a change behind.
//
// While such a flow runs, a copy from before it lies in the folder storage_backup. When the game dies in the
// middle, the next start finds the copy and may go back to it; the newer document is then set aside as a
// "for resume" copy. The index of the copies stands in the preferences beside the document itself, so one
// write changes both: at no moment is there half a change without its copy.
#pragma once
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/dict.h"
#include "engine/base/ref.h"
#include "game/core/log/log_util.h"
#include "game/core/saving/storage_data.h"

class IStorageRollbackable {  // such a flow
 public:
  virtual ~IStorageRollbackable() = default;
  virtual std::string BackupKey() const = 0;
  // Whether the copy shall replace the stored document.
  virtual bool ShouldRollbackBackup(const StorageData& currData, const StorageData& backupData) = 0;
};

struct StorageRollbackInfo {  // the index
  struct ForResumeInfo {
    std::string backupKey;
    int level = 0;
    std::int64_t xp = 0;
    RECORD(backupKey, level, xp)
  };
  std::vector<std::string> backupKeys;  // the newest comes last
  std::vector<ForResumeInfo> forResumeInfos;
  RECORD(backupKeys, forResumeInfos)
};

class StorageRollbackUnit : public Object, public ILogTarget {
 public:
  static constexpr const char* INFO_KEY = "storage_rollback_info";

  void RegisterRollbackable(Ref<IStorageRollbackable> rollbackable);

  struct Backup {
    Ref<IStorageRollbackable> rollbackable;
    std::unique_ptr<StorageData> document;  // none: nothing is to be restored
  };
  // The newest copy whose flow is known decides alone.
  Backup CheckBackups(const StorageData& currData);
  // When the stored document is beyond reading: the newest copy that is not, whatever its flow says.
  std::unique_ptr<StorageData> NewestReadable();

  void AddBackup(const IStorageRollbackable& rollbackable, const StorageData& currData, bool forResume);
  void RemoveBackup(const IStorageRollbackable& rollbackable);
  void ClearAllBackups(bool alsoForResume);

  static std::string GetBackupFilePath(std::string_view backupKey, bool forResume);

 private:
  StorageRollbackInfo& Info();
  void SaveInfo();  // together with the document as it was last stored
  void DeleteUnlistedFiles();
  void Know(const std::string& backupKey);
  std::unique_ptr<StorageData> LoadBackupFile(const std::string& backupKey, bool forResume);
  bool UpdateForResumeInfo(const std::string& backupKey, const StorageData& currData);

  Dict<std::string, Ref<IStorageRollbackable>> rollbackables_;
  std::set<std::string> fileNames_;  // that copies have or had: nothing else in the folder is ours to delete
  std::unique_ptr<StorageRollbackInfo> info_;
  int saves_ = 0;
};
