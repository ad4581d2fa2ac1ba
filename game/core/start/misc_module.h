// MiscModule: the last module. It keeps the start waiting for small services that are no modules themselves.
#pragma once
#include <vector>

#include "game/core/start/framework_module.h"

class IPreInitMisc {
 public:
  virtual ~IPreInitMisc() = default;
  virtual bool IsPreInitialized() const = 0;
};

class MiscModule : public FrameworkModule, public IPreInitFrameworkModule {
 public:
  std::vector<IPreInitMisc*> m_SubModules;

  bool IsPreInitialized() const override;
  void PreInit() override {}
  void InitModule() override {}
};
