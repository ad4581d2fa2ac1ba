// A test with a small wardrobe of its own, and the modules that items, scores and rewards need. Start is a
// start of the game: it reads what is on the disk.
#pragma once
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/base/task_loop.h"
#include "engine/device/disk_writer.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/reward_module.h"
#include "game/items/scoring/score_manager.h"
#include "tests/game/core/core_test.h"

// The constructor writes the tables but starts nothing, so a fixture or test must call Start
// before it uses Props or Count. Modules live from one Start to the next Leave. Start can be
// called again in the same test: the old modules go, new ones are made over the same folder, and
// the test sees what had reached the disk.
class ItemsTest : public CoreTest {
 protected:
  ItemsTest() {
    // This setting is static and would outlast the fixture, so the destructor turns it off again.
    DiskWriter::SetImmediate(true);
    // A fixed seed gives each test the same sequence of random draws, whatever ran before it.
    GameRandom().Seed(7);
    WriteTables();
  }
  // The modules must go first, while the disk writer still has the setting they worked with and
  // the members of CoreTest, such as folder and log, still exist.
  ~ItemsTest() override {
    Leave();
    DiskWriter::SetImmediate(false);
  }

  // The assertion returns from this function alone, so the loop in WriteTables goes on to the next
  // table. As the tables are written from the constructor, GoogleTest then skips the body of the
  // test.
  void WriteTable(const std::string& name, std::string_view rows) {
    ASSERT_TRUE(Files::Write(folder + "/_GameData/" + name + ".json", rows));
  }

  // Starting over is the way to test saving: whatever no Frame has written is lost with the old
  // modules.
  void Start() {
    Leave();
    Preferences::Forget();
    Make<GameConfigManager>();
    Make<StorageManager>();
    Make<RewardModule>();
    Make<StylistXpControl>();
    Make<GamePropManager>();
    Make<ScoreManager>();
    // This loop runs after the last Make, so a module that looks up another one while it is
    // initialised finds it registered. The order is that of the Make calls.
    for (const Ref<FrameworkModule>& module : modules_) module->InitModule();
    GameEntry::GetModule<StorageManager>().OnLoadingEnd();
    // Tests that look into the log should find what they caused themselves, not messages from
    // loading.
    log.messages.clear();
  }
  // The clock and the update get the same half second. Continuations run last, so that work
  // resumed by the update is finished before the test looks at the result.
  void Frame() {  // the player's document is written
    FrameClock::Current().Advance(0.5);
    GameEntry::GetModule<StorageManager>().Update(0.5f, 0.5f);
    RunContinuations();
  }

  // The module is held in modules_ and published as a plain pointer in madeModule, which does not
  // keep it alive. The returned reference is therefore good until the next Leave.
  template <class T>
  T& Make() {
    const Ref<T> module = MakeRef<T>();
    modules_.push_back(module);
    madeModule<T> = module.Get();
    // Lambdas without captures convert to plain function pointers, so one list can hold the resets
    // of modules of different types.
    forget_.push_back([] { madeModule<T> = nullptr; });
    return *module;
  }

  // Looks the module up on each call; a reference kept from before a Start would point to a module
  // that is gone.
  static GamePropManager& Props() { return GameEntry::GetModule<GamePropManager>(); }
  static int Count(std::string_view id) { return Props().GetItemCount(id); }

 private:
  // The published pointers are cleared before the references are dropped, so nothing can reach a
  // half-destroyed module through madeModule. On the first Start both lists are empty and the loop
  // does nothing.
  void Leave() {  // as when the process dies: nothing is saved any more
    for (void (*forget)() : forget_) forget();
    forget_.clear();
    modules_.clear();
    ShutDownTasks();
  }
  void WriteTables();

  // Holds the modules in the order in which Start made them, which is also the order of
  // InitModule.
  std::vector<Ref<FrameworkModule>> modules_;
  // One reset for each Make, run and emptied by Leave.
  std::vector<void (*)()> forget_;
};

// The tests count on these rows, so a changed number here moves expected values elsewhere. She
// starts with 100 SoftCurrency, 2 Booster_Bag, Dress_Red and the collection Spring, but without
// Autumn. Two clients and the shoes name Gift_Party as their source, and Client_Bea has the lower
// sourceIndex although Client_Ann comes first. Coat has no row in itemPowerConfig, which is the
// case of a kind without power.
inline void ItemsTest::WriteTables() {
  const std::pair<const char*, const char*> tables[] = {
      {"propConfig", R"({
        "SoftCurrency": {"id": "SoftCurrency", "category": 101, "icon": "icons/coin"},
        "SoftCurrency_Mission": {"id": "SoftCurrency_Mission", "category": 101},
        "HardCurrency": {"id": "HardCurrency", "category": 102},
        "SkipAds": {"id": "SkipAds", "category": 103},
        "StylistPoint": {"id": "StylistPoint", "category": 131},
        "Feature_OOTD": {"id": "Feature_OOTD", "category": 134},
        "Booster_Dress": {"id": "Booster_Dress", "category": 133},
        "Booster_Bag": {"id": "Booster_Bag", "category": 133},
        "Booster_Coat": {"id": "Booster_Coat", "category": 133},
        "Dress_Red": {"id": "Dress_Red", "category": 101}})"},
      {"propConfigRewardGroup", R"({
        "Mystery_Item": {"id": "Mystery_Item", "category": 501, "icon": "icons/box", "rewardType": "MysteryItem"},
        "MysteryBooster": {"id": "MysteryBooster", "category": 501, "rewardType": "MysteryBooster"},
        "Gift_Party": {"id": "Gift_Party", "category": 501, "icon": "icons/gift", "rewardType": "Item"}})"},
      {"rewardGroup_Source", "{}"},
      {"bagDefaultConfig", R"({
        "SoftCurrency": {"id": "SoftCurrency", "count": 100, "star": 1},
        "Spring": {"id": "Spring", "star": 1},
        "Dress_Red": {"id": "Dress_Red", "star": 1},
        "Booster_Bag": {"id": "Booster_Bag", "count": 2, "star": 1, "version": 4000}})"},
      {"propConfigDress", R"({
        "Dress_Red": {"id": "Dress_Red", "category": 201, "clothesType": "Dress", "rarity": 1, "tagA1": "Cute",
                      "tagB1": "Party", "tagB2": "Glam", "collectionId": "Spring", "collectionIndex": 3},
        "Dress_Blue": {"id": "Dress_Blue", "category": 201, "clothesType": "Dress", "rarity": 2, "tagA2": "Cute",
                       "collectionId": "Spring", "collectionIndex": 1},
        "Bag_Straw": {"id": "Bag_Straw", "category": 202, "clothesType": "Bag", "rarity": 1, "tagA1": "Cute",
                      "tagA2": "Trendy", "collectionId": "Spring", "collectionIndex": 2},
        "Coat_Wool": {"id": "Coat_Wool", "category": 201, "clothesType": "Coat", "rarity": 1,
                      "collectionId": "Autumn"},
        "Shoes_Party": {"id": "Shoes_Party", "category": 201, "clothesType": "Shoes", "rarity": 5,
                        "source": "Gift_Party", "collectionId": "Spring"},
        "Hair_Long": {"id": "Hair_Long", "category": 203, "clothesType": "HairStyle", "rarity": 5, "tagA1": "Cute"},
        "Underwear_White": {"id": "Underwear_White", "category": 201, "clothesType": "Underwear", "rarity": 1,
                            "tagA1": "Cute"}})"},
      {"propConfigWardrobe", R"({
        "Spring": {"id": "Spring", "category": 301, "name": "Spring things", "items": ["old"]},
        "Autumn": {"id": "Autumn", "category": 301, "source": "Season"}})"},
      {"clientConfig", R"({
        "Client_Ann": {"id": "Client_Ann", "category": 401, "source": "Gift_Party", "sourceIndex": 2},
        "Client_Bea": {"id": "Client_Bea", "category": 401, "source": "Gift_Party", "sourceIndex": 1}})"},
      {"rewardGroupConfig", R"({
        "Gift_Party": {"id": "Gift_Party", "rewards": [{"rewardId": "SoftCurrency", "count": 50},
                                                       {"rewardId": "StylistPoint", "count": 30}]},
        "Step_2": {"id": "Step_2", "groupId": "Track", "index": 2, "rewards": [{"rewardId": "", "count": 1},
                                                                              {"rewardId": "Booster_Bag", "count": 1}]},
        "Step_1": {"id": "Step_1", "groupId": "Track", "index": 1}})"},
      {"rewardItemCategoryWeightConfig", R"({"Dress": {"_itemCategory": "Dress", "_itemWeight": 1},
        "Bag": {"_itemCategory": "Bag", "_itemWeight": 3}, "Coat": {"_itemCategory": "Coat", "_itemWeight": 1}})"},
      {"rewardBoosterWeightConfig", R"({"Booster_Dress": {"id": "Booster_Dress", "_boosterWeight": 1},
        "Booster_Bag": {"id": "Booster_Bag", "_boosterWeight": 1},
        "Booster_Coat": {"id": "Booster_Coat", "_boosterWeight": 1}})"},
      {"itemPowerConfig", R"({
        "Dress": {"category": "Dress", "defaultPower": 100, "starCoeff1": 1, "starCoeff2": 1.25},
        "Bag": {"category": "Bag", "defaultPower": 50, "starCoeff1": 1.37},
        "Shoes": {"category": "Shoes", "defaultPower": 25, "starCoeff1": 1.5},
        "Underwear": {"category": "Underwear", "defaultPower": 7, "starCoeff1": 1},
        "HairStyle": {"category": "HairStyle", "defaultPower": 10, "starCoeff1": 9}})"},
      {"itemPowerTagConfig", R"({"Cute": {"tag1": "Cute", "cute": 0.5, "simple": 0.1},
        "Cute_Trendy": {"tag1": "Cute", "tag2": "Trendy", "cute": 0.3, "trendy": 0.3}})"},
      {"generalDataConfig", R"({"ScoreValue_DressRarity_1": {"Value": "1"},
        "ScoreValue_DressRarity_2": {"Value": "1.2"}, "ScoreValue_DressRarity_5": {"Value": "1"}})"},
      {"enumData", R"({"DressColor_Multicolor": {"id": "DressColor_Multicolor", "name": "All colours"}})"}};
  // The first of each pair becomes the file name and the second its whole content, so a further
  // table needs just another pair above.
  for (const auto& [name, rows] : tables) WriteTable(name, rows);
}
