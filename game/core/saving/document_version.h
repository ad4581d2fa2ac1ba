// The version that the saved document of this build has.
#pragma once
constexpr int documentVersion = 4300;
