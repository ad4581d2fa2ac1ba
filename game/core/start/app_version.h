// The version of this build, as players see it.
#pragma once

constexpr const char* appVersion = "1.0.0";
