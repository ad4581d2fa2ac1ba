// BuildInfoGUI: which build a tester plays, in small green letters over everything: version, commit, and when it was
// built. It shows while the build's debug switch is on; a pattern of taps hides it and brings it back.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Text;

struct BuildRecordInfo {  // written when the game is built
  std::string buildTime;  // universal: "03-14-2026 09:30"
  std::string commitId, buildId;
  RECORD(buildTime, commitId, buildId)

  static BuildRecordInfo Load();  // empty texts without a record
  static std::string LocalTime(const std::string& universal);
};

ENUM(ShowOptions, int, Version = 1, BuildTime = 2, CommitId = 4, BuildId = 8)  // flags

class BuildInfoGUI : public Component {
 public:
  Ref<Text> content;
  static std::string Describe(const BuildRecordInfo& info, int options);
  void SwitchDisplay();
  COMPONENT(Component, content)

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  BuildRecordInfo info_;
  int shownOptions_ = -1;
  bool isDisplaying_ = false;
};

// Raises onMatched when the screen is tapped at these places in this order, each soon after the one before.
class InputPointDetector : public Component {
 public:
  std::vector<std::string> pointSequence{"UpperCenter", "UpperCenter", "LowerCenter", "LowerCenter"};
  Vector2 detectTolerance{0.1f, 0.15f};  // around each place, in shares of the screen
  float detectTimeout = 2;               // seconds
  Event<> onMatched;

  void Tap(const std::string& place, double time);
  std::string PlaceOf(Vector2 point) const;  // in shares of the screen from the lower left; empty: none
  COMPONENT(Component, pointSequence, detectTolerance, detectTimeout, onMatched)

 protected:
  void OnUpdate() override;

 private:
  std::vector<std::string> taps_;  // that begin the sequence
  double lastMatch_ = 0;
};
