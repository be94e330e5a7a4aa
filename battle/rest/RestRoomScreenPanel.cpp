#include "battle/rest/RestRoomScreenPanel.h"

#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "core/config/records/BossChallengeDataBase.h"
#include "core/save/CurrentPlot.h"
#include "engine/Templates.h"
#include "engine/ui/drawing/Image.h"
#include "engine/ui/text/Label.h"
#include "frontend/archive/DataSystem.h"
#include "ui/widgets/ScenePicture.h"

#include <algorithm>

REGISTER_COMPONENT(RestRoomScreenPanel) {
    using Screen = RestRoomScreenPanel;
    Field("bossScreen", &Screen::m_BossScreen);
    Field("welcomeScreen", &Screen::m_WelcomeScreen);
    Field("name", &Screen::m_BossName);
    Field("info", &Screen::m_BossInfo);
    Field("picture", &Screen::m_BossImage);
    Field("nameGlyphs", &Screen::m_AlienLanguageNameContainer);
    Field("infoGlyphs", &Screen::m_AlienLanguageInfoContainer);
    Field("glyph", &Screen::m_AlienCharacterPrefab);
    Field("charactersInterval", &Screen::m_CharactersInterval);
}

void RestRoomScreenPanel::OnCreate() {
    int lastBeaten = HasCurrentPlot() ? CurrentPlot().Chapter() - 1 : 0;
    const std::vector<MatchData>& archive = DataSystem::Datas();
    for (const auto& [id, row] : GameConfig::BattleInfoDataDic()) {
        const auto* battle = dynamic_cast<const BossFreeChallengeData*>(row.get());
        if (!battle || battle->challengeBattleType != BossChallengeDataBase::BattleType::Normal) continue;
        auto entry = std::ranges::find(archive, battle->name, &MatchData::name);
        if (battle->bossIndex < 1 || battle->bossIndex > lastBeaten || entry == archive.end()) continue;
        bosses.push_back({battle->bossIndex, entry->name, entry->content, battle->picturePath});
    }
    m_AlienCharacterSpriteArray = Sprite::AllIn("AlienLanguageCharacters");
}

void RestRoomScreenPanel::OnStart() {
    m_WelcomeScreen->SetActive(bosses.empty());
    m_BossScreen->SetActive(!bosses.empty());
    if (!bosses.empty()) NextBoss();
}

void RestRoomScreenPanel::NextBoss() {
    ShowOrHide(false);
    StartRoutine(DisplayBoss(bosses[next++ % bosses.size()]), "DisplayBoss");
}

void RestRoomScreenPanel::ShowOrHide(bool show) {
    for (SceneObject* part : {m_BossName->object, m_BossImage->object, m_BossInfo->object})
        part->SetActive(show);
}

Routine RestRoomScreenPanel::DisplayBoss(Boss boss) {
    m_BossName->SetText("");
    m_BossInfo->SetText("");
    m_AlienLanguageNameContainer->DestroyChildren();
    m_AlienLanguageInfoContainer->DestroyChildren();
    co_await Seconds(0.5);
    ShowOrHide(true);
    m_BossImage->object->SetActive(m_BossImage->Show(boss.picture));
    charRandom.Seed(static_cast<uint64_t>(boss.index));
    co_await TypeOut(m_BossName, boss.name, m_AlienLanguageNameContainer);
    co_await TypeOut(m_BossInfo, boss.info, m_AlienLanguageInfoContainer);
    if (bosses.size() == 1) co_return;
    co_await Seconds(1);
    NextBoss();
}

Routine RestRoomScreenPanel::TypeOut(Ref<Label> label, std::string key, Ref<SceneObject> glyphRow) {
    TypingPace pace;
    pace.character = m_CharactersInterval;
    typedRow = glyphRow;
    co_await label->Type(L10NManager::GetCurrentL10NContentByKey(key), pace);
    typedRow = nullptr;
}

void RestRoomScreenPanel::OnUpdate() {
    if (!typedRow) return;
    m_AlienCharacterDisplayTimer += Time::Delta();
    if (m_AlienCharacterDisplayTimer <= ALIEN_CHARACTER_DISPLAY_CD) return;
    m_AlienCharacterDisplayTimer = 0;
    Instantiate<Image>(m_AlienCharacterPrefab, typedRow)->sprite =
        charRandom.Pick(m_AlienCharacterSpriteArray);
}
