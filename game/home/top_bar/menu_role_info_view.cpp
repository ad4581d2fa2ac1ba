/*
 * Runs the bar at the top: the head, the xp ring with its gift, and the counters. OnInit gathers
 * the counters and subscribes to the events that drive the rest. ShowBars is the centre: it takes
 * the table row for the game state, or the one named in row_, adds the types in raises_, and
 * places the counters. Raise and Lower change raises_ and then call ShowRaised, which runs
 * ShowBars again and sets the canvas orders. The ring goes its own way through ShowXp, which RunXp
 * calls step by step.
 */
#include "game/home/top_bar/menu_role_info_view.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/particle_emitter.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_portrait.h"
#include "game/common/home.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewarded_video/event_videos.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/home/game_main_manager.h"
#include "game/home/top_bar/currency_bar_config.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/ui/motion/game_ui_anim.h"
#include "game/ui/panels/home_scene.h"
#include "game/ui/panels/panel_effect.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MenuRoleInfoView)
REGISTER_TYPE(CurrencyBarConfig)
TABLE_HOLDER(CurrencyBarConfigJson)

static const char* const levelsPanel = "ui/StylistXpPanel";
static const char* const settingsPanel = "ui/SettingsPanel";

void MenuRoleInfoView::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  for (CurrencyItemView* counter : bars->GetAllInChildren<CurrencyItemView>(true))
    counters_.push_back(counter);
  FlyTargets::Current().bars = this;
  HomeScene::Current().roleSettings = settings;
  // The button shows only if the settings panel can be loaded, so it never leads nowhere.
  openSettingsButton->Owner()->SetActive(UIManager::LoadObjByName(settingsPanel) != nullptr);
  openSettingsButton->onClick.Add(this,
                                  [] { GameEntry::GetModule<UIManager>().OpenUI(settingsPanel).Forget(); });
  _headerButton->onClick.Add<&MenuRoleInfoView::OpenLevels>(this);
  _xpButton->onClick.Add<&MenuRoleInfoView::OpenLevels>(this);
  GlobalEvent::AddEvent<&MenuRoleInfoView::OnStateChanged>(GameStateEvent::CHANGE_STATE, this);
  GlobalEvent::AddEvent<&MenuRoleInfoView::OnLayerChanged>("Key_CurrencyLayer", this);
  // Both places are worked out once, here, from where the bar stands now, so repeated events do
  // not add up. With the bar at y = -10, Hide moves it to 190 and Show back to -10.
  for (const auto& [moment, way] : {std::pair(UIAnimEvent::Hide, 200.f), {UIAnimEvent::Show, 0.f}})
    GlobalEvent::AddEvent(moment, this,
                          [this, place = bars->Rect()->anchoredPosition.y + way](const Arguments&) {
                            Tween::MoveAnchoredY(bars.Get(), place, 0.22f);
                          });
  // An opened stage can make the counters known, so the bar is laid out again.
  NewFTUESaveData::OnOpened.Add(this, [this] { ShowBars(GameStateMgr::Instance().CurState); });
  GlobalEvent::AddEvent("OnPlayerChange", this, [this](const Arguments&) { TakePortrait().Forget(); });
  GameEntry::GetModule<StylistXpControl>().OnRewardClaimed.Add(
      this, [this](int) { ShowXp(GameEntry::GetModule<StylistXpControl>().ShownXp()); });
  ShowBars(GameStateMgr::Instance().CurState);
  ShowXp(GameEntry::GetModule<StylistXpControl>().ShownXp());
}

void MenuRoleInfoView::OpenLevels() {
  // A tap during any other game state is dropped, though the head and the ring may still be
  // visible then.
  if (GameStateMgr::Instance().CurState != GameStateType::Home) return;
  if (_claimHalo->IsActiveSelf()) _giftAnimator->Play("GiftBox_open");
  if (UIManager::LoadObjByName(levelsPanel)) GameEntry::GetModule<UIManager>().OpenUI(levelsPanel).Forget();
}

// Her head as it looks now. She must have been drawn once, so that her hair has fallen into place.
Task<> MenuRoleInfoView::TakePortrait() {
  co_await Seconds(0.3f);
  // Asked after the wait, because the view may be closing by then or the player not there.
  if (IsDying() || !Home::Player()) co_return;
  _icon->texture = DrawPortrait(*Home::Player(), {.middle = 1.43f, .half = 0.2f});
  _icon->Owner()->SetActive(true);
}

void MenuRoleInfoView::OnStateChanged(const Arguments& states) { ShowBars(states.Get<GameStateType>(0)); }

// Lays out the counters for a game state, or for row_ when one is set. A name without a row in the
// table leaves the bar as it was.
void MenuRoleInfoView::ShowBars(GameStateType place) {
  const auto& all = StaticDataService<CurrencyBarConfigJson>::Instance().GameData.currencyBarConfig;
  const CurrencyBarConfig* config = all.Find(row_.empty() ? std::string(NameOf(place)) : row_);
  if (!config) return;
  const bool isKnown = NewFTUESaveData::IsOpen(EFtueStageType::Home_CurrencyInfoDisplay);
  bars->SetActive(isKnown);
  // A copy, so that the changes below do not reach the table's own row.
  std::vector<CurrencyBarType> shown = config->bars;
  if (!SkipTickets::IsUnlocked()) std::erase(shown, CurrencyBarType::SkipAds);
  // At most one event currency joins: the first in the row's order whose event is open.
  const auto ofEvent = std::ranges::find_if(
      config->ofEvents, [](CurrencyBarType type) { return EventCurrencies::IsOpen(ToPropID(type)); });
  if (ofEvent != config->ofEvents.end()) shown.push_back(*ofEvent);
  for (const auto& [id, raised] : raises_)
    for (const CurrencyBarType type : raised.types)
      if (std::ranges::find(shown, type) == shown.end()) shown.push_back(type);
  // Missing counters are made before the loop below, because CounterOf appends to counters_ and
  // that must not happen while it is walked.
  for (const CurrencyBarType type : shown) CounterOf(type);
  constexpr float fromEdge = -24, apart = 182, down = -80, besideSettings = -100;
  const int inRow = config->hasSettings ? 3 : 4;
  for (const Ref<CurrencyItemView>& counter : counters_) {
    const auto found = std::ranges::find(shown, counter->m_CurrencyBarType);
    counter->Owner()->SetActive(found != shown.end());
    // Places run leftwards from the right edge, then down. With settings a row holds 3, so the
    // fifth type has place 4, row 1, column 1: x = -24 - 100 - 182 = -306, y = -80. A counter that
    // is not shown gets the place after the last, which does no harm as it is inactive.
    const int place = int(found - shown.begin()), row = place / inRow;
    const float edge = config->hasSettings && row > 0 ? fromEdge + besideSettings : fromEdge;
    counter->Owner()->Rect()->anchoredPosition = {edge - apart * float(place % inRow), down * float(row)};
    // No plus while anything is raised, so the shop cannot be opened from above a panel.
    counter->SetPlus(config->hasSettings && raises_.empty());
  }
  ShowSettings(config->hasSettings && isKnown);
}

// The name is kept and outlasts changes of the game state. An empty one gives the choice back to
// the state.
void MenuRoleInfoView::ShowRow(std::string row) {
  row_ = std::move(row);
  ShowBars(GameStateMgr::Instance().CurState);
}

void MenuRoleInfoView::ShowSettings(bool isShown) { settings->SetActive(isShown); }

void MenuRoleInfoView::ShowXp(int xp) {
  const bool isWaiting = GameEntry::GetModule<StylistXpControl>().WaitingLevel() > 0;
  // While a level's reward waits, the ring stays full, whatever the xp.
  _xpBar->amount = isWaiting ? 1 : StylistLevels::Progress(xp);
  _claimHalo->SetActive(isWaiting);
  const char* const gift = isWaiting ? "GiftBox_standby" : "GiftBox_idle";
  // RunXp comes through here at every step; without this check the gift's animation would start
  // over each time.
  if (!_giftAnimator->IsCurrent(gift)) _giftAnimator->Play(gift);
  _xpCountText->SetText(NumberText(xp));
  // During a run the level number stands still; the last ShowXp of RunXp brings it up to date.
  if (!isRunning_) _level->SetText(std::to_string(StylistLevels::LevelAt(xp)));
}

void MenuRoleInfoView::PlaySeProgressAnim() { GameMainManager::Instance()->ShowProgress().Forget(); }

// Counts the ring from the xp shown last up to the xp she has. With 120 shown and 180 earned it
// passes through the values between in two seconds; with equal numbers it only draws them.
Task<> MenuRoleInfoView::RunXp() {
  StylistXpControl& level = GameEntry::GetModule<StylistXpControl>();
  const int from = level.ShownXp(), to = level.GetXP();
  if (from == to) co_return ShowXp(to);
  isRunning_ = true;
  {
    // Touches are locked for this block only, so the lock ends with the wait.
    const TouchLock lock("MenuRoleInfo");
    constexpr float seconds = 2;
    Tween::Value(Owner(), float(from), float(to), seconds, [this](float xp) {
      ShowXp(int(xp));
    }).Easing(Ease::SineOut);
    co_await Seconds(seconds);
  }
  // Must be cleared before the ShowXp below, or the level number would keep its old value.
  isRunning_ = false;
  level.MarkShown();
  if (!IsDying()) ShowXp(to);
}

// A counter that exists but is not active counts as none, so the result can be null.
Ref<IBarItemBase> MenuRoleInfoView::GetCurrencyView(CurrencyBarType type) {
  for (const Ref<CurrencyItemView>& counter : counters_)
    if (counter->m_CurrencyBarType == type && counter->Owner()->IsActive()) return counter;
  return nullptr;
}

// Xp has no counter to hand back: the particles are drawn to the ring's button, and the result is
// null.
Ref<IBarItemBase> MenuRoleInfoView::SetXpFlyTarget(ParticleEmitter& emitter) {
  emitter.attractor = _xpButton->Owner();
  return nullptr;
}

// ---- above all else

CurrencyItemView& MenuRoleInfoView::CounterOf(CurrencyBarType type) {
  for (const Ref<CurrencyItemView>& counter : counters_)
    if (counter->m_CurrencyBarType == type) return *counter;
  // A counter made here stays in counters_, so each type is made once and afterwards only switched
  // on and off.
  const Ref<CurrencyItemView> counter = Instantiate<CurrencyItemView>("parts/TopCounter", bars.Get());
  counter->m_CurrencyBarType = type;
  counter->Owner()->name = NameOf(type);
  const IPropItemConfig* config = GameEntry::GetModule<GameConfigManager>().GetItemConfig(ToPropID(type));
  if (config) counter->icon->Get<Image>()->sprite = Sprites::Find(config->GetIcon());
  counters_.push_back(counter);
  return *counter;
}

// Lifts the counters of these types above a panel, or to the top layer without one, and returns
// the number that Lower needs to end it. A panel at order 300 puts them at 395, still under the
// next one at 400.
int MenuRoleInfoView::Raise(const std::vector<Incoming>& incoming, const UIPanel* panel) {
  constexpr int aboveItsParts = 95;  // the next panel is 100 higher
  raises_[++lastRaise_].order =
      panel ? panel->PanelCanvas()->order + aboveItsParts
            : GameEntry::GetModule<UIManager>().layerManager()->GetLayerDepth("TopLayer");
  std::vector<CurrencyBarType>& raised = raises_[lastRaise_].types;
  for (const auto& [type, amount] : incoming) {
    // These two get no counter here, and the last loop passes over them as well, since they are
    // not in raised.
    if (type == CurrencyBarType::None || type == CurrencyBarType::StylistPoint) continue;
    raised.push_back(type);
    CounterOf(type);
  }
  ShowRaised();
  // Comes after ShowRaised, which switches on and places the counters that are to wait for the
  // amounts.
  for (const auto& [type, amount] : incoming)
    if (std::ranges::find(raised, type) != raised.end()) CounterOf(type).Expect(amount);
  return lastRaise_;
}

// Ends one raise. A counter that another raise also names stays up, at the highest order still
// asked for.
void MenuRoleInfoView::Lower(int raise) {
  raises_.erase(raise);
  ShowRaised();
}

// A panel wants to see them above itself, for as long as it is open; what opens later covers both.
void MenuRoleInfoView::OnLayerChanged(const Arguments& panelAndIsTop) {
  SceneObject* const panel = panelAndIsTop.Get<SceneObject*>(0);
  // Drops entries whose panel is gone, and the one of the panel that reports now. A panel that
  // comes to the top again thus holds one raise, not two. Lower touches raises_ but not
  // panelsBelow_, so it may be called from inside the erasing.
  std::erase_if(panelsBelow_, [&](const auto& entry) {
    const bool hasEnded = !entry.first || entry.first.Get() == panel;
    if (hasEnded) Lower(entry.second);
    return hasEnded;
  });
  if (!panelAndIsTop.Get<bool>(1)) return;
  const UIPanel* const asking = panel ? panel->Get<UIPanel>() : nullptr;
  if (!asking) return;
  std::vector<Incoming> shown;
  // With setCurrencyTopLayer the panel lifts the counters that are switched on at this moment. The
  // amount is 0 because nothing is on its way.
  for (const Ref<CurrencyItemView>& counter : counters_)
    if (counter->Owner()->IsActiveSelf() && asking->PanelEffect()->setCurrencyTopLayer)
      shown.push_back({counter->m_CurrencyBarType, 0});
  // Further counters that the panel names itself; a name that is no CurrencyBarType is passed
  // over.
  for (const std::string& name : asking->PanelEffect()->counters)
    if (CurrencyBarType type; ParseEnum(name, type)) shown.push_back({type, 0});
  panelsBelow_.emplace_back(panel, Raise(shown, asking));
}

// Works every order out anew from raises_, so nothing has to be remembered when a raise ends. With
// raises at 195 and 395 a counter stands at 395; once the second is lowered, it falls back to 195,
// and without either it sorts with the bar again.
void MenuRoleInfoView::ShowRaised() {
  ShowBars(GameStateMgr::Instance().CurState);
  for (const Ref<CurrencyItemView>& counter : counters_) {
    Canvas* canvas = counter->Owner()->GetOrAdd<Canvas>();
    canvas->overrideSorting = false;
    canvas->order = 0;
    for (const auto& [id, raised] : raises_) {
      if (std::ranges::find(raised.types, counter->m_CurrencyBarType) == raised.types.end()) continue;
      canvas->overrideSorting = true;
      canvas->order = std::max(canvas->order, raised.order);
    }
  }
}

bool MenuRoleInfoView::IsCounting() const {
  return std::ranges::any_of(counters_,
                             [](const Ref<CurrencyItemView>& counter) { return counter->IsCounting(); });
}
