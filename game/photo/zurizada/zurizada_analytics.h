// What analytics learn of What I wear today.
#pragma once
#include <string>

class Role;
class ZurizadaDay;
struct ZurizadaResult;

struct ZurizadaAnalytics {
  static void SendRoundAvailable(const ZurizadaDay& day);
  static void SendRoundStarted(const ZurizadaDay& day);
  static void SendLook(const Role& herself);  // that she submits
  static void SendRoundResult(const ZurizadaDay& day, const ZurizadaResult& result);
  static void SendWaitSkipped(int gems, const std::string& location);
};
