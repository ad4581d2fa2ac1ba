#include "engine/motion/animator.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

REGISTER_TYPE(Animator)
OPERATIONS(Animator, PlayState)

static std::vector<Animator*>& Running() {
  static std::vector<Animator*> running;
  return running;
}

AnimatorController* Animator::Controller() const {
  return loaded_ ? loaded_.Get() : AnimatorController::Load(controller);
}

void Animator::SetController(Ref<AnimatorController> newController) {
  loaded_ = std::move(newController);
  layers_.clear();
  if (IsRunning()) BeginDefaults();
}

void Animator::BeginDefaults() {
  if (!loaded_) return;
  parameters_ = loaded_->parameters;
  for (const AnimationState& state : loaded_->states)
    if (static_cast<std::size_t>(state.layer) >= layers_.size()) Begin(state, 0);
}

void Animator::OnEnabled() {
  Running().push_back(this);
  loaded_ = Controller();
  if (layers_.empty()) BeginDefaults();
}

void Animator::OnDisabled() {
  std::erase(Running(), this);
  if (!Owner()->IsActive()) layers_.clear();
}

void Animator::Begin(const AnimationState& state, float time) {
  if (layers_.size() <= static_cast<std::size_t>(state.layer)) layers_.resize(state.layer + 1);
  Playing& playing = layers_[state.layer];
  playing = {&state, time, {}};
  if (state.clip)
    for (const AnimationTrack& track : state.clip->tracks) playing.targets.push_back(Find(track));
}

void Animator::Play(std::string_view state) { Play(state, -1, 0); }

void Animator::Play(std::string_view name, int layer, float normalizedTime) {
  if (!loaded_) loaded_ = Controller();
  if (!loaded_) return;
  for (const AnimationState& state : loaded_->states)
    if (state.name == name && (layer < 0 || state.layer == layer))
      Begin(state, state.clip ? normalizedTime * state.clip->length : 0);
}

float Animator::ClipLength(std::string_view clip) const {
  const AnimatorController* from = Controller();
  const AnimationClip* found = from ? from->FindClip(clip) : nullptr;
  return found ? found->length : 0;
}

bool Animator::IsPlaying(std::string_view name) const {
  return std::ranges::any_of(layers_, [&](const Playing& playing) {
    return playing.state && playing.state->name == name &&
           (playing.state->loops || (playing.state->clip && playing.time < playing.state->clip->length));
  });
}

void Animator::Advance(float seconds) {
  const Ref<AnimatorController> holdsTheStates = loaded_;  // an event may change the controller
  for (std::size_t i = 0; i < layers_.size(); ++i) {
    Pass(i);
    const AnimationState* state = layers_[i].state;
    if (!state || !state->clip) continue;
    const Ref<AnimationClip> clip = state->clip;
    const float from = layers_[i].time;
    float to = from + seconds * speed * state->speed;
    const bool wraps = state->loops && clip->length > 0 && to >= clip->length;
    if (wraps) to = std::fmod(to, clip->length);
    layers_[i].time = to;
    Pose(i);
    // Events may begin another state, so the layer is not used after them.
    const Playing now{state, to, {}};
    if (wraps) {
      RaiseEvents(now, from, clip->length, from == 0);
      RaiseEvents(now, 0, to, true);
    } else {
      RaiseEvents(now, from, to, from == 0 && seconds > 0);
    }
  }
}

void Animator::Set(std::string_view parameter, float value) {
  if (AnimationParameter* known = parameters_.Find(std::string(parameter))) known->value = value;
}

float Animator::Value(std::string_view parameter) const {
  const AnimationParameter* known = parameters_.Find(std::string(parameter));
  return known ? known->value : 0;
}

void Animator::Pass(std::size_t layer) {
  if (!loaded_ || !layers_[layer].state) return;
  const AnimationState& now = *layers_[layer].state;
  const bool hasEnded = !now.loops && (!now.clip || layers_[layer].time >= now.clip->length);
  const auto holds = [this](const AnimationCondition& condition) {
    const float value = Value(condition.parameter);
    return condition.comparison == '>'   ? value > condition.value
           : condition.comparison == '<' ? value < condition.value
           : condition.comparison == '=' ? value == condition.value
                                         : value != condition.value;
  };
  for (const AnimationTransition& transition : loaded_->transitions) {
    const auto to = std::ranges::find(loaded_->states, transition.to, &AnimationState::name);
    const bool isOnItsWay = transition.from.empty() ? now.name != transition.to : now.name == transition.from;
    if (!isOnItsWay || std::size_t(to->layer) != layer) continue;
    if (transition.when.empty() ? !hasEnded : !std::ranges::all_of(transition.when, holds)) continue;
    for (const AnimationCondition& condition : transition.when)
      if (AnimationParameter* used = parameters_.Find(condition.parameter); used->isTrigger) used->value = 0;
    return Begin(*to, 0);
  }
}

void Animator::RaiseEvents(const Playing& playing, float from, float to, bool withFirst) {
  const std::vector<ClipEvent> events = playing.state->clip->events;
  for (const ClipEvent& event : events)
    if (event.time <= to && (event.time > from || (withFirst && event.time == from)))
      CallOperation(*Owner(), event.operation, std::string_view(event.argument));
}

void Animator::Pose(std::size_t layer) {
  const AnimationState* const state = layers_[layer].state;
  const std::vector<AnimationTrack>& tracks = state->clip->tracks;
  for (std::size_t i = 0; i < tracks.size(); ++i) {
    // A track has switched the object off.
    if (layer >= layers_.size() || layers_[layer].state != state) return;
    Playing& playing = layers_[layer];
    Target& target = playing.targets[i];
    if (!target.object) target = Find(tracks[i]);  // it may have come later
    if (target.object && !target.object->IsDying())
      Write(target, tracks[i].field, tracks[i].curve.At(playing.time));
  }
}

Animator::Target Animator::Find(const AnimationTrack& track) const {
  Target target;
  target.object = track.of.empty()                      ? Owner()
                  : track.of.find('/') == track.of.npos ? Owner()->Find(track.of)
                                                        : Owner()->FindPath(track.of);
  const std::size_t point = track.field.find('.');
  if (!target.object || point == track.field.npos) return target;
  const TypeInfo* type = TypeInfo::Find(std::string_view(track.field).substr(0, point));
  target.component = type ? target.object->Get(*type) : nullptr;
  std::string_view name = std::string_view(track.field).substr(point + 1);
  if (const std::size_t second = name.find('.'); second != name.npos) {
    target.part = static_cast<int>(std::string_view("rgba").find(name.substr(second + 1)));
    name = name.substr(0, second);
  }
  const TypeInfo::Field* field = target.component ? target.component->Type().FindField(name) : nullptr;
  if (!field) {
    LogWarning("{0}: an animation finds no {1}", target.object->Path(), track.field);
    return target;
  }
  target.type = &field->type();
  target.offset = field->offset;
  return target;
}

void Animator::Write(const Target& target, const std::string& field, float value) {
  SceneObject& object = *target.object;
  if (target.component) {
    if (!target.type) return;
    char* place = reinterpret_cast<char*>(target.component.Get()) + target.offset;
    if (target.part >= 0)
      reinterpret_cast<float*>(place)[target.part] = value;
    else if (target.type->kind == TypeInfo::Float && target.type->size == sizeof(float))
      *reinterpret_cast<float*>(place) = value;
    else if (target.type->kind == TypeInfo::Bool)
      *reinterpret_cast<bool*>(place) = value >= 0.5f;
    return;
  }
  Vector3 position = object.LocalPosition(), scale = object.LocalScale();
  if (object.Rect()) position = object.Rect()->anchoredPosition;
  const auto move = [&] {
    if (object.Rect())
      object.Rect()->anchoredPosition = position;
    else
      object.SetLocalPosition(position);
  };
  const auto turn = [&](float Vector3::* axis) {
    Vector3 angles = object.LocalRotation().EulerAngles();
    angles.*axis = value;
    object.SetLocalRotation(Quaternion::Euler(angles));
  };
  if (field == "x")
    position.x = value, move();
  else if (field == "y")
    position.y = value, move();
  else if (field == "z")
    position.z = value, move();
  else if (field == "rotation")
    turn(&Vector3::z);
  else if (field == "rotationX")
    turn(&Vector3::x);
  else if (field == "rotationY")
    turn(&Vector3::y);
  else if (field == "scale")
    object.SetLocalScale({value, value, value});
  else if (field == "scaleX")
    object.SetLocalScale({value, scale.y, scale.z});
  else if (field == "scaleY")
    object.SetLocalScale({scale.x, value, scale.z});
  else if (field == "width" && object.Rect())
    object.Rect()->SetWidth(value);
  else if (field == "height" && object.Rect())
    object.Rect()->SetHeight(value);
  else if (field == "active")
    object.SetActive(value >= 0.5f);
  else if (field == "alpha")
    if (float* alpha = FindAlpha(object)) *alpha = value;
}

void Animator::AdvanceAll() {
  const std::vector<Animator*> running = Running();
  std::vector<Ref<Animator>> all(running.begin(), running.end());
  for (const Ref<Animator>& animator : all) {
    if (!animator || !animator->IsRunning() || animator->IsDying()) continue;
    const FrameClock& clock = FrameClock::Current();
    Guarded("animator", [&] { animator->Advance(animator->realTime ? clock.realDelta : clock.delta); });
  }
}
