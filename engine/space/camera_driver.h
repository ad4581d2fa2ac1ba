// CameraDriver: leads the camera on its object to the virtual camera that counts, and glides when another one takes
// over: always from what is on the screen now, whatever became of the one before.
//
//   close->SetEnabled(true);               // she comes nearer, in 0.6 seconds
//   driver->blends = {{"home", "close", 0.3f}, {"", "far", 0}};
//   driver->Cut();                         // or there at once
//
// With no virtual camera on, the camera stays where it is. Code may place it too: that shows as a cut, and the driver
// goes on from there. Switched off, the driver leaves it alone.
#pragma once
#include <optional>
#include <string>

#include "engine/space/virtual_camera.h"

struct CameraBlend {     // how long the way from one to another takes, by the names of their objects
  std::string from, to;  // empty: any
  float seconds = 0;
  RECORD(from, to, seconds)
};

class CameraDriver : public Component {
 public:
  float blendSeconds = 0.6f;
  std::vector<CameraBlend> blends;  // that take another time; the first that fits counts

  void Cut();  // shows the one that counts now, without a way there

  // For cut-scenes: a mix of two goes before all that is switched on, until it is released. Null stands for what would
  // show without it.
  void Hold(VirtualCamera* from, VirtualCamera* to, float share);
  void Release();  // glides back from there

  VirtualCamera* Shown() const { return to_.Get(); }  // or on the way there
  bool IsBlending() const { return share_ < 1; }
  VirtualCamera* From() const { return from_.Get(); }  // of the way under way; null when it is gone

  static CameraDriver* Of(const VirtualCamera& camera);  // that would show it; null when none would
  Camera* Output() const;                                // that it leads
  static void AdvanceAll();                              // the frame's step
  static Event<>& OnPlaced();  // in each frame, once cameras and poses stand: follow points on the screen
  COMPONENT(Component, blendSeconds, blends)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Advance(float seconds);
  void Begin(VirtualCamera* to, float seconds);
  float SecondsTo(const VirtualCamera& to) const;
  void Apply(const CameraShot& shot);

  struct Held {
    Ref<VirtualCamera> from, to;
    float share;
  };
  std::optional<Held> held_;
  std::optional<CameraShot> shown_;  // as it left the camera: another one there was placed by code
  CameraShot beneath_;               // without what a cut-scene holds
  CameraShot start_;                 // of the way from one to the other
  Ref<VirtualCamera> from_, to_;
  std::string toName_;  // it may be gone when the next one takes over
  float share_ = 1, duration_ = 0;
};
