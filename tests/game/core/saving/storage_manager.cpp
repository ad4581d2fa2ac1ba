/*
 * Tests how the player's document is saved and found again, from single records up to a manager
 * that is started, stopped and cut off. The usual path is Start, Rename, Frame, and another Start,
 * after which Name shows what has survived on the disk. Between those steps a test may make file
 * operations fail, damage the stored text or leave a flow unfinished. The preferences, the
 * failures and the disk writer are shared by the process, so the fixture puts them in order around
 * each test.
 */
#include "game/core/saving/storage_manager.h"

#include "engine/base/clock.h"
#include "engine/base/task_loop.h"
#include "engine/base/type_info.h"
#include "engine/device/disk_writer.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/document_version.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/player_save_data.h"
#include "game/core/saving/storage_fixes.h"
#include "tests/game/core/core_test.h"

struct HatTestRecord {
  int size = 3;
  std::vector<int> worn;
  RECORD(size, worn)
};
REGISTER_TYPE(HatTestRecord)
struct WardrobeTestDocument {
  Saved<HatTestRecord> hat;
  // This type is declared but never defined, so the document has to carry its value without
  // knowing its fields.
  Saved<struct GloveOfALaterBuild> glove, scarf;
  int version = 0;
  RECORD(hat, glove, scarf, version)
};
REGISTER_TYPE(WardrobeTestDocument)

namespace {

TEST(SavedRecord, WhatNobodyOwnsYetIsWrittenBackToTheLetter) {
  WardrobeTestDocument document;
  // The glove keeps its spacing and its "1.50" because it is written back as the text it was. The
  // hat is known and is written anew, with its default size added. "odd" belongs to no field of
  // this document and is gone, and the absent scarf is not written.
  ReadJson(R"({"glove": {"b": [1.50, null], "a": "é"}, "hat": {"worn": [4]}, "version": 2, "odd": 1})",
           document);
  EXPECT_EQ(document.hat->size, 3);
  EXPECT_FALSE(document.glove);
  EXPECT_EQ(WriteJson(document),
            R"({"hat":{"size":3,"worn":[4]},"glove":{"b": [1.50, null], "a": "é"},"version":2})");
  // A null gives the record its defaults, so the earlier worn list with the 4 in it must not
  // linger.
  ReadJson(R"({"hat": null})", document);
  EXPECT_EQ(document.hat->size, 3);
  EXPECT_TRUE(document.hat->worn.empty());
}

TEST(SavedRecord, AFeatureHasOneWithoutALineInTheDocument) {
  StorageData document;
  // Asking for a record the document does not hold yet yields one with default values.
  EXPECT_EQ(document.features.Of<HatTestRecord>().size, 3);
  document.features.Of<HatTestRecord>().worn = {4};
  const std::string text = WriteJson(document);
  EXPECT_EQ(StorageData::FromJson(text)->features.Of<HatTestRecord>().worn, std::vector{4});

  const auto saved = [](std::string_view records) {
    // Format turns the doubled braces into single ones and puts the records in place of {0}.
    return StorageData::FromJson(Format("{{\"features\":{0}}}", records));
  };
  const auto ofALaterBuild = saved(R"({"Glove": {"b": [1.50, null]}})");
  EXPECT_FALSE(ofALaterBuild->HasLostValues());
  EXPECT_TRUE(WriteJson(*ofALaterBuild).contains(R"("features":{"Glove":{"b": [1.50, null]}})"));
  // A number cannot become a list. The document reports the loss, yet the record can still be
  // used, with its default size.
  const auto unfit = saved(R"({"HatTestRecord": {"worn": 7}})");
  EXPECT_TRUE(unfit->HasLostValues());
  EXPECT_EQ(unfit->features.Of<HatTestRecord>().size, 3);
}

// Stands for a step of the game that may be interrupted. The key names its backup, and wants is
// its fixed answer when asked whether to go back to it.
struct Flow : Object, IStorageRollbackable {
  std::string key;
  bool wants;
  Flow(std::string k, bool w) : key(std::move(k)), wants(w) {}
  std::string BackupKey() const override { return key; }
  bool ShouldRollbackBackup(const StorageData&, const StorageData&) override { return wants; }
};

class StorageManagerTest : public CoreTest {
 protected:
  StorageManagerTest() { DiskWriter::SetImmediate(true); }
  // The manager goes first, while the failures a test has set are still in force. Only then are
  // they lifted and the remaining continuations run, before the writer gets its usual mode back.
  ~StorageManagerTest() override {
    storage = nullptr;
    Files::FailOperation(0);
    RunContinuations();
    DiskWriter::SetImmediate(false);
  }

  // The game as it is after a start, whatever the last one left on the disk.
  void Start(std::vector<Ref<IStorageRollbackable>> flows = {}) {
    // The old manager is gone before the preferences are forgotten, and the new one is made after
    // that, so it can know only what lies on the disk. The flows are registered before InitModule
    // because a backup left by the last run is judged with their help.
    Files::FailOperation(0);
    storage = nullptr;
    ShutDownTasks();
    Preferences::Forget();
    storage = MakeRef<StorageManager>();
    for (const auto& flow : flows) storage->RegisterRollbackable(flow);
    storage->InitModule();
    storage->LaterInit();
    storage->OnLoadingEnd();
    RunContinuations();
  }
  void StartAfresh(std::vector<Ref<IStorageRollbackable>> flows) {  // as a new player
    Files::FailOperation(0);
    // The manager must be gone before its folder is deleted, or it could still write there.
    storage = nullptr;
    Files::DeleteFolder(folder);
    Start(std::move(flows));
  }
  void Frame() {
    // The clock does not move by itself here, so it gets the same half second that Update is told.
    FrameClock::Current().Advance(0.5);
    storage->Update(0.5f, 0.5f);
    RunContinuations();
  }
  // Goes through Edit, which marks the document as changed; Name only reads and leaves it as it
  // is.
  void Rename(const std::string& name) { storage->Edit().playerData->roleName = name; }
  std::string Name() { return storage->StorageData().playerData->roleName; }
  // Puts text on the disk behind the manager's back, to be found by the next Start.
  void StoreText(std::string_view text) {
    Preferences::SetText(StorageManager::DOCUMENT_KEY, text);
    Preferences::Save();
  }

  Ref<StorageManager> storage;
};

TEST_F(StorageManagerTest, OneRunReadsWhatTheOtherWrote) {
  Start();
  EXPECT_EQ(storage->StorageData().version, documentVersion);
  EXPECT_EQ(storage->StorageData().installationData->installTimeTicks, now.ticks);
  EXPECT_EQ(storage->SessionNumber(), 1);
  const std::string user = storage->UserID();
  Frame();
  EXPECT_EQ(storage->GetString(StorageManager::DOCUMENT_KEY), "");  // nothing has changed yet
  Rename("Zoë");
  Frame();

  Start();
  EXPECT_EQ(Name(), "Zoë");
  EXPECT_EQ(storage->StorageData().time, now.ticks);
  EXPECT_EQ(storage->SessionNumber(), 2);
  EXPECT_EQ(storage->UserID(), user);
  Rename("Mia");
  // No frame has run since the change, so Shutdown itself has to save it.
  storage->Shutdown();
  Start();
  EXPECT_EQ(Name(), "Mia");
}

TEST_F(StorageManagerTest, AFailedWriteIsTriedAgain) {
  Start();
  Rename("Zoë");
  // Makes the next file operation fail, and only that one. The document must stay dirty, or
  // nothing would cause another attempt.
  Files::FailOperation(1);
  Frame();
  EXPECT_TRUE(storage->StorageData().Dirty());
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_FALSE(storage->StorageData().Dirty());
  Start();
  EXPECT_EQ(Name(), "Zoë");
}

TEST_F(StorageManagerTest, AFullDiskIsToldOnce) {
  Start();
  int told = 0;
  GlobalEvent::AddEvent("SavingFails", storage.Get(), [&](const Arguments&) { ++told; });
  Rename("Zoë");
  for (int i = 0; i < 20; ++i) {
    // One call covers one failure, so it is repeated for each of the 20 frames. However many
    // writes fail, the event is sent once.
    Files::FailOperation(1);
    Frame();
  }
  EXPECT_FALSE(storage->CanSave());
  EXPECT_EQ(told, 1);
  Files::FailOperation(0);
  // Saving recovers by itself once the disk accepts files again.
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_TRUE(storage->CanSave());
}

TEST_F(StorageManagerTest, WhatOlderGamesKeepStays) {
  Start();
  Rename("Zoë");
  Frame();
  std::string text = storage->GetString(StorageManager::DOCUMENT_KEY);
  // Position 1 is just behind the opening brace, and the comma at the end joins the new members to
  // the old ones.
  text.insert(1, R"("ftueSaveData":{"_ftueIndex":3},"abTestSaveData":{"groupInfos":[]},)");
  StoreText(text);
  Start();
  // Without a change nothing would be written, and the text read below would be the one stored by
  // hand.
  Rename("Mia");
  Frame();
  text = storage->GetString(StorageManager::DOCUMENT_KEY);
  EXPECT_TRUE(text.contains(R"("ftueSaveData":{"_ftueIndex":3})")) << text;
  EXPECT_TRUE(text.contains(R"("abTestSaveData":{"groupInfos":[]})"));
}

TEST_F(StorageManagerTest, TextThatCannotBeReadIsKeptAndTheNewestCopyServes) {
  const auto flow = MakeRef<Flow>("Step", false);
  Start();
  Rename("before the step");
  // Opening a flow makes a copy of the document as it is now, which serves when the text below
  // turns out to be cut short.
  storage->EnableSave(false, flow);
  RunContinuations();
  StoreText(R"({"playerData": {"roleNa)");
  Start();
  EXPECT_EQ(Name(), "before the step");
  EXPECT_EQ(Preferences::GetText("Storage_Player_Prefs_kept_1"), R"({"playerData": {"roleNa)");

  Rename("after the step");
  Frame();
  StoreText("[1]");  // what was saved before it is newer than any copy
  Start();
  EXPECT_EQ(Name(), "after the step");

  // Each call saves the preferences, so two in a row push the last good document out of both the
  // current file and the one before it.
  StoreText("[2]");
  StoreText("[3]");  // and now there is no copy
  Start();
  EXPECT_EQ(Name(), "You");
  // A further start keeps nothing new. The cut text was number 1, "[1]" number 2 and "[3]" number
  // 3, so there is no number 4.
  Start();
  EXPECT_EQ(Preferences::GetText("Storage_Player_Prefs_kept_3"), "[3]");
  EXPECT_FALSE(Preferences::Has("Storage_Player_Prefs_kept_4"));
}

TEST_F(StorageManagerTest, SheKeepsHerGameWhenAFixFailsAndTheNextStartTriesAgain) {
  // Register hands back the fix that had this name before, which is held so that it can be put in
  // place again.
  const auto lastFix = StorageDataFixTool::Register(
      "FixSprint34r", [](struct StorageData&) -> bool { throw std::runtime_error("a slip in a fix"); });
  static int presents;
  const auto givingFix =
      StorageDataFixTool::Register("FixSprint33", [](struct StorageData&) { return ++presents > 0; });
  StoreText(R"({"playerData":{"roleName":"Old"},"version":2100})");
  // Both starts meet the failing fix and leave the version at 2100. The second one finds the name
  // given after the first, so playing and saving go on in the meantime.
  for (const std::string name : {"Old", "Zoë"}) {
    Start();
    EXPECT_EQ(Name(), name);
    EXPECT_EQ(storage->StorageData().version, 2100);
    Rename("Zoë");
    Frame();
  }
  StorageDataFixTool::Register("FixSprint34r", lastFix);
  Start();
  StorageDataFixTool::Register("FixSprint33", givingFix);
  // Three starts have run by now, but the gift was given once.
  EXPECT_EQ(presents, 1);
  EXPECT_EQ(Name(), "Zoë");
  EXPECT_EQ(storage->StorageData().version, documentVersion);
}

TEST_F(StorageManagerTest, ADocumentThatIsTooOldIsKeptUntouched) {
  for (const std::string old :
       {R"({"playerData":{"roleName":"Older"},"version":6})", R"({"playerData":{}})"}) {
    StartAfresh({});
    StoreText(old);
    Start();
    EXPECT_EQ(Name(), "You");
    EXPECT_EQ(storage->StorageData().version, documentVersion);
    EXPECT_EQ(Preferences::GetText("Storage_Player_Prefs_kept_1"), old);
  }
}

TEST_F(StorageManagerTest, ADocumentOfANewerVersionEndsTheStartAndStaysAsItIs) {
  const std::string newer = Format(R"({{"version":{0}}})", documentVersion + 1);
  StoreText(newer);
  EXPECT_THROW(Start(), std::runtime_error);
  // The manager exists although Start threw, because it is made before it is initialised. It has
  // no document, and asking for one is an error of its own.
  EXPECT_FALSE(storage->HasDocument());
  EXPECT_THROW(storage->StorageData(), std::logic_error);
  // Drops what is in memory, so that the next line reads the file and proves it unchanged.
  Preferences::Forget();
  EXPECT_EQ(storage->GetString(StorageManager::DOCUMENT_KEY), newer);
}

TEST_F(StorageManagerTest, AValueThatCannotBeReadCostsOnlyItself) {
  const std::string text = Format(
      R"({{"playerData":{{"mood":NaN,"roleName":"Zoë"}},"installationData":{{"installVersion":"soon"}},)"
      R"("wardrobe":NaN,"Music":{{}},"Sound":false,"version":{0}}})",
      documentVersion);
  StoreText(text);
  Start();
  EXPECT_EQ(Name(), "Zoë");
  // "soon" is no number, so this falls back to the current version. Music, given as an object,
  // falls back to true in the same way, while the readable false of Sound is taken.
  EXPECT_EQ(storage->StorageData().installationData->installVersion, documentVersion);
  EXPECT_TRUE(storage->StorageData().Music);
  EXPECT_FALSE(storage->StorageData().Sound);
  Frame();
  Start();
  EXPECT_EQ(Name(), "Zoë");
  EXPECT_EQ(Preferences::GetText("Storage_Player_Prefs_kept_1"), text);
  // The frame has saved a readable document, so the second start has nothing more to put aside.
  EXPECT_FALSE(Preferences::Has("Storage_Player_Prefs_kept_2"));
}

// Neither file is to the letter what was written, but one of them can be read.
TEST_F(StorageManagerTest, OneWrongLetterInBothFilesIsNoNewGame) {
  // The damage strikes the key of the document, a field within it, or the escaped text around a
  // name.
  for (const char* damaged : {"Storage_Player_Prefs", "playerData", "{\\\"roleName"}) {
    StartAfresh({});
    Rename("before");
    Frame();
    Rename("after");
    Frame();
    for (const char* name : {"/preferences.json", "/preferences.last.json"}) {
      std::string text;
      ASSERT_TRUE(Files::Read(folder + name, text));
      const bool isNewer = std::string_view(name) == "/preferences.json";
      // The newer file holds "after" and is hurt in the document. The older one holds "before" and
      // is hurt only beside it, so its document can still be used.
      const std::string from = isNewer ? damaged : "Omx2_SessionNumber";
      ASSERT_NE(text.find(from), text.npos) << from;
      // Flips the lowest bit of the first letter: S becomes R, p becomes q, and { becomes z.
      text[text.find(from)] ^= 1;
      Files::Write(folder + name, text);
    }
    Start();
    EXPECT_EQ(Name(), "before") << damaged;
  }
}

// An older build wrote the file, and one letter of the document's key has changed.
TEST_F(StorageManagerTest, AMissingDocumentIsLookedForInTheCopyBefore) {
  const std::string path = folder + "/preferences";
  Files::Write(path + ".last.json",
               R"({"Storage_Player_Prefs": "{\"playerData\":{\"roleName\":\"Zoë\"},\"version\":4300}"})");
  // This file is proper JSON and merely lacks the expected key, so a failed parse cannot be what
  // sends the search to the older file.
  Files::Write(path + ".json", R"({"Storage_Player_Prefz": "{}"})");
  Start();
  EXPECT_EQ(Name(), "Zoë");
}

TEST_F(StorageManagerTest, AnInterruptedFlowGoesBackWhenTheNewestOneWantsIt) {
  const auto first = MakeRef<Flow>("First", true);
  for (const bool wants : {true, false}) {
    const auto second = MakeRef<Flow>("Second", wants);
    Start({first, second});
    Rename("whole");
    Frame();
    // First wants to go back in both rounds, but Second was opened later and its answer decides.
    storage->EnableSave(false, first);
    storage->EnableSave(false, second);
    // This change has to reach the disk although saving is switched off, since "half" is what the
    // next start finds when nobody wants to go back.
    Rename("half");
    Frame();
    Start({first, second});
    EXPECT_EQ(Name(), wants ? "whole" : "half");
    Start({first, second});  // once is enough
    EXPECT_EQ(Name(), wants ? "whole" : "half");
    EXPECT_EQ(Files::List(folder + "/storage_backup"), std::vector<std::string>{"Second_for_resume.json"});
  }
  // Clearing the backups must leave a file alone that is not one of them.
  Files::Write(folder + "/storage_backup/letter.json", "not ours");
  storage->ForceEnableSave();
  RunContinuations();
  EXPECT_EQ(Files::List(folder + "/storage_backup"), std::vector<std::string>{"letter.json"});
}

// Whichever file operation is the last one before the plug is pulled, the next start finds the player either
// before the whole change or after it, never in the middle.
TEST_F(StorageManagerTest, NoHalfChangeSurvivesAPulledPlug) {
  const auto flow = MakeRef<Flow>("Step", true);
  int cut = 1;
  // Each round lets one more file operation succeed: the first fails from operation 1 on, the next
  // from operation 2. The loop ends with the round in which the cut comes too late to be met, and
  // the limit of 200 keeps it from running for ever.
  for (bool isCut = true; isCut; ++cut) {
    SCOPED_TRACE(cut);
    ASSERT_LT(cut, 200);
    StartAfresh({flow});
    Rename("before");
    Frame();

    // With true, all operations from the given one on fail, as after a power cut.
    Files::FailOperation(cut, true);
    storage->EnableSave(false, flow);
    RunContinuations();
    Rename("middle");
    Frame();
    Rename("after");
    storage->EnableSave(true, flow);
    RunContinuations();
    Frame();
    std::string error;
    // The probe can be written only if the cut has not been reached, which tells whether this
    // round was interrupted.
    isCut = !Files::Write(folder + "/probe", "", &error);

    Start({flow});
    EXPECT_TRUE(Name() == "before" || Name() == "after") << Name();
    // The start itself may be cut off, too.
    if (!isCut) EXPECT_EQ(Name(), "after");
  }
}

TEST_F(StorageManagerTest, GoingBackSurvivesAPulledPlug) {
  const auto flow = MakeRef<Flow>("Step", true);
  int cut = 1;
  for (bool isCut = true; isCut; ++cut) {
    SCOPED_TRACE(cut);
    ASSERT_LT(cut, 200);
    StartAfresh({flow});
    // No frame follows before the flow opens, so the backup has to include a change that has not
    // been saved yet.
    Rename("before");
    storage->EnableSave(false, flow);
    Rename("middle");
    Frame();

    // Repeats the steps of Start by hand, because Start would lift the failure. Here the cut has
    // to fall into the going back itself, and the full Start below must then complete it.
    storage = nullptr;
    ShutDownTasks();
    Preferences::Forget();
    storage = MakeRef<StorageManager>();
    storage->RegisterRollbackable(flow);
    Files::FailOperation(cut, true);
    storage->InitModule();
    RunContinuations();
    isCut = !Files::Write(folder + "/probe", "");
    Start({flow});
    EXPECT_EQ(Name(), "before");
  }
}

}  // namespace
