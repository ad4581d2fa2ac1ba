/*
 * Puts a figure on show and lets its shape, pose and clothes be changed from dropdowns and cards.
 * Begin adds the role and the handlers, then waits for the configurations and the basic clothes;
 * ListCategories fills the dropdowns once both have succeeded. Choosing a category rebuilds
 * cells_, and a tap on a card comes back through Switch. Changes of shape and clothes first pass
 * through Stand, which resets the pose.
 */
#include "game/role_kit/morph_test.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/slider.h"
#include "game/characters/role/role_look.h"

REGISTER_TYPE(MorphTest)

static const std::vector<std::string> always{"skin", "underwear_001", "underwear_002"};

Task<> MorphTest::Begin() {
  her_ = figure->Add<KitRole>();
  // With this scheduler the newest request for a key takes it over from an older one that still
  // runs.
  her_->scheduler = std::make_shared<LastExclusiveScheduler>();
  morph->onChanged.Add(this, [this](int index) { ChangeMorph(morph->options[std::size_t(index)]).Forget(); });
  pose->onChanged.Add(this, [this](int index) { her_->Motion()->Set("poseId", float(index)); });
  category->onChanged.Add<&MorphTest::ShowCategory>(this);
  farPlane->onChanged.Add(this, [this](float distance) {
    eye->farPlane = distance;
    farText->SetText(Format("{0:N1}", distance));
  });

  const AsyncResult<> configurations = co_await her_->PrepareConfigurations();
  if (configurations.Status != AsyncResultStatus::Succeeded)
    co_return LogWarning("configurations result: {0}", configurations.ToString());
  const AsyncResult<> role = co_await her_->Prepare("normal", "normal", always);
  if (role.Status != AsyncResultStatus::Succeeded) co_return LogWarning("role result: {0}", role.ToString());
  // This object may have begun to die while the role was loading, so the lists are filled only if
  // it has not.
  if (!IsDying()) ListCategories();
}

void MorphTest::ListCategories() {
  std::vector<std::string> morphs;
  for (const MorphConfiguration& each : her_->Configurations()->morphs) morphs.push_back(each.id);
  morph->SetOptions(morphs);
  // A category is listed once, at its first cloth for which a dress is found, in the order of the
  // configuration.
  for (const ClothConfiguration& cloth : her_->Configurations()->clothes)
    if (std::ranges::find(categories_, cloth.category) == categories_.end() && FindDress(cloth.id))
      categories_.push_back(cloth.category);
  category->SetOptions(categories_);
  ShowCategory(0);
}

void MorphTest::ShowCategory(int index) {
  cells_.clear();
  for (const ClothConfiguration& cloth : her_->Configurations()->clothes)
    if (cloth.category == categories_[std::size_t(index)]) cells_.emplace_back(cloth.id);
  InitUI();
}

void MorphTest::Stand() {
  pose->SetChosenWithoutNotice(0);
  her_->Motion()->Set("poseId", 0);
  her_->Motion()->Trigger("switchCloth");
}

Task<> MorphTest::ChangeMorph(std::string id) {
  Stand();
  co_await her_->SwitchMorph(std::move(id));
}

Task<> MorphTest::Switch(std::string id) {
  Stand();
  // Read before anything changes: the same tap takes off what is worn and puts on what is not.
  const bool isWorn = her_->Clothes().Has(id);
  const AsyncResult<> result =
      isWorn ? co_await her_->Detach({id}, always) : co_await her_->Attach({id}, always);
  if (result.Status != AsyncResultStatus::Succeeded) LogWarning("{0}", result.ToString());
}

void MorphTest::OnUpdate() {
  // A full turn takes 15 seconds. Scaled by the frame's time, a frame of 0.05 seconds turns her by
  // 1.2 degrees.
  constexpr float degreesASecond = 24;
  if (turns->isOn)
    figure->SetLocalRotation(Quaternion::Euler({0, degreesASecond * FrameClock::Current().delta, 0}) *
                             figure->LocalRotation());
}
