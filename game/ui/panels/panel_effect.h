// How a panel comes and goes: a component beside it, or one on a button of any view that should do the same.
// Each call ends with its callback, unless the object goes first or the next call overtakes it.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/basics/reference_pool.h"

class Animator;
class UIPanel;

class IPanelEffect : public Component, public IReference {
 public:
  // What the home scene does while the panel is up.
  bool hideEnv = false, hideRole = false, hideRoleIcon = false, setCurrencyTopLayer = false;
  // Currencies whose counters come into the bar at the top, above this panel: counters='["MazeCoin"]'. With
  // setCurrencyTopLayer those that show already come up, too.
  std::vector<std::string> counters;
  bool LiftsCounters() const { return setCurrencyTopLayer || !counters.empty(); }

  virtual void Init(UIPanel* panel);
  virtual void PlayShow(std::function<void()> onPlayShowEnd) = 0;
  virtual void PlayHide(std::function<void()> onPlayHideEnd) = 0;
  COMPONENT(Component, hideEnv, hideRole, hideRoleIcon, setCurrencyTopLayer, counters)

 protected:
  Ref<UIPanel> _panel;
};

class EmptyPanelEffect : public IPanelEffect {
 public:
  void PlayShow(std::function<void()> onPlayShowEnd) override;
  void PlayHide(std::function<void()> onPlayHideEnd) override;
  void Clear() override {}
  COMPONENT(IPanelEffect)
};

// Grows out of nothing and shrinks back.
class ScalePanelEffect : public IPanelEffect {
 public:
  Ref<SceneObject> _mScaleRoot;  // its own object when there is none
  float _mScaleTime = 0.6f;

  void Init(UIPanel* panel) override;
  void PlayShow(std::function<void()> onPlayShowEnd) override;
  void PlayHide(std::function<void()> onPlayHideEnd) override;
  void Clear() override {}
  COMPONENT(IPanelEffect, _mScaleRoot, _mScaleTime)

 private:
  SceneObject* ScaleRoot() const;
};

// Plays the states "open" and "close" of an animator; a state lasts as long as the clip of the same name.
class AnimatorPanelEffect : public IPanelEffect {
 public:
  Ref<Animator> _animator;
  std::string OPEN_ANIM = "open", CLOSE_ANIM = "close";

  void Init(UIPanel* panel) override;
  void PlayShow(std::function<void()> onPlayShowEnd) override;
  void PlayHide(std::function<void()> onPlayHideEnd) override;
  void Clear() override { _animator = nullptr; }
  COMPONENT(IPanelEffect, _animator, OPEN_ANIM, CLOSE_ANIM)

 private:
  void Play(const std::string& state, std::function<void()> onEnd);
};
