// What each star of a mission takes and gives, in fields made of the part StarField.
#pragma once

class ClientMission;
class SceneObject;

void ShowStarFields(const SceneObject& fields, const ClientMission& mission);
