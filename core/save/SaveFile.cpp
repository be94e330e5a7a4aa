#include "core/save/SaveFile.h"

#include "core/save/GameSaveDataManager.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Xxtea.h"
#include "engine/services/BuildSettings.h"
#include "engine/services/Service.h"
#include "ui/hud/HintMessagePanel.h"

#include <atomic>
#include <future>
#include <utility>

namespace SaveFile {
namespace {

struct Writer {
    std::vector<Files::NewFile> added;
    bool isIncomplete = false;       // not all that should be could be added
    std::shared_future<void> last;   // of the saves on their way; each waits for the one before
    std::atomic<bool> failed = false;

    void Wait() const {
        if (last.valid()) last.wait();
    }
    ~Writer() { Wait(); }
};

std::string Folder() { return GameSaveDataManager::GetDataRootPath(); }
Secret SaveKey() { return BuildSettings::Key("saveKey"); }

}   // namespace

State Read(const std::string& path, Value& document) {
    Finish();
    if (!Files::Exists(path)) return State::Missing;
    std::string content;
    if (Files::Read(path, content)) {
        std::optional<std::string> text = Xxtea::DecryptJson(content, SaveKey().Reveal());
        // What comes out under another key would only fill the log.
        if (text) document = Json::Parse(*text, "");
    }
    if (document.IsMap() || document.IsList()) return State::Whole;
    Log::Error(path, " can't be read");
    return State::Broken;
}

bool KeepAside(const std::string& path) {
    const bool isKept = Files::KeepAside(path);
    HintMessagePanel::ShowPopMessageOnArrival(isKept ? "SaveFile.Damaged" : "SaveFile.Damaged.Untouched", 8);
    return isKept;
}

void Add(const std::string& path, const std::string& json, bool isEnciphered) {
    Writer& writer = Service<Writer>();
    Secret key = SaveKey();
    if (isEnciphered && key.Reveal().empty()) {
        Log::Error("without the build setting 'saveKey' nothing can be saved");
        writer.isIncomplete = true;
        return;
    }
    writer.added.push_back({path, isEnciphered ? Xxtea::Encrypt(json, key.Reveal()) : json});
}

void Commit() {
    Writer& writer = Service<Writer>();
    std::vector<Files::NewFile> files = std::exchange(writer.added, {});
    if (std::exchange(writer.isIncomplete, false)) {
        writer.failed = true;
        return;
    }
    auto write = [&writer, before = writer.last, files = std::move(files)]() mutable {
        // A future keeps its work. Without letting go, the last one would hold every save before it.
        if (before.valid()) std::exchange(before, {}).wait();
        if (!Files::WriteTogether(Folder(), files)) writer.failed = true;
    };
    writer.last = std::async(std::launch::async, std::move(write));
}

Task<bool> Written() {
    Writer& writer = Service<Writer>();
    std::function<void()> wait = [last = writer.last] {
        if (last.valid()) last.wait();
    };
    co_await RunInBackground(std::move(wait));
    co_return !writer.failed.exchange(false);
}

void Finish() {
    Service<Writer>().Wait();
    Files::FinishWriting(Folder());   // what a game began that was killed
}

}   // namespace SaveFile
