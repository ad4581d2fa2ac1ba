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
      co_await GameEntry::UIManager().OpenUI<DressupMissionIntroduction>(
          "ui/popup_dressup_mission_Introduction");
  if (popup) popup->Show(*shown);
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
  chip->Find("icon")->Get<Image>()->color = Color(1, 1, 1);
  chip->Find("label")->Get<Text>()->SetText(name);
}

static const Sprite* SignOf(const RequirementConfig& wish) {
  if (wish.category != DressCategory::None || wish.IsAnyItem())
    return DressupUIAsset::GetCategorySprite(wish.category);
  return wish.tag != DressTag2::None ? DressupUIAsset::GetTag2Sprite(wish.tag)
                                     : DressupUIAsset::GetColorSprite(wish.color);
}

void DressupMissionIntroduction::Show(const ClientMission& mission) {
  textTitle->SetText(mission.Name());
  textMissionDes->SetText(mission.Description());
  for (const RequirementConfig& wish : mission.Config().Requirements())
    AddChip(*wishes, SignOf(wish),
            (wish.NeedCount() > 1 ? std::to_string(wish.NeedCount()) + " × " : "") + wish.Name());
  const std::vector<DressTag1> tags = mission.Config().BonusTags();
  bonusRoot->SetActive(!tags.empty());
  for (const DressTag1 tag : tags)
    AddChip(*bonus, DressupUIAsset::GetBonusSprite(tag, false), GameEnumTool::GetShowName(tag));
  ShowStarFields(*rewards, mission);
}
