// CollectionFinishPopup: a game is over, and its whole collection is hers. Its template holds the part CollectionDone.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class Image;
class LoadablePicture;
class Text;

class CollectionFinishPopup : public AnsweredPanel<> {
 public:
  Ref<Text> name, words;
  Ref<Image> icon;
  Ref<LoadablePicture> place, guest;
  struct Pictures {  // where she stands, and who wears it; else those of the template
    std::string place, guest;
  };
  static Task<> Open(std::string panel, std::string collectionId,
                     Pictures pictures = {});  // ends when it is closed
  COMPONENT(UIPanel, name, words, icon, place, guest)
};
