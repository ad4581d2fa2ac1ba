// FrameworkModule: a part of the game that lives as long as the game runs, such as the wardrobe or the shop.
// GameEntry makes each one once, calls them in a fixed order and hands them out:
//
//   class MazeModule : public FrameworkModule { ... };
//   GAME_MODULE(MazeModule)   // in maze_module.cpp; defines GameEntry::GetModule<MazeModule>()
#pragma once
#include "engine/base/ref.h"

class FrameworkModule : public Object {
 public:
  virtual bool IsBuildIn() const { return false; }  // those of the framework come before those of the game
  virtual int Priority() const { return 90; }       // lower ones come first

  virtual void InitModule() = 0;
  virtual void LaterInit() {}  // every module has had its InitModule
  virtual void Update(float elapseSeconds, float realElapseSeconds) {
    (void)elapseSeconds, (void)realElapseSeconds;
  }
  virtual void Shutdown() {}
  virtual void OnApplicationFocus(bool hasFocus) { (void)hasFocus; }
  virtual void OnApplicationPause(bool isPaused) { (void)isPaused; }
  virtual void OnApplicationQuit() {}
};

// For modules that must fetch something before any module can start. What fetches holds a StartDelay meanwhile, so that
// the start goes on however it ends:
//
//   Task<> GameSegmentModule::Request() {
//     const StartDelay delay(isFetching_);
class IPreInitFrameworkModule {
 public:
  virtual ~IPreInitFrameworkModule() = default;
  virtual bool IsPreInitialized() const = 0;
  virtual void PreInit() = 0;  // may finish later
};

class StartDelay {
 public:
  explicit StartDelay(bool& isFetching) : isFetching_(isFetching) { isFetching = true; }
  StartDelay(const StartDelay&) = delete;
  ~StartDelay() { isFetching_ = false; }

 private:
  bool& isFetching_;
};
