// ClothExtraManager: what some clothes bring along, by the settings "dressconfig/cloth_extra_configs". The tailor makes
// them out of words in the garments' lines.
//
//   co_await ClothExtraManager::Instance().InitializeAsync();   // who is made before that carries nothing
#pragma once
#include "engine/base/task.h"
#include "game/characters/extras/cloth_extras.h"
#include "game/characters/figure/extra_configs.h"
#include "game/core/start/singleton.h"

class ClothExtraManager : public GeneralDefaultSingleton<ClothExtraManager> {
 public:
  Task<> InitializeAsync();  // without the settings it does nothing, and the next call tries again
  void Start(const ExtraConfigs& configs);  // of several entries for one piece the first counts

  template <class T>
  T* GetService() const {  // null before
    for (const Ref<ClothExtras>& service : services_)
      if (T* found = dynamic_cast<T*>(service.Get())) return found;
    return nullptr;
  }

  // How much further than usual this piece keeps from what it lies on, in metres.
  float RoomOf(std::string_view clothId, const std::vector<std::string>& worn) const;

 private:
  bool isInitialized_ = false;
  std::vector<Ref<ClothExtras>> services_;
  std::vector<ClothTuningConfiguration> tunings_;
};
