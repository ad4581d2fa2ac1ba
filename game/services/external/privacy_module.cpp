#include "game/services/external/privacy_module.h"

#include "game/services/external/addresses.h"

// No service has said yet that the law of her country asks for her consent.
bool PrivacyModule::ShouldShowPrivacySettings() const { return false; }

bool PrivacyModule::ShowPrivacyPolicy(const Action& endAction) {
  return ShowPage(&AddressSettings::privacyPolicy, endAction);
}
bool PrivacyModule::ShowTermsOfUse(const Action& endAction) {
  return ShowPage(&AddressSettings::termsOfUse, endAction);
}

bool PrivacyModule::ShowPage(std::string AddressSettings::* page, const Action& endAction) {
  const bool isShown = !ShouldShowPrivacySettings();
  if (isShown) AddressSettings::OpenPage(page);
  if (endAction) endAction();
  return isShown;
}
