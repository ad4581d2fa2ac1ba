/*
 * Builds a carousel page for each contest configuration that names a collection, by copying a
 * template page and filling the copy with the collection's background, name and first pieces. A
 * tap leaves the collection and the way back with the wardrobe module, then opens the wardrobe.
 */
#include "game/events/contest/contest_collections.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/home.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_tables.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ContestInfoCollectionItemView)
REGISTER_TYPE(ContestInfoCollectionView)

void ContestInfoCollectionItemView::Show(const std::string& collectionId) {
  const WardrobeCollectionConfig* collection =
      GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(collectionId);
  // With an unknown id the page keeps what the template shows and gets no tap handler.
  if (!collection) return;
  m_Bg->Show("pictures/contest_bg_" + collectionId);
  m_TxtName->SetText(collection->GetName());
  for (std::size_t i = 0; i < m_Icons.size() && i < collection->items.size(); ++i) {
    const PropItemConfig_Dress* piece =
        GameEntry::GetModule<GamePropManager>().GetDressConfigById(collection->items[i]);
    LoadIcon(*m_Icons[i], piece);
    if (piece) m_RarityIcons[i]->sprite = Sprites::Find(Format("ui/cell_{0}", GetLevelNumber(piece->rarity)));
  }
  // Counts the pieces that found no icon: with 9 items and 4 icons it reads "+5".
  m_TxtCount->SetText(Format("+{0}", int(collection->items.size() - m_Icons.size())));
  Owner()->Get<QzButton>()->onClick.Add(this, [collectionId] {
    // Both are set before the wardrobe is opened, so they are in place whenever it reads them.
    GameEntry::GetModule<GameWardrobeModule>().JumpTargetID = collectionId;
    GameEntry::GetModule<GameWardrobeModule>().BackTo = ActivityType::Contest;
    Home::Open(GameStateType::Wardrobe);
  });
}

void ContestInfoCollectionView::OnStart() {
  CarouselView::OnStart();
  std::vector<Ref<SceneObject>> pages;
  for (const auto& [id, contest] : ContestTables::Get().contestConfig) {
    // Pages follow contests, not collections: two contests that name the same collection get a
    // page each.
    if (contest.providedCollectionID.empty()) continue;
    const Ref<ContestInfoCollectionItemView> copy = Instantiate(page.Get(), page->Owner()->Parent());
    copy->Owner()->SetActive(true);
    copy->Show(contest.providedCollectionID);
    pages.push_back(copy->Owner());
  }
  // The template is only a source for the copies. It is hidden and kept out of the pages, or an
  // unfilled one would show.
  page->Owner()->SetActive(false);
  SetPages(std::move(pages));
}
