/*
 * Polls the device in a routine and raises OnStatusChanged when the answer differs from the last
 * one.
 */
#include "game/assets/scheduler/network_detector.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(NetworkReachabilityDetector)

NetworkStatus NetworkReachabilityDetector::GetCurrentStatus() const {
  switch (ReachabilityStatusProvideFunc()) {
    case Reachability::NotReachable:
      return NetworkStatus::Disconnected;
    case Reachability::ViaCarrierData:
    case Reachability::ViaLocalArea:
      return NetworkStatus::Connected;
  }
  return NetworkStatus::Unknown;
}

float NetworkReachabilityDetector::CurrDetectInterval() const {
  // Unknown uses the short interval too. By default that is 1 second, against 30 when connected.
  return status_ == NetworkStatus::Connected ? intervalConnected_ : intervalDisconnected_;
}

void NetworkReachabilityDetector::SetDetectInterval(float connected, float disconnected) {
  intervalConnected_ = connected;
  intervalDisconnected_ = disconnected;
}

void NetworkReachabilityDetector::StartDetectLoop() {
  // Ends a loop that already runs, so that two never poll side by side.
  StopDetectLoop();
  loop_ = StartRoutine(DetectLoop());
}

Routine NetworkReachabilityDetector::DetectLoop() {
  for (;;) {
    const NetworkStatus before = status_;
    status_ = GetCurrentStatus();
    // The status is stored before the event, so a handler that asks CurrStatus gets the new one.
    if (status_ != before) OnStatusChanged(before, status_);
    co_await RealSeconds(CurrDetectInterval());
  }
}
