#pragma once

#include <string>
#include <vector>

// The folders and files of the running game. Paths are UTF-8 with '/', folders come without one at the end.
namespace Files {

// Saves and settings of the player. Off-screen runs without a folder of their own begin with an empty one,
// which goes when they end.
const std::string& UserFolder();
// The system names no place for them, so that they go into the folder that the game was started from.
bool IsUserFolderMakeshift();
bool IsUserFolderWritable();
// Around the assets: what developers put there for the program on their own machine, such as develop.ini.
std::string ProgramFolder();
// The game's own data, read only.
const std::string& AssetFolder();

bool Exists(const std::string& path);   // a file or a folder
bool IsFolder(const std::string& path);
// False when there is no such file or it can't be read.
bool Read(const std::string& path, std::string& content);
// A text of the assets by its path without ending: "ConfigFiles/cfg_BossInfo".
bool ReadAsset(const std::string& path, std::string& content);

// Replaces the file in one step, so that a crash leaves the old or the new one whole, and makes missing
// folders. False when that fails; the log says why, once for each folder and reason.
bool Write(const std::string& path, const std::string& content);

struct NewFile {
    std::string path, content;
};
// The same for files below `folder` that belong together: all of them are replaced or none. Should the program be
// killed in between, a note in the folder remembers them until FinishWriting has put the last ones into place.
bool WriteTogether(const std::string& folder, const std::vector<NewFile>& files);
bool FinishWriting(const std::string& folder);

// Leaves a copy of a file that can't be read in full, ending in ".damaged"; one that can't be read at all is moved
// there. False when neither works: the file is then not replaced until it does.
bool KeepAside(const std::string& path);

bool MakeFolder(const std::string& path);
// Files or folders directly in `folder`, in the order of their names, which come without the folder. Names
// that begin with a dot are left out.
std::vector<std::string> List(const std::string& folder);
std::vector<std::string> ListFolders(const std::string& folder);
// Moves or renames a file or a folder. Replaces a file, never a folder that holds something.
bool Move(const std::string& from, const std::string& to);
// With everything in it. False when it was not there or could not go.
bool Delete(const std::string& path);

// Whether a name from outside can stand for one file or folder: no '/' or '\', not "..", nothing unseen.
bool IsPlainName(const std::string& name);

}   // namespace Files
