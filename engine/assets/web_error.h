// The line of a failed download's error text that holds the reason begins with this.
#pragma once
#include <string>

inline const std::string WEB_ERROR_MARKER = "WebRequest result : ";
