/*
 * Shows the part of a long list that the scroll view has in sight, reusing objects that left it.
 * SetCount sets up one size per line, Measure turns the sizes into the content's length, and
 * ShowVisible, run again in every late update, finds the lines in sight, asks the provider for
 * missing entries and places them. Lines not yet measured count with an estimate, so showing an
 * entry can shift the lines after it and call for another pass. The starts of the lines are
 * cached: whoever changes lineSizes_ must call Measure afterwards.
 */
#include "engine/ui/recycling_list.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"

REGISTER_TYPE(RecyclingList)

void RecyclingList::OnCreated() {
  scroll_ = Owner()->Get<ScrollView>();
  for (const Ref<SceneObject>& original : templates)
    if (original) original->SetActive(false);
  const SceneObject* first = templates.empty() ? nullptr : templates.front().Get();
  if (first && first->Rect()) estimate_ = Along(first->Rect()->Size());
}

bool RecyclingList::IsVertical() const { return !scroll_ || scroll_->vertical; }
float RecyclingList::Along(Vector2 size) const { return IsVertical() ? size.y : size.x; }
float RecyclingList::ViewAcross() const {
  const Vector2 view = scroll_ ? scroll_->ViewSize() : Vector2();
  return IsVertical() ? view.x : view.y;
}

int RecyclingList::Columns() const {
  if (columns > 0) return columns;
  const SceneObject* first = templates.empty() ? nullptr : templates.front().Get();
  if (!first || !scroll_) return 1;
  const Vector2 view = scroll_->ViewSize(), cell = first->Rect()->Size();
  const float room =
      IsVertical() ? view.x - padding.left - padding.right : view.y - padding.top - padding.bottom;
  const float size = IsVertical() ? cell.x : cell.y, gap = IsVertical() ? spacing.x : spacing.y;
  // n cells need n * size + (n - 1) * gap, hence the added gap: a room of 320 with cells of 100
  // and gaps of 10 gives 330 / 110 = 3. The 0.01 keeps a rounding error from costing a column.
  return std::max(1, static_cast<int>((room + gap + 0.01f) / (size + gap)));
}

void RecyclingList::SetCount(int count, bool backToTop) {
  // Tells a pass of TryToShowVisible that is under way, when the provider calls this, that its
  // indexes are out of date.
  ++changes_;
  count_ = std::max(0, count);
  filledAcross_ = ViewAcross();
  const int across = Columns();
  // Rounds up, so 10 entries in 3 columns make 4 lines. Lines that stay keep their measured sizes
  // unless the list goes back to the top.
  lineSizes_.resize(static_cast<std::size_t>((count_ + across - 1) / across), -1);
  // The first one goes back last: each entry gets the object again that it had, with whatever moves on it.
  std::ranges::sort(shown_, std::greater(), &Entry::index);
  for (const Entry& entry : std::exchange(shown_, {})) Return(entry);
  if (backToTop) std::ranges::fill(lineSizes_, -1.0f);
  // The content must have its new length before the position is set, because SetPosition works
  // from the hidden size.
  Measure();
  if (backToTop && scroll_) {
    scroll_->StopMoving();
    scroll_->SetPosition({0, 1});
  }
  ShowVisible();
}

void RecyclingList::RefreshAll() { SetCount(count_, false); }

void RecyclingList::Refresh(int index) {
  const auto place = std::ranges::find(shown_, index, &Entry::index);
  if (place == shown_.end()) return;
  const Entry old = *place;
  shown_.erase(place);
  Return(old);
  // A pass only ever raises a line's size, so without this an entry that got smaller would leave
  // its line too long.
  lineSizes_[static_cast<std::size_t>(index / Columns())] = -1;
  Measure();
  ShowVisible();
}

SceneObject* RecyclingList::Shown(int index) const {
  const auto place = std::ranges::find(shown_, index, &Entry::index);
  return place == shown_.end() ? nullptr : place->object.Get();
}
std::vector<int> RecyclingList::ShownIndexes() const {
  std::vector<int> indexes;
  for (const Entry& entry : shown_) indexes.push_back(entry.index);
  std::ranges::sort(indexes);
  return indexes;
}

// Prefers a spare object and copies the template only when there is none. Spares are filed under
// the object's own name, so a renamed entry is no longer found under its template. The copy goes
// below the scroll view's content, which must exist.
Ref<SceneObject> RecyclingList::Take(const std::string& templateName) {
  std::vector<Ref<SceneObject>>& spare = spare_[templateName];
  while (!spare.empty()) {
    const Ref<SceneObject> entry = spare.back();
    spare.pop_back();
    if (entry && !entry->IsDying()) return entry;
  }
  for (const Ref<SceneObject>& original : templates) {
    if (!original || original->name != templateName) continue;
    return Instantiate(original.Get(), scroll_->content->Owner());
  }
  LogError("{0} has no entry template {1}", Owner()->Path(), templateName);
  return nullptr;
}

void RecyclingList::Return(const Entry& entry) {
  if (!entry.object) return;
  entry.object->SetActive(false);
  spare_[entry.object->name].push_back(entry.object);
}

float RecyclingList::LineStart(int line) const {
  const float gap = IsVertical() ? spacing.y : spacing.x;
  // Built again only after Measure emptied it or the number of lines changed. With a padding of
  // 10, a gap of 5 and two lines of 100 the starts are 10 and 115, and the end is 220.
  if (starts_.size() != lineSizes_.size() + 1) {
    starts_.resize(lineSizes_.size() + 1);
    float at = IsVertical() ? padding.top : padding.left;
    for (std::size_t i = 0; i < lineSizes_.size(); ++i) {
      starts_[i] = at;
      at += (lineSizes_[i] < 0 ? estimate_ : lineSizes_[i]) + gap;
    }
    starts_.back() = at;
  }
  return starts_[static_cast<std::size_t>(line)];
}

// Gives the content its length.
void RecyclingList::Measure() {
  starts_.clear();
  if (!scroll_ || !scroll_->content) return;
  // The end includes a gap after the last line, which is taken off here; an empty list has none,
  // and its content is just the padding.
  const float gap = lineSizes_.empty() ? 0 : IsVertical() ? spacing.y : spacing.x;
  const float end =
      LineStart(static_cast<int>(lineSizes_.size())) - gap + (IsVertical() ? padding.bottom : padding.right);
  RectTransform& content = *scroll_->content;
  if (IsVertical())
    content.SetHeight(end);
  else
    content.SetWidth(end);
}

void RecyclingList::Place(const Entry& entry) {
  RectTransform* rect = entry.object->Rect();
  const int across = Columns(), column = entry.index % across;
  const float start = LineStart(entry.index / across);
  // Read before the anchors change, so that the entry keeps the size it was measured with.
  const Vector2 size = rect->Size();
  // Lines are as wide as the view; their cells stand in the middle of it.
  const Vector2 view = scroll_->content->Size();
  const float room =
      IsVertical() ? view.x - padding.left - padding.right : view.y - padding.top - padding.bottom;
  const float cell = IsVertical() ? size.x : size.y, gap = IsVertical() ? spacing.x : spacing.y;
  // With a room of 400 and 3 cells of 100 with gaps of 10, the cells take 320 and leave 40 on
  // either side, so column 1 begins at 150. Cells too wide for the room start at the padding.
  const float side = std::max(0.0f, (room - across * (cell + gap) + gap) / 2) + column * (cell + gap);
  const Vector2 upperLeft =
      IsVertical() ? Vector2{padding.left + side, start} : Vector2{start, padding.top + side};
  rect->anchorMin = rect->anchorMax = {0, 1};
  rect->sizeDelta = size;
  // Counts downward from the content's upper left corner to the entry's pivot: a start of 115, a
  // height of 100 and a pivot in the middle give -165.
  rect->anchoredPosition =
      Vector3(upperLeft.x + rect->pivot.x * size.x, -upperLeft.y - (1 - rect->pivot.y) * size.y);
}

void RecyclingList::ShowVisible() {
  if (!provider || !scroll_ || !scroll_->content || inside_) return;
  // Providers and layouts may call back into the list; the flag turns a nested call into nothing,
  // and the loop below makes another pass instead. After four passes the rest waits for the next
  // late update.
  inside_ = true;
  Guarded("list", [&] {
    for (int pass = 0; pass < 4 && !TryToShowVisible(); ++pass) {
    }
  });
  inside_ = false;
}

// False when the entries in sight may be others now: new ones were measured, or somebody changed the list.
bool RecyclingList::TryToShowVisible() {
  const int across = Columns(), changes = changes_;
  const Vector2 view = scroll_->ViewSize(), position = scroll_->Position(), hidden = scroll_->HiddenSize();
  // Position 1 is the top: with 600 hidden, 0.75 means that the view begins 150 below the
  // content's start.
  const float from = IsVertical() ? (1 - position.y) * hidden.y : position.x * hidden.x;
  const float to = from + Along(view);
  LineStart(0);  // brings the starts up to date
  const auto line = [&](float at) {
    // The last line that starts at or before the point. In the padding above the first line this
    // is -1, which the callers raise to 0.
    return static_cast<int>(std::upper_bound(starts_.begin(), starts_.end(), at) - starts_.begin()) - 1;
  };
  const int first = std::max(0, line(from)) * across;
  const int last = std::min(count_, (std::max(0, line(to)) + 1) * across);
  std::vector<Entry> leaving;
  std::erase_if(shown_, [&](const Entry& entry) {
    if (entry.index >= first && entry.index < last) return false;
    leaving.push_back(entry);
    return true;
  });
  // Given back before the provider is asked, so the entries that come into sight can reuse these
  // objects.
  for (const Entry& entry : leaving) Return(entry);
  bool measured = false;
  for (int index = first; index < last && changes == changes_; ++index) {
    if (Shown(index)) continue;
    Entry entry{index, nullptr};
    const auto ask = provider;  // it may put another one in its place
    Guarded("list entry", [&] { entry.object = ask(index); });
    if (entry.object) {
      entry.object->SetActive(true);
      Layout::Rebuild(*entry.object);
    }
    if (changes != changes_) {  // what it was asked for may not exist any more
      Return(entry);
      break;
    }
    if (entry.object) shown_.push_back(entry);
    // The largest entry sets the size of its line, and a missing one counts as 0. With an estimate
    // of 100, an entry of 140 asks for another pass, while one of exactly 100 moves nothing.
    float& lineSize = lineSizes_[static_cast<std::size_t>(index / across)];
    const float size = entry.object ? Along(entry.object->Rect()->Size()) : 0;
    if (size > lineSize) {
      measured = measured || std::abs(size - (lineSize < 0 ? estimate_ : lineSize)) > 0.01f;
      lineSize = size;
    }
  }
  if (measured) Measure();
  for (const Entry& entry : shown_) Place(entry);
  return !measured && changes == changes_;
}

void RecyclingList::JumpTo(int index, float fromTop) {
  if (!scroll_ || count_ == 0) return;
  const int line = std::clamp(index, 0, count_ - 1) / Columns();
  scroll_->StopMoving();
  for (int pass = 0; pass < 3; ++pass) {  // the way there may be measured on arrival
    const Vector2 hidden = scroll_->HiddenSize();
    // The padding is left out, so an entry comes to rest as far below the view's edge as the first
    // one does at the top. Clamp01 then stops at the end of the list.
    const float start = LineStart(line) - (IsVertical() ? padding.top : padding.left) - fromTop;
    if (IsVertical())
      scroll_->SetVerticalPosition(hidden.y > 0 ? 1 - Clamp01(start / hidden.y) : 1);
    else
      scroll_->SetHorizontalPosition(hidden.x > 0 ? Clamp01(start / hidden.x) : 0);
    ShowVisible();
  }
}

void RecyclingList::OnLateUpdate() { ShowVisible(); }

// A view that grows along its lines keeps those that it shows: more come by themselves.
void RecyclingList::OnRectChanged() {
  // Only the size across changes the columns and the cells' places. SetCount notes the new size,
  // so the same width doesn't fill the list twice.
  if (count_ > 0 && ViewAcross() != filledAcross_) SetCount(count_, false);
}
