#include "engine/data/Files.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Systems.h"

#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_stdinc.h>

#include <fcntl.h>
#include <unistd.h>
#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

namespace fs = std::filesystem;

namespace Files {
namespace {

std::string userFolder;
bool userFolderIsTemporary = false;

std::string WithoutSlash(std::string path) {
    while (path.size() > 1 && path.back() == '/') path.pop_back();
    return path;
}

bool Failed(const std::string& path, const char* what, int reason) {
    Log::ErrorOnce(std::string(what) + " " + path + ": " + std::strerror(reason));
    return false;
}

bool CannotWrite(const fs::path& folder, int reason) {
    if (reason == ENOSPC || reason == EDQUOT) {
        Log::ErrorOnce("the disk is full, nothing can be saved in " + folder.string());
        return false;
    }
    return Failed(folder.string(), "files can't be written in", reason);
}

// All of it and down to the disk.
bool WriteThrough(int file, const std::string& content) {
    size_t written = 0;
    while (written < content.size()) {
        ssize_t count = write(file, content.data() + written, content.size() - written);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return false;
        written += static_cast<size_t>(count);
    }
    return fsync(file) == 0;
}

std::vector<std::string> ListIf(const std::string& folder, bool folders) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error)) {
        std::string name = at->path().filename().string();
        std::error_code unknown;
        if (name[0] != '.' && at->is_directory(unknown) == folders) names.push_back(std::move(name));
    }
    std::sort(names.begin(), names.end());
    return names;
}

}   // namespace

const std::string& UserFolder() {
    if (!userFolder.empty()) return userFolder;
    if (Engine::IsRepeatable()) {
        std::string pattern = (fs::temp_directory_path() / "game-XXXXXX").string();
        userFolderIsTemporary = mkdtemp(pattern.data()) != nullptr;
        if (!userFolderIsTemporary) Failed(pattern, "there is no folder for saves, not even", errno);
        userFolder = pattern;
    } else {
        char* path = SDL_GetPrefPath("", Engine::Settings().title.c_str());
        userFolder = WithoutSlash(path ? path : ".");
        SDL_free(path);
    }
    return userFolder;
}

std::string ProgramFolder() {
    fs::path folder = fs::path(AssetFolder()).parent_path();
    if (folder.empty()) folder = ".";
    return folder.string();
}

const std::string& AssetFolder() { return ::AssetFolder(); }

bool Exists(const std::string& path) {
    std::error_code error;
    return fs::exists(path, error);
}

bool IsFolder(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

bool Read(const std::string& path, std::string& content) {
    return Exists(path) && !IsFolder(path) && ReadFile(path, content);
}

bool ReadAsset(const std::string& path, std::string& content) {
    for (const char* ending : {".csv", ".txt", ".ini", ".json", ""}) {
        if (Read(AssetFolder() + "/" + path + ending, content)) return true;
    }
    return false;
}

bool Write(const std::string& path, const std::string& content) {
    fs::path target(path);
    fs::path folder = target.has_parent_path() ? target.parent_path() : fs::path(".");
    if (!MakeFolder(folder.string())) return false;
    fs::path fresh = folder / ".";   // a name that lists leave out
    fresh += target.filename();
    fresh += ".new";
    int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return CannotWrite(folder, errno);
    bool whole = WriteThrough(file, content);
    int reason = errno;
    if (close(file) != 0 && whole) {
        whole = false;
        reason = errno;
    }
    if (whole && rename(fresh.c_str(), path.c_str()) != 0) {
        whole = false;
        reason = errno;
    }
    if (!whole) {
        unlink(fresh.c_str());
        return CannotWrite(folder, reason);
    }
    // The new name has to reach the disk too.
    int folderFile = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folderFile >= 0) {
        fsync(folderFile);
        close(folderFile);
    }
    return true;
}

bool MakeFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    return !error || CannotWrite(path, error.value());
}

std::vector<std::string> List(const std::string& folder) { return ListIf(folder, false); }
std::vector<std::string> ListFolders(const std::string& folder) { return ListIf(folder, true); }

bool Move(const std::string& from, const std::string& to) {
    std::error_code error;
    fs::rename(from, to, error);
    return !error || Failed(from, "can't move", error.value());
}

bool Delete(const std::string& path) {
    std::error_code error;
    uintmax_t count = fs::remove_all(path, error);
    return error ? Failed(path, "can't delete", error.value()) : count > 0;
}

bool IsPlainName(const std::string& name) {
    if (name.empty() || name[0] == '.' || name.size() > 200) return false;
    return std::all_of(name.begin(), name.end(), [](char c) {
        return static_cast<unsigned char>(c) >= ' ' && c != 127 && !std::strchr("/\\:*?\"<>|", c);
    });
}

void Start(const EngineSettings& settings) {
    userFolder = WithoutSlash(settings.userFolder);
    userFolderIsTemporary = false;
}

void Stop() {
    if (userFolderIsTemporary) Delete(userFolder);
    userFolderIsTemporary = false;
    userFolder.clear();
}

}   // namespace Files
