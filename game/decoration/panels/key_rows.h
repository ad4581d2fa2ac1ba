// The rows of the track of keys: a studio's house where it opens, and a card for what each further step opens.
#pragma once
#include "engine/scene/component.h"
#include "game/decoration/rules/deco_keys.h"

class Image;
class LoadableImage;
class StudioWindow;
class Text;

class DecoKeysPanel_StudioItem : public Component {
 public:
  Ref<StudioWindow> window;
  Ref<SceneObject> shade, ring, _studioNameBg;
  Ref<Image> roof, _circle;
  Ref<Text> _studioNameText, _keyCountText;

  void Show(DecoStudio* studio, int keys);  // null: the one that is still being built
  void Reach(bool isReached);
  COMPONENT(Component, window, shade, ring, _studioNameBg, roof, _circle, _studioNameText, _keyCountText)

 private:
  const DecoStudio* studio_ = nullptr;
};

class DecoKeysPanel_PlacementItem : public Component {
 public:
  enum class State { Locked, Reached, Known };
  Ref<SceneObject> card, link, others, other, _normalBg, _blackBg, _greyBg, _check, _lockItemGo;
  Ref<Image> _circle, _iconBg02;
  Ref<LoadableImage> _icon;
  Ref<Text> _studioName, _progress, _keyCount;

  void Show(const DecoKeyStep& step, bool isLeft);
  void Reach(State state);
  COMPONENT(Component, card, others, other, _normalBg, _blackBg, _greyBg, _check, _lockItemGo, link, _circle,
            _iconBg02, _icon, _studioName, _progress, _keyCount)

 private:
  Color own_;
  std::vector<Ref<Image>> grounds_;  // of the further signs
};
