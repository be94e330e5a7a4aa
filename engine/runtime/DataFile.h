#pragma once

#include "engine/Value.h"

#include <string>
#include <vector>

// The folder of the game's data files; every path below is relative to it.
void SetAssetFolder(std::string folder);
const std::string& AssetFolder();

// Reads a JSON file in which // comments are allowed. Each value knows its line. A file that is missing
// or broken gives none, and an error with its place.
Value LoadData(const std::string& path);
// The same for text at hand; `source` stands in messages.
Value ParseData(const std::string& text, const std::string& source);

bool ReadFile(const std::string& fullPath, std::string& content);
bool AssetExists(const std::string& path);
// All files below a folder of the assets whose names end in `ending`, sorted, with their folders.
std::vector<std::string> ListAssets(const std::string& folder, const std::string& ending);
