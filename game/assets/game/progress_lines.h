// ProgressLines: what is prepared, loaded and downloaded right now, told to whoever shows it: the overlay of developers.
#pragma once
#include <string>

#include "engine/base/math.h"
#include "game/assets/module/asset_progress.h"

struct ProgressLines {
  static inline Event<const std::string&, const Ref<AssetProgress>&, const Color&> OnLine;

  static bool AreWatched() { return OnLine.Count() > 0; }
  // What has ended at once was here already: nobody needs to see it.
  static void Tell(const std::string& key, const Ref<AssetProgress>& progress, const Color& color) {
    if (progress && !progress->IsCompleted()) OnLine(key, progress, color);
  }
};
