/*
 * Loads the tables of texts and answers which text a key has in the current language. OnCreate
 * sets the instance, makes itself the source of texts for the UI and then loads. Each table goes
 * through Add, which hands its texts to Language; the first one with language columns also settles
 * the list of languages and their names. A lookup picks a loaded language, then falls back to the
 * default language and at last to the caller's default.
 */
#include "core/config/L10NManager.h"

#include "engine/Log.h"
#include "engine/data/CsvStreamReader.h"
#include "engine/data/Files.h"
#include "engine/data/Language.h"
#include "engine/data/Text.h"
#include "engine/services/Device.h"
#include "engine/services/Service.h"
#include "engine/ui/UI.h"

#include <algorithm>

REGISTER_ENUM(CsvLoadMode) {
    Member("File", CsvLoadMode::File);
    Member("EngineAsset", CsvLoadMode::EngineAsset);
}

REGISTER_COMPONENT(L10NManager) {
    Order(-100);   // others show texts as soon as they are made
    Field("csvLoadMode", &L10NManager::csvLoadMode);
    Field("csvFileNames", &L10NManager::csvFileNames);
    Field("csvAssets", &L10NManager::csvAssets);
}

void L10NManager::OnCreate() {
    instance = this;
    // The key is its own default, so a text without an entry shows as it was written.
    UI::SetTextSource([](const std::string& key) { return GetCurrentL10NContentByKey(key, key); });
    Load();
}

void L10NManager::Load() {
    if (csvLoadMode == CsvLoadMode::EngineAsset) {
        for (const std::string& asset : csvAssets) {
            // An entry left empty is a mistake in the setup and stops the loading, so the assets
            // after it are not read.
            if (asset.empty()) throw CsvError("Text Asset未指定");
            Add(CsvStreamReader::FromAsset(asset));
        }
        return;
    }
    for (const std::string& name : csvFileNames) {
        std::string path = Files::AssetFolder() + "/" + name;
        // A name may stand for one file or for a folder, of which the files ending in ".csv" are
        // taken.
        if (!Files::IsFolder(path)) {
            Add(CsvStreamReader::FromFile(path));
            continue;
        }
        for (const std::string& file : Files::List(path)) {
            if (file.ends_with(".csv")) Add(CsvStreamReader::FromFile(path + "/" + file));
        }
    }
}

// Row 1 holds the language codes from column 3 on, and column 1 the keys.
void L10NManager::Add(const CsvStreamReader& table) {
    // Must be asked before the loop, which fills the list.
    bool isFirst = languageCodes.empty();
    for (int column = 3; column <= table.ColCount(); ++column) {
        const std::string& code = table.Cell(1, column);
        // Columns with "hexie" in their code have their texts loaded like the others but are not
        // offered as a language.
        if (isFirst && code.find("hexie") == std::string::npos) languageCodes.push_back(code);
        for (int row = 2; row <= table.RowCount(); ++row) {
            Language::Add(code, table.Cell(row, 1), table.Cell(row, column));
        }
    }
    // Only after the loop, since the names are looked up among the texts just added.
    if (isFirst) NameLanguages();
}

// Takes the name from the texts, else from the device, else the code itself. The names are in the
// order of languageCodes, so one index fits both lists.
void L10NManager::NameLanguages() {
    for (const std::string& code : languageCodes) {
        const std::string* own = Language::Find(code, NATIVE_NAME_KEY);
        std::string name = own && !own->empty() ? *own : Device::NativeLanguageName(code);
        nativeNames.push_back(name.empty() ? code : name);
        nativeNameDic[code] = nativeNames.back();
    }
}

std::string L10NManager::LoadedLanguage(const std::string& languageCode) const {
    if (Language::Has(languageCode)) return languageCode;
    std::string byDefault = GetDefaultLanguageCode();
    // The condition is the whole "or": the default is also returned when no language is listed, as
    // there is no front() to take then.
    return Language::Has(byDefault) || languageCodes.empty() ? byDefault : languageCodes.front();
}

// Plain texts and names come here too, and stand for themselves.
static bool LooksLikeKey(const std::string& text) {
    // Takes unsigned char because std::isalnum is undefined for negative values, which bytes of
    // UTF-8 text can be.
    auto isOfKey = [](unsigned char sign) { return std::isalnum(sign) || sign == '.' || sign == '_'; };
    // "Menu.Start" passes. "Start" has no dot, "Hello." has its first one at the end, and an empty
    // text finds none, so these don't.
    return text.find('.') < text.size() - 1 && std::isupper(static_cast<unsigned char>(text[0])) &&
           std::ranges::all_of(text, isOfKey);
}

const Language::Texts& L10NManager::GetL10NContentDicByLanguageCode(const std::string& languageCode) const {
    return Language::All(LoadedLanguage(languageCode));
}

std::string L10NManager::GetL10NContentByKey(const std::string& languageCode, const std::string& key,
                                             const std::string& defaultValue) const {
    const Language::Texts& texts = GetL10NContentDicByLanguageCode(languageCode);
    const auto found = texts.find(key);
    const std::string* text = found == texts.end() ? nullptr : &found->second;
    // Only warns; the caller's default is used below.
    if (!text && LooksLikeKey(key)) Log::WarningOnce("there is no text " + key);
    // A text that is still to be translated, not one that is missing.
    if (text && text->empty()) text = Language::Find(GetDefaultLanguageCode(), key);
    // The default is unescaped as well, so both kinds of text come out alike.
    return Text::Unescape(text && !text->empty() ? *text : defaultValue);
}

std::string L10NManager::GetCurrentL10NContentByKey(const std::string& key, const std::string& defaultValue) {
    // Texts may be asked for before the manager exists.
    if (!instance) return Text::Unescape(defaultValue);
    return instance->GetL10NContentByKey(instance->CurrentLanguageCode(), key, defaultValue);
}

std::string L10NManager::CurrentLanguageCode() const {
    return Language::Current().empty() ? GetDefaultLanguageCode() : Language::Current();
}

void L10NManager::SetCurrentLanguageCode(const std::string& code) {
    std::string wanted = code == "Default" ? GetDefaultLanguageCode() : code;
    // Compares with the choice itself, which may be empty. Choosing the default language for the
    // first time is therefore still stored and told.
    if (wanted == Language::Current()) return;
    // Comes before the event, so that listeners who ask for texts get the new language.
    Language::Choose(wanted);
    OnLanguageChanged(wanted, *this);
}

std::string L10NManager::GetDefaultLanguageCode() {
    // A device set to "zh-TW" also starts with "zh-CN", and one set to "de" with "en".
    return Service<Device>().language.starts_with("zh") ? "zh-CN" : "en";
}

bool L10NManager::IsChinese() const { return CurrentLanguageCode().find("zh") != std::string::npos; }
bool L10NManager::IsTranditionalChinese() const { return CurrentLanguageCode() == "zh-TW"; }

// An unknown code gives 0, the same as the first language, so the result doesn't tell whether the
// code is listed.
int L10NManager::IndexOfLanguageCode(const std::string& code) const {
    auto found = std::find(languageCodes.begin(), languageCodes.end(), code);
    return found == languageCodes.end() ? 0 : static_cast<int>(found - languageCodes.begin());
}
