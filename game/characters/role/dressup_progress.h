// DressupProgress: the one ring of a dress-up. It follows the person who is dressed, and fills while what she is to wear is
// still on its way to this phone.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "game/assets/module/asset_progress.h"

class ProgressLoading;
class Role;

class DressupProgress : public Component {
 public:
  Vector3 posOffset{0.02f, 1.12f, 0};  // from her feet, in metres

  static void StartListen(Role* role);
  static void EndListen();
  // Those who load for somebody tell it; only loads of the one that it follows count.
  static void ListenProgress(const Role* role, const Ref<AssetProgress>& progress);
  static void UnListenProgress(const Ref<AssetProgress>& progress);
  COMPONENT(Component, posOffset)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnLateUpdate() override;

 private:
  Ref<Role> role_;
  Ref<ProgressLoading> ring_;
};
