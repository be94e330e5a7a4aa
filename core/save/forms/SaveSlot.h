#pragma once

#include "core/save/SaveFile.h"
#include "core/startup/SceneType.h"
#include "engine/Component.h"

#include <memory>
#include <string>

class Image;
class Label;
struct GameSaveData;

// One of the slots in the save-slot form, beside a button: shows what it holds, and plays it.
class SaveSlot : public Component {
public:
    int saveIndex = 0;
    SceneType EnterSceneType = SceneType::RestScene;   // when the story has begun

    Ref<SceneObject> emptyArchiveGO, brokenArchiveGO, labelGroupGO;   // one of them shows
    Ref<Image> swordIcon;
    Ref<Label> bossKilledCountLabel, goldLabel, fansLabel, gameTimeLabel, lastSaveTimeLabel;
    Ref<SceneObject> finishGameStoryRoundIcon;

    void LoadInfo();
    // The preview; none when the slot is empty or can't be read.
    const GameSaveData* gameSaveData() const { return preview.get(); }

    void DoLoad();
    void StartNewGame();

    SaveSlot();
    ~SaveSlot() override;
    void OnCreate() override;

private:
    void Refresh();
    void Continue();
    void AskBeforeNewGame();

    SaveFile::State state = SaveFile::State::Missing;
    std::unique_ptr<GameSaveData> preview;
};
