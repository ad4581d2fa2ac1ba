// The debug panel's rows for missions: passing them without playing, going on to a later one, and hearing any talk.
#include "engine/base/text.h"
#include "game/characters/role/role_factory.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/dressup_switches.h"
#include "game/common/home.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/debug_switch.h"
#include "game/items/catalogue/client_config.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/missions/mission_manager.h"

static MissionManager& Missions() { return GameEntry::GetModule<MissionManager>(); }

static ClientMission* InPlay() {
  for (ClientMission* mission : Missions().Missions())
    if (!mission->IsComplete()) return mission;
  return nullptr;
}

static void Pass(ClientMission& mission, int stars) {
  Missions().Accept(mission);
  Missions().Finish(mission, mission.Config().ScoreOf(std::min(stars, mission.Config().MostStars())));
}

// Passes all that come before it.
static std::string GoTo(const std::string& id) {
  if (!StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig.Find(id))
    return id + " - not found";
  while (!Missions().Find(id)) {
    ClientMission* mission = InPlay();
    if (!mission) return id + " - not found";
    Pass(*mission, 1);
  }
  return id + " success";
}

static std::string Create(const std::string& id) {
  return id + (Missions().Find(id) || Missions().Add(id) ? " success" : " - not found");
}

static std::string Complete(const std::string& id) {
  ClientMission* mission = Missions().Find(id);
  if (mission) Pass(*mission, 1);
  return id + (mission ? " success" : " - not found");
}

// At the foot of a talk: who of the two can be seen.
static void AddSceneLayer() {
  DebugLayer::Close();
  const Ref<DebugLayerConfig> page = MakeRef<DebugLayerConfig>();
  page->prefabName = "DebugLayer_Bottom";
  DebugLayer2PrefabsData* people = page->AddDefaultPrefabs("Dialog Test");
  for (const auto& [label, place] :
       {std::pair("player active", Stage::Player), {"npc active", Stage::Client}})
    people->AddToggle({MakeRef<DebugLayerToggleData>(
        label,
        [place] {
          const Role* who = Stage::Current() ? Stage::Current()->Who(place) : nullptr;
          return who && who->Owner()->IsActive();
        },
        [place](bool isOn) {
          if (Stage::Current()) Stage::Current()->Show(place, isOn);
        })});
  DebugLayer::Create(page);
}

// Mila stands in where nobody else speaks.
static std::string ClientOf(const std::string& dialogue) {
  for (const DialogConfigData* line : GameEntry::GetModule<GameDialogModule>().GetDialogData(dialogue))
    if (const auto* client =
            GameEntry::GetModule<GameConfigManager>().GetItemConfig<ClientConfig>(line->roleId))
      return client->clientRes;
  return "mila";
}

static Task<> Hear(std::string dialogue) {
  if (!Home::Leave()) co_return;
  GameStateMgr::Instance().ChangeState(GameStateType::None);
  co_await Stage::Current()->Cover();
  const Ref<Role> client = co_await RoleFactory::Create(ClientOf(dialogue));
  const Ref<Role> player = Home::Player();
  Stage::Current()->Enter(Stage::Client, client);
  Stage::Current()->Enter(Stage::Adviser, player);
  Stage::Current()->Show(Stage::Client, true);
  Stage::Current()->Uncover();
  co_await DialogPlayControl::Play({.dialogId = dialogue, .leftRole = player, .rightRole = client});
  if (!Stage::Current()) co_return;
  co_await Stage::Current()->Cover();
  Stage::Current()->Enter(Stage::Player, player);
  RoleFactory::Delete(client);
  co_await Home::Enter(TriggerTiming::None);
}

START_UP_STEP("MissionDebugData.AddDebug", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab(GameDebugTabs::Mission);
  DebugLayer2PrefabsData* switches = page.AddDefaultPrefabs("Mission");
  switches->AddToggle(
      {DebugSwitch("skip entry Animation", MissionManager::IsSkipMissionAni, "SaveKey_SkipEntry"),
       DebugSwitch("skip score Animation", MissionManager::IsSkipScoreAni, "SaveKey_SkipScore"),
       DebugSwitch("Show Mission Id", MissionManager::IsShowMissionId, "SaveKey_ShowMissionId"),
       DebugSwitch("Hide Dialog Shadow", GameDebugDressup::HideDialogShadow)});
  switches->AddButton("Dialog Test", &AddSceneLayer);
  DebugLayer2PrefabsData* complete = page.AddDefaultPrefabs("");
  for (int stars = 1; stars <= 3; ++stars)
    complete->AddButton("Complete Star " + std::to_string(stars), [stars] {
      if (ClientMission* mission = InPlay()) Pass(*mission, stars);
      DebugLayer::Close();
    });
  page.Add("", "DebugLayer_NPC");
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "Go to mission", [] { return "0011"; }, &GoTo));
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "CreateMission", [] { return "0011"; }, &Create));
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "CompleteMission", [] { return "0001"; }, &Complete));
  page.AddInputField(MakeRef<DebugLayerInputFieldData>(
      "DialogTest", [] { return "0001_before"; },
      [](const std::string& dialogue) {
        if (!GameEntry::GetModule<GameDialogModule>().GetDialogData(dialogue).empty()) {
          DebugLayer::Close();
          Hear(dialogue).Forget();
        }
        return dialogue;
      }));
})
