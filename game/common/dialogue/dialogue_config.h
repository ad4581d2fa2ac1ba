// The dialogues: content/missions/talks. A row is a line of one speaker; the lines of a dialogue share its id.
#pragma once
#include <string>

#include "engine/base/enumeration.h"
#include "game/core/tables/static_data.h"

ENUM(DialogSideType, int, None = 0, Left = 1, Right = 2)  // None: whoever spoke last
ENUM(DialogActionType, int, None = 0, Close = 1, NextDialog = 2)
ENUM(DialogCustomKey, int, None = 0, Close = 1, MissionTryAgain = 2)  // what the one who opened it learns

struct DialogSelectionData {  // a choice
  std::string text;
  DialogActionType actionType = DialogActionType::None;
  DialogCustomKey customKey = DialogCustomKey::None;
  std::string nextDialogID;
  RECORD(text, actionType, customKey, nextDialogID)
  bool IsOffered() const { return actionType != DialogActionType::None; }
};

struct DialogConfigData : GameStaticData {
  std::string dialogId;
  int index = 0;  // its place in the dialogue
  DialogSideType sideType = DialogSideType::None;
  std::string roleId;        // who speaks: a client, "[PlayerName]" or the key of a name
  std::string text;          // key
  std::string animation;     // what she does; empty: she talks
  std::string cameraName;    // a view of the stage; empty: the usual one of the side
  std::string nextDialogID;  // goes on there instead of with the next line
  DialogSelectionData option1, option2;
  RECORD_OF(GameStaticData, dialogId, index, sideType, roleId, text, animation, cameraName, nextDialogID,
            option1, option2)
  bool HasButton() const { return option1.IsOffered() || option2.IsOffered(); }
};

struct DialogConfigDataJson {
  Dict<std::string, DialogConfigData> dialogConfig;
  RECORD(dialogConfig)
};
