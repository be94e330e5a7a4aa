#include "core/save/SaveFile.h"

#include "core/startup/SceneSwitchManager.h"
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
    std::shared_future<void> last;   // of the files on their way; each waits for the one before
    std::atomic<bool> failed = false;

    void Wait() const {
        if (last.valid()) last.wait();
    }
    ~Writer() { Wait(); }
};

Secret SaveKey() { return BuildSettings::Key("saveKey"); }

Routine TellOfDamage() {
    co_await NextFrame();   // whoever reads a save may go on to load a scene
    while (SceneSwitchManager::IsLoadingScene()) co_await NextFrame();
    if (Ref<HintMessagePanel> messages = HintMessagePanel::Instance())
        messages->ShowPopMessage("SaveFile.Damaged", 8);
}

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
    std::string content, kept;
    if (!Files::Read(path, content)) return false;
    std::string copy = path + ".damaged";
    for (int number = 2; Files::Read(copy, kept) && kept != content; ++number) {
        copy = path + ".damaged" + std::to_string(number);
    }
    Routines::Start(TellOfDamage());
    return Files::Write(copy, content);
}

void Write(const std::string& path, const std::string& json) {
    Writer& writer = Service<Writer>();
    Secret key = SaveKey();
    if (key.Reveal().empty()) {
        Log::Error("without the build setting 'saveKey' nothing can be saved");
        writer.failed = true;
        return;
    }
    std::string content = Xxtea::Encrypt(json, key.Reveal());
    auto write = [&writer, before = writer.last, path, content = std::move(content)]() mutable {
        // A future keeps its work. Without letting go, the last one would hold every save before it.
        if (before.valid()) std::exchange(before, {}).wait();
        if (!Files::Write(path, content)) writer.failed = true;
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

void Finish() { Service<Writer>().Wait(); }

}   // namespace SaveFile
