// Who stands in the picture of a mission: its client, or the player herself when the photo is of her.
#pragma once

class ClientMission;
class LoadablePicture;

void ShowPerson(LoadablePicture& picture, const ClientMission& mission);
