#include "game/debug/build_info.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/scene/operation.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/app_version.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/services/external/external_settings.h"

REGISTER_TYPE(BuildRecordInfo)
REGISTER_TYPE(BuildInfoGUI)
REGISTER_TYPE(InputPointDetector)
OPERATIONS(BuildInfoGUI, SwitchDisplay)

BuildRecordInfo BuildRecordInfo::Load() {
  BuildRecordInfo info;
  std::string text;
  if (Files::Read(GameFolders().readOnly + "/vello_build_record_info.json", text))
    Guarded("the record of this build", [&] { ReadJson(text, info); });
  return info;
}

std::string BuildRecordInfo::LocalTime(const std::string& universal) {
  int month, day, year, hour, minute;
  const bool isTime =
      std::sscanf(universal.c_str(), "%2d-%2d-%4d %2d:%2d", &month, &day, &year, &hour, &minute) == 5;
  if (!isTime || !DateTime::IsValid(year, month, day)) return universal;
  const DateTime local = DateTime(year, month, day, hour, minute).ToLocal();
  return Format("{0:00}-{1:00}-{2} {3:00}:{4:00}", local.Month(), local.Day(), local.Year(), local.Hour(),
                local.Minute());
}

std::string BuildInfoGUI::Describe(const BuildRecordInfo& info, int options) {
  std::string text;
  const auto add = [&](ShowOptions option, std::string_view format, const std::string& value) {
    if ((options & int(option)) && !value.empty()) text += Format(format, value);
  };
  add(ShowOptions::Version, "v{0} ", appVersion);
  add(ShowOptions::BuildId, "b{0} ", info.buildId);
  add(ShowOptions::CommitId, "[{0}]", info.commitId);
  add(ShowOptions::BuildTime, "\n{0}", BuildRecordInfo::LocalTime(info.buildTime));
  return text;
}

void BuildInfoGUI::OnStart() {
  Owner()->Root()->SurviveSceneChanges();
  info_ = BuildRecordInfo::Load();
  isDisplaying_ = DebugSettings::Instance().isEnabled;
  content->Owner()->SetActive(isDisplaying_);
}

void BuildInfoGUI::OnUpdate() {
  const int options = ExternalSettings::Get().showOptions;
  if (std::exchange(shownOptions_, options) != options) content->SetText(Describe(info_, options));
}

void BuildInfoGUI::SwitchDisplay() {
  isDisplaying_ = !isDisplaying_;
  content->Owner()->SetActive(isDisplaying_);
}

std::string InputPointDetector::PlaceOf(Vector2 point) const {
  const auto near = [](float at, std::initializer_list<std::pair<float, const char*>> places,
                       float tolerance) {
    for (const auto& [place, name] : places)
      if (std::abs(at - place) <= tolerance) return name;
    return "";
  };
  return std::string(near(point.y, {{1, "Upper"}, {0.5f, "Middle"}, {0, "Lower"}}, detectTolerance.y)) +
         near(point.x, {{0, "Left"}, {0.5f, "Center"}, {1, "Right"}}, detectTolerance.x);
}

void InputPointDetector::OnUpdate() {
  if (!Input::PointerWentDown()) return;
  const Vector2 point = Input::PointerPosition(), screen = Screen::Size();
  Tap(PlaceOf({point.x / screen.x, point.y / screen.y}), FrameClock::Current().time);
}

void InputPointDetector::Tap(const std::string& place, double time) {
  if (time - lastMatch_ > detectTimeout) taps_.clear();
  taps_.push_back(place);
  // A wrong tap may still belong to a sequence that began later.
  while (!taps_.empty() && !std::equal(taps_.begin(), taps_.end(), pointSequence.begin()))
    taps_.erase(taps_.begin());
  if (taps_.empty()) return;
  lastMatch_ = time;
  if (taps_.size() < pointSequence.size()) return;
  taps_.clear();
  onMatched();
}

static Ref<DebugLayerToggleData> Option(const char* label, ShowOptions option) {
  return MakeRef<DebugLayerToggleData>(
      label, [option] { return (ExternalSettings::Get().showOptions & int(option)) != 0; },
      [option](bool isOn) {
        ExternalSettings* settings = ExternalSettings::SettingsInstance();
        if (settings)
          settings->showOptions = (settings->showOptions & ~int(option)) | (isOn ? int(option) : 0);
      });
}

START_UP_STEP("VersionInfoModule.AddDebug", [] {
  DebugLayer::Config()
      .AddDefaultPrefabs("Build Info")
      ->AddToggle(
          {Option("Show Version", ShowOptions::Version), Option("Show Build Time", ShowOptions::BuildTime),
           Option("Show Commit Id", ShowOptions::CommitId), Option("Show Build Id", ShowOptions::BuildId)});
})
