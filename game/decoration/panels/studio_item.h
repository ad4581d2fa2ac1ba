// DecoStudioItem: a studio as a house in the street; what she has built shows in its window. The one that she is in rises.
#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/decoration/rules/deco_elements.h"

class Image;
class QzButton;
class StudioWindow;
class Text;

class DecoStudioItem : public Component {
 public:
  Ref<SceneObject> _root, _shadowMask, _lockState, padlock, _selection;
  Ref<Image> roof;
  Ref<StudioWindow> window;
  Ref<Text> _name;
  Ref<QzButton> _onClick, _setMainButton;

  std::function<void(DecoStudio&)> onVisit, onMoveIn;
  void Show(DecoStudio* studio, const std::string& picture);  // null: it is still being built
  void ShowWindow();                                          // as it is furnished now
  DecoStudio* Studio() const { return studio_; }
  void Refresh(const DecoStudio* current);
  COMPONENT(Component, _root, _shadowMask, _lockState, padlock, _selection, roof, window, _name, _onClick,
            _setMainButton)

 protected:
  void OnCreated() override;

 private:
  void Tap();
  DecoStudio* studio_ = nullptr;
  std::string picture_;
};
