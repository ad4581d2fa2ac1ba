// CollectionFinishPopup: a game is over, and its whole collection is hers.
#pragma once
#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class CurrencyEvent;
class Image;
class LoadablePicture;
class Text;

class CollectionFinishPopup : public AnsweredPanel<> {
 public:
  Ref<Text> name, words;
  Ref<Image> icon;
  Ref<LoadablePicture> place, guest;
  static Task<> Open(std::string panel, const CurrencyEvent& event);  // ends when it is closed
  COMPONENT(UIPanel, name, words, icon, place, guest)
};
