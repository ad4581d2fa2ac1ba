/*
 * Turns a row of the event's table into the contents of its boxes, and shows each box as done,
 * being played or still to come. StageBoxes derives the look of each box from the current stage
 * and passes it on with the item ids; StageBoxView keeps the look and the number of items, because
 * a later tap decides by them whether a bubble opens, and which. Giving is separate from showing:
 * OpenBox puts the contents into her possession, Present only plays the opening.
 */
#include "game/events/stage_boxes.h"

#include <array>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/input/input.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/common/rewards/gift_box_popup.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(StageEventConfig)
REGISTER_TYPE(StageBoxView)
REGISTER_TYPE(StageBoxes)

std::vector<std::string> StageEventConfig::StageItems(int stage) const {
  // Three columns for each box, in order, because the index is computed: stage 2 reads 3 to 5,
  // which are Box2_Item1 to Box2_Item3. `stage` has to be 1 to 5.
  const std::array<const std::string*, 15> all = {
      &Box1_Item1, &Box1_Item2, &Box1_Item3, &Box2_Item1, &Box2_Item2, &Box2_Item3, &Box3_Item1, &Box3_Item2,
      &Box3_Item3, &Box4_Item1, &Box4_Item2, &Box4_Item3, &Box5_Item1, &Box5_Item2, &Box5_Item3};
  std::vector<std::string> items;
  // Empty columns are left out, so a box can have fewer than three items.
  for (int i = 0; i < 3; ++i)
    if (const std::string& item = *all[std::size_t((stage - 1) * 3 + i)]; !item.empty())
      items.push_back(item);
  return items;
}

RewardList StageEventConfig::OpenBox(int stage) const {
  std::vector<RewardConfig> contents;
  for (const std::string& item : StageItems(stage)) contents.push_back({item, 1});
  RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, contents);
  // Gives the very list that is returned, so what the caller presents is what she got.
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  return rewards;
}

void StageBoxView::OnCreated() { Owner()->Get<QzButton>()->onClick.Add<&StageBoxView::OnBubbleClick>(this); }

void StageBoxView::Show(int stage, Look look, const std::vector<std::string>& items) {
  // Indexed by Look, so the order has to be that of the enum: Later, Now, Done.
  static constexpr const char* grounds[] = {"ui/box_later", "ui/box_now", "ui/box_done"};
  m_bg->sprite = Sprites::Find(grounds[look]);
  m_Icon->sprite = Sprites::Find(look == Done ? "itemicon/icon_gift_01_open" : "itemicon/icon_gift_01");
  m_Arrow->SetActive(look == Now);
  m_Ok->SetActive(look == Done);
  m_Number->SetActive(look != Done);
  m_Txt->SetText(std::to_string(stage));
  const float size = look == Now ? 1.16f : 1;
  m_Guide->SetLocalScale({size, size, 1});
  // `stage_` is 0 until the first Show, so a screen that has just opened plays nothing; afterwards
  // only a change of look does.
  if (stage_ && look != look_)
    Owner()->Get<Animator>()->Play(look == Done ? "Hidden_GiftItem_done" : "Hidden_GiftItem");
  look_ = look;
  stage_ = stage;
  itemCount_ = items.size();
  // The smaller bubble serves as long as it has enough pictures: if it has two, three items go to
  // the larger one. OnBubbleClick makes the same choice from `itemCount_`, and the two must agree.
  const auto& images = items.size() > m_Bg2Images.size() ? m_Bg3Images : m_Bg2Images;
  for (std::size_t i = 0; i < images.size(); ++i) {
    images[i]->Owner()->SetActive(i < items.size());
    if (i < items.size())
      LoadIcon(*images[i], GameEntry::GetModule<GamePropManager>().GetItemConfig(items[i]));
  }
  // A single picture moves to the middle, as its neighbours are hidden.
  if (items.size() == 1) images.front()->Owner()->Rect()->anchoredPosition.x = 0;
}

void StageBoxView::OnBubbleClick() {
  if (look_ != Done) (itemCount_ > m_Bg2Images.size() ? m_Bg3 : m_Bg2)->SetActive(true);
}

void StageBoxView::Hide() {
  m_Bg2->SetActive(false);
  m_Bg3->SetActive(false);
}

bool StageBoxView::IsBubbleShown() const { return m_Bg2->IsActiveSelf() || m_Bg3->IsActiveSelf(); }

void StageBoxView::OnUpdate() {
  // Where the press lands isn't asked, so one anywhere closes the bubble.
  if (Input::PointerWentDown()) Hide();
}

void StageBoxes::Show(const StageEventConfig& row, int stage) {
  for (int i = 0; i < int(boxes.size()); ++i) {
    // With stage 3, boxes 1 and 2 are Done, 3 is Now, 4 and 5 are Later. With stage 6 all five are
    // Done.
    const StageBoxView::Look look = i + 1 < stage    ? StageBoxView::Done
                                    : i + 1 == stage ? StageBoxView::Now
                                                     : StageBoxView::Later;
    boxes[std::size_t(i)]->Show(i + 1, look, row.StageItems(i + 1));
  }
}

void StageBoxes::ShowBubble(int stage) {
  // Once the last board is won the stage is beyond the boxes, and nothing opens.
  if (stage <= int(boxes.size())) boxes[std::size_t(stage - 1)]->OnBubbleClick();
}

Task<> StageBoxes::LightUp() {
  // The screen can close during the pause between two lights; `self` is asked before `boxes` is
  // touched again.
  const Ref<StageBoxes> self = this;
  for (std::size_t i = 0; self && i < boxes.size(); ++i) {
    SceneObject* const light = boxes[i]->m_GuideLight.Get();
    light->SetActive(true);
    light->SetLocalScale({0.4f, 0.4f, 1});
    Tween::Scale(light, 1, 0.3f).Easing(Ease::BackOut);
    co_await Seconds(0.15f);
  }
}

void StageBoxes::Dim() {
  for (const Ref<StageBoxView>& box : boxes) box->m_GuideLight->SetActive(false);
}

Task<> StageBoxes::Present(int stage, RewardList rewards, PopupReport report) {
  const Ref<StageBoxView> box = boxes[std::size_t(stage - 1)];
  box->Hide();
  // The gift opens where the box's icon stands, and only when that is over do the contents appear.
  co_await GiftBoxPopup::Open(GiftBoxPopup::PathOf("Gift_Gacha"), box->m_Icon->Owner()->Position());
  co_await ClothRewardPopup::OpenAsync(std::move(rewards), {.report = std::move(report), .isForced = true});
}
