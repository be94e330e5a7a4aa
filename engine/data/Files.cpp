/*
 * Reads, lists and replaces the game's files and settles where the player's saves go. New content
 * is first flushed into a hidden file beside its target and then renamed over it. WriteTogether
 * does that for several files and leaves a note of their names, which FinishWriting works off,
 * after a crash as well. Start sets and claims the user folder and Stop gives it up again; without
 * a folder from the settings, UserFolder picks one when it is first asked.
 */
#include "engine/data/Files.h"

#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/data/Text.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Systems.h"

#include <SDL2/SDL_error.h>
#include <SDL2/SDL_filesystem.h>
#include <SDL2/SDL_messagebox.h>
#include <SDL2/SDL_stdinc.h>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <set>
#include <utility>

namespace fs = std::filesystem;

namespace Files {
namespace {

// Empty means not decided yet.
std::string userFolder;
// Set when mkdtemp has made the folder. Stop deletes such a folder with everything in it, so a
// folder from the settings must not carry this flag.
bool userFolderIsTemporary = false;
bool userFolderIsMakeshift = false;
std::set<std::string> unkept;   // damaged files without a copy
std::mutex unkeptMutex;         // several threads write
int claim = -1;                 // an open file, which the system lets go with the program

std::string WithoutSlash(std::string path) {
    while (path.size() > 1 && path.back() == '/') path.pop_back();
    return path;
}

// Returns false so that callers can log and give up in one statement.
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
    // write may take less than it was given, so the loop goes on from what is done and repeats a
    // call that a signal broke off.
    size_t written = 0;
    while (written < content.size()) {
        ssize_t count = write(file, content.data() + written, content.size() - written);
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return false;
        written += static_cast<size_t>(count);
    }
    // Without the flush the later rename could reach the disk before the content, and a power cut
    // would leave an empty or partial file under the real name.
    return fsync(file) == 0;
}

// Where the new content waits for the old one's place: a name that lists leave out.
fs::path Beside(const fs::path& path) {
    // "saves/a.json" waits as "saves/.a.json.new". Being in the same folder keeps both on one file
    // system, which rename needs.
    return path.parent_path() / ("." + path.filename().string() + ".new");
}

// A damaged file that has no copy yet gets another try at one before it may be overwritten. The
// lock ends before KeepAside, which takes the same mutex.
bool MayReplace(const std::string& path) {
    {
        std::lock_guard lock(unkeptMutex);
        if (!unkept.contains(path)) return true;
    }
    return KeepAside(path);
}

bool WriteBeside(const fs::path& path, const std::string& content) {
    if (!MayReplace(path.string())) return false;
    fs::path folder = path.has_parent_path() ? path.parent_path() : fs::path("."), fresh = Beside(path);
    if (!MakeFolder(folder.string())) return false;
    int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (file < 0) return CannotWrite(folder, errno);
    bool whole = WriteThrough(file, content);
    // Kept at once, since close and unlink may change errno.
    int reason = errno;
    // close can still report a failed write; its reason counts if nothing went wrong earlier.
    if (close(file) != 0 && whole) {
        whole = false;
        reason = errno;
    }
    if (whole) return true;
    unlink(fresh.c_str());
    return CannotWrite(folder, reason);
}

// On failure the waiting file stays: Write removes it, while FinishWriting leaves it for another
// try.
bool PutInPlace(const fs::path& path) {
    return rename(Beside(path).c_str(), path.c_str()) == 0 || CannotWrite(path.parent_path(), errno);
}

// The new names in a folder.
void ReachDisk(const fs::path& folder) {
    // Flushing the folder makes the renames in it last. Errors are passed over, as the content
    // itself has been flushed by then.
    int file = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file);
    close(file);
}

std::string NoteIn(const std::string& folder) { return folder + "/.unfinished"; }

std::vector<std::string> ListIf(const std::string& folder, bool folders) {
    std::vector<std::string> names;
    std::error_code error;
    // With the error code nothing is thrown: a folder that is missing gives an empty list.
    for (fs::directory_iterator at(folder, error), end; !error && at != end; at.increment(error)) {
        std::string name = at->path().filename().string();
        std::error_code unknown;
        // An entry whose kind can't be found out counts as a file.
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
        userFolderIsMakeshift = !path;
        std::error_code unknown;
        userFolder = WithoutSlash(path ? path : fs::current_path(unknown).string());
        if (!path)
            Log::Error("there is no usual folder for saves, they go to ", userFolder, ": ", SDL_GetError());
        SDL_free(path);
    }
    return userFolder;
}

bool IsUserFolderMakeshift() { return userFolderIsMakeshift; }
// Makes the folder if it is missing, as access would fail without it.
bool IsUserFolderWritable() { return MakeFolder(UserFolder()) && access(UserFolder().c_str(), W_OK) == 0; }

// False when another game has it.
static bool ClaimUserFolder() {
    // A folder that can't be written to does not keep the game from starting; it then runs without
    // a claim.
    if (!IsUserFolderWritable()) return true;
    claim = open((UserFolder() + "/.running").c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0644);
    // Where files can't be locked the game has to do without.
    if (claim < 0 || flock(claim, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    // The lock belongs to the open file, so another holder shows as EWOULDBLOCK. Setting claim
    // back to -1 keeps Stop from closing the number again.
    close(std::exchange(claim, -1));
    return false;
}

std::string ProgramFolder() {
    // "game/assets" gives "game"; a bare "assets" has no parent and gives ".".
    fs::path folder = fs::path(AssetFolder()).parent_path();
    if (folder.empty()) folder = ".";
    return folder.string();
}

// The leading :: reaches the global function; without it this one would call itself.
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
    // The first ending that can be read wins, so a .csv goes before a .txt of the same name. The
    // empty one serves paths that bring their ending along.
    for (const char* ending : {".csv", ".txt", ".ini", ".json", ""}) {
        if (Read(AssetFolder() + "/" + path + ending, content)) return true;
    }
    return false;
}

bool Write(const std::string& path, const std::string& content) {
    if (!WriteBeside(path, content)) return false;
    if (!PutInPlace(path)) {
        unlink(Beside(path).c_str());
        return false;
    }
    ReachDisk(fs::path(path).parent_path());
    return true;
}

bool WriteTogether(const std::string& folder, const std::vector<NewFile>& files) {
    // An earlier set has to be finished first, since the new note would replace the one that
    // remembers it.
    if (!FinishWriting(folder)) return false;
    std::vector<std::string> fresh;   // what is there already need not wait for the disk
    std::string note, before;
    bool isWhole = true;
    for (const NewFile& file : files) {
        if (Read(file.path, before) && before == file.content) continue;
        fresh.push_back(file.path);
        note += fs::path(file.path).lexically_relative(folder).string() + "\n";
        // After the first failure nothing more is written, but the names are still collected for
        // the clean-up below.
        isWhole = isWhole && WriteBeside(file.path, file.content);
    }
    for (const std::string& path : fresh) ReachDisk(fs::path(path).parent_path());
    // The note is the turning point. Before it is written the old files all stand; once it is
    // there, FinishWriting can complete the set however often it is broken off.
    if (isWhole && (fresh.empty() || Write(NoteIn(folder), note))) return FinishWriting(folder);
    for (const std::string& path : fresh) unlink(Beside(path).c_str());
    return false;
}

bool FinishWriting(const std::string& folder) {
    std::string note;
    if (!Read(NoteIn(folder), note)) return true;
    for (const std::string& name : Text::Lines(note)) {
        std::string path = folder + "/" + name;
        // A missing neighbour means that the rename was done before, which makes a repeated run
        // harmless.
        if (name.empty() || !Exists(Beside(path).string())) continue;   // in place already
        if (!PutInPlace(path)) return false;
        ReachDisk(fs::path(path).parent_path());
    }
    // Goes last: while a file still waits, the note must stay.
    return Delete(NoteIn(folder));
}

static bool Copy(const std::string& path) {
    std::string content, kept;
    bool isRead = Read(path, content);
    std::string copy = path + ".damaged";
    // Tries ".damaged", ".damaged2", ".damaged3" and so on. A copy with the same content is
    // enough, so that repeated failures don't pile up equal ones.
    for (int number = 2; Exists(copy); ++number) {
        if (isRead && Read(copy, kept) && kept == content) return true;
        copy = path + ".damaged" + std::to_string(number);
    }
    return isRead ? Write(copy, content) : Move(path, copy);
}

bool KeepAside(const std::string& path) {
    const bool isKept = Copy(path);
    // Taken after Copy, because Copy may write a file and so come back to this mutex in
    // MayReplace.
    std::lock_guard lock(unkeptMutex);
    isKept ? void(unkept.erase(path)) : void(unkept.insert(path));
    return isKept;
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
    // Nothing there gives a count of 0 and so false, without a line in the log.
    return error ? Failed(path, "can't delete", error.value()) : count > 0;
}

bool IsPlainName(const std::string& name) {
    if (name.empty() || name[0] == '.' || name.size() > 200) return false;
    return std::all_of(name.begin(), name.end(), [](char c) {
        // Compared as unsigned, as the bytes of UTF-8 letters may be negative chars and would
        // count as control characters.
        return static_cast<unsigned char>(c) >= ' ' && c != 127 && !std::strchr("/\\:*?\"<>|", c);
    });
}

bool Start(const EngineSettings& settings) {
    userFolder = WithoutSlash(settings.userFolder);
    userFolderIsTemporary = userFolderIsMakeshift = false;
    // A temporary folder is made for one run, so no other game can hold it and no claim is needed.
    // UserFolder makes it later.
    bool hasFolderOfItsOwn = userFolder.empty() && Engine::IsRepeatable();
    if (hasFolderOfItsOwn || ClaimUserFolder()) return true;
    std::string message = "The game is running already, with the saves in " + userFolder;
    Log::Error(message);
    if (settings.window)
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, settings.title.c_str(), message.c_str(), nullptr);
    return false;
}

void Stop() {
    // Closing the file releases the lock for the next game.
    if (claim >= 0) close(std::exchange(claim, -1));
    if (userFolderIsTemporary) Delete(userFolder);
    userFolderIsTemporary = false;
    userFolder.clear();
    unkept.clear();
}

}   // namespace Files
