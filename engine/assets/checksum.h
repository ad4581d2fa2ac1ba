// The checksum that tells whether a download arrived as it was packed: half of its SHA-256, as 32 digits.
#pragma once
#include <string>
#include <string_view>

std::string Checksum(std::string_view content);
