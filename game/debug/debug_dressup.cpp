// The debug panel's rows for the dress-up: its switches, results at once, and trying on a collection that nobody asked for.
#include "engine/base/text.h"
#include "engine/loop/drive.h"
#include "game/characters/role/role_factory.h"
#include "game/common/dressup.h"
#include "game/common/dressup_switches.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/debug/people/overlays.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/missions/clients/client_manager.h"
#include "game/ui/widgets/qz_button.h"

// Loads the client first and leaves home only after that has worked, so a failed load costs
// nothing. From then on the stage is covered twice: once while the player is exchanged for the
// client, and once while the client is removed and the home comes back. The collection must have
// an item config, since the title is read from it; the input field further down looks it up before
// calling.
static Task<> TryOn(std::string collection) {
  // Read before leaving home, because the last step needs to know where the player came from.
  const bool isInWardrobe = GameStateMgr::Instance().CurState == GameStateType::Wardrobe;
  const ClientData* chosen = GameEntry::GetModule<ClientManager>().GetClient(ClientManager::CurTestClientId);
  // Without a client for the test id, the role "mila" stands in.
  const Ref<Role> client = co_await RoleFactory::Create(chosen ? chosen->config->clientRes : "mila");
  if (!client || !Stage::Current()) co_return;  // nothing has changed yet
  // The role exists by now but isn't on stage yet, so it has to be deleted here when home can't be
  // left.
  if (!Home::Leave()) co_return RoleFactory::Delete(client);
  // Entering, undressing, the pose and the camera all fall between this and Uncover, so none of
  // them is seen half done.
  co_await Stage::Current()->Cover();
  Stage::Current()->Enter(Stage::Client, client);
  Stage::Current()->Show(Stage::Player, false);
  Stage::Current()->Show(Stage::Client, true);
  co_await client->WearOnly({});
  // Client and stage may both have gone during the wait, so they are tested again before use.
  if (!client || !Stage::Current()) co_return;
  client->Play("standby", 0);
  Stage::Current()->Look("dressing", true);
  Stage::Current()->Uncover();
  // The client is lent to the dress-up for the whole of this wait and must not be deleted before
  // it returns.
  co_await Dressup::Open(
      {.title = GameEntry::GetModule<GameConfigManager>().GetItemConfig(collection)->GetName(),
       .role = client,
       .collection = collection});
  if (!Stage::Current()) co_return;
  co_await Stage::Current()->Cover();
  RoleFactory::Delete(client);
  co_await Home::Enter(TriggerTiming::None);
  if (isInWardrobe) Home::Open(GameStateType::Wardrobe);
}

// Shared by the switch, which exists only once the scene's own page is built, and by the start-up
// step, which reads the kept value long before that.
static constexpr const char* skipsCameraKey = "SAVEKEY_Dressup_Skip_Result_Camera";

static void AddFastResult(DebugLayerConfig& page) {
  DebugLayer2PrefabsData* row = page.AddDefaultPrefabs("Fast Result");
  // The first pair is written out because the list's type is deduced from it; the bare braces
  // after it would not be enough. The numbers are stars, with 0 for a failure.
  for (const auto& [label, stars] : {std::pair("win1", 1), {"win2", 2}, {"win3", 3}, {"fail", 0}})
    row->AddButton(label, [stars] {
      // Set before EndNow, so that the result is already there when the dress-up ends.
      GameDebugDressup::FastResult = stars;
      Dressup::EndNow();
      DebugLayer::Close();
    });
}

// How the dress-up would look on other screens: smaller, and with her further aside.
static void AddLayoutTest(DebugLayerConfig& page) {
  // The controls are looked up at each use, as they exist only while the view is open. Without
  // them the slider reads 1 and moving it does nothing.
  const auto scale = MakeRef<DebugLayerSliderData>(
      "UI scale",
      [] {
        SceneObject* controls = Drive::FindVisible("DressView/controls");
        return controls ? controls->LocalScale().x : 1;
      },
      [](float value) {
        if (SceneObject* controls = Drive::FindVisible("DressView/controls"))
          controls->SetLocalScale({value, value, 1});
      });
  scale->range = {0.5f, 0.5f};
  page.AddSlider(scale);
  // The sign is turned both ways: a slider value of 0.2 puts the client's root at x = -0.2, and
  // reading that gives 0.2 again. Height is kept, depth is set to 0.
  const auto place = MakeRef<DebugLayerSliderData>(
      "Character aside",
      [] { return Stage::Current() ? -Stage::Current()->clientRoot->LocalPosition().x : 0; },
      [](float value) {
        if (Stage* stage = Stage::Current())
          stage->clientRoot->SetLocalPosition({-value, stage->clientRoot->LocalPosition().y, 0});
      });
  place->range = {0, 0.3f};
  page.AddSlider(place);
}

// At the foot of the dress-up, so that the client can be seen.
static void AddSceneLayer() {
  const Ref<DebugLayerConfig> page = MakeRef<DebugLayerConfig>();
  page->prefabName = "DebugLayer_Bottom";
  AddFastResult(*page);
  DebugLayer2PrefabsData* motions = page->AddDefaultPrefabs("Camera Animation");
  motions->AddToggle({DebugSwitch("Skip Reward Camera", GameDebugDressup::SkipResultCamera, skipsCameraKey)});
  // These act as buttons more than switches: they start as off, play their motion when turned on,
  // and do nothing when turned off. The client is looked up at that moment, so a change of client
  // is followed.
  for (const char* name :
       {"dress_up_a_01", "dress_up_a_02", "dress_up_a_03", "dress_up_a_04", "dress_up_a_05", "dress_up_a_06",
        "dress_up_a_07", "dress_up_a_08hair", "dress_up_a_09shirt"})
    motions->AddToggle({MakeRef<DebugLayerToggleData>(
        name, [] { return false; },
        [name](bool isOn) {
          if (Role* client = ClientOnStage(); client && isOn) client->Play(name, 0);
        })});
  AddLayoutTest(*page);
  page->AddDefaultPrefabs("Body Hidden Panel")->AddButton("Show", [] {
    OpenOverlay("DebugLayer_HideBody");
    DebugLayer::Close();
  });
  page->AddDefaultPrefabs("Avatar Animation")->AddButton("Open Animation List", [] {
    OpenOverlay("DebugLayer_Animation");
    DebugLayer::Close();
  });
  DebugLayer::Create(page);
}

// The overlay of the previous state is removed on every change, whatever comes next, so two never
// stand side by side.
static void OnStateChanged(const Arguments& states) {
  static Ref<SceneObject> shown;
  if (shown) shown->Destroy();
  if (states.Get<GameStateType>(0) != GameStateType::Dressup) return;
  // Cleared on each entry even with debugging off, or a result chosen earlier would carry over
  // into this dress-up.
  GameDebugDressup::FastResult.reset();
  if (!GameDebugDressup::DebugEnable) return;
  shown = OpenOverlay("DressScoreDisplay");
  shown->GetInChildren<QzButton>()->onClick.Add(&AddSceneLayer);
}

START_UP_STEP("GameDebugDressup.AddConfig", [] {
  using Switches = GameDebugDressup;
  Switches::SkipResultCamera = IsKeptOn(skipsCameraKey);
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::Dress_Wardrobe);
  DebugLayer2PrefabsData* row = page.AddDefaultPrefabs("Dress up");
  row->AddToggle(
      {DebugSwitch("Debug Enable", Switches::DebugEnable, "SAVEKEY_Dressup_DebugEnable"),
       DebugSwitch("show ID", Switches::Dressup_ShowID, "SAVEKEY_Dressup_ShowId"),
       DebugSwitch("show item power", Switches::Dressup_ShowItemPower, "SAVEKEY_Dressup_ShowItemPower"),
       DebugSwitch("show All sort by ID", Switches::SortByID, "SAVEKEY_Dressup_Sort_By_ID"),
       DebugSwitch("Reverse sorting", Switches::SortReverse, "SAVEKEY_Dressup_Sort_Reverse"),
       DebugSwitch("Ignore Bad Icon", Switches::m_IgnoreBadIcon),
       DebugSwitch("Lock Camera", Switches::DisableCamera),
       DebugSwitch("Lock Character", Switches::DisableResetRole),
       DebugSwitch("Scroll to Selected", Switches::ScrollToSelected)});
  row->AddButton("SceneDebug", [] {
    // Must come first: Create keeps a panel that is already open and would only swap its
    // description, without building the new page.
    DebugLayer::Close();
    AddSceneLayer();
  });
  AddFastResult(page);
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Dress from collection", [] { return "collection_10"; },
      [](const std::string& collection) {
        // An unknown name is answered with "name - not found" and the panel stays open; nothing
        // has been started by then.
        if (!GameEntry::GetModule<GameConfigManager>().GetItemConfig(collection))
          return collection + " - not found";
        DebugLayer::Close();
        TryOn(collection).Forget();
        return collection;
      }));
  // Gives other code a way to the static function above. The task is let go, so the caller doesn't
  // wait for the dress-up to end.
  GameDebugDressup::TryOn = [](const std::string& collection) { TryOn(collection).Forget(); };
  GameDebugDressup::FastResult.reset();
  GlobalEvent::AddEvent<&OnStateChanged>(GameStateEvent::CHANGE_STATE);
})
