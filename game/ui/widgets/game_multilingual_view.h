// GameMultilingualView: shows the text of a key, in the player's language, on the Text beside it.
//
//   <Text><component type="GameMultilingualView" key="txt_Yes"/></Text>
//   <MainButton label.key="txt_Yes"/>                      parts have one on their label
//
// Without a key, the text that stands there is the key, or shows as it is. A change of the language shows the
// next time the view is enabled.
#pragma once
#include "engine/scene/component.h"

class Text;

class GameMultilingualView : public Component {
 public:
  std::string key;

  void SetValue(const std::string& value);  // nothing happens when it is empty
  virtual void OnLocalize();
  // Also called at once when the text has been set already.
  template <class Callable>
  void AddOnLocalizedEvent(const Object* owner, Callable callable) {
    if (isLocalized_) callable();
    onLocalized_.Add(owner, std::move(callable));
  }
  COMPONENT(Component, key)

 protected:
  void OnEnabled() override;
  void OnLocalized();

 private:
  Event<> onLocalized_;
  bool isLocalized_ = false;
  std::string textAsKey_, shown_;  // what stood there, and what this has made of it
};
