#include "game/ui/widgets/progress_loading.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"

REGISTER_TYPE(ProgressLoading)

void ProgressLoading::Follow(const Ref<AssetProgress>& progress) {
  if (progress_) {
    progress_->OnUpdated.Remove<&ProgressLoading::OnUpdated>(this);
    progress_->OnCompleted.Remove<&ProgressLoading::OnCompleted>(this);
  }
  progress_ = progress;
  indicator->amount = progress->Progress();
  Owner()->SetActive(true);
  progress->OnUpdated.Add<&ProgressLoading::OnUpdated>(this);
  progress->OnCompleted.Add<&ProgressLoading::OnCompleted>(this);
}

void ProgressLoading::OnUpdated(float progress) { indicator->amount = progress; }
void ProgressLoading::OnCompleted() { Owner()->SetActive(false); }
