/*
 * Runs reward flights from a hidden pattern to a counter. OnInit hides the patterns and prepares
 * those for boosters; Play then picks one, copies it, aims the copy and hands it to a
 * ParticleImagePlay. When that ends, OnLastParticleFinish takes it off the list, runs its callback
 * and lets CheckFinish announce the end. _playList is the shared state: it decides when the mask
 * goes up and comes down.
 */
#include "game/items/flights/fly_effect_root.h"

#include <algorithm>

#include "engine/base/coined.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_state.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_tables.h"

REGISTER_TYPE(FlyEffectRoot)

static constexpr std::pair<PropCategory, FlyEffectRoot::Emitter FlyEffectRoot::*> emitters[] = {
    {PropCategory::SoftCurrency, &FlyEffectRoot::_currencyFlyEffect},
    {PropCategory::HardCurrency, &FlyEffectRoot::_diamondFlyEffect},
    {PropCategory::SkipAds, &FlyEffectRoot::_skipAdsTicketFlyEffect},
    {PropCategory::StylistPoint, &FlyEffectRoot::_spFlyEffect},
    {PropCategory::ContestCurrency, &FlyEffectRoot::_contestFlyEffect},
    {PropCategory::Energy, &FlyEffectRoot::_energyFlyEffect},
    {PropCategory::FWButton, &FlyEffectRoot::_fwbuttonFlyEffect},
    {PropCategory::MazeCoin, &FlyEffectRoot::_mazecoinFlyEffect},
    {PropCategory::Brush, &FlyEffectRoot::_hiddenBrushFlyEffect},
    {PropCategory::Spinner, &FlyEffectRoot::_fortuneWheelCoinFlyEffect},
    {PropCategory::FestivalCoin_A, &FlyEffectRoot::flyEffect_Festival_A},
    {PropCategory::FestivalCoin_B, &FlyEffectRoot::flyEffect_Festival_B},
    {PropCategory::RoomDecoKey, &FlyEffectRoot::_roomDecoKeyFlyEffect},
    {PropCategory::SortingPiece, &FlyEffectRoot::_sortingPieceFlyEffect},
    {PropCategory::ZodiacCoin_A, &FlyEffectRoot::flyEffect_Zodiac_A},
    {PropCategory::ZodiacCoin_B, &FlyEffectRoot::flyEffect_Zodiac_B}};

void FlyEffectRoot::OnInit(const std::string& name) {
  UIPanel::OnInit(name);
  _mask->SetActive(false);
  // The table holds pointers to members, so this->* reads this panel's own emitter; one that the
  // template lacks is skipped.
  for (const auto& [category, emitter] : emitters)
    if (this->*emitter) (this->*emitter)->Owner()->SetActive(false);
  // Comes before InitBooster, which uses this emitter as the pattern for its copies.
  if (_boosterFlyEffect) _boosterFlyEffect->Owner()->SetActive(false);
  InitBooster();
}

void FlyEffectRoot::OnDestroyed() {
  // Gives back what InitBooster loaded.
  for (const AssetLoadHandle<Sprite>& icon : boosterIcons_) icon.Release();
  UIPanel::OnDestroyed();
}

FlyTargets& FlyTargets::Current() {
  // Created at the first call and shared from then on: the views write to it, and flights read
  // from it.
  static FlyTargets targets;
  return targets;
}

// ---- boosters, and what new events bring: one emitter for all, with the icon of each

void FlyEffectRoot::InitBooster() {
  // The dictionary then stays empty, and booster rewards end without a flight.
  if (!_boosterFlyEffect) return;
  std::vector<std::string_view> ids(PropID::BoosterIds.begin(), PropID::BoosterIds.end());
  for (const auto& [name, category] : Enumerators(EnumText(PropCategory())))
    if (IsCoined(PropCategory(category))) ids.push_back(name);
  for (const std::string_view id : ids) {
    Emitter emitter = _boosterFlyEffect;
    // Booster_Dress keeps the template's own emitter, so the twelve booster ids need only eleven
    // copies.
    if (id != PropID::Booster_Dress) {
      emitter = Instantiate(_boosterFlyEffect.Get(), _boosterFlyEffect->Owner()->Parent());
      emitter->Owner()->name = "_boosterFlyEffect_" + std::string(id);
    }
    m_BoosterDict[std::string(id)] = emitter;
    const auto& props = StaticDataService<PropConfigJson>::Instance().GameData.propConfig;
    const PropItemConfig* config = props.Find(id);
    // The emitter is already in the dictionary, so a prop without a row or an icon still flies,
    // with the picture its emitter has.
    if (!config || config->GetIcon().empty()) continue;
    boosterIcons_.push_back(AssetManager::LoadAssetAsync<Sprite>(config->GetIcon()));
    // Not awaited: the loop goes on, and the picture is set once it has loaded.
    LoadBoosterImage(emitter, boosterIcons_.back()).Forget();
  }
}

// Both parameters are taken by value because the call outlives the loop step that made it, and
// boosterIcons_ may move its elements as it grows.
Task<> FlyEffectRoot::LoadBoosterImage(Emitter emitter, AssetLoadHandle<Sprite> load) {
  co_await load.Task();
  // The emitter may have gone during the wait, so it is tested only now.
  if (emitter && load.Status() == AsyncResultStatus::Succeeded) emitter->sprite = load.Content();
}

// ---- a flight

const FlyEffectRoot::Emitter* FlyEffectRoot::TemplateOf(const GameReward& reward) const {
  // The reward must have a config; Play checks that first. The answer may be null or point to an
  // empty emitter, so Play tests both.
  const PropCategory category = reward.propConfig()->GetCategory();
  // Many props share these categories, so the prop's id selects the emitter.
  if (category == PropCategory::WardrobeBooster || IsCoined(category))
    return m_BoosterDict.Find(reward.propConfig()->ConfigId());
  const auto kind = std::ranges::find(emitters, category, [](const auto& entry) { return entry.first; });
  return kind == std::end(emitters) ? nullptr : &(this->*kind->second);
}

// The counter that the reward belongs to.
Ref<IBarItemBase> FlyEffectRoot::AimAt(const ParticleImageParameter& parameter,
                                       ParticleEmitter& emitter) const {
  const IPropItemConfig& config = *parameter.reward->propConfig();
  const PropCategory category = config.GetCategory();
  const FlyTargets& home = FlyTargets::Current();
  // Null here, or from the calls below, means that no counter view is handed to the flight.
  if (!home.bars) return nullptr;
  if (category == PropCategory::StylistPoint) return home.bars->SetXpFlyTarget(emitter);
  if (category == PropCategory::RoomDecoKey) return home.bars->SetKeysFlyTarget(emitter);
  return home.bars->GetCurrencyView(ToCurrencyBarType(config));
}

void FlyEffectRoot::Play(const ParticleImageParameter& parameter) {
  if (!parameter.reward) return;
  const GameReward& reward = *parameter.reward;
  const Emitter* original = reward.propConfig() ? TemplateOf(reward) : nullptr;
  // The callback runs at once, and CheckFinish still reports the end if nothing else is in the
  // air.
  if (!original || !*original) {  // nothing to show
    if (parameter.onMoveEndAction) parameter.onMoveEndAction();
    return CheckFinish();
  }
  const Emitter emitter = Instantiate(original->Get(), (*original)->Owner()->Parent());
  const Ref<IBarItemBase> bar = AimAt(parameter, *emitter);
  emitter->Owner()->SetPosition(parameter.pos);
  emitter->Owner()->SetActive(true);

  const Ref<ParticleImagePlay> play = new ParticleImagePlay(emitter, bar, reward.Count());
  play->parameter = parameter;
  // Listed and given its finish action before it starts, so its end finds it in the list.
  AddPlayObject(play);
  play->OnFinishAction = [this](ParticleImagePlay& ended) { OnLastParticleFinish(ended); };
  if (reward.propConfig()->GetCategory() == PropCategory::StylistPoint)
    play->OnFirstAction = [](ParticleImagePlay&) { GlobalEvent::DispatchEvent("RefreshXpState"); };
  play->Play();
}

void FlyEffectRoot::AddPlayObject(const Ref<ParticleImagePlay>& play) {
  // Asked before the push, so only the first of several flights raises the mask.
  if (_playList.empty()) _mask->SetActive(true);
  _playList.push_back(play);
}

void FlyEffectRoot::OnLastParticleFinish(ParticleImagePlay& ended) {
  // The erase below drops the list's reference, while the callback is still read from the play
  // after it.
  const Ref<ParticleImagePlay> play = &ended;  // until this call has ended
  const bool isStylistPoint = play->parameter.reward->GetCategory() == PropCategory::StylistPoint;
  const Ref<IRewardBars>& bars = FlyTargets::Current().bars;
  if (isStylistPoint && bars && GameStateTool::IsHomeOrMainMenu(GameStateMgr::Instance().CurState))
    bars->PlaySeProgressAnim();
  play->Clear();
  // Erased before the callback, so IsPlaying no longer counts this flight there. If the callback
  // starts another, the list is filled again and CheckFinish stays silent.
  std::erase(_playList, play);
  if (play->parameter.onMoveEndAction) play->parameter.onMoveEndAction();
  CheckFinish();
}

void FlyEffectRoot::CheckFinish() {
  // With two flights in the air, the first to end stops here; the second empties the list and goes
  // on.
  if (IsPlaying()) return;
  if (_mask) _mask->SetActive(false);  // it goes before a flight that ends with the panel
  GlobalEvent::DispatchEvent(MenuEventType::PlayRewardAniFinish);
  if (OnPlayFinishAction) OnPlayFinishAction();
}
