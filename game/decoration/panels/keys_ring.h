// DecoSeProgress: the ring that fills as her keys come near to the next place, whose sign it shows; a tap opens the track
// of keys.
#pragma once
#include "engine/scene/component.h"

class DecoStudio;
class Image;
class LoadableImage;
class Text;

class DecoSeProgress : public Component {
 public:
  Ref<Image> _xpBar, ground;
  Ref<LoadableImage> _icon;
  Ref<Text> _keys;
  void Refresh(const DecoStudio& here);  // in the colour of the studio that she is in
  COMPONENT(Component, _xpBar, ground, _icon, _keys)
};
