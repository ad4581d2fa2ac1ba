// DecoSeProgress: the ring that fills as her keys come near to the next place; a tap opens the track of keys.
#pragma once
#include "engine/scene/component.h"

class Image;
class LoadableImage;
class Text;

class DecoSeProgress : public Component {
 public:
  Ref<Image> _xpBar;
  Ref<Text> _keys;
  void Refresh();
  COMPONENT(Component, _xpBar, _keys)
};
