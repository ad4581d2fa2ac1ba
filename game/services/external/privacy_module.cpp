/*
 * Shows the privacy question and the legal pages, and says whether data may be used for personal
 * ads. All of it hangs on the consent type that the remote configuration reports: for NPA and PA
 * the player has a choice, which is kept in the preferences. For other types there is nothing to
 * choose and MayPersonalize is true.
 */
#include "game/services/external/privacy_module.h"

#include "engine/device/preferences.h"
#include "game/core/device/native_binding.h"
#include "game/core/tables/multilingual_module.h"
#include "game/services/external/addresses.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/remote_config_module.h"

static const char* const choiceKey = "privacy_personalize";  // 1: yes, 2: no

static ConsentType Consent() { return ExternalManager::Instance().remoteConfig->Consent(); }

bool PrivacyModule::ShouldShowPrivacySettings() const {
  return Consent() == ConsentType::NPA || Consent() == ConsentType::PA;
}

bool PrivacyModule::MayPersonalize() const {
  if (!ShouldShowPrivacySettings()) return true;
  // Until she has chosen, the consent type decides: PA counts as 1, yes, and NPA as 2, no. A
  // stored choice goes before both.
  return Preferences::GetInt(choiceKey, Consent() == ConsentType::PA ? 1 : 2) == 1;
}

// Returns whether the question was shown, not what she answered. Without a question endAction runs
// at once, before the return.
bool PrivacyModule::ShowPrivacySettings(const Action& endAction) {
  if (!ShouldShowPrivacySettings()) {
    if (endAction) endAction();
    return false;
  }
  const auto text = [](std::string_view key) { return GameMultilingualModule::GetLocalizationText(key); };
  // The answer may come after this function has returned, so endAction is captured by value.
  NativeBinding::Instance().ShowAlertView(text("txt_Settings_PrivacySettings"), text("txt_Privacy_Question"),
                                          text("txt_Yes"), text("txt_No"), text("txt_Privacy_ReadMore"),
                                          [endAction](int answer) {
                                            // Answers follow the order of the buttons: 0 is yes
                                            // and stored as 1, 1 is no and stored as 2. With 2 she
                                            // reads the policy, and her earlier choice stays as it
                                            // was.
                                            if (answer == 2)
                                              AddressSettings::OpenPage(&AddressSettings::privacyPolicy);
                                            if (answer < 2) Preferences::SetInt(choiceKey, answer + 1);
                                            Preferences::Save();
                                            if (endAction) endAction();
                                          });
  return true;
}

bool PrivacyModule::ShowPrivacyPolicy(const Action& endAction) {
  return ShowPage(&AddressSettings::privacyPolicy, endAction);
}
bool PrivacyModule::ShowTermsOfUse(const Action& endAction) {
  return ShowPage(&AddressSettings::termsOfUse, endAction);
}

// Opens the page only where there are no privacy settings to show. endAction runs either way, so a
// caller who must know whether the page opened has to look at the result.
bool PrivacyModule::ShowPage(std::string AddressSettings::* page, const Action& endAction) {
  const bool isShown = !ShouldShowPrivacySettings();
  if (isShown) AddressSettings::OpenPage(page);
  if (endAction) endAction();
  return isShown;
}
