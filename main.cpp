#include "core/startup/SceneSwitchManager.h"
#include "devtools/FrameTimes.h"
#include "devtools/PracticeBattle.h"
#include "devtools/career/ScriptedPlayer.h"
#include "devtools/console/GameFramework.h"
#include "devtools/fighter/FairnessProbe.h"
#include "devtools/fighter/FightReport.h"
#include "devtools/fighter/Gifts.h"
#include "devtools/fighter/MarkWatch.h"
#include "devtools/fighter/StandstillWatch.h"
#include "devtools/fighter/StrayWatch.h"
#include "devtools/screens/ScreenCheck.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/graphics/Graphics.h"
#include "engine/services/BuildSettings.h"
#include "engine/sound/Speaker.h"
#include "online/TencentEGameGiftManager.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <string>

namespace {

const char* const help =
    "./play [options]        starts the game\n"
    "\n"
    "  --scene NAME          begins with this scene\n"
    "  --battle N            begins with the fight against boss N; off-screen it ends with it or with "
    "--seconds\n"
    "                        from 100 on N is any row of the battle table; 2_3 is a match of the challenge "
    "cup\n"
    "  --variant V           against the boss as it is in challenge V\n"
    "  --level L             at this level instead of the one that the battle table gives\n"
    "  --hard                in hard mode\n"
    "  --fighter NAME        fights in your place: flawless, practised, average, careless or showman;\n"
    "                        probe measures whether the fight is fair\n"
    "  --gift NAME           hands the player this every 12 seconds: an item, chip, skill, buff or prop\n"
    "                        of the scene SkillYard\n"
    "  --endless             lets nobody die\n"
    "  --errands LIST        plays in your place and then ends: \"Enter Story=3 Quit\" (devtools/career)\n"
    "  --size WxH            size of the window or of the pictures, 1280x720 unless given\n"
    "  --headless            plays off-screen, as fast as it can, the same way each time\n"
    "  --frames KIND         off-screen 60 a second (even), 15 to 20 as on a slow phone (slow), or with\n"
    "                        stutters of up to 0.15 s (uneven)\n"
    "  --seconds N           ends after N seconds of game time (off-screen: 60 unless given)\n"
    "  --seed S              seed of the random numbers (off-screen: 1 unless given)\n"
    "  --pictures DIR        writes a PNG for each second into DIR\n"
    "  --every S             writes one for each S seconds instead\n"
    "  --check-screens       warns of texts that can't be read; --pictures then takes one of each new "
    "screen\n"
    "  --sound FILE          writes what is heard off-screen into a WAV file\n"
    "  --input FILE          plays a script of timed inputs\n"
    "  --log FILE            keeps the log in FILE\n"
    "  --user DIR            folder for saves and settings\n"
    "  --stream ID           binds the game to this streamer's viewers, from now on\n"
    "  --setting NAME=VALUE  in place of one of assets/build.json\n"
    "  --help                this page\n";

struct Options {
    EngineSettings engine;
    std::string scene = "StartScene";
    PracticeBattle battle{.boss = -1};   // -1: begins with the scene
    std::string fighter;                 // a template
    std::string errands;
    std::string gift;
    bool isEndless = false;
    double seconds = 0;   // 0: no end
    std::string pictures;
    double pictureStep = 1;   // seconds
    std::string sound;        // file
    std::string log;
    std::vector<std::string> settings;
    std::string streamer;
    FrameTimes frames;
    bool headless = false;
    bool checksScreens = false;
    bool endsWithFight = false;
};

constexpr int LeastSize = 16, MostSize = 8192;   // pixels

[[noreturn]] void End(const std::string& message) {
    std::fprintf(stderr, "%s\n", message.c_str());
    std::quick_exit(2);   // the engine may have started, and its threads with it
}

double Number(const std::string& option, const char* text) {
    char* end = nullptr;
    double number = std::strtod(text, &end);
    if (end == text || *end || number < 0) End(option + " needs a number, not '" + text + "'");
    return number;
}

Options ReadOptions(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string option = arguments[i];
        if (option == "--help") {
            std::fputs(help, stdout);
            std::exit(0);
        }
        if (option == "--headless") {
            options.headless = true;
            continue;
        }
        if (option == "--check-screens") {
            options.checksScreens = true;
            continue;
        }
        if (option == "--endless") {
            options.isEndless = true;
            continue;
        }
        if (option == "--hard") {
            options.battle.isHard = true;
            continue;
        }
        const char* value = i + 1 < count ? arguments[++i] : nullptr;
        if (!value) End(option + ": unknown, or its value is missing; see ./play --help");
        if (option == "--scene") {
            options.scene = value;
        } else if (option == "--battle") {
            if (std::sscanf(value, "%d_%d", &options.battle.boss, &options.battle.cupMatch) != 2)
                options.battle.boss = static_cast<int>(Number(option, value));
        } else if (option == "--variant") {
            options.battle.variant = static_cast<int>(Number(option, value));
        } else if (option == "--level") {
            options.battle.level = static_cast<int>(Number(option, value));
        } else if (option == "--fighter") {
            options.fighter = value;
        } else if (option == "--gift") {
            options.gift = value;
        } else if (option == "--errands") {
            options.errands = value;
            if (options.fighter.empty()) options.fighter = "average";
        } else if (option == "--frames") {
            if (!options.frames.Choose(value)) End("--frames needs even, slow or uneven");
        } else if (option == "--seconds") {
            options.seconds = Number(option, value);
        } else if (option == "--seed") {
            options.engine.seed = static_cast<uint64_t>(Number(option, value));
        } else if (option == "--pictures") {
            options.pictures = value;
        } else if (option == "--every") {
            options.pictureStep = std::max(Number(option, value), 1.0 / 60);
        } else if (option == "--sound") {
            options.sound = value;
        } else if (option == "--input") {
            options.engine.inputScript = value;
            if (!std::ifstream(value).good() || std::filesystem::is_directory(value))
                End("the script " + options.engine.inputScript + " can't be read");
        } else if (option == "--stream") {
            options.streamer = value;
        } else if (option == "--setting") {
            if (!std::strchr(value, '=')) End("--setting needs NAME=VALUE");
            options.settings.push_back(value);
        } else if (option == "--log") {
            options.log = value;
        } else if (option == "--user") {
            options.engine.userFolder = value;
        } else if (option == "--size") {
            int &width = options.engine.width, &height = options.engine.height, read = 0;
            const bool isSize = std::sscanf(value, "%dx%d%n", &width, &height, &read) == 2 && !value[read];
            if (!isSize || std::min(width, height) < LeastSize || std::max(width, height) > MostSize)
                End("--size needs something like 1280x720, with sides of " + std::to_string(LeastSize) +
                    " to " + std::to_string(MostSize));
        } else {
            End(option + ": unknown; see ./play --help");
        }
    }
    return options;
}

bool HasDisplay() {
    auto isSet = [](const char* name) {
        const char* value = std::getenv(name);
        return value && *value;
    };
    return isSet("DISPLAY") || isSet("WAYLAND_DISPLAY");
}

// Runs to the end of the game or of the asked time. A picture shows the last frame of its time.
void Play(Options& options) {
    int picture = 1;
    double start = Time::Real();
    auto hasCome = [&](double second) { return Time::HasCome(Time::Real() - start, second); };
    while (!Engine::IsQuitting()) {
        const double frame = options.frames.Next();
        Engine::SetFixedFrameTime(frame);
        bool pictureDue = !options.pictures.empty() && !options.checksScreens &&
                          hasCome(picture * options.pictureStep - frame);
        if (options.headless) Graphics::SetScreenWanted(pictureDue);
        Engine::RunFrame();
        if (pictureDue) {
            char name[32];
            std::snprintf(name, sizeof name, "/%04d.png", picture++);
            Graphics::TakePicture().Save(options.pictures + name);
        }
        if (options.seconds > 0 && hasCome(options.seconds)) break;
    }
}

void BeginBattle(const PracticeBattle& battle) {
    try {
        if (!battle.Load()) End("there is no such battle");
    } catch (const std::exception& mistake) {   // in one of the tables
        End(mistake.what());
    }
}

}   // namespace

int main(int count, char** arguments) {
    Options options = ReadOptions(count, arguments);
    options.engine.title = "Arena Show";
    if (!options.headless && !HasDisplay()) {
        std::printf("There is no display: playing off-screen.\n");
        options.headless = true;
    }
    if (options.headless) {
        options.engine.window = false;
        options.engine.draw = !options.pictures.empty();
        options.engine.fixedFrameTime = FrameTimes::Usual;
        if (options.engine.seed == 0) options.engine.seed = 1;
        options.endsWithFight = options.battle.boss >= 0 && options.seconds == 0;
        if (options.seconds == 0 && options.errands.empty())
            options.seconds = options.endsWithFight ? options.battle.LongestTime() : 60;
    }
    // It begins a new game, which could be saved over the player's own.
    if (options.battle.boss >= 0 && options.engine.userFolder.empty() && !options.headless) {
        options.engine.userFolder = std::filesystem::temp_directory_path() / "arena-show-practice";
    }
    // Set by ./play, so that the game starts from any folder.
    if (const char* assets = std::getenv("GAME_ASSETS")) {
        options.engine.assetFolder = assets;
        GameFramework::isDeveloped = options.engine.window;
    }
    if (!options.log.empty() && !Log::KeepIn(options.log)) End("the log can't be written to " + options.log);
    if (!options.pictures.empty()) {
        std::error_code error;
        std::filesystem::create_directories(options.pictures, error);
        if (error) End("the folder " + options.pictures + " can't be made: " + error.message());
    }
    if (!Engine::Start(options.engine)) return 1;
    for (const std::string& setting : options.settings) {
        const size_t sign = setting.find('=');
        BuildSettings::Set(setting.substr(0, sign), setting.substr(sign + 1));
    }
    if (!options.streamer.empty() && !TencentEGameGiftManager::Bind(options.streamer))
        End("--stream needs a number");
    if (!options.sound.empty() && options.headless && !Speaker::Record(options.sound)) {
        End("the sound can't be written to " + options.sound);
    }
    SceneSwitchManager::AutoInit();
    if (options.battle.boss < 0) {
        Scenes::Load(options.scene);
    } else {
        BeginBattle(options.battle);
    }
    if (!options.fighter.empty()) {
        Ref<SceneObject> fighter = Instantiate(options.fighter);
        if (!fighter) End("there is no fighter '" + options.fighter + "'");
        fighter->SurviveSceneChange();
        if (!options.errands.empty())
            SceneObject::New("Scripted Player")->Add<ScriptedPlayer>()->Begin(options.errands, fighter);
    }
    if (options.battle.boss >= 0 || !options.fighter.empty()) {
        Ref<SceneObject> report = SceneObject::New("Fight Report");
        report->Add<FightReport>();
        report->Add<StrayWatch>();
        report->Add<StandstillWatch>();
        report->Add<MarkWatch>();
        report->SurviveSceneChange();
        bool isProbed = bool(Scenes::Find<FairnessProbe>());   // which ends the game by itself
        if (options.endsWithFight && !isProbed) FightReport::Written.Add(Engine::Quit);
    }
    if (!options.gift.empty() || options.isEndless) {
        Ref<Gifts> gifts = SceneObject::New("Gifts")->Add<Gifts>();
        gifts->thing = options.gift;
        gifts->isEndless = options.isEndless;
        gifts->object->SurviveSceneChange();
    }
    if (options.checksScreens)
        SceneObject::New("Screen Check")->Add<ScreenCheck>()->pictures = options.pictures;
    Play(options);
    bool hasFailed = ScriptedPlayer::instance && !ScriptedPlayer::instance->IsDone();
    Engine::Stop();
    return hasFailed;
}
