// Whether there is a network. Downloads pause without one and go on by themselves when it is back.
#pragma once
#include "engine/device/reachability.h"
#include "engine/scene/component.h"

ENUM(NetworkStatus, int, Unknown = 0, Connected = 1, Disconnected = 2)

class INetworkDetector {
 public:
  virtual ~INetworkDetector() = default;
  virtual NetworkStatus CurrStatus() const = 0;
  Event<NetworkStatus, NetworkStatus> OnStatusChanged;  // from, to
};

// Asks the device now and then, more often while there is none.
class NetworkReachabilityDetector : public Component, public INetworkDetector {
 public:
  Reachability (*ReachabilityStatusProvideFunc)() = &DeviceReachability;
  COMPONENT(Component)

  NetworkStatus CurrStatus() const override { return status_; }
  float CurrDetectInterval() const;  // seconds
  void SetDetectInterval(float connected, float disconnected);
  void StartDetectLoop();
  void StopDetectLoop() { StopRoutine(loop_); }
  NetworkStatus GetCurrentStatus() const;

 protected:
  void OnStart() override { StartDetectLoop(); }

 private:
  Routine DetectLoop();
  NetworkStatus status_ = NetworkStatus::Unknown;
  float intervalConnected_ = 30, intervalDisconnected_ = 1;
  RoutineHandle loop_;
};
