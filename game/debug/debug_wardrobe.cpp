// The debug panel's rows for the wardrobe: everything that can be owned, and points for its level.
#include "engine/base/text.h"
#include "engine/ui/text.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_layer_child_layer.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/wardrobe_save_data.h"

static GamePropManager& Props() { return GameEntry::GetModule<GamePropManager>(); }

// Adds one only while the count is below 1, so pressing a button again, or "Get All" after single
// buttons, does not pile up copies.
static void Own(const std::string& id) {
  if (Props().GetItemCount(id) < 1) Props().AddItem(id, 1);
}

static void OwnAll() {
  for (const WardrobeCollectionConfig* collection : Props().GetAllCollectionConfigList()) Own(collection->id);
  for (const PropItemConfig_Dress* dress : Props().GetAllDressConfigList()) Own(dress->id);
}

// A field that keeps its text when that is no number.
static void AddNumber(DebugLayerConfig& page, const std::string& title, std::function<int()> shown,
                      std::function<void(int)> take) {
  // Serves both as the text shown at first and as the answer to typing. It is read after take has
  // run, so the field shows what really holds: if take refuses a number, the old value comes back.
  const auto text = [shown] { return std::to_string(shown()); };
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(title, text, [text, take](const std::string& typed) {
    std::int64_t number = 0;
    if (ParseInt(typed, number)) take(int(number));
    return text();
  }));
}

// Green once she has it.
static Ref<DebugLayerButtonData> OwnButton(const std::string& id) {
  const auto button = MakeRef<DebugLayerButtonData>();
  const auto colour = [id](DebugLayerButton& shown) {
    shown.m_TextButton->color = Props().GetItemCount(id) > 0 ? Color(0, 1, 0) : Color(0, 0, 0);
  };
  button->name = id;
  button->InitAction = colour;
  // The button comes in as an argument and need not be captured. The colour is set again right
  // after Own, because InitAction alone would not show the new count.
  button->OnButtonClickAction = [id, colour](DebugLayerButton& shown) {
    Own(id);
    colour(shown);
  };
  return button;
}

static void AddGoods() {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::TestBuy);
  // The actions below copy only the view of an id, so the characters behind it must live as long
  // as the rows.
  for (const std::string_view id : {PropID::SoftCurrency, PropID::HardCurrency, PropID::SkipAds}) {
    AddNumber(
        page, std::string(id) + " Set", [id] { return Props().GetItemCount(id); },
        [id](int count) { Props().SetItem(id, count, 1); });
    // Always shows 1000, so after an addition the field offers the same amount again and not the
    // new count.
    AddNumber(
        page, std::string(id) + " Add", [] { return 1000; }, [id](int count) { Props().AddItem(id, count); });
  }
  page.Add("", "DebugLayer_BoosterAdd");
  page.Add("", "DebugLayer_BoosterSet");
  for (const WardrobeCollectionConfig* collection : Props().GetAllCollectionConfigList()) {
    // The collection's own button stands first, followed by one for each of its items, all in one
    // row.
    std::vector<Ref<IDebugLayerButtonDataBase>> buttons{OwnButton(collection->id)};
    for (const std::string& id : collection->items) buttons.push_back(OwnButton(id));
    page.AddDefaultPrefabs(collection->id)->AddButton(buttons);
  }
}

// Days from now on at which the collections of all events begin, go on sale, and leave the sale.
static void AddEventTimes(DebugLayerConfig& page) {
  // Fractions and negative numbers are allowed: 0.8 lies 19 hours and 12 minutes ahead, and "End"
  // puts the start nine days back and both other times two days back.
  struct Times {
    const char* label;
    double start, end, saleEnd;
  };
  DebugLayer2PrefabsData* row = page.AddDefaultPrefabs("Wardrobe Event");
  for (const Times& times :
       {Times{"Soon", 1, 7, 7}, {"Active", -2, 5, 5}, {"Sale", -6, 0.8, 2}, {"End", -9, -2, -2}})
    row->AddButton(times.label, [times] {
      // The time is taken once, at the press, so every event given to the function gets the same
      // dates, and they stay fixed while the clock runs on. It is set before UpdateEvents so that
      // the update can already use it.
      EventCollections::forTest = [times, now = GameGlobalUtil::Now()](EventCollection& event) {
        event.isEnd = false;
        event.startTime = now.AddDays(times.start);
        event.endTime = now.AddDays(times.end);
        event.saleTime = now.AddDays(times.saleEnd);
      };
      GameEntry::GetModule<GameWardrobeModule>().UpdateEvents();
    });
}

START_UP_STEP("WardrobeDebugLayer.AddDebug", [] {
  AddGoods();
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::Dress_Wardrobe);
  page.AddDefaultPrefabs("Wardrobe")->AddButton("Get All", &OwnAll);
  AddEventTimes(page);
  // Zero or less removes the override, which the field then shows as 0. Typing 250 sets it to 250.
  AddNumber(
      page, "StarUp Point", [] { return StarUp::pointsForTest.value_or(0); },
      [](int points) { StarUp::pointsForTest = points > 0 ? std::optional(points) : std::nullopt; });
  AddNumber(page, "StarUp Level", &WardrobeLevel::Current, [](int level) {
    // A level is taken only if it is above 0 and has a config. Otherwise the save stays as it is
    // and the field goes back to the current level.
    if (level > 0 && WardrobeLevel::Config(level))
      GameEntry::GetModule<StorageManager>().Edit().wardrobe->wardrobeLevel = level;
  });
})
