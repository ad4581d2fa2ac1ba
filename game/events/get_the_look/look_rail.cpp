/*
 * Hangs pieces on a rail in the order given, by copying a hidden original for every two of them
 * and switching off what a half-filled pair doesn't need.
 */
#include "game/events/get_the_look/look_rail.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/layout.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/scrolling/group_list_tool.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GTLActiveRewardListView)

void GTLActiveRewardListView::ShowUI(const std::vector<std::string>& pieces) {
  group->SetActive(false);
  for (const std::vector<std::string>& two : GroupListTool::GetGroupList(pieces, 2)) {
    const Ref<SceneObject> pair = Instantiate(group.Get(), group->Parent());
    pair->SetActive(true);
    // Places count from 0 but the children are named from 1. With five pieces the last group has
    // one, so there piece2 and hook2 are switched off.
    for (const std::size_t place : {0, 1}) {
      for (const char* part : {"piece", "hook"})
        pair->Find(Format("{0}{1}", part, place + 1))->SetActive(place < two.size());
      if (place < two.size())
        LoadIcon(*pair->Find(Format("piece{0}", place + 1))->Get<LoadableImage>(),
                 GameEntry::GetModule<GamePropManager>().GetItemConfig(two[place]));
    }
    // The cord joins two pieces, so a single one goes without.
    pair->Find("cord")->SetActive(two.size() > 1);
  }
  Layout::Rebuild(*Owner());  // whoever makes the middle larger wants to know where they are
}
