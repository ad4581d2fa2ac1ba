/*
 * Fills the page's scrolling samples from made-up data, with ShowCell drawing a cell from nothing
 * but its index. The ring has eight cells that are drawn again when it reports a new index for
 * one, the strips are filled once, and the pages turn by themselves on a timer.
 */
#include "game/gallery/gallery_scrolling.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"

REGISTER_TYPE(GalleryScrolling)

static constexpr const char* kinds[] = {"dress", "shirt", "skirt", "pants", "coat", "shoes", "bag"};

// A cell of the row `index` of endless data.
static void ShowCell(SceneObject& cell, int index) {
  // C++ keeps the sign of a remainder, and an endless strip may count below zero: -1 % 7 is -1,
  // plus 7 is 6, so index -1 shows a bag, and index 7 starts again at dress.
  const int kind = (index % 7 + 7) % 7;
  cell.Find("icon")->Get<Image>()->sprite = Sprites::Find(std::string("category/") + kinds[kind]);
  cell.Find("cell")->Get<Image>()->sprite = Sprites::Find("ui/cell_" + std::to_string(kind % 5 + 1));
  cell.Find("footer")->SetActive(true);
  cell.Find("label")->Get<Text>()->SetText(std::to_string(index));
}

void GalleryScrolling::OnInit(const std::string& name) {
  GallerySample::OnInit(name);
  FillRing();
  FillStrips();
  pages->SetPageCount(4);
  pages->SetPage(0, false);
  // After page 3 comes page 0, as (3 + 1) % 4 is 0. A turn that falls due while IsInHandle is true
  // is skipped.
  Tween::Every(Owner(), 4, 4, [this] {
    if (!pages->IsInHandle()) pages->SetPage((pages->currentPage() + 1) % pages->PageCount(), true);
  });
}

void GalleryScrolling::FillRing() {
  for (int i = 0; i < 8; ++i) {
    // An object of its own for each cell, because cells scale by themselves.
    const Ref<SceneObject> place = SceneObject::Create("place", looping->_itemsRoot.Get());
    place->Add<RectTransform>();
    place->SetLocalPosition(Vector3(static_cast<float>(i) * looping->_itemOffset - 100, 0));
    ShowCell(*Instantiate("parts/ItemCell", place.Get()), i);
    looping->_items.push_back(place);
  }
  looping->OnItemChangeAction.Add(this, [](SceneObject* cell, int index) { ShowCell(*cell, index); });
}

void GalleryScrolling::FillStrips() {
  for (int row = 0; row < 6; ++row) {
    const Ref<SceneObject> strip = Instantiate("ui/gallery/Strip", strips.Get());
    // The rows continue one count: row 2 holds 20 to 29.
    for (int i = 0; i < 10; ++i) ShowCell(*Instantiate("parts/ItemCell", strip->Find("cells")), row * 10 + i);
  }
}
