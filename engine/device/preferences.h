// Preferences: small values and the player's saved document, each a text or a whole number under a key.
//
// Reading and setting act at once, in memory. Save hands the present state to the disk writer. The file is
// replaced as a whole, and the copy before it stays: when the newest can't be read, it is kept aside under
// another name and the copy before it is used. A checksum in the file tells whether any byte of it has changed;
// when both have, the newer one serves as far as it can be read.
#pragma once
#include <string>
#include <string_view>

#include "engine/device/disk_writer.h"

namespace Preferences {

std::string GetText(std::string_view key, std::string_view otherwise = {});
std::string GetTextBeforeLastSave(std::string_view key);  // for a text that turns out to be damaged
bool IsDoubtful();  // nothing vouches for what was read: values may be damaged, or missing
int GetInt(std::string_view key, int otherwise = 0);
bool Has(std::string_view key);
void SetText(std::string_view key, std::string_view value);
void SetInt(std::string_view key, int value);
void Delete(std::string_view key);
void DeleteAll();

void Save(DiskWriter::WhenDone whenDone = {});

void Forget();  // reads the file anew at the next use: for a second start in one process

}  // namespace Preferences
