// Gives returning players what has become a thing that everybody owns since their document was written.
#pragma once

struct StorageData;

struct GamePropSaveDataFix {
  static bool Fix(StorageData& document);  // true when such things had come
};
