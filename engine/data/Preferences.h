#pragma once

#include <string>

// A few values that the device remembers apart from the saves. Each change is on the disk when the call
// returns.
namespace Preferences {

bool Has(const std::string& key);
std::string Text(const std::string& key, const std::string& otherwise = {});
int Int(const std::string& key, int otherwise = 0);
// False when it could not be written; it holds until the program ends all the same.
bool Set(const std::string& key, const std::string& value);
bool Set(const std::string& key, int value);
bool Delete(const std::string& key);
bool WereDamaged();   // in this run: they began anew, with a copy of the old file beside the new one

}   // namespace Preferences
