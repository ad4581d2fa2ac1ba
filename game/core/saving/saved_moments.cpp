#include "game/core/saving/saved_moments.h"

#include <vector>

#include "engine/base/log.h"

static std::vector<SavedMoments::Judge>& Judges() {
  static std::vector<SavedMoments::Judge> judges;
  return judges;
}

bool SavedMoments::Register(Judge judge) {
  Judges().push_back(judge);
  return true;
}

void SavedMoments::FollowClock(StorageData& document) {
  static DateTime last;
  const DateTime now = GameGlobalUtil::Now();
  if (now < std::exchange(last, now)) JudgeAll(document);
}

void SavedMoments::JudgeAll(StorageData& document) {
  SavedMoments moments;
  for (const Judge judge : Judges()) Guarded("SavedMoments", [&] { judge(document, moments); });
  if (!moments.hasChanged_) return;
  LogInfo("The clock has been wrong: what was saved for another time counts from now on");
  document.SetDirty();
}
