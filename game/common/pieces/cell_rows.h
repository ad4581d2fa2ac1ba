// CellRows: a long list whose rows hold as many cells as fit side by side.
#pragma once
#include <algorithm>

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/layout.h"
#include "game/ui/scrolling/loop_list_control.h"

template <class Row>
class CellRows : public ILoopListControl<Row> {
 public:
  static constexpr float cellWidth = 199, gap = 14;
  static constexpr float margin = 24;  // on either side

 protected:
  float RowWidth() const { return this->Owner()->Rect()->Width() - 2 * margin; }
  std::size_t Columns() const { return std::size_t(std::max(1.f, (RowWidth() + gap) / (cellWidth + gap))); }

  // The cells of a row reach from margin to margin, however wide the screen.
  void Spread(SceneObject& row) const {
    const float columns = float(Columns());
    if (columns > 1)
      row.Get<HorizontalLayout>()->spacing = (RowWidth() - columns * cellWidth) / (columns - 1);
  }
};
