// AnalyticsMission: tells analytics how a client's mission goes: it is there, she begins it, she wins or loses.
#pragma once
#include <string>

class ClientMission;
class Role;
struct MissionResult;

struct AnalyticsMission {
  static void OnListed(ClientMission& mission);  // once both have happened, it is told as available
  static void OnPrepared(ClientMission& mission);
  static void SendMissionStarted(const ClientMission& mission, bool tryAgain);  // before its state changes
  static void SendLook(const ClientMission& mission, const Role& client, bool isApproved);  // at each submit
  // Also what she got for it, under one transaction.
  static void SendMissionResult(const ClientMission& mission, const MissionResult& result);

  // "MissionRewardCompleted / MissionReward2Stars" for the stars that are new.
  static std::string GetMissionReward(int starsBefore, int stars);
};
