// GamePropSaveData: the player's goods, as they are saved. The rest of the game asks GamePropManager; version
// fixes of the saved document work on this record itself.
#pragma once
#include <deque>
#include <string>
#include <string_view>

#include "engine/base/dict.h"
#include "engine/base/enumeration.h"
#include "engine/base/record.h"

// How something was obtained.
ENUM(PropSource, int, Default = 0, Store = 1, MissionReward = 2)

struct GamePropSaveItem {
  std::string id;
  int count = 0;  // never below 0
  int star = 0;
  PropSource source = PropSource::Default;
  SAVED_RECORD(id, count, star, source)
};

struct GamePropSaveData {
  bool hasAddDefaultData = false;
  // In the order of first receipt. Entries keep their address: bag entries hold them.
  std::deque<GamePropSaveItem> propList;
  SAVED_RECORD(hasAddDefaultData, propList)

  void Init();  // gives a new player what everybody starts with

  // "SoftCurrency_Mission" and the like all count as the one currency that their name contains.
  static std::string_view SerializePropId(std::string_view id);

  const GamePropSaveItem* GetPropData(std::string_view id) const;  // null when it was never received
  int GetItemCount(std::string_view id) const;
  int GetSaveIndex(std::string_view id) const;  // the place in the order of receipt; -1 when it has none

  const GamePropSaveItem& AddItem(std::string_view id, int count);  // negative: takes away, down to 0
  // What is owned once: the star only rises.
  const GamePropSaveItem& SetItem(std::string_view id, int count, int star, PropSource source);
  const GamePropSaveItem& SetItem(std::string_view id, int count, int star);  // the star may fall
  void RemoveItem(std::string_view id);  // while a document is brought up to date; moves the others

 private:
  const std::size_t* IndexOf(std::string_view savedId) const;
  GamePropSaveItem& FindOrAdd(std::string_view id, int star);

  // By id, of the first entries of the list. It follows the list, which a document fills behind our back.
  mutable Dict<std::string, std::size_t> index_;
  mutable std::size_t indexed_ = 0;
};
