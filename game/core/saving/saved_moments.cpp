/*
 * Runs the registered judges over the document and marks it for saving if a moment changed.
 */
#include "game/core/saving/saved_moments.h"

#include "engine/base/log.h"

void SavedMoments::FollowClock(StorageData& document) {
  static DateTime last;
  const DateTime now = GameGlobalUtil::Now();
  // The exchange stores the new time in either case, so one step back is judged once.
  if (now < std::exchange(last, now)) JudgeAll(document);
}

void SavedMoments::JudgeAll(StorageData& document) {
  SavedMoments moments;
  for (const MomentJudge& area : Registry<MomentJudge>::All())
    Guarded("SavedMoments", [&] { area.judge(document, moments); });
  if (!moments.hasChanged_) return;
  LogInfo("The clock has been wrong: what was saved for another time counts from now on");
  document.SetDirty();
}
