/*
 * Moves a progress ring along with the role being dressed and passes loads on to it. The static
 * functions all work on the one instance in current and do nothing while there is none.
 * StartListen comes first, since ListenProgress needs both its ring and its role; EndListen drops
 * both.
 */
#include "game/characters/role/dressup_progress.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "game/characters/role/role.h"
#include "game/ui/widgets/progress_loading.h"

REGISTER_TYPE(DressupProgress)

static Ref<DressupProgress> current;

void DressupProgress::OnCreated() {
  if (current) return Owner()->Destroy();
  current = this;
}

void DressupProgress::OnDestroyed() {
  // A second instance destroys its owner in OnCreated, and its end must not clear the first one.
  if (current.Get() == this) current = nullptr;
}

void DressupProgress::StartListen(Role* role) {
  if (!current) return;
  current->role_ = role;
  current->ring_ = ProgressUtil::InitProgressLoading(current->Owner());
}

void DressupProgress::EndListen() {
  if (!current) return;
  if (current->ring_) current->ring_->ClearProgress();
  current->ring_ = nullptr;
  current->role_ = nullptr;
}

void DressupProgress::ListenProgress(const Role* role, const Ref<AssetProgress>& progress) {
  if (current && current->ring_ && current->role_.Get() == role) current->ring_->AddProgress(progress, 1);
}

void DressupProgress::UnListenProgress(const Ref<AssetProgress>& progress) {
  if (current && current->ring_) current->ring_->RemoveProgress(progress, true);
}

void DressupProgress::OnLateUpdate() {
  if (!role_ || !Camera::Main()) return;
  // The offset is added along the world's axes and doesn't turn with her: feet at {0, 0.08, 0}
  // give the point {0.02, 1.2, 0}.
  const Vector3 waist = Camera::Main()->WorldToScreen(role_->Owner()->Position() + posOffset);
  Owner()->SetPosition({waist.x, waist.y, 0});
}
