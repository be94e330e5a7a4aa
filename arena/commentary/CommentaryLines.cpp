#include "arena/commentary/CommentaryLines.h"

#include "arena/CommentatorManager.h"
#include "engine/Log.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/runtime/DataFile.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundData.h"

#include <algorithm>

namespace CommentaryLines {
namespace {

constexpr int LineColumn = 1, SpeakerColumn = 2, FirstLanguageColumn = 3;

struct Wordings {
    std::vector<std::string> own, common;
};

// The header "en" serves the voices "en-us" and "en-gb". 0: the table lacks the language.
int ColumnFor(const CsvStreamReader& table, const std::string& language) {
    for (int column = FirstLanguageColumn; column <= table.ColCount(); ++column) {
        if (language.substr(0, language.find('-')) == table.Cell(1, column)) return column;
    }
    return 0;
}

bool IsSpeaker(const std::string& suffix) {
    return std::ranges::any_of(CommentatorManager::GetAllCommentatorsId(), [&](int id) {
        return CommentatorManager::GetCommentatorInfoById(id).audioNameSuffix == suffix;
    });
}

void Collect(const CsvStreamReader& table, int column, const std::string& suffix,
             std::map<std::string, Wordings>& lines) {
    for (int row = 2; row <= table.RowCount(); ++row) {
        const std::string &speaker = table.Cell(row, SpeakerColumn), &words = table.Cell(row, column);
        if (!speaker.empty() && !IsSpeaker(speaker))
            Log::ErrorOnce(
                Log::Join(table.Name(), ", row ", row, ": no commentator has the suffix ", speaker));
        if (words.empty()) continue;
        if (speaker.empty()) lines[table.Cell(row, LineColumn)].common.push_back(words);
        if (speaker == suffix) lines[table.Cell(row, LineColumn)].own.push_back(words);
    }
}

}   // namespace

void Load(const std::string& suffix) {
    constexpr std::string_view Ending = ".csv";
    if (!Sound::LoadBank("Commentator_" + suffix)) return;
    const SoundEvent* voice = SoundData::Find("Voice_" + suffix);
    if (!voice) return Log::Error("the bank Commentator_", suffix, " lacks the event Voice_", suffix);

    std::map<std::string, Wordings> lines;
    for (const std::string& file : ListAssets("commentary", std::string(Ending))) {
        CsvStreamReader table = CsvStreamReader::FromAsset(file.substr(0, file.size() - Ending.size()));
        if (int column = ColumnFor(table, voice->voice.language)) Collect(table, column, suffix, lines);
    }
    for (auto& [line, wordings] : lines) {
        SoundEvent event = *voice;
        event.words = std::move(wordings.own.empty() ? wordings.common : wordings.own);
        SoundData::Add(EventPrefix + line + "_" + suffix, std::move(event));
    }
}

}   // namespace CommentaryLines
