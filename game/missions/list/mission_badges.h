// The badges on the picture of a mission: its kind, whether it is hard, and how it stands. They are the part MissionBadges.
#pragma once

class ClientMission;
class SceneObject;

void ShowBadges(const SceneObject& badges, const ClientMission& mission);
