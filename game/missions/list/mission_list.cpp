/*
 * Builds the rows of the mission page and opens a card for the mission she picks. InitData turns
 * the manager's missions and the guests into rows_, and InitItemView fills a view from one of
 * these rows. A tap on a row's button leads through OpenCard to the card, and from there its
 * onAccept starts the play. Row numbers count every entry of rows_, notes and guests too, so they
 * are not mission numbers.
 */
#include "game/missions/list/mission_list.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/scroll_view.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_reward_popup.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_info_view.h"
#include "game/missions/list/mission_row.h"
#include "game/missions/mission_analytics.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MissionGuestRow)
REGISTER_TYPE(MissionList)

void MissionList::OnCreated() {
  ILoopListControl::OnCreated();
  RecyclingList& list = *Owner()->Get<RecyclingList>();
  // A guest's template bears guest.Name(), the same text that MissionRowData::templateName()
  // returns for its row, so the two must stay equal. The original is switched off, as it is there
  // to be copied from.
  for (const MissionGuest& guest : Registry<MissionGuest>::All()) {
    const Ref<SceneObject> original = Instantiate(std::string(guest.row), list.templates.front()->Parent());
    original->name = guest.Name();
    original->SetActive(false);
    list.templates.push_back(original);
  }
  card->onAccept = [](ClientMission& mission) { PlayMission(mission.Config().id).Forget(); };
  card->onClose = [this] { Owner()->GetInParents<ActivityMainView>()->CloseCard(); };
}

void MissionList::InitData() {
  rows_.clear();
  bool hasOpen = false;
  for (ClientMission* mission : GameEntry::GetModule<MissionManager>().Missions()) {
    if (mission->Config().missionIndex == 0) continue;  // the player's own first look
    AnalyticsMission::OnListed(*mission);
    MissionRowData& row = rows_.emplace_back();
    row.mission = mission;
    // The first incomplete mission in the manager's order becomes tall, and hasOpen keeps later
    // ones small: of done, open, open the second is tall.
    row.isTall = !mission->IsComplete() && !hasOpen;
    hasOpen |= row.isTall;
  }
  // With something open the closing row goes to the end. Otherwise a row with neither mission nor
  // guest goes to the top, where templateName() makes it "EventItemEmpty".
  if (hasOpen)
    rows_.emplace_back().isEnd = true;
  else
    rows_.insert(rows_.begin(), MissionRowData());
  // Each guest goes to the very front, so the last one registered stands on top. This moves every
  // row below it, which is why ShowNextWhole looks for its index afterwards.
  for (const MissionGuest& guest : Registry<MissionGuest>::All())
    if (guest.isHere()) rows_.insert(rows_.begin(), MissionRowData())->guest = &guest;
  InitUI();
  ShowNextWhole();
}

// On short screens what stands above it would push its button below the menu.
void MissionList::ShowNextWhole() {
  const auto next = std::ranges::find(rows_, true, &MissionRowData::isTall);
  if (next == rows_.end()) return;
  RecyclingList& list = *_mLoopListView;
  const float height = list.templates.front()->Rect()->Size().y;
  const float view = list.Owner()->Get<ScrollView>()->ViewSize().y;
  // With a view of 1000, a row of 600 and paddings of 20 and 20 the offset is 360. A row too tall
  // for the view gives 0 instead of a negative offset.
  list.JumpTo(int(next - rows_.begin()),
              std::max(0.0f, view - height - list.padding.top - list.padding.bottom));
}

// New clients, and once that nobody is left.
static Task<> Announce() {
  constexpr const char* toldKey = "LastMissionTip";
  co_await ClientRewardPopup::PresentAll();
  if (!GameEntry::GetModule<MissionManager>().IsAllMissionComplete())
    Preferences::SetInt(toldKey, 1);
  else if (Preferences::GetInt(toldKey) == 1) {
    // Spent before the panel opens, so the next visit finds 0 and stays quiet. Any mission in play
    // sets it to 1 again.
    Preferences::SetInt(toldKey, 0);
    co_await GameEntry::GetModule<UIManager>().OpenUI("ui/LastMissionPop");
  }
}

// They come a moment after their rows, one after the other.
void MissionList::LetButtonsPop() {
  constexpr float wait = 0.25f, next = 0.07f, seconds = 0.25f;
  float delay = wait;
  for (const int index : _mLoopListView->ShownIndexes()) {
    const MissionRow* row = _mLoopListView->Shown(index)->Get<MissionRow>();
    // Rows without a MissionRow take no share of the delay: three buttons start at 0.25, 0.32 and
    // 0.39 seconds, whatever stands between them.
    if (!row) continue;
    row->accept->Owner()->SetLocalScale({0, 0, 1});
    Tween::Scale(row->accept->Owner(), 1, seconds).Delay(delay).Easing(Ease::BackOut);
    delay += next;
  }
}

void MissionList::Show(bool isBackBtn) {
  GameEntry::GetModule<MissionManager>().MarkSeen();
  // isShown_ is not set back, so the buttons pop at the first Show of this object and not at later
  // ones.
  if (!std::exchange(isShown_, true)) Tween::After(Owner(), 0, [this] { LetButtonsPop(); });
  if (!isBackBtn) Announce().Forget();
  constexpr float untilSeen = 0.4f;
  // The wish is static and is used up here, so it can be made before this page exists and opens
  // one card.
  if (std::exchange(wantsCard, false)) Tween::After(Owner(), untilSeen, [this] { OpenNextCard(); });
}

void MissionList::OpenCard(ClientMission& mission, const SceneObject* row) {
  card->SetMission(mission, true);
  card->GrowFrom(row);
  Owner()->GetInParents<ActivityMainView>()->OpenCard(card);
}

void MissionList::OpenNextCard() {
  if (!Owner()->IsActive()) return;  // she has opened another one meanwhile
  std::vector<int> begun, all;
  for (int i = 0; i < std::ssize(rows_); ++i) {
    const ClientMission* mission = rows_[std::size_t(i)].mission;
    if (mission) all.push_back(i);
    if (mission && mission->Data().MissionState == MissionState::Incomplete) begun.push_back(i);
  }
  if (all.empty()) return;
  // A mission already begun is picked at random; without one, the topmost mission is taken.
  const int row = begun.empty() ? all.front() : begun[std::size_t(GameRandom().Range(0, int(begun.size())))];
  // The row is scrolled to before its view is asked for, since the card grows from that view.
  _mLoopListView->JumpTo(row);
  OpenCard(*rows_[std::size_t(row)].mission, _mLoopListView->Shown(row));
}

void MissionList::InitItemView(SceneObject& view, const MissionRowData& row, int) {
  if (row.guest) view.GetInChildren<MissionGuestRow>(true)->Show();
  if (!row.mission) return;
  MissionRow& item = *view.Get<MissionRow>();
  item.Show(*row.mission);
  // A view can come back for another row. The old handler has to go first, or one tap would open
  // the card of the earlier mission as well.
  item.accept->onClick.RemoveAll(this);
  item.accept->onClick.Add(this, [this, mission = row.mission, from = Ref<SceneObject>(&view)] {
    OpenCard(*mission, from.Get());
  });
}
