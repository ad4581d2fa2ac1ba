// CollectionFinishPopup: a game is over, and its whole collection is hers. Its template holds the part CollectionDone.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class Image;
class Text;

class CollectionFinishPopup : public AnsweredPanel<> {
 public:
  Ref<Text> name, words;
  Ref<Image> icon;
  static Task<> Open(std::string panel, std::string collectionId);  // ends when it is closed
  COMPONENT(UIPanel, name, words, icon)
};
