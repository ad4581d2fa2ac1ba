#include "game/missions/list/mission_info_view.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/views/item_icon.h"
#include "game/missions/client_mission.h"
#include "game/missions/mission_play.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(MissionInfoView)

void MissionInfoView::OnCreated() {
  close->onClick.Add<&MissionInfoView::Hide>(this);
  accept->onClick.Add(this, [this] {
    if (mission_) PlayMission(mission_->Config().id).Forget();
  });
}

void MissionInfoView::Show(ClientMission& mission) {
  mission_ = &mission;
  title->SetText(mission.Name());
  story->SetText(mission.Description());
  place->Show("textures/" + mission.Config().backgroundImage);
  person->Show("textures/" + mission.Client() + "_half");
  isNew->SetActive(mission.Data().MissionState == MissionState::Ready);
  for (int star = 1; star <= 3; ++star) ShowStar(star);
  const char* label = mission.IsComplete() ? "txt_Activity_MissionContent_011"
                      : mission.Data().MissionState == MissionState::Ready
                          ? "txt_Activity_MissionContent_008"
                          : "txt_Activity_MissionContent_009";
  accept->label->Owner()->Get<Text>()->SetText(GameMultilingualModule::GetLocalizationText(label));
  accept->Owner()->SetActive(!mission.IsDone());
  behind->SetActive(false);
  Tween::CancelAll(Owner());
  Owner()->SetActive(true);
  Owner()->SetLocalScale({0.92f, 0.92f, 1});
  Tween::Scale(Owner(), 1, 0.28f).Easing(Ease::BackOut);
  Tween::Fade(Owner(), 1, 0.14f);
}

void MissionInfoView::Hide() {
  mission_ = nullptr;
  behind->SetActive(true);
  Tween::Fade(Owner(), 0, 0.18f).OnDone([this] { Owner()->SetActive(false); });
}

void MissionInfoView::ShowStar(int star) {
  const Ref<SceneObject>& field = rewards->Children()[std::size_t(star - 1)];
  const bool exists = star <= mission_->Config().MostStars();
  field->SetActive(exists);
  if (!exists) return;
  StarRow* stars = field->GetInChildren<StarRow>();
  stars->SetCount(star);
  for (int i = 0; i < 3; ++i) stars->Owner()->Children()[std::size_t(i)]->SetActive(i < star);
  field->Find("score")->Get<Text>()->SetText(std::to_string(mission_->Config().ScoreOf(star)));
  field->Find("done")->SetActive(mission_->Data().star >= star);
  const Ref<SceneObject> cells = field->Find("cells");
  const std::vector<RewardConfig>& given = mission_->Rewards().OfStar(star);
  while (cells->Children().size() < given.size()) Instantiate("parts/StarReward", cells.Get());
  for (std::size_t i = 0; i < cells->Children().size(); ++i) {
    const Ref<SceneObject>& cell = cells->Children()[i];
    cell->SetActive(i < given.size());
    if (i >= given.size()) continue;
    LoadIcon(*cell->GetInChildren<LoadableImage>(),
             GameEntry::ConfigManager().GetItemConfig(given[i].rewardId));
    cell->Find("count")->Get<Text>()->SetText(std::to_string(given[i].count));
  }
}
