#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/ResetAtStop.h"
#include "engine/data/Language.h"
#include "engine/data/OrderedMap.h"

#include <string>
#include <vector>

class CsvStreamReader;

enum class CsvLoadMode { File = 0, EngineAsset = 1 };

// The texts of the game in the player's language. Each table has a key in column 1, remarks in column 2, and
// from column 3 on a language each, named in the header:
//
//     key,note,zh-CN,en,zh-TW
//     HomePanel.Start,,开始游戏,Start,開始遊戲
//
// A column with "hexie" in its name holds other wordings; it is not offered as a language.
class L10NManager : public Component {
public:
    static constexpr const char* NATIVE_NAME_KEY = "NativeName";

    // The first table says which languages are offered and what they call themselves. Of a key that several
    // tables have the last text counts.
    CsvLoadMode csvLoadMode = CsvLoadMode::File;
    // In the folder of the assets; a folder stands for all tables in it.
    std::vector<std::string> csvFileNames{"localisation/languages.csv", "localisation"};
    std::vector<std::string> csvAssets;   // for the other mode: texts of the assets, without ending

    static inline Ref<L10NManager> instance;
    static inline Event<const std::string&, L10NManager&> OnLanguageChanged;
    static inline const ResetAtStop reset{OnLanguageChanged};

    // The current language's text, then the default language's, then `defaultValue`. Backslash sequences
    // such as \n become what they stand for, in `defaultValue` too.
    static std::string GetCurrentL10NContentByKey(const std::string& key,
                                                  const std::string& defaultValue = "");
    // All texts of a language by key. An unknown one counts as the default one.
    const Language::Texts& GetL10NContentDicByLanguageCode(const std::string& languageCode) const;
    std::string GetL10NContentByKey(const std::string& languageCode, const std::string& key,
                                    const std::string& defaultValue) const;

    std::string CurrentLanguageCode() const;                // the default one until one is set
    void SetCurrentLanguageCode(const std::string& code);   // "Default" is the system's
    static std::string GetDefaultLanguageCode();
    bool IsChinese() const;
    bool IsTranditionalChinese() const;

    // The offered languages, in the order of the table.
    const std::vector<std::string>& LanguageCodeList() const { return languageCodes; }
    const std::vector<std::string>& NativeNameList() const { return nativeNames; }
    OrderedMap<std::string, std::string> nativeNameDic;       // what the languages call themselves, by code
    int IndexOfLanguageCode(const std::string& code) const;   // 0 for unknown ones

    void OnCreate() override;

private:
    void Load();
    void Add(const CsvStreamReader& table);
    void NameLanguages();
    std::string LoadedLanguage(const std::string& languageCode) const;

    std::vector<std::string> languageCodes, nativeNames;
};
