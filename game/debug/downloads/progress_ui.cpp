/*
 * Shows a row for each progress that ProgressLines announces, and one bar for their mean. A row's
 * indicator follows its own progress, while the panel listens to the same progress to refresh the
 * mean and, on completion, to mark the row and perhaps remove it.
 */
#include "game/debug/downloads/progress_ui.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/assets/game/progress_lines.h"

REGISTER_TYPE(ProgressUIIndicator)
REGISTER_TYPE(ProgressUIItem)
REGISTER_TYPE(ProgressUI)
OPERATIONS(ProgressUI, SwitchToOverviewMode, SwitchToDetailMode)

void ProgressUIIndicator::SetProgress(const Ref<AssetProgress>& progress, const Color& color) {
  progress_ = progress;
  progressImage->color = color;
  progress_->OnUpdated.Add<&ProgressUIIndicator::Show>(this);
  // Drawn once by hand, because the listener only hears later updates.
  Show(progress_->Progress());
}

void ProgressUIIndicator::Show(float progress) { progressImage->amount = progress; }

void ProgressUIItem::Init(const std::string& key, const Ref<AssetProgress>& progress, const Color& color) {
  Owner()->name = key;
  label->SetText(key);
  indicator->SetProgress(progress, color);
}

void ProgressUIItem::MarkCompleted() {
  label->SetText(label->text +
                 (indicator->IsSuccessful() ? " <color=lime>[OK]</color>" : " <color=red>[FAIL]</color>"));
}

void ProgressUI::OnCreated() {
  // Must exist before the calls below and before the first line arrives, since RefreshProgress
  // writes to it.
  total_ = MakeRef<AssetProgress>();
  totalIndicator->SetProgress(total_, {1, 0.5f, 0, 1});
  RefreshProgress();
  SwitchToOverviewMode();
  ProgressLines::OnLine.Add<&ProgressUI::AddProgress>(this);
}

void ProgressUI::SwitchMode(bool toDetail) {
  overviewRoot->SetActive(!toDetail);
  detailRoot->SetActive(toDetail);
}

void ProgressUI::AddProgress(const std::string& key, const Ref<AssetProgress>& progress, const Color& color) {
  const Ref<ProgressUIItem> row = Instantiate(item.Get(), itemRoot.Get());
  row->Owner()->SetActive(true);
  row->Init(key, progress, color);
  rows_.push_back(row);
  progress->OnUpdated.Add(this, [this](float) { RefreshProgress(); });
  progress->OnCompleted.Add(this, [this, row] { End(row).Forget(); });
  RefreshProgress();
}

void ProgressUI::RefreshProgress() {
  float sum = 0;
  for (const Ref<ProgressUIItem>& row : rows_) sum += row->indicator->Progress();
  // Rows at 1, 0.5 and 0 give 0.5. An empty list counts as finished, which also avoids dividing by
  // zero.
  total_->Update(rows_.empty() ? 1 : sum / static_cast<float>(rows_.size()));
}

Task<> ProgressUI::End(Ref<ProgressUIItem> row) {
  if (!row) co_return;
  row->MarkCompleted();
  const float delay = row->indicator->IsSuccessful() ? okDelay : failDelay;
  // With the default failDelay of -1 a failed row ends here: it stays visible and keeps counting
  // in the mean.
  if (delay < 0) co_return;
  co_await RealSeconds(delay);
  // The panel may have gone during the wait, and then its members must not be touched.
  if (IsDying()) co_return;
  std::erase(rows_, row);
  if (row) row->Owner()->Destroy();
  RefreshProgress();
}
