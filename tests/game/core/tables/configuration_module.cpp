/*
 * Checks the loading of configuration files by id, the combining of async results, the editing of
 * texts by pattern, and the handing of work to the main thread. Loads finish through continuations
 * and dispatched work through frames; the tests run both by hand, so nothing depends on timing.
 */
#include "game/core/tables/configuration_module.h"

#include "engine/base/task_loop.h"
#include "engine/base/type_info.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "game/core/tables/text_modifier.h"
#include "game/core/waiting/main_thread_dispatcher.h"
#include "tests/game/core/core_test.h"

// This record and WeatherTest can both be read from season.json, which has a field for each. A
// refusal therefore comes from the type asked for, not from the content.
struct SeasonTest {
  int length = 3;
  RECORD(length)
};
REGISTER_TYPE(SeasonTest)
struct WeatherTest {
  std::string sky;
  RECORD(sky)
};
REGISTER_TYPE(WeatherTest)

namespace {

struct ConfigurationTest : CoreTest {
  ConfigurationTest() {
    // A switch that outlasts the test, so the destructor turns it off again.
    DiskWriter::SetImmediate(true);
    // Three ids for three outcomes: season can be read, lost is listed but has no file, and odd
    // has a file that is not valid JSON.
    Files::Write(folder + "/settings/framework/configuration_settings.json",
                 R"({"ConfigurationInfoSettings": {"infos": [
      {"id": "season", "fileName": "season.json"}, {"id": "lost", "fileName": "lost.json"},
      {"id": "odd", "fileName": "odd.json"}]}})");
    Files::Write(folder + "/qz/configuration/season.json", R"({"length": 5, "sky": "blue"})");
    Files::Write(folder + "/qz/configuration/odd.json", "[");
  }
  ~ConfigurationTest() override { DiskWriter::SetImmediate(false); }

  template <class T>
  AsyncResult<T*> Load(const std::string& id) {
    const Task<AsyncResult<T*>> task = module.LoadConfigurationAsync<T>(id);
    // The load is completed by continuations, so they must run before the result is read.
    RunContinuations();
    return task.Result();
  }
  ConfigurationModule module;
};

TEST_F(ConfigurationTest, LoadsOnceAndAnswersFromMemory) {
  SeasonTest* season = Load<SeasonTest>("season").Content;
  ASSERT_TRUE(season);
  EXPECT_EQ(season->length, 5);
  // With the file gone, a second load can succeed only from memory, and it must give the same
  // object.
  Files::Delete(folder + "/qz/configuration/season.json");
  EXPECT_EQ(Load<SeasonTest>("season").Content, season);
  // The id is already loaded as a SeasonTest; asking for it as another type gives null instead of
  // a wrong cast.
  EXPECT_EQ(module.GetConfiguration<WeatherTest>("season"), nullptr);
}

TEST_F(ConfigurationTest, SaysWhyThereIsNone) {
  EXPECT_EQ(Load<SeasonTest>("unknown").Error, "unknown: no info in settings");
  EXPECT_TRUE(Load<SeasonTest>("lost").Error.starts_with("not found in path: "));
  const AsyncResult<SeasonTest*> odd = Load<SeasonTest>("odd");
  EXPECT_EQ(odd.Status, AsyncResultStatus::Failed);
  EXPECT_EQ(odd.Code, 2);
  EXPECT_EQ(odd.Error, "odd: parser error");
}

TEST(AsyncResult, CombinesTheWorst) {
  AsyncResult<> all;
  all.DoSucceed();
  all.DoCombineErrors(AsyncResult<>().DoFail(5, "x"));
  all.DoCombineErrors(AsyncResult<int>().DoCancel(""));
  // The failure outweighs both the success before it and the cancellation after it. Its code goes
  // into the text as [5] while the combined code stays 0, and the cancellation's empty message
  // adds no line.
  EXPECT_EQ(all.ToString(), "Status: Failed, Code: 0, Error: [5] x\n");
  EXPECT_EQ(AsyncResult<int>().DoSucceed(42).ToString(), "Status: Succeeded, Code: 0, Error: , Content: 42");
}

TEST(TextModifier, EditsTextsAndLines) {
  TextModifier modifier;
  // Both kinds of line end are accepted, and writing uses \n after each line, the last one
  // included.
  modifier.ReadFromString("one\r\ntwo\nthree");
  // A pattern may match anywhere in a line, and several edits may apply to one: "two" contains
  // both "o" and "tw", so it gets A before it and B after it.
  EXPECT_TRUE(modifier.ModifyLines({{.pattern = "o", .before = "A"}, {.pattern = "tw", .after = "B"}}));
  EXPECT_EQ(modifier.WriteToString(), "A\none\nA\ntwo\nB\nthree\n");
  EXPECT_TRUE(
      modifier.ModifyLines({{.pattern = "three", .replace = "3"}, {.pattern = "three", .replace = "III"}}));
  EXPECT_EQ(modifier.WriteToString(), "A\none\nA\ntwo\nB\n3\nIII\n");
  // Pairs are applied to the whole text, wherever they occur: both "A\n" go, and "one" becomes
  // "two". A pair that isn't found gives false and leaves the text as it was.
  EXPECT_TRUE(modifier.ModifyTexts({{"A\n", ""}, {"one", "two"}}));
  EXPECT_FALSE(modifier.ModifyTexts({{"missing", "x"}}));
  EXPECT_EQ(modifier.WriteToString(), "two\ntwo\nB\n3\nIII\n");
}

struct DispatcherTest : CoreTest {
  ~DispatcherTest() override { EndAllFrames(); }
};

TEST_F(DispatcherTest, RunsTheWorkOfOtherThreadsInTheNextFrame) {
  const Ref<SceneObject> object = SceneObject::Create("dispatchers");
  const Ref<MainThreadUpdateDispatcher> dispatcher = object->Add<MainThreadUpdateDispatcher>();
  const Ref<MainThreadEndOfFrameDispatcher> last = object->Add<MainThreadEndOfFrameDispatcher>();
  std::string order;
  // Already on the main thread, so the work runs at once and not in the next frame.
  dispatcher->RunOnThread([&] { order += "now "; });
  std::thread([&] {
    // Handed over before the update work but run after it, since this dispatcher waits for the end
    // of the frame.
    last->RunOnThread([&] { order += "drawn "; });
    dispatcher->RunOnThread([&] {
      order += "update ";
      // Enqueue postpones even on the main thread. Work added while the queue is being run waits
      // for the next frame, so work that queues itself again can't hold up a frame forever.
      dispatcher->Enqueue([&] { order += "later "; });
    });
  }).join();
  EXPECT_EQ(order, "now ");
  RunFrame(0.02);
  EXPECT_EQ(order, "now update drawn ");
  RunFrame(0.02);
  EXPECT_EQ(order, "now update drawn later ");
  EXPECT_TRUE(dispatcher->RunOnThreadAsync([](std::function<void()> done) { done(); }).IsDone());
}

}  // namespace
