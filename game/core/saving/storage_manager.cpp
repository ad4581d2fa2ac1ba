#include "game/core/saving/storage_manager.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/basics/number_tool.h"
#include "game/core/saving/document_version.h"
#include "game/core/saving/installation_id.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_analytics.h"
#include "game/core/saving/storage_fixes.h"
#include "game/core/start/game_entry.h"

GAME_MODULE(StorageManager)

void StorageManager::InitModule() {
  GameGlobalUtil::IsNewInstallation = false;  // the record in the document knows
  LoadDocument(GetString(DOCUMENT_KEY));  // before anything is saved, which would replace the copy before it
  CountSession();
  isSaveEnabled_ = true;
}

void StorageManager::CountSession() {
  userId_ = InstallationId();
  sessionNumber_ = Preferences::GetInt("Omx2_SessionNumber");
  IntUtil::CountUp(sessionNumber_);
  Preferences::SetInt("Omx2_SessionNumber", sessionNumber_);
  Preferences::Save();
}

struct StorageData& StorageManager::Document() const {
  if (!document_) throw std::logic_error("The saved document is asked for before it is loaded.");
  return *document_;
}

// 2: to the letter, as it was written; 1: with values that are lost; 0: not at all.
static int HowReadable(const std::string& text) {
  const std::unique_ptr<StorageData> document = text.empty() ? nullptr : StorageData::FromJson(text);
  return !document ? 0 : WriteJson(*document) == text ? 2 : 1;
}

void StorageManager::LoadDocument(std::string text) {
  // One changed letter can cost a record; in the document's key it costs all of them.
  if (Preferences::IsDoubtful()) {
    const std::string before = Preferences::GetTextBeforeLastSave(DOCUMENT_KEY);
    if (HowReadable(before) > HowReadable(text)) {
      if (!text.empty()) KeepAside(text);
      text = before;
    }
  }
  if (text.empty()) return MakeNewDocument();
  DocumentPointer document = StorageData::FromJson(text);
  // Ends the start, so that the newer build finds everything as it left it.
  if (document && document->version > documentVersion)
    throw std::runtime_error(Format("the player's document has version {0}, but this build knows {1}",
                                    document->version, documentVersion));
  bool isRestored = !document;
  if (document && document->HasLostValues()) {
    KeepAside(text);
    isRestored = true;
  }
  if (!document) {
    LogUtil::LogWarning(this, "LoadStorageData", "can NOT parse data from json: " + text);
    const std::string before = Preferences::GetTextBeforeLastSave(DOCUMENT_KEY);
    KeepAside(text);
    if (!before.empty() && before != text) document = StorageData::FromJson(before);
  }
  if (document)
    isRestored |= RollBack(document);
  else
    document = rollback_->NewestReadable();
  if (!document) return MakeNewDocument();
  if (isRestored) text = WriteJson(*document);
  Install(std::move(document));
  if (document_->version != documentVersion) BringUpToDate(text);
  // One write brings a restored document to the disk and forgets its copy.
  if (isRestored) Store();
  rollback_->ClearAllBackups(false);
}

bool StorageManager::RollBack(DocumentPointer& document) {
  StorageRollbackUnit::Backup backup;
  // Whatever is wrong with the copies, a good document stays a good document.
  Guarded("StorageManager.RollBack", [&] { backup = rollback_->CheckBackups(*document); });
  if (!backup.document) {
    LogUtil::LogInfo(this, "LoadStorageData", "not need to rollback, use current data");
    return false;
  }
  rollback_->AddBackup(*backup.rollbackable, *document, true);
  LogUtil::LogInfo(this, "LoadStorageData", "use backup data for: " + backup.rollbackable->BackupKey());
  replaced_ = std::exchange(document, std::move(backup.document));
  replacedFor_ = backup.rollbackable->BackupKey();
  return true;
}

void StorageManager::MakeNewDocument() {
  auto document = std::make_unique<struct StorageData>();
  document->version = documentVersion;
  Install(std::move(document));
}

void StorageManager::Install(DocumentPointer document) {
  document_ = std::move(document);
  document_->installationData->Init();
  GameEntry::RunStep("GamePropSaveData.Init");
  document_->ResetDirty();  // the next start would do the same
}

// A step that fails costs her nothing: she plays on with what there is, and the next start tries again.
void StorageManager::BringUpToDate(const std::string& text) {
  if (StorageDataFixTool::NeedReset(*document_)) {
    KeepAside(text);
    return MakeNewDocument();
  }
  if (Guarded("StorageDataFixTool.Fix", [&] { StorageDataFixTool::Fix(*document_); }))
    document_->version = documentVersion;
  else
    LogUtil::LogError(this, "LoadStorageData",
                      Format("Please check new version - {0} : {1}", documentVersion, text));
}

void StorageManager::KeepAside(const std::string& text) {
  std::string key;
  for (int number = 1; key.empty() || Preferences::Has(key); ++number)
    key = Format("{0}_kept_{1}", DOCUMENT_KEY, number);
  Preferences::SetText(key, text);
  Preferences::Delete(DOCUMENT_KEY);
}

void StorageManager::LaterInit() {
  if (replaced_) StorageAnalytics::SendUseBackupDataEvent(*replaced_, *document_, replacedFor_);
  replaced_ = nullptr;
  SavedMoments::JudgeAll(*document_);  // before any other module asks for them
}

void StorageManager::Update(float, float) {
  SavedMoments::FollowClock(*document_);
  if (isLoadingEnded_ && document_->Dirty() && FrameClock::Current().realTime >= nextTry_) Save();
}

void StorageManager::Shutdown() {
  if (document_->Dirty()) Save();
}

void StorageManager::Store() {
  document_->time = GameGlobalUtil::Now().ticks;
  Preferences::SetText(DOCUMENT_KEY, WriteJson(*document_));
  document_->SetDirty();  // until a save of its own has brought it to the disk
}

void StorageManager::Save() {
  Store();
  document_->ResetDirty();
  Preferences::Save([self = Ref<StorageManager>(this)](const std::string& error) {
    if (error.empty()) {
      self->failures_ = 0;
      return;
    }
    if (++self->failures_ == patience) GlobalEvent::DispatchEvent("SavingFails");
    self->document_->SetDirty();
    self->nextTry_ = FrameClock::Current().realTime + 1;  // a full disk is not full for one frame only
  });
}

std::string StorageManager::GetString(std::string_view key) const { return Preferences::GetText(key); }
void StorageManager::SetString(std::string_view key, std::string_view value) {
  Preferences::SetText(key, value);
}

void StorageManager::RegisterRollbackable(Ref<IStorageRollbackable> rollbackable) {
  rollback_->RegisterRollbackable(std::move(rollbackable));
}

void StorageManager::EnableSave(bool enable, Ref<IStorageRollbackable> rollbackable) {
  if (!rollbackable) return LogUtil::LogWarning(this, "EnableSave", "skip because no rollback object");
  const std::string key = rollbackable->BackupKey();
  LogUtil::LogInfo(this, "EnableSave", Format("enable: {0}, for: {1}", enable, key));
  StorageAnalytics::SendSaveStateChangeEvent(std::exchange(isSaveEnabled_, enable), enable, *document_, key);
  if (!enable) return rollback_->AddBackup(*rollbackable, *document_, false);
  Store();  // the whole change reaches the disk in the moment in which the copy from before it goes
  rollback_->RemoveBackup(*rollbackable);
}

void StorageManager::ForceEnableSave() {
  isSaveEnabled_ = true;
  Store();
  rollback_->ClearAllBackups(true);
}

void StorageManager::Replace(DocumentPointer document) {
  replaced_ = std::exchange(document_, std::move(document));
}

void StorageManager::Reset() {
  Replace(std::make_unique<struct StorageData>());
  rollback_->ClearAllBackups(true);
}
