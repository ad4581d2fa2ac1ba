// StorageManager: reads the player's document when the game starts and writes it after every change.
//
//   ShowName(GameEntry::GetModule<StorageManager>().StorageData().playerData->roleName);
//   GameEntry::GetModule<StorageManager>().Edit().playerData->roleName = name;
//
// A document that can't be read, or is too old, is never written over: its text stays in the preferences
// under a key of its own. In place of a damaged one comes the document that was saved before it,
// or the newest rollback copy. With a document of a newer version the game doesn't start.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "game/core/saving/storage_data.h"
#include "game/core/saving/storage_rollback.h"
#include "game/core/start/framework_module.h"

class StorageManager : public FrameworkModule, public ILogTarget {
 public:
  static constexpr const char* DOCUMENT_KEY = "Storage_Player_Prefs";

  bool IsBuildIn() const override { return true; }
  int Priority() const override { return 2; }
  void InitModule() override;
  void LaterInit() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;
  void Shutdown() override;

  bool HasDocument() const { return document_ != nullptr; }  // from InitModule on
  const struct StorageData& StorageData() const { return Document(); }
  // For one change: the document is written in the next frame. Whoever keeps the answer writes unseen.
  struct StorageData& Edit() {
    Document().SetDirty();
    return *document_;
  }
  void Save();  // at once
  // False while the disk takes nothing, as when it is full: what she gets then may be lost. The message "SavingFails" tells
  // when that begins.
  bool CanSave() const { return failures_ < patience; }

  // Other texts that are kept beside the document.
  std::string GetString(std::string_view key) const;
  void SetString(std::string_view key, std::string_view value);

  // Nothing is written while the game still loads: what it changes then, the next start would change again.
  void OnLoadingEnd() { isLoadingEnded_ = true; }

  // A flow that must not leave half a change behind registers before the document is read, switches saving
  // off when it begins and on again when it ends. The document is written all the while, but when the game
  // dies in between, the next start can go back to the copy from before the flow.
  void RegisterRollbackable(Ref<IStorageRollbackable> rollbackable);
  void EnableSave(bool enable, Ref<IStorageRollbackable> rollbackable);
  void ForceEnableSave();  // forgets all copies
  bool IsSaveEnabled() const { return isSaveEnabled_; }

  // For debugging; the caller ends the game then. Reset: an empty document.
  void Replace(std::unique_ptr<struct StorageData> document);
  void Reset();

  const std::string& UserID() const { return userId_; }  // of this installation, for the services
  int SessionNumber() const { return sessionNumber_; }   // 1 in the first session

 private:
  using DocumentPointer = std::unique_ptr<struct StorageData>;
  struct StorageData& Document() const;  // throws before it is loaded
  void CountSession();
  void LoadDocument(std::string text);
  bool RollBack(DocumentPointer& document);  // to the copy of an interrupted flow that wants it
  void MakeNewDocument();
  void Install(DocumentPointer document);
  void BringUpToDate(const std::string& text);
  void KeepAside(const std::string& text);
  void Store();  // in memory; the next save of the preferences brings it to the disk

  DocumentPointer document_;
  // The one before a rollback copy, until that was reported, or before Reset: others still point into it.
  DocumentPointer replaced_;
  std::string replacedFor_;
  Ref<StorageRollbackUnit> rollback_ = MakeRef<StorageRollbackUnit>();
  std::string userId_;
  int sessionNumber_ = 0;
  static constexpr int patience = 3;
  int failures_ = 0;    // one after the other
  double nextTry_ = 0;  // real time before which a failed write is not tried again
  bool isSaveEnabled_ = false, isLoadingEnded_ = false;
};
