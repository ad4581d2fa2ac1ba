// HomeCatPlayer: the cat that visits the player's room. It comes in, sits down beside her, and leaves again; it thanks
// for a video before it goes.
#pragma once
#include <map>

#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/assets/module/asset_manager.h"

class PetFigure;
struct BoneClips;
struct BoneClip;

// How it comes, what it does, and how it thanks.
ENUM(CatMoveType, int, None = 0, Normal = 1, Ball = 2, Butterfly = 3, Mouse = 4, Grace = 5)
ENUM(HomeCatMoveStatus, int, None = 0, MoveIn = 1, CenterStandby = 2, CenterPose = 3, MoveOut = 4)

class HomeCatPlayer : public Component {
 public:
  Ref<PetFigure> cat, ball, butterfly, mouse;

  // The one of this scene. Null when it can't be loaded: then the log says what is missing.
  static Task<Ref<HomeCatPlayer>> Find();
  static constexpr CatMoveType MoveTypes[] = {CatMoveType::Normal, CatMoveType::Butterfly, CatMoveType::Mouse,
                                              CatMoveType::Ball, CatMoveType::Grace};
  static CatMoveType NextMoveType();  // never the same twice in a row, unless a test wants it so

  // Ends when it is out of sight again: false when it was hidden before. `seconds` is how long it sits there.
  Task<bool> Visit(CatMoveType type, float seconds);
  void Hide() { End(false); }  // at once
  void SetPause(bool isPaused);
  void SetRVWatched() { owesThanks_ = true; }
  bool OwesThanks() const;  // until it has shown them, or is gone

  HomeCatMoveStatus MoveStatus() const { return status_; }
  bool RVActiveEnable() const;                     // it is where one can take what it brings
  Vector3 UIFollowPoint() const { return ears_; }  // over them, without its small movements
  COMPONENT(Component, cat, ball, butterfly, mouse)

 protected:
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  Task<bool> Load();
  PetFigure* Prop() const;  // null when it comes without
  void ChooseSeat();
  void Enter(HomeCatMoveStatus status);
  void Start(std::string_view part, bool hasProp);
  float StartOutOfSight(const BoneClip& clip, const BoneClip* prop) const;
  void Follow(float seconds);
  bool IsInSight(Vector3 place) const;  // of something as large as a cat
  void End(bool hasLeft);

  AssetLoadHandle<BoneClips> clips_;
  CatMoveType type_ = CatMoveType::Normal;
  HomeCatMoveStatus status_ = HomeCatMoveStatus::None;
  float stay_ = 0, left_ = 0;  // how long it sits there, and how much of that is left
  Vector3 ears_;
  bool isPaused_ = false, owesThanks_ = false, hasThanked_ = false;
  TaskSource<bool> end_;
};
