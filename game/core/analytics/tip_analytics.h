#pragma once
#include <string>

void SendTipShown(const std::string& tipKey);  // why something can't be done; nothing for an empty key
