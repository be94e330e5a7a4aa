/*
 * Offers delayed actions, clock and text formatting, a check for banned words and a few wrappers
 * around engine calls. Most functions stand alone and keep nothing between calls. The exception is
 * the word check, whose two entry points first see to it that the list has been read. Input that
 * can't be used mostly ends in a quiet default, such as an empty sprite, false, or dashes for a
 * time.
 */
#include "core/util/CommonUtil.h"

#include "core/config/GameConfig.h"
#include "core/config/IllegalWordDetection.h"
#include "engine/Engine.h"
#include "engine/UnpausedTime.h"
#include "engine/data/DateTime.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/data/Json.h"
#include "engine/data/Language.h"
#include "engine/data/Text.h"
#include "engine/effects/lines/Trail.h"
#include "engine/graphics/Picture.h"
#include "engine/services/Dates.h"
#include "engine/services/Service.h"
#include "engine/ui/sprites/Sprite.h"
#include "frontend/ConfirmPanel.h"

#include <algorithm>

namespace CommonUtil {

// An empty action is no error.
static std::function<void()> OrNothing(std::function<void()> action) {
    return action ? std::move(action) : [] {};
}

Timer DelayFrameDoAction(int frameCount, std::function<void()> action) {
    return Timers::AfterFrames(frameCount, OrNothing(std::move(action)));
}

Timer DelaySecondDoAction(float delay, std::function<void()> action, bool ignoreTimeScale) {
    action = OrNothing(std::move(action));
    return (ignoreTimeScale ? Timers::AfterUnpaused : Timers::After)(delay, std::move(action), nullptr);
}

Routine DelayDoAction(float delayTime, std::function<void()> action) {
    // The action is taken by value, so the routine holds it for as long as it waits.
    co_await Seconds(delayTime);
    if (action) action();
}

Routine DelayDoActionWithRealTimeCoroutine(float delayTime, std::function<void()> action) {
    co_await UnpausedSeconds(delayTime);
    if (action) action();
}

std::string GetMsTimeFormatString(int milliseconds, int msSize) {
    if (milliseconds <= 0) return Format("--:--.<size={0}>--</size>", msSize);
    int seconds = milliseconds / 1000;
    // 83450 ms are 83 seconds, shown as 01:23 and .45; the last digit is cut off, not rounded.
    // After a full hour the minutes begin at 00 again.
    return Format("{0:D2}:{1:D2}<size={2}>.{3:D2}</size>", seconds / 60 % 60, seconds % 60, msSize,
                  milliseconds % 1000 / 10);
}

DateTime GetNowDateTime() { return Service<Dates>().Now(); }

std::chrono::milliseconds GetNowTimeSpan() {
    constexpr int64_t TicksPerMillisecond = DateTime::TicksPerSecond / 1000;
    // Ticks are finer than milliseconds; the division drops the rest.
    return std::chrono::milliseconds((GetNowDateTime().Ticks() - DateTime(1970, 1, 1).Ticks()) /
                                     TicksPerMillisecond);
}

Task<DateTime> GetNetworkDateTimeAsync() { return Service<Dates>().NetworkNow(); }

bool ValidJson(std::string_view text) {
    text = Text::Trim(text);
    if (text.empty()) return false;
    // The outer brackets are looked at first, because a bare number or word in quotes is valid
    // JSON as well but is not wanted here.
    bool isObject = text.front() == '{' && text.back() == '}';
    bool isList = text.front() == '[' && text.back() == ']';
    return (isObject || isList) && !Json::Parse(text, "a text to be checked").IsNone();
}

static void LoadIllegalWords() {
    static bool isLoaded = false;
    if (isLoaded) return;
    std::string text;
    // Stays false when the file can't be read, so that the next call tries again.
    isLoaded = Files::ReadAsset(GameConfig::ILLEGAL_WORDS, text);
    // "a\r\nb" becomes "a\n\nb", so no word keeps a carriage return at its end, with which it
    // would not be found in a text.
    std::replace(text.begin(), text.end(), '\r', '\n');
    IllegalWordDetection::Init(Text::Split(text, '\n'));
}

std::string FilterIllegalWords(const std::string& words) {
    LoadIllegalWords();
    return IllegalWordDetection::Filter(words, "*");
}

bool CheckHasIllegalWords(const std::string& words) {
    LoadIllegalWords();
    return !IllegalWordDetection::DetectIllegalWords(words).empty();
}

int FindNumber(int num, int n) {
    // For 4711 and n = 2 the power is 10, and 471 % 10 gives 1. It can reach ten to the tenth, too
    // much for an int, and then the result is 0. A negative number gives its digit with a minus.
    int64_t power = 1;
    for (int i = 1; i < std::min(n, 11); ++i) power *= 10;   // an int has ten digits at most
    return static_cast<int>(num / power % 10);
}

Ref<ConfirmPanel> ShowQuitGamePanel() {
    return ConfirmPanel::Ask({.title = "HomePanel.QuitPanel.Title",
                              .content = "HomePanel.QuitPanel.Confirm",
                              .onConfirm = QuitGame,
                              .mustBeRead = true});
}

void QuitGame() { Engine::Quit(); }

void SetFlowchartLanguage(const std::string& language) {
    // For an unknown language the present one stays.
    if (Language::Has(language)) Language::Choose(language);
}

void SetTrailEffectsEmit(const std::vector<Ref<Trail>>& trails, bool emit) {
    for (const Ref<Trail>& trail : trails) trail->emitting = emit;
}

Sprite LoadSpriteFromFile(const std::string& filePath) {
    if (!Files::Exists(filePath)) return {};
    Picture picture = Picture::Load(filePath);
    return picture.IsEmpty() ? Sprite() : Sprite(picture, {0, 0});
}

bool DeleteDirectory(const std::string& fullPath) {
    // Each step runs only if the one before succeeded, so a folder that could not be deleted is
    // not made again.
    return Files::IsFolder(fullPath) && Files::Delete(fullPath) && Files::MakeFolder(fullPath);
}

}   // namespace CommonUtil
