/*
 * Plays the states of a controller on an object and its bones. Each layer keeps a list of what it
 * plays: the last entry is the current state, the ones before it are still fading out. AdvanceAll
 * drives each running animator through Advance, which steps the layers, moves the object by its
 * root motion, writes the pose and only then calls the events that came due. Begin and End are
 * where states enter and leave a layer, and they hold and drop the mixer's slots in step with
 * that. Played entries point into the controller's states, so the controller must outlive them.
 */
#include "engine/motion/animator.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/pose_solver.h"
#include "engine/scene/operation.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"

REGISTER_TYPE(Animator)
OPERATIONS(Animator, PlayState)

static std::vector<Animator*>& Running() {
  static std::vector<Animator*> running;
  return running;
}

// Only looks: without an adopted controller it loads by path but doesn't keep the result, so
// lengths and layers can be asked for before anything plays.
AnimatorController* Animator::Controller() const {
  return loaded_ ? loaded_.Get() : AnimatorController::Load(controller);
}

// The parameters are copied only when the controller is first adopted, so later calls don't wipe
// what Set has changed.
bool Animator::IsLoaded() {
  if (!loaded_ && (loaded_ = Controller())) parameters_ = loaded_->parameters;
  return bool(loaded_);
}

void Animator::SetController(Ref<AnimatorController> newController) {
  // Everything playing must end before loaded_ is replaced, as it points to states of the old
  // controller. Clearing the layers also forgets the weights set by SetLayerWeight.
  for (PlayedLayer& layer : layers_) End(layer, layer.playing.size());
  layers_.clear();
  loaded_ = std::move(newController);
  if (loaded_) parameters_ = loaded_->parameters;
  if (loaded_ && IsRunning()) BeginDefaults();
}

void Animator::BeginDefaults() {
  // Starting afresh also puts the parameters back to the values of the controller.
  parameters_ = loaded_->parameters;
  const Ref<AnimatorController> holdsTheStates = loaded_;
  for (std::size_t layer = 0; layer < holdsTheStates->layers.size(); ++layer) {
    // A layer that already plays something is left alone; a layer without states stays empty.
    const auto first = std::ranges::find(holdsTheStates->states, int(layer), &AnimationState::layer);
    if (first != holdsTheStates->states.end() && !Top(int(layer))) Begin(*first, 0, 0);
  }
}

void Animator::OnEnabled() {
  Running().push_back(this);
  // If layer 0 still has its state from before, it goes on from there instead of starting over.
  if (IsLoaded() && !Top(0)) BeginDefaults();
}

void Animator::OnDisabled() {
  std::erase(Running(), this);
  // Played states stay if only this component was switched off, or if keepsState asks for it.
  // Otherwise they end, though the layers remain and keep their weights.
  if (Owner()->IsActive() || keepsState) return;
  for (PlayedLayer& layer : layers_) End(layer, layer.playing.size());
}

// ---- states

float Animator::LengthOf(const AnimationClip* clip) const {
  // A clip made of text lasts as long as the solver says, and 0 seconds when there is no solver.
  if (!clip) return 0;
  return clip->text.empty() ? clip->length : solver_ ? solver_->Length(clip->text) : 0;
}

// Removes the oldest `count` entries. Their slots must be dropped first, because erasing destroys
// the lists that name them.
void Animator::End(PlayedLayer& layer, std::size_t count) {
  for (std::size_t i = 0; i < count; ++i) mixer_.Drop(layer.playing[i].slots);
  layer.playing.erase(layer.playing.begin(), layer.playing.begin() + std::ptrdiff_t(count));
}

// Needs a loaded controller, and `state` must lie in it, since its address is kept.
void Animator::Begin(const AnimationState& state, float fade, float share) {
  // Fills up every layer below as well: a state on layer 2 of a fresh animator creates layers 0, 1
  // and 2, each with its weight from the controller.
  while (layers_.size() <= std::size_t(state.layer))
    layers_.push_back({{}, loaded_->layers[layers_.size()].weight});
  if (!solver_) solver_ = Owner()->Get<PoseSolver>();
  if (!rig_) rig_ = Owner()->GetInChildren<Rig>();
  std::vector<Playing>& playing = layers_[std::size_t(state.layer)].playing;
  // This points into the controller and not into `playing`, so it survives the changes to the list
  // below.
  const AnimationState* last = playing.empty() ? nullptr : playing.back().state;

  Playing next{{loaded_->ClipOf(state), mixer_, *Owner()}, &state};
  // `share` is a part of the length: 0.5 of a clip of 2 seconds starts it at 1. `before` starts
  // equal, so that Travel sees no leap.
  next.time = next.before = share * LengthOf(next.clip.Get());
  next.fade = fade;
  mixer_.Hold(next.slots);
  if (next.IsSolved() && solver_) {
    const bool isShown = last && playing.back().IsSolved();
    solver_->Begin(next.clip->text, isShown ? fade : 0, next.time);
    if (isShown) {  // the solver fades from text to text
      // The new entry takes over the fade of the one it replaces, so a fade from an ordinary clip
      // into text goes on undisturbed when the text changes.
      next.fade = playing.back().fade;
      next.faded = playing.back().faded;
      mixer_.Drop(playing.back().slots);
      playing.pop_back();
    }
  }
  playing.push_back(std::move(next));
  if (playing.back().Share() >= 1) End(layers_[std::size_t(state.layer)], playing.size() - 1);
  // Comes last, because a listener may begin another state or change the controller. The name is
  // copied so that it stays whole even then. A state that is begun anew is reported as left too.
  if (last) onLeft(std::string(last->name));
}

// Without a layer, a state of this name begins on each layer that has one. Clips laid on by Show
// are hidden and pace returns to 1, even if the name turns out to be unknown.
bool Animator::CrossFade(std::string_view name, float seconds, int layer, float share) {
  pace = 1;
  for (const Laid& one : laid_)
    if (one.handle && !one.adds) one.handle->isShown = false;
  if (!IsLoaded()) return false;
  const Ref<AnimatorController> holdsTheStates = loaded_;
  bool isKnown = false;
  for (const AnimationState& state : holdsTheStates->states) {
    if (state.name != name || (layer >= 0 && state.layer != layer)) continue;
    isKnown = true;
    // Begin calls onLeft, which may have changed the controller; the remaining states are then no
    // longer its own and must not begin.
    if (loaded_ == holdsTheStates) Begin(state, seconds, share);
  }
  return isKnown;
}

// Null for a layer that isn't there or plays nothing. The pointer holds only until the layer
// begins or ends something.
const Animator::Playing* Animator::Top(int layer) const {
  const bool isThere = layer >= 0 && std::size_t(layer) < layers_.size();
  return isThere && !layers_[std::size_t(layer)].playing.empty() ? &layers_[std::size_t(layer)].playing.back()
                                                                 : nullptr;
}

bool Animator::IsCurrent(std::string_view state) const {
  return std::ranges::any_of(layers_, [&](const PlayedLayer& layer) {
    return !layer.playing.empty() && layer.playing.back().state->name == state;
  });
}

bool Animator::IsPlaying(std::string_view name) const {
  return std::ranges::any_of(layers_, [&](const PlayedLayer& layer) {
    if (layer.playing.empty() || layer.playing.back().state->name != name) return false;
    const Playing& now = layer.playing.back();
    // A looping state counts as playing for as long as it is current, another one only until its
    // clip runs out.
    return now.state->loops || now.time < LengthOf(now.clip.Get());
  });
}

// False for an empty layer and for a looping state, so a transition without conditions never
// leaves a loop.
bool Animator::HasEnded(int layer) const {
  const Playing* now = Top(layer);
  return now && !now->state->loops && now->time >= LengthOf(now->clip.Get());
}

const std::string& Animator::Current(int layer) const {
  // The function returns a reference, so the empty answer needs a string that outlasts the call.
  static const std::string none;
  const Playing* now = Top(layer);
  return now ? now->state->name : none;
}

float Animator::Played(int layer) const {
  const Playing* now = Top(layer);
  return now ? now->time : 0;
}

float Animator::StateLength(std::string_view name) const {
  const AnimatorController* from = Controller();
  const AnimationState* state = from ? from->FindState(name) : nullptr;
  // Counts the clip that currently stands in for the state's own, while ClipLength below takes the
  // clip of that very name. Neither takes speed into account.
  return state ? LengthOf(from->ClipOf(*state)) : 0;
}

float Animator::ClipLength(std::string_view clip) const {
  const AnimatorController* from = Controller();
  return from ? LengthOf(from->FindClip(clip)) : 0;
}

// ---- layers, parameters, transitions

int Animator::Layer(std::string_view name) const {
  const AnimatorController* from = Controller();
  return from ? from->FindLayer(name) : -1;
}

// Has no effect before the layer has begun its first state; Begin then gives it the weight of the
// controller.
void Animator::SetLayerWeight(int layer, float weight) {
  if (layer >= 0 && std::size_t(layer) < layers_.size()) layers_[std::size_t(layer)].weight = weight;
}

float Animator::LayerWeight(int layer) const {
  return layer >= 0 && std::size_t(layer) < layers_.size() ? layers_[std::size_t(layer)].weight : 0;
}

void Animator::Set(std::string_view parameter, float value) {
  // A name the controller doesn't know is ignored, and Value reads it as 0.
  if (AnimationParameter* known = parameters_.Find(std::string(parameter))) known->value = value;
}

float Animator::Value(std::string_view parameter) const {
  const AnimationParameter* known = parameters_.Find(std::string(parameter));
  return known ? known->value : 0;
}

// Takes the first transition that holds and no more than one in a step, so the order in the file
// decides between several.
void Animator::Pass(std::size_t layer) {
  const Playing* playing = Top(int(layer));
  if (!loaded_ || !playing) return;
  const AnimationState& now = *playing->state;
  const bool hasEnded = HasEnded(int(layer));
  const auto holds = [this](const AnimationCondition& condition) {
    const float value = Value(condition.parameter);
    return condition.comparison == '>'   ? value > condition.value
           : condition.comparison == '<' ? value < condition.value
           : condition.comparison == '=' ? value == condition.value
                                         : value != condition.value;
  };
  for (const AnimationTransition& transition : loaded_->transitions) {
    const AnimationState* to = loaded_->FindState(transition.to);
    // A transition from any state must not lead to the state that already plays, or it would begin
    // again at each step while its conditions hold.
    const bool isOnItsWay = transition.from.empty() ? now.name != transition.to : now.name == transition.from;
    if (!isOnItsWay || std::size_t(to->layer) != layer) continue;
    // Without conditions it waits for the end of the state; with them it may leave at once.
    if (transition.when.empty() ? !hasEnded : !std::ranges::all_of(transition.when, holds)) continue;
    // Triggers go back to 0 before Begin, so that a listener to onLeft can set them anew. A layer
    // stepped later in the same frame already finds them at 0.
    for (const AnimationCondition& condition : transition.when)
      if (AnimationParameter* used = parameters_.Find(condition.parameter); used->isTrigger) used->value = 0;
    return Begin(*to, transition.fade, 0);
  }
}

// ---- time

void Animator::FollowOverride(Playing& playing) {
  const Ref<AnimationClip> inUse = loaded_->ClipOf(*playing.state);
  if (inUse == playing.clip) return;
  const float before = LengthOf(playing.clip.Get());
  PlayedClip other(inUse, mixer_, *Owner());
  // The new slots are held before the old ones are dropped, so a slot that both clips use is not
  // without a holder in between.
  mixer_.Hold(other.slots);
  mixer_.Drop(playing.slots);
  // Replaces only the clip part of the entry; its state, time and fade go on.
  static_cast<PlayedClip&>(playing) = std::move(other);
  // Keeps the same relative place: 1 second into a clip of 2 becomes 1.5 in a clip of 3. Setting
  // `before` along with it keeps the change from counting as travel.
  if (before > 0) playing.time *= LengthOf(inUse.Get()) / before;
  playing.before = playing.time;
  if (playing.IsSolved() && solver_) solver_->Begin(inUse->text, 0, playing.time);
}

static void CollectEvents(const AnimationClip& clip, float from, float to, bool withFirst,
                          std::vector<ClipEvent>& out) {
  // Takes events after `from` up to and including `to`, so one that lies just where two steps meet
  // is taken once. `withFirst` adds those at `from` itself.
  for (const ClipEvent& event : clip.events)
    if (event.time <= to && (event.time > from || (withFirst && event.time == from))) out.push_back(event);
}

void Animator::Step(std::size_t layer, float seconds, std::vector<ClipEvent>& due) {
  Pass(layer);
  std::vector<Playing>& playing = layers_[layer].playing;
  for (Playing& one : playing) {
    FollowOverride(one);
    // Fades run by the animator's time, not by the speed of the state.
    one.faded += seconds;
    const float length = LengthOf(one.clip.Get());
    const float from = one.before = one.time;
    one.time += seconds * one.state->speed;
    // A loop without length must not wrap, since fmod by 0 gives no number.
    const bool wraps = one.state->loops && length > 0 && one.time >= length;
    if (wraps) one.time = std::fmod(one.time, length);
    // Only the current state calls events; those fading out stay silent.
    if (&one != &playing.back() || !one.clip) continue;
    // With a loop of 2 seconds, a step of 0.3 from 1.9 ends at 0.2: first come the events after
    // 1.9 up to 2, then those from 0 up to 0.2. Events at 0 wait for a step in which time passes,
    // or a step of no length would call them once more.
    CollectEvents(*one.clip, from, wraps ? length : one.time, from == 0 && (wraps || seconds > 0), due);
    if (wraps) CollectEvents(*one.clip, 0, one.time, true, due);
  }
  // Once the current state has its full share, the ones beneath it no longer show and end.
  if (!playing.empty() && playing.back().Share() >= 1) End(layers_[layer], playing.size() - 1);
}

void Animator::Advance(float seconds) {
  const Ref<AnimatorController> holdsTheStates = loaded_;  // an event may change the controller
  std::vector<ClipEvent> due;
  seconds *= speed * pace;
  for (std::size_t i = 0; i < layers_.size(); ++i) Step(i, seconds, due);
  // The solver is moved on once for a layer whose current state is a text, before Travel and Pose
  // ask it for its way and its bones.
  for (const PlayedLayer& layer : layers_)
    for (const Playing& one : layer.playing)
      if (one.IsSolved() && &one == &layer.playing.back() && solver_)
        solver_->Advance(seconds * one.state->speed);
  const int root = RootSlot();
  Travel(root);
  Pose(root);
  // The events are copies and come after the pose is written, so whatever they change begins with
  // the next frame's pose.
  for (const ClipEvent& event : due)
    CallOperation(*Owner(), event.operation, std::string_view(event.argument));
}

void Animator::AdvanceAll() {
  // Works on a copy, because animators join and leave the list while others advance. One that has
  // stopped or is dying by its turn is skipped.
  const std::vector<Animator*> running = Running();
  std::vector<Ref<Animator>> all(running.begin(), running.end());
  for (const Ref<Animator>& animator : all) {
    if (!animator || !animator->IsRunning() || animator->IsDying()) continue;
    const FrameClock& clock = FrameClock::Current();
    Guarded("animator", [&] { animator->Advance(animator->realTime ? clock.realDelta : clock.delta); });
  }
}

// ---- the pose

Ref<LaidClip> Animator::Add(Ref<AnimationClip> clip, std::vector<std::string> bones) {
  laid_.push_back({new LaidClip, PlayedClip(std::move(clip), mixer_, *Owner(), bones), true});
  return laid_.back().handle;
}

Ref<LaidClip> Animator::Show(Ref<AnimationClip> clip) {
  laid_.push_back({new LaidClip, PlayedClip(std::move(clip), mixer_, *Owner()), false});
  // What is held here is dropped in Pose once the handle is gone. Clips from Add are not held, so
  // Pose must not drop those.
  mixer_.Hold(laid_.back().clip.slots);
  return laid_.back().handle;
}

int Animator::RootSlot() {
  if (!rootMotion || !rig_ || rig_->Bones().Count() == 0) return -1;
  // Root motion is read from the place of the rig's first bone; -1 stands for no root motion.
  return mixer_.SlotOf(*Owner(), rig_->Bones().Name(0), "place");
}

void Animator::Travel(int root) {
  if (root < 0 || layers_.empty()) return;
  Vector3 way;
  for (const Playing& one : layers_[0].playing) {
    Vector3 own;
    if (one.IsSolved()) {
      own = solver_ ? solver_->Way() : Vector3();
    } else if (one.clip) {
      own = one.PlaceOf(root, one.time) - one.PlaceOf(root, one.before);
      // Time ran backwards, so the loop wrapped and the way of one whole round is missing. For a
      // clip that goes 1 metre evenly in 2 seconds, a step from 1.9 to 0.1 gives 0.05 - 0.95 =
      // -0.9, and with the round 0.1.
      if (one.time < one.before) own = own + one.PlaceOf(root, one.clip->length) - one.PlaceOf(root, 0);
    }
    // Mixes in the same order and by the same shares as the pose, so feet and ground agree during
    // a fade.
    way = Lerp(way, own, one.Share());
  }
  // Height stays with the bone, and Pose accordingly takes only x and z away from it. The way is
  // in the object's own directions, hence the turn below.
  way.y = 0;
  Owner()->SetPosition(Owner()->Position() + Owner()->Rotation() * way);
}

void Animator::Pose(int root) {
  mixer_.Begin();
  std::vector<Vector4> values;
  // Lays only the change since the clip's first moment over the pose. Texts are left out, as they
  // have no first values to compare with here.
  const auto add = [&](const PlayedClip& clip, float time, float weight) {
    if (!clip.clip || clip.IsSolved()) return;
    clip.Sample(time, nullptr, values);
    for (std::size_t i = 0; i < values.size(); ++i)
      mixer_.Add(clip.slots[i], clip.first[i], values[i], weight);
  };
  const auto addsUp = [&](std::size_t layer) { return loaded_ && loaded_->layers[layer].adds; };
  for (std::size_t layer = 0; layer < layers_.size(); ++layer) {
    if (addsUp(layer)) continue;
    for (const Playing& one : layers_[layer].playing) {
      if (!one.clip) continue;
      one.Sample(one.time, solver_.Get(), values);
      for (std::size_t i = 0; i < values.size(); ++i) {
        // Travel has already moved the object by this way, so the bone keeps its starting x and z;
        // otherwise the figure would go twice as far. Travel looks only at layer 0, hence the same
        // limit here.
        if (root >= 0 && one.slots[i] == root && layer == 0 && !one.IsSolved()) {  // its object goes instead
          values[i].x = one.first[i].x;
          values[i].z = one.first[i].z;
        }
        mixer_.Mix(one.slots[i], values[i], one.Share());
      }
    }
    mixer_.EndLayer(layers_[layer].weight);
  }
  // Must run before the loops below, which use each handle without a check. The predicate is
  // called once for each element, so no slot is dropped twice.
  std::erase_if(laid_, [this](const Laid& one) {
    if (!one.handle && !one.adds) mixer_.Drop(one.clip.slots);
    return !one.handle;
  });
  for (const Laid& one : laid_) {
    if (one.adds || !one.handle->isShown || !one.clip.clip) continue;
    one.clip.Sample(one.handle->time, solver_.Get(), values);
    // Each shown clip acts as a layer of its own above the mixed ones, at full share and then
    // weighed by its handle.
    for (std::size_t i = 0; i < values.size(); ++i) mixer_.Mix(one.clip.slots[i], values[i], 1);
    mixer_.EndLayer(one.handle->weight);
  }
  // Adding layers wait until all mixing is done, or a later layer would cover what they added. A
  // state at share 0.5 on a layer of weight 0.5 adds a quarter of its change.
  for (std::size_t layer = 0; layer < layers_.size(); ++layer)
    if (addsUp(layer))
      for (const Playing& one : layers_[layer].playing)
        add(one, one.time, one.Share() * layers_[layer].weight);
  for (const Laid& one : laid_)
    if (one.adds) add(one.clip, one.handle->time, one.handle->weight);
  mixer_.Write(*Owner());
  // The rig is told only after the mixer has written, so that it works with the new bones.
  if (rig_) rig_->BonesMoved();
}
