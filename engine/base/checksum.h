// The checksum that tells whether a file is still what was written: half of its SHA-256, as 32 digits.
#pragma once
#include <string>
#include <string_view>

std::string Checksum(std::string_view content);
bool EndsWithChecksum(std::string_view name);  // "shoes-0123456789abcdef0123456789abcdef"
