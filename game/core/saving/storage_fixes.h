// Fixes that bring a document of an older version up to date. Each area registers those for its own records:
//
//   STORAGE_FIX(FixMission, [](StorageData& document) { ...; return true; })   // true: it changed something
//
// The list in storage_fixes.cpp gives their order and the version that each belongs to.
#pragma once
#include <string>
#include <string_view>

#include "game/core/saving/storage_data.h"

class StorageDataFixTool {
 public:
  using FixFunction = bool (*)(StorageData& document);

  static bool NeedReset(const StorageData& document);  // too old to be kept
  // Runs every fix that is newer than the document. An error ends the run and reaches the caller; the next run goes on
  // with the fix that failed.
  static void Fix(StorageData& document);

  static FixFunction Register(std::string_view name, FixFunction fix);  // gives the one that had this name
};

#define STORAGE_FIX(name, ...) \
  [[maybe_unused]] static const auto registered##name = StorageDataFixTool::Register(#name, __VA_ARGS__);
