/*
 * Leads the clips and markers of running cut-scenes through time. Each frame AdvanceAll calls
 * Advance, which moves the time, lets Move end, begin and step clips, and then passes markers.
 * Prepare gathers tracks, clips and markers once; later additions are not seen. Clips and markers
 * may call back into the scene, so SetTime and Stop count up jumps_, and Move, PassMarkers and
 * Advance give up when the count has changed under them.
 */
#include "engine/motion/cut_scene.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(CutSceneTrack)
REGISTER_TYPE(CutSceneClip)
REGISTER_TYPE(CutSceneMarker)
REGISTER_TYPE(CutScene)

static std::vector<CutScene*>& Running() {
  static std::vector<CutScene*> running;
  return running;
}

// ---- tracks and clips

SceneObject* CutSceneTrack::BoundObject() const {
  if (auto* component = dynamic_cast<Component*>(bound.Get())) return component->Owner();
  return dynamic_cast<SceneObject*>(bound.Get());
}

CutSceneClip* CutSceneTrack::Clip(std::string_view name) const {
  const auto found = std::ranges::find(clips_, name, [](CutSceneClip* clip) { return clip->Owner()->name; });
  return found == clips_.end() ? nullptr : *found;
}

void CutSceneClip::OnDestroyed() {
  // Cleared before the call, so a clip is let go of only once.
  if (std::exchange(isOn_, false)) OnRelease();
}

void CutSceneMarker::OnReached(CutScene& scene) {
  if (!call.empty()) CallOperation(*scene.Owner(), call, std::string_view(argument));
}

// Once, when it is needed first: its object may still be inactive then.
void CutScene::Prepare() {
  if (std::exchange(isPrepared_, true)) return;
  tracks_ = Owner()->GetAllInChildren<CutSceneTrack>(true);
  markers_ = Owner()->GetAllInChildren<CutSceneMarker>(true);
  std::ranges::stable_sort(markers_, {}, &CutSceneMarker::time);
  length_ = markers_.empty() ? 0 : markers_.back()->time;
  for (CutSceneTrack* track : tracks_) {
    // Track finds the first of a name, so Bind can't reach a second one.
    if (Track(track->Owner()->name) != track)
      LogError("{0}: two tracks are called {1}", Owner()->name, track->Owner()->name);
    track->clips_ = track->Owner()->GetAllInChildren<CutSceneClip>(true);
    std::ranges::stable_sort(track->clips_, {}, &CutSceneClip::start);
    for (const CutSceneClip* clip : track->clips_) length_ = std::max(length_, clip->start + clip->length);
  }
  // A length that is set wins even when it is shorter: time stops there, and what starts later is
  // not reached.
  if (length > 0) length_ = length;
  for (CutSceneTrack* track : tracks_) {
    // Goes backwards, so that a clip without a length ends where the next one starts. With starts
    // 0 and 1.1 in a scene of 3 seconds, the second ends at 3 and the first at 1.1.
    float next = length_;
    for (auto place = track->clips_.rbegin(); place != track->clips_.rend(); ++place) {
      CutSceneClip* clip = *place;
      clip->scene_ = this;
      clip->track_ = track;
      clip->end_ = clip->length > 0 ? clip->start + clip->length : next;
      next = clip->start;
    }
  }
}

CutSceneTrack* CutScene::Track(std::string_view name) const {
  const auto found =
      std::ranges::find(tracks_, name, [](CutSceneTrack* track) { return track->Owner()->name; });
  return found == tracks_.end() ? nullptr : *found;
}

bool CutScene::Bind(std::string_view name, Object* target) {
  Prepare();
  CutSceneTrack* track = Track(name);
  if (track) track->bound = target;
  return track != nullptr;
}

// ---- what code asks for

void CutScene::OnEnabled() { Running().push_back(this); }
void CutScene::OnDisabled() { std::erase(Running(), this); }

void CutScene::Play() {
  Prepare();
  // Set before SetTime is called, which would return early while the state is Waiting.
  const State before = std::exchange(state_, Playing);
  if (before == Playing) return;
  // Only a paused scene has clips to wake. Any other goes through SetTime, which readies the clips
  // and finds the next marker.
  if (before != Paused) return SetTime(before == Ended && time_ >= length_ ? 0 : time_);
  for (CutSceneTrack* track : tracks_)
    for (CutSceneClip* clip : track->clips_)
      if (clip->isOn_) clip->OnHold(false);
}

void CutScene::Pause() {
  if (state_ != Playing) return;
  state_ = Paused;
  for (CutSceneTrack* track : tracks_)
    for (CutSceneClip* clip : track->clips_)
      if (clip->isOn_) clip->OnHold(true);
}

void CutScene::Stop() {
  state_ = Waiting;
  time_ = 0;
  ++jumps_;
  for (CutSceneTrack* track : tracks_)
    for (CutSceneClip* clip : track->clips_)
      if (std::exchange(clip->isOn_, false)) clip->OnRelease();
}

void CutScene::SetTime(float seconds) {
  Prepare();
  time_ = std::clamp(seconds, 0.f, length_);
  ++jumps_;
  // The first marker at or after the new time: after a jump to 1.5, one at 1.5 is still to come,
  // one at 1.4 is left out.
  nextMarker_ =
      std::size_t(std::ranges::lower_bound(markers_, time_, {}, &CutSceneMarker::time) - markers_.begin());
  const bool wasHidden = !Owner()->IsActiveSelf();
  if (wasHidden) Owner()->SetActive(true);
  if (state_ == Ended) state_ = Paused;
  // An ended scene has just become Paused, so it plays on too. Play then only lifts the hold and
  // doesn't come back here.
  if (wasHidden && state_ == Paused) Play();
  if (state_ == Waiting) return;
  // Clips that are on are left out: a jump within a clip only steps it.
  for (CutSceneTrack* track : tracks_)
    for (CutSceneClip* clip : track->clips_)
      if (!clip->isOn_ && (clip->bound_ = track->BoundObject())) clip->OnReady();
  Move();
}

// ---- time

bool CutScene::Covers(const CutSceneClip& clip) const {
  // A clip's end belongs to the next one, except at the end of the scene. In a scene of 3 seconds,
  // a clip from 1.1 to 3 still counts at 3, which holds its last pose.
  return time_ >= clip.start && (time_ < clip.end_ || (time_ >= length_ && clip.end_ >= length_));
}

void CutScene::Move() {
  const int jumps = jumps_;
  // Those that end go first: what they held is free for those that begin.
  for (CutSceneTrack* track : tracks_)
    for (CutSceneClip* clip : track->clips_)
      if (clip->isOn_ && !Covers(*clip)) {
        clip->isOn_ = false;
        clip->OnEnd();
      }
  // The bound object is looked up anew until the clip is on, so one that is bound late still
  // begins, partway through.
  for (CutSceneTrack* track : tracks_)
    for (CutSceneClip* clip : track->clips_)
      if (!clip->isOn_ && Covers(*clip) && (clip->bound_ = track->BoundObject())) {
        clip->isOn_ = true;
        clip->OnBegin();
        // The jump has already run a Move of its own; going on would step clips twice.
        if (jumps != jumps_) return;
      }
  for (CutSceneTrack* track : tracks_)
    for (CutSceneClip* clip : track->clips_)
      if (clip->bound_ && clip->isOn_) clip->OnStep(time_ - clip->start);
}

void CutScene::PassMarkers() {
  const int jumps = jumps_;
  const Ref<CutScene> self = this;
  while (nextMarker_ < markers_.size() && markers_[nextMarker_]->time <= time_) {
    // Counted on before the call, so that a marker is not reached again from within its own
    // operation.
    const Ref<CutSceneMarker> marker = markers_[nextMarker_++];
    marker->OnReached(*this);
    // The marker may have destroyed the scene, so `self` is tested before any member is read.
    if (!self || IsDying() || jumps != jumps_) return;
  }
}

void CutScene::Advance(float seconds) {
  if (state_ != Playing) return;
  const int jumps = jumps_;
  const Ref<CutScene> self = this;
  time_ = std::min(length_, time_ + seconds * speed);
  Move();
  if (jumps == jumps_) PassMarkers();
  if (!self || IsDying() || jumps != jumps_ || state_ != Playing || time_ < length_) return;
  // Set before the event, so that a listener can call Play and start from 0; while still Playing,
  // that call would do nothing.
  state_ = Ended;
  onEnded();
}

void CutScene::AdvanceAll() {
  // A copy, because scenes that are switched on or off during the step change the list.
  const std::vector<Ref<CutScene>> all(Running().begin(), Running().end());
  for (const Ref<CutScene>& scene : all)
    if (scene && scene->IsRunning() && !scene->IsDying())
      Guarded("cut-scene", [&] { scene->Advance(FrameClock::Current().delta); });
}
