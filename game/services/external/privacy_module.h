// PrivacyModule: what the player may know and decide about her data. Where the law asks for her consent she gets the
// privacy settings, which carry all pages; elsewhere policy and terms open as pages of their own.
#pragma once
#include <functional>
#include <string>

#include "game/services/external/external_module.h"

struct AddressSettings;

class PrivacyModule : public ExternalModule {
 public:
  using Action = std::function<void()>;

  bool ShouldShowPrivacySettings() const;
  bool MayPersonalize() const;  // what she is shown and told may follow what we know of her

  // Each calls `endAction` when it is over, and answers whether there was something to show.
  bool ShowPrivacySettings(const Action& endAction = {});
  bool ShowPrivacyPolicy(const Action& endAction = {});
  bool ShowTermsOfUse(const Action& endAction = {});

 private:
  bool ShowPage(std::string AddressSettings::* page, const Action& endAction);
};
