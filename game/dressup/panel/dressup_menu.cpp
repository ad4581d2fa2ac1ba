/*
 * Builds the two rows of the menu: a tab for each group of the table that has something to show,
 * and below them a button for each kind in the group that is open. KindsOf decides what is shown
 * and IsLocked what can be tapped; ButtonTo asks both, so that hints agree with the menu.
 * hasPieces and onChoose must be set before Show. A choice goes through Choose, which marks the
 * button and reports a new kind.
 */
#include "game/dressup/panel/dressup_menu.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/text.h"
#include "game/common/dressup.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/dressup/dressup_save_data.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DressupMenu)
REGISTER_TYPE(DressupMenuConfig)
REGISTER_TYPE(DressupKindConfig)
TABLE_HOLDER(DressupMenuConfigJson)

static const DressupMenuConfigJson& Tables() {
  return StaticDataService<DressupMenuConfigJson>::Instance().GameData;
}

DressKind Dressup::KindOf(DressCategory category) {
  const DressupKindConfig& kind = DressupMenu::KindOf(category);
  return {kind.view, kind.pose};
}

const DressupKindConfig& DressupMenu::KindOf(DressCategory category) {
  // A kind without a row gets these defaults; they are static because a reference to them is
  // handed out.
  static const DressupKindConfig usual;
  const DressupKindConfig* kind = Tables().dressupKindConfig.Find(NameOf(category));
  return kind ? *kind : usual;
}

std::vector<DressCategory> DressupMenu::KindsOf(const DressupMenuConfig& group) const {
  std::vector<DressCategory> shown;
  for (const DressCategory kind : group.categories) {
    // Who is being dressed decides which of the group's two lists hides kinds; the order of the
    // buttons is that of the table.
    const std::vector<DressCategory>& hidden = isHerself_ ? group.clientsOnly : group.ownOnly;
    if (std::ranges::count(hidden, kind) == 0 && hasPieces(kind)) shown.push_back(kind);
  }
  return shown;
}

// Who dresses herself has all of them.
bool DressupMenu::IsLocked(const DressupMenuConfig& group) const {
  if (isHerself_ || group.stage == EFtueStageType::None) return false;
  return group.stage == EFtueStageType::DressUp_AccessoriesCategoryDisplay
             ? !NewFTUESaveData::HasAccessories()
             : !NewFTUESaveData::IsOpen(group.stage);
}

void DressupMenu::Show(bool isHerself) {
  isHerself_ = isHerself;
  const DressupMenuConfig* first = nullptr;
  for (const auto& [id, group] : Tables().dressupMenuConfig) {
    if (KindsOf(group).empty()) continue;
    const Ref<Toggle> tab = Instantiate<Toggle>("parts/GroupTab", groups.Get());
    // The name ties the tab to its row: ShowLocks looks the group up by it, and ButtonTo returns
    // it to hints.
    tab->Owner()->name = id;
    tab->group = groups;
    tab->Owner()->GetInChildren<Text>()->SetText(GameMultilingualModule::GetLocalizationText(group.desKey));
    tab->onChanged.Add(this, [this, config = &group](bool isOn) {
      if (isOn) ShowKinds(*config);
    });
    // Switched on without notice, as its handler would build the kinds right here; that is done
    // once after the loop.
    if (!first) tab->SetOnWithoutNotice(true);
    if (!first) first = &group;
  }
  if (first) ShowKinds(*first);
  NewFTUESaveData::OnOpened.Add<&DressupMenu::ShowLocks>(this);
  ShowLocks();
}

void DressupMenu::ShowLocks() {
  constexpr float waitSeconds = 0.5f, seconds = 0.45f;
  for (const Ref<SceneObject>& tab : groups->Children()) {
    const bool isLocked = IsLocked(*Tables().dressupMenuConfig.Find(tab->name));
    const Ref<SceneObject> lock = tab->Find("lock");
    tab->Get<Toggle>()->SetInteractable(!isLocked);
    // While a lock still bursts it must be left alone: its group is already marked as seen, so a
    // second pass would hide it at once.
    if (Tween::IsRunning(lock.Get())) continue;
    // MarkUnlocked writes to the save, so it must not be reached for a group that is still locked.
    const bool isOpening = !isLocked && MarkUnlocked(tab->name);
    lock->SetActive(isLocked || isOpening);
    if (!isOpening) continue;
    Tween::After(lock.Get(), waitSeconds, [] { UISound::PlaySfx("audio/sfx/item_unlocks"); });
    Tween::Scale(lock.Get(), 2.4f, seconds).Delay(waitSeconds).Easing(Ease::CubicOut);
    Tween::Fade(lock.Get(), 0, seconds).Delay(waitSeconds).OnDone([lock] { lock->SetActive(false); });
    Tween::Scale(tab.Get(), 1.08f, seconds / 2).Delay(waitSeconds).BackAndForth(2);
  }
}

// Accessories just are there: they may open by the first one that she buys, in the middle of all.
bool DressupMenu::MarkUnlocked(std::string_view group) const {
  bool DressupSaveData::* const seen = group == "Customisation" ? &DressupSaveData::customisationUnlocked
                                       : group == "Makeup"      ? &DressupSaveData::makeupUnlocked
                                                                : nullptr;
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  // True only once for each group that has a flag. Who dresses herself sees no locks, so nothing
  // is marked then and the opening is kept for a client.
  if (!seen || isHerself_ || (*storage.StorageData().dressupData).*seen) return false;
  (*storage.Edit().dressupData).*seen = true;
  return true;
}

void DressupMenu::ShowKinds(const DressupMenuConfig& group) {
  for (const Ref<SceneObject>& old : kinds->Children()) old->Destroy();
  const std::vector<DressCategory> all = KindsOf(group);
  const float spacing = kinds->Get<HorizontalLayout>()->spacing;
  // The buttons and the gaps between them fill the row: 620 wide with gaps of 20 and 4 kinds gives
  // 640 / 4 - 20 = 140. Counting at least one kind avoids a division by zero for an empty group.
  const float share =
      (kinds->Rect()->Width() + spacing) / float(std::max<std::size_t>(1, all.size())) - spacing;
  for (const DressCategory kind : all) {
    const Ref<QzButton> button = Instantiate<QzButton>("parts/KindTab", kinds.Get());
    button->Owner()->name = NameOf(kind);
    button->Owner()->Get<LayoutElement>()->preferredWidth = std::min(widest, share);
    button->Owner()->Find("icon")->Get<Image>()->sprite = DressupUIAsset::GetCategorySprite(kind);
    button->Owner()->Find("label")->Get<Text>()->SetText(GameEnumTool::GetShowName(kind));
    button->onClick.Add(this, [this, kind] { Choose(kind == chosen_ ? DressCategory::None : kind); });
  }
  // With a list open, another group opens with its first kind.
  Choose(chosen_ == DressCategory::None || all.empty() ? DressCategory::None : all.front());
}

std::string DressupMenu::ButtonTo(DressCategory kind) const {
  // A kind whose button isn't on show is reached in two steps: first the id of its group, then,
  // asked again after that tap, its own name.
  if (kinds->Find(NameOf(kind))) return std::string(NameOf(kind));
  for (const auto& [id, group] : Tables().dressupMenuConfig)
    if (!IsLocked(group) && std::ranges::count(KindsOf(group), kind) > 0) return id;
  return {};
}

void DressupMenu::Choose(DressCategory category) {
  const bool isNew = chosen_ != category;
  // Set before onChoose is called, because the panel asks for the chosen kind while it opens the
  // list.
  chosen_ = category;
  for (const Ref<SceneObject>& button : kinds->Children()) {
    // ShowKinds has just destroyed the old buttons, but they can still be among the children.
    if (button->IsDying()) continue;
    const bool isChosen = button->name == NameOf(category);
    button->Find("chosen")->SetActive(isChosen);
    button->Find("label")->Get<Text>()->color = isChosen ? chosenColor : color;
  }
  // The marks above are set each time, since the buttons may be new, but the panel hears only of a
  // change.
  if (isNew) onChoose(category);
}
