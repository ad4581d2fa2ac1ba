// The debug panel's row "Device Test": what this device says about itself, over the game.
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/device_facts.h"
#include "engine/draw/gpu.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/people/overlays.h"

// Gathers the facts once and writes them as plain text, group by group. The numbers are printed as
// they come, without units.
static std::string DeviceReport() {
  const DeviceFacts device = DeviceFacts::Read();
  const Gpu::Facts graphics = Gpu::Describe();
#ifdef __ANDROID__
  // Settled by the platform the game is built for; the device isn't asked.
  constexpr const char* type = "Handheld";
#else
  constexpr const char* type = "Desktop";
#endif
  std::string report = "default device\n";
  // Writes a title and one indented line for each pair, such as "device:" and below it "type:
  // Handheld". An empty value becomes "n/a". Numbers arrive already as text, so an unknown one
  // shows whatever number was reported.
  const auto add = [&report](const char* title, std::vector<std::pair<const char*, std::string>> lines) {
    report += Format("\n{0}:\n", title);
    for (const auto& [name, value] : lines)
      report += Format("\t{0}: {1}\n", name, value.empty() ? "n/a" : value);
  };
  add("device", {{"type", type}, {"model", device.model}, {"id", DeviceId()}});
  add("processor", {{"type", device.processorType},
                    {"count", std::to_string(device.processorCount)},
                    {"frequency", std::to_string(device.processorFrequency)}});
  add("graphics device", {{"type", device.graphicsType},
                          {"version", graphics.version},
                          {"name", device.graphicsName},
                          {"vendor", graphics.vendor}});
  // "multi threaded" is a fixed text here, while the other lines come from the device.
  add("graphics", {{"memory size", std::to_string(device.graphicsMemory)},
                   {"multi threaded", "False"},
                   {"shader level", graphics.shaders},
                   {"max buffer size", std::to_string(graphics.largestBuffer)}});
  add("system", {{"os", device.system},
                 {"os family", device.systemFamily},
                 {"memory size", std::to_string(device.systemMemory)}});
  return report;
}

namespace {

// Fills its text once, when it starts. The facts don't change while it is open; opening it anew
// reads them again.
class DeviceTest : public Component {
 public:
  Ref<Text> messageText;
  COMPONENT(Component, messageText)

 protected:
  void OnStart() override { messageText->SetText(DeviceReport()); }
};
REGISTER_TYPE(DeviceTest)

}  // namespace

START_UP_STEP("DeviceDebugLayer.Add", [] {
  // Static, so that both buttons, which capture nothing, share the same overlay. A second "Show"
  // while it is open opens no other, and "Hide" without one does nothing.
  static Ref<SceneObject> report;
  DebugLayer::Config()
      .AddDefaultPrefabs("Device Test")
      ->AddButtons({{"Show Device Info",
                     [] {
                       if (!report) report = OpenOverlay("device_info_test");
                     }},
                    {"Hide Device Info", [] {
                       if (report) report->Destroy();
                     }}});
})
