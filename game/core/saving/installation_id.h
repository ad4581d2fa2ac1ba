#pragma once
#include <string>

std::string
InstallationId();  // of this game on this device, for the services; made when it is first asked for
