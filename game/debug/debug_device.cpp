// The debug panel's row "Device Test": what this device says about itself, over the game.
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/device/device_tier.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/people/overlays.h"

namespace {

class DeviceTest : public Component {
 public:
  Ref<Text> messageText;
  COMPONENT(Component, messageText)

 protected:
  void OnStart() override {
    const DeviceInfo device = DeviceInfo::Present();
    messageText->SetText(Format(
        "device:\n  model: {0}\n  id: {1}\n\nprocessor:\n  type: {2}\n  count: {3}\n  frequency: {4}\n\n"
        "graphics device:\n  type: {5}\n  name: {6}\n  memory size: {7}\n\nsystem:\n  memory size: {8}",
        device.deviceModel, device.id, device.processorType, device.processorCount, device.processorFrequency,
        device.graphicsType, device.graphicsName, device.graphicsMemorySize, device.systemMemorySize));
  }
};
REGISTER_TYPE(DeviceTest)

}  // namespace

START_UP_STEP("DeviceDebugLayer.Add", [] {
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
