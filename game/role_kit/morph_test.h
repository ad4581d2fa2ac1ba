// MorphTest: a figure in any shape, pose and clothes that turns slowly: the place to look for cloth that comes through
// cloth.
#pragma once
#include "game/role_kit/kit_role.h"
#include "game/role_kit/test_cells.h"

class Camera;
class Dropdown;
class Slider;
class Text;
class Toggle;

class MorphTest : public TestCells {
 public:
  Ref<SceneObject> figure;
  Ref<Camera> eye;
  Ref<Dropdown> morph, pose, category;
  Ref<Toggle> turns;
  Ref<Slider> farPlane;
  Ref<Text> farText;

  COMPONENT(ILoopListControl, figure, eye, morph, pose, category, turns, farPlane, farText)

 protected:
  void OnStart() override { Begin().Forget(); }
  void OnUpdate() override;
  bool IsOn(const std::string& id) const override { return her_->Clothes().Has(id); }
  Task<> Switch(std::string id) override;

 private:
  Task<> Begin();
  void ListCategories();
  void ShowCategory(int index);
  void Stand();  // still, while she changes
  Task<> ChangeMorph(std::string id);

  Ref<KitRole> her_;
  std::vector<std::string> categories_;
};
