// FlyEffectRoot: the panel through which money, boosters and points fly to their counters. Home opens it and keeps it.
//
//   root->Play({.reward = reward, .pos = cell->Position(), .onMoveEndAction = [=] { ... }});
//
// Its template holds an emitter for each kind of reward. A copy of it flies; as long as one is in the air
// nothing can be touched. Every flight ends with its callback, also one that shows nothing.
#pragma once
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "game/items/flights/particle_image_play.h"
#include "game/ui/panels/ui_panel.h"
#include "game/ui/widgets/loadable_image.h"

class FlyEffectRoot : public UIPanel {
 public:
  using Emitter = Ref<ParticleEmitter>;
  Emitter _currencyFlyEffect, _diamondFlyEffect, _contestFlyEffect, _energyFlyEffect, _spFlyEffect,
      _boosterFlyEffect, _fwbuttonFlyEffect, _mazecoinFlyEffect, _skipAdsTicketFlyEffect,
      _hiddenBrushFlyEffect, _sortingPieceFlyEffect, _fortuneWheelCoinFlyEffect, _roomDecoKeyFlyEffect,
      flyEffect_Festival_A, flyEffect_Festival_B, flyEffect_Zodiac_A, flyEffect_Zodiac_B;
  Ref<SceneObject> _mask;  // keeps touches away

  std::function<void()> OnPlayFinishAction;  // nothing flies any more

  void Play(const ParticleImageParameter& parameter);
  bool IsPlaying() const { return !_playList.empty(); }
  void OnInit(const std::string& name) override;
  COMPONENT(UIPanel, _currencyFlyEffect, _diamondFlyEffect, _contestFlyEffect, _energyFlyEffect, _spFlyEffect,
            _boosterFlyEffect, _fwbuttonFlyEffect, _mazecoinFlyEffect, _skipAdsTicketFlyEffect,
            _hiddenBrushFlyEffect, _sortingPieceFlyEffect, _fortuneWheelCoinFlyEffect, _roomDecoKeyFlyEffect,
            flyEffect_Festival_A, flyEffect_Festival_B, flyEffect_Zodiac_A, flyEffect_Zodiac_B, _mask)

 protected:
  bool OnBackButtonPress() override { return false; }  // it only lies over the home screen
  void OnDestroyed() override;

 private:
  const Emitter* TemplateOf(const GameReward& reward) const;
  Ref<IBarItemBase> AimAt(const ParticleImageParameter& parameter, ParticleEmitter& emitter) const;
  void InitBooster();
  Task<> LoadBoosterImage(Emitter emitter, AssetLoadHandle<Sprite> load);
  void AddPlayObject(const Ref<ParticleImagePlay>& play);
  void OnLastParticleFinish(ParticleImagePlay& play);
  void CheckFinish();

  std::vector<Ref<ParticleImagePlay>> _playList;
  Dict<std::string, Emitter> m_BoosterDict;
  std::vector<AssetLoadHandle<Sprite>> boosterIcons_;  // shown as long as the panel lives
};
