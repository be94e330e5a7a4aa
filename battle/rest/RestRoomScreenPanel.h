#pragma once

#include "engine/Component.h"
#include "engine/Random.h"
#include "engine/ui/sprites/Sprite.h"

class Label;
class ScenePicture;

// The big screen of the rest room. It types out the bosses that are beaten, one after the other, with subtitles
// for visitors from far away.
class RestRoomScreenPanel : public Component {
public:
    static constexpr float ALIEN_CHARACTER_DISPLAY_CD = 0.3f;

    Ref<SceneObject> m_BossScreen, m_WelcomeScreen;
    Ref<Label> m_BossName, m_BossInfo;
    Ref<ScenePicture> m_BossImage;
    Ref<SceneObject> m_AlienLanguageNameContainer, m_AlienLanguageInfoContainer;
    Ref<SceneObject> m_AlienCharacterPrefab;
    float m_CharactersInterval = 0.125f;

    void NextBoss();
    void ShowOrHide(bool show);

    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

private:
    struct Boss {
        int index;
        std::string name, info, picture;
    };

    Routine DisplayBoss(Boss boss);
    Routine TypeOut(Ref<Label> label, std::string key, Ref<SceneObject> glyphRow);

    std::vector<Boss> bosses;
    size_t next = 0;
    std::vector<Sprite> m_AlienCharacterSpriteArray;
    RandomStream charRandom;
    Ref<SceneObject> typedRow;   // gets the glyphs; absent while nothing is typed
    float m_AlienCharacterDisplayTimer = 0;
};
