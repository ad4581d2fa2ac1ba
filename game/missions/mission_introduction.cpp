/*
 * Opens a panel with a mission's story, its wishes and bonus tags as chips, and what its stars
 * give. The Open for a mission gathers a Story and passes it to the general Open, which loads the
 * panel and fills it through Show. The star fields come last, from the caller, because the general
 * Open knows nothing of them.
 */
#include "game/missions/mission_introduction.h"

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/missions/client_mission.h"
#include "game/missions/list/star_fields.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DressupMissionIntroduction)

Task<> DressupMissionIntroduction::Open(const ClientMission& mission) {
  const ClientMission* shown = &mission;  // the missions keep it
  const Ref<DressupMissionIntroduction> popup =
      co_await Open("ui/popup_dressup_mission_Introduction", {.title = mission.Name(),
                                                              .text = mission.Description(),
                                                              .wishes = mission.Config().Requirements(),
                                                              .bonusTags = mission.Config().BonusTags()});
  if (popup) ShowStarFields(*popup->rewards, *shown);
}

// Both parameters are taken by value, so that they live in the coroutine while the panel loads; a
// reference could outlast what the caller passed.
Task<Ref<DressupMissionIntroduction>> DressupMissionIntroduction::Open(std::string panel, Story story) {
  const Ref<DressupMissionIntroduction> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<DressupMissionIntroduction>(std::move(panel));
  if (popup) popup->Show(story);
  co_return popup;
}

void DressupMissionIntroduction::OnCreated() {
  buttonClose->onClick.Add<&DressupMissionIntroduction::ClosePanel>(this);
}

bool DressupMissionIntroduction::OnBackButtonPress() {
  ClosePanel();
  return true;
}

static void AddChip(SceneObject& place, const Sprite* sprite, const std::string& name) {
  const Ref<SceneObject> chip = Instantiate("parts/Chip", &place);
  chip->Find("icon")->SetActive(sprite != nullptr);
  chip->Find("icon")->Get<Image>()->sprite = sprite;
  // White leaves the sprite in its own colours, whatever tint the part was made with.
  chip->Find("icon")->Get<Image>()->color = Color(1, 1, 1);
  chip->Find("label")->Get<Text>()->SetText(name);
}

// A wish can name several things but gets one sign: the category goes first, then the tag, then
// the colour. A wish for a category in a certain colour thus shows the category. A wish for any
// item takes the category's way too, although its category may be None.
static const Sprite* SignOf(const RequirementConfig& wish) {
  if (wish.category != DressCategory::None || wish.IsAnyItem())
    return DressupUIAsset::GetCategorySprite(wish.category);
  return wish.tag != DressTag2::None ? DressupUIAsset::GetTag2Sprite(wish.tag)
                                     : DressupUIAsset::GetColorSprite(wish.color);
}

// Chips are added and none is taken away, so this runs once for a panel; a second call would list
// every wish twice.
void DressupMissionIntroduction::Show(const Story& story) {
  textTitle->SetText(story.title);
  textMissionDes->SetText(story.text);
  // A wish for 2 reads "2 × " and its name; a wish for 1 has the name alone.
  for (const RequirementConfig& wish : story.wishes)
    AddChip(*wishes, SignOf(wish),
            (wish.NeedCount() > 1 ? std::to_string(wish.NeedCount()) + " × " : "") + wish.Name());
  // Without tags the whole block goes, not just its chips.
  bonusRoot->SetActive(!story.bonusTags.empty());
  for (const DressTag1 tag : story.bonusTags)
    AddChip(*bonus, DressupUIAsset::GetBonusSprite(tag, false), GameEnumTool::GetShowName(tag));
}
