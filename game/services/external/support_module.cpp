/*
 * Opens a mail to the support address from the settings; without settings nothing happens.
 */
#include "game/services/external/support_module.h"

#include "engine/device/browser.h"
#include "game/services/external/addresses.h"

void SupportModule::ContactUs() {
  if (const AddressSettings* settings = AddressSettings::SettingsInstance())
    Browser::Open("mailto:" + settings->supportMail);
}
