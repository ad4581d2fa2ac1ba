// An older and shorter way to change tables, which the service still knows: the powers of kinds of pieces, and what
// missions say and ask for.
//
//   { "powerConfigs": [{ "id": "Dress", "defaultPower": 90 }],
//     "missionConfigs": [{ "id": "0003", "missionName": "", "missionDes": "", "requireScore": 400 }] }
#pragma once
#include <string>

class JsonValue;

JsonValue ReadGameConfig(const std::string& text);  // as patches by table
