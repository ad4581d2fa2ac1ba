// VersionNews: after an update the game tells players who knew it before what is new. Each piece of news belongs to one
// version and comes once, while that version or a small repair of it is played.
#pragma once
#include <string>
#include <vector>

#include "engine/base/record.h"
#include "game/ui/panels/ui_panel.h"

class Picture2D;
class QzButton;

struct TiskaVersionNotificationSaveData {
  int version = 0;              // of the news that she was told last
  std::vector<int> showedList;  // which of that version
  SAVED_RECORD(version, showedList)
};

struct VersionNews {
  int version = 0;  // 4300 also holds for 4310
  int number = 0;   // 4301
  const char* panel;
  bool (*isFor)();  // this player

  bool IsDue(int playedVersion, const TiskaVersionNotificationSaveData& told) const;
  void MarkTold(TiskaVersionNotificationSaveData& told) const;
};

// A piece of news with the player's own picture, and new clothes.
class VersionPopup : public UIPanel {
 public:
  Ref<Picture2D> guest;
  Ref<QzButton> closeButton;
  Ref<SceneObject> clothes;         // a row with a place for each of
  std::vector<std::string> pieces;  // these
  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, guest, closeButton, clothes, pieces)
};
