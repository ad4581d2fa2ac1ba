/*
 * Checks that saved preferences outlive restarts, saves cut off midway, full disks and damaged
 * files. Forget plays the restart: it drops what is held in memory, so the next access reads the
 * files again. Files::FailOperation makes a chosen file operation fail, and SaveAndReport saves
 * and returns the answer. The last test leaves the preferences aside and gives DiskWriter jobs of
 * its own.
 */
#include "engine/device/preferences.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <condition_variable>
#include <mutex>

#include "engine/base/task_loop.h"
#include "engine/base/text.h"
#include "engine/device/files.h"

namespace {

class PreferencesTest : public testing::Test {
 protected:
  void SetUp() override {
    // The process id keeps test programs that run at the same time out of each other's folder.
    GameFolders().persistent = testing::TempDir() + "preferences-" + std::to_string(getpid());
    Files::DeleteFolder(GameFolders().persistent);
    Preferences::Forget();
    DiskWriter::SetImmediate(true);
  }
  void TearDown() override {
    // Comes first, so that a failure still set can't hit the clean-up.
    Files::FailOperation(0);
    DiskWriter::SetImmediate(false);
    RunContinuations();
    Preferences::Forget();
    Files::DeleteFolder(GameFolders().persistent);
  }
  std::string Path(const std::string& name) { return GameFolders().persistent + "/" + name; }
  std::string SaveAndReport() {
    // Tells a callback that didn't come from success, which is reported as an empty text.
    std::string answer = "no answer";
    Preferences::Save([&](const std::string& error) { answer = error; });
    RunContinuations();
    return answer;
  }
};

TEST_F(PreferencesTest, SurvivesARestart) {
  Preferences::SetText("document", "{\"name\": \"Zoë\"}\n");
  Preferences::SetInt("offset", -86400);
  Preferences::SetInt("gone", 1);
  Preferences::Delete("gone");
  EXPECT_EQ(SaveAndReport(), "");
  Preferences::SetInt("never saved", 1);
  Preferences::Forget();
  EXPECT_EQ(Preferences::GetText("document"), "{\"name\": \"Zoë\"}\n");
  EXPECT_EQ(Preferences::GetInt("offset"), -86400);
  EXPECT_FALSE(Preferences::Has("gone"));
  EXPECT_EQ(Preferences::GetInt("never saved", 7), 7);
}

// Whichever step of a save is the last one before the plug is pulled: the old state or the new one is there.
TEST_F(PreferencesTest, IsNeverAMixtureWhenASaveIsCutOff) {
  int cuts = 0;
  // Round n lets operation n fail. Once a save has fewer operations than that it gets through;
  // that round is checked too and ends the loop.
  for (bool isCut = true; isCut; ++cuts) {
    Preferences::DeleteAll();
    Preferences::SetText("a", "old");
    Preferences::SetText("b", "old");
    ASSERT_EQ(SaveAndReport(), "");
    Preferences::SetText("a", "new");
    Preferences::SetText("b", "new");
    Files::FailOperation(cuts + 1, true);
    isCut = !SaveAndReport().empty();
    Files::FailOperation(0);
    Preferences::Forget();
    const std::string found = Preferences::GetText("a");
    // New data is right even after a reported cut, since the failing step may come when the new
    // file is already in place. Old data is right only if the save failed.
    EXPECT_TRUE(found == "new" || (isCut && found == "old")) << "cut at step " << cuts + 1 << ": " << found;
    EXPECT_EQ(Preferences::GetText("b"), found);
  }
  // Five rounds, the last one unharmed: at least four steps were really cut.
  EXPECT_GT(cuts, 4);
}

TEST_F(PreferencesTest, AFullDiskIsReportedAndTheNextSaveMendsIt) {
  Preferences::SetText("a", "old");
  SaveAndReport();
  Preferences::SetText("a", "new");
  // Fails only once: the second save below gets through without a reset.
  Files::FailOperation(2);
  EXPECT_NE(SaveAndReport(), "");
  EXPECT_EQ(Preferences::GetText("a"), "new");
  EXPECT_EQ(SaveAndReport(), "");
  Preferences::Forget();
  EXPECT_EQ(Preferences::GetText("a"), "new");
}

TEST_F(PreferencesTest, ADamagedFileIsKeptAsideAndTheCopyBeforeItIsUsed) {
  Preferences::SetInt("coins", 1);
  SaveAndReport();
  Preferences::SetInt("coins", 2);
  SaveAndReport();
  // By now this file holds 2 and the copy from the save before it 1, so 1 is the best that can
  // still be found.
  ASSERT_TRUE(Files::Write(Path("preferences.json"), "{\"coins\": 3, \"do"));
  Preferences::Forget();
  EXPECT_EQ(Preferences::GetInt("coins"), 1);
  SaveAndReport();
  std::string kept;
  EXPECT_TRUE(Files::Read(Path("preferences.damaged-1.json"), kept));
  EXPECT_EQ(kept, "{\"coins\": 3, \"do");
}

TEST_F(PreferencesTest, OneChangedByteDoesNotPassForGoodData) {
  Preferences::SetText("document", "{\"propList\": 12}");
  SaveAndReport();
  Preferences::SetText("document", "{\"propList\": 13}");
  SaveAndReport();
  std::string good;
  ASSERT_TRUE(Files::Read(Path("preferences.json"), good));
  for (std::size_t i = 0; i < good.size(); ++i) {
    std::string bad = good;
    // Flipping the lowest bit can leave readable text, such as 03 for 13, so syntax alone wouldn't
    // show the damage.
    bad[i] = static_cast<char>(bad[i] ^ 1);
    Files::Write(Path("preferences.json"), bad);
    Preferences::Forget();
    const std::string found = Preferences::GetText("document");
    EXPECT_TRUE(found == "{\"propList\": 12}" || found == "{\"propList\": 13}") << bad;
  }
}

TEST_F(PreferencesTest, OneChangedByteInBothFilesLeavesTheOthers) {
  for (const char* document : {"before", "after"}) {
    Preferences::SetText("document", document);
    Preferences::SetInt("coins", 3);
    SaveAndReport();
  }
  for (const char* name : {"preferences.json", "preferences.last.json"}) {
    std::string text;
    ASSERT_TRUE(Files::Read(Path(name), text));
    // The text still parses, but neither file is whole any more, so the newer one has to serve for
    // the other values.
    Files::Write(Path(name), Replace(text, "coins", "coinz"));
  }
  Preferences::Forget();
  EXPECT_EQ(Preferences::GetText("document"), "after");
  EXPECT_EQ(Preferences::GetTextBeforeLastSave("document"), "before");
  EXPECT_TRUE(Preferences::IsDoubtful());
  EXPECT_EQ(SaveAndReport(), "");
  EXPECT_TRUE(Files::Exists(Path("preferences.damaged-2.json")));
}

TEST_F(PreferencesTest, AFileOfAnOlderBuildHasNoChecksum) {
  Files::Write(Path("preferences.json"), "{\n\"coins\": 3\n}\n");
  EXPECT_EQ(Preferences::GetInt("coins"), 3);
  EXPECT_TRUE(Preferences::IsDoubtful());
  SaveAndReport();
  Preferences::Forget();
  EXPECT_EQ(Preferences::GetInt("coins"), 3);
  EXPECT_FALSE(Preferences::IsDoubtful());
}

TEST_F(PreferencesTest, ADamagedFileThatCanNotBeMovedIsNotWrittenOver) {
  Preferences::SetInt("coins", 1);
  SaveAndReport();
  ASSERT_TRUE(Files::Write(Path("preferences.json"), "damaged"));
  Preferences::Forget();
  // The damaged file can't be put aside, so the save has to report an error and leave it untouched
  // until a later one can move it.
  Files::FailOperation(1, true);
  Preferences::SetInt("coins", 5);
  EXPECT_NE(SaveAndReport(), "");
  Files::FailOperation(0);
  std::string kept;
  Files::Read(Path("preferences.json"), kept);
  EXPECT_EQ(kept, "damaged");
  EXPECT_EQ(SaveAndReport(), "");
  EXPECT_TRUE(Files::Exists(Path("preferences.damaged-1.json")));
}

TEST_F(PreferencesTest, JobsKeepTheirOrderAndOnlyTheNewestStateIsWritten) {
  DiskWriter::SetImmediate(false);
  std::string order;
  int answers = 0;
  const char slot = 0;
  bool mayGo = false;
  std::mutex mutex;
  std::condition_variable gate;
  // Holds the writer until the other jobs are queued; else a could run before b replaces it.
  DiskWriter::Run([&](std::string&) {
    std::unique_lock lock(mutex);
    gate.wait(lock, [&] { return mayGo; });
    return true;
  });
  const auto write = [&](char letter, const void* inSlot) {
    DiskWriter::Run([&order, letter](std::string&) { return order += letter, true; },
                    [&](const std::string&) { ++answers; }, inSlot);
  };
  write('a', &slot);
  write('b', &slot);  // takes the place of a
  write('c', nullptr);
  // Shares its slot with b, but c was queued in between, so b stays and the order holds.
  write('d', &slot);
  {
    const std::lock_guard lock(mutex);
    mayGo = true;
  }
  gate.notify_all();
  DiskWriter::Wait();
  EXPECT_EQ(order, "bcd");
  // Answers wait for RunContinuations. The one for a comes too, though b ran in its place: 4
  // answers to 3 letters.
  EXPECT_EQ(answers, 0);
  RunContinuations();
  EXPECT_EQ(answers, 4);
}

}  // namespace
