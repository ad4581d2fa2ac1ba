// A mission from the card to the way home: the client comes, is dressed, judged and thanked. Whatever fails on the way
// ends at home, with the mission as it was.
#pragma once
#include <string>

#include "game/common/home.h"
#include "game/core/start/registry.h"
#include "game/missions/client_mission.h"

class MissionTalk;

Task<> PlayMission(std::string id);
Task<> PlayMission(ClientMission& mission);  // whoever has it keeps it

// Missions of another kind begin and end in a way of their own:
//
//   static const bool isRegistered = Registry<MissionPlay>::Add({MissionType::Selfie, PlaySelfie});
struct MissionPlay {
  MissionType type;
  Task<> (*play)(ClientMission& mission);  // it is accepted already; the missions keep it
};

// The middle of all of them, on a covered stage: she is dressed, judged and thanked, and once more if the player wants.
struct MissionCourse {
  MissionTalk* talk = nullptr;     // null: nobody talks, nor goes elsewhere for a prize
  std::vector<std::string> keeps;  // of her look, when she changes
  std::string resultPanel = "ui/MissionResultView";
  std::function<void()> onJudged;  // she begins to show what she wears
};
Task<TriggerTiming> DressForMission(ClientMission& mission, Ref<Role> client, MissionCourse course);
