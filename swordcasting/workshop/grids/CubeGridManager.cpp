#include "swordcasting/workshop/grids/CubeGridManager.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/effects/VisualEffect.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "swordcasting/Sword.h"
#include "swordcasting/workshop/grids/CubeGridCreator.h"
#include "swordcasting/workshop/grids/GridCube.h"

#include <algorithm>

REGISTER_COMPONENT(CubeGridManager) {
    Field("sword", &CubeGridManager::sword);
    Field("sparks", &CubeGridManager::upgradeWeaponVfx);
}

static constexpr float SettleSeconds = 0.25f;

void CubeGridManager::OnCreate() {
    MonoSingleton::OnCreate();
    grids = object->GetAllBelow<CubeGridCreator>(Which::All);
    std::ranges::sort(grids, {}, [](const Ref<CubeGridCreator>& grid) { return grid->partType; });
    for (const Ref<CubeGridCreator>& grid : grids) grid->GenerateGrid();
    UpdateCubeGridBySwordLevel(SwordLayout::HighestLevel);
}

void CubeGridManager::UpdateCubeGridBySwordLevel(int swordLevel) {
    for (const Ref<CubeGridCreator>& grid : grids) grid->SetActualSizeByLevel(swordLevel);
    SetAllGridCreatorShow(false, true);
}

void CubeGridManager::SetAllGridCreatorShow(bool isShow, bool showWhenHasChild) {
    for (const Ref<CubeGridCreator>& grid : grids) grid->SetAllGridShow(isShow, showWhenHasChild);
}

Ref<GridCube> CubeGridManager::ShownCellUnder(const Vec3& worldPoint) const {
    for (const Ref<CubeGridCreator>& grid : grids) {
        Ref<GridCube> cell = grid->CellUnder(worldPoint);
        if (cell && cell->IsShow()) return cell;
    }
    return nullptr;
}

void CubeGridManager::ShowSword(const SwordData& data) {
    const SwordData::SwordPartInfo missing;
    for (const Ref<CubeGridCreator>& grid : grids) {
        const SwordData::SwordPartInfo* part = data.Find(grid->partType);
        if (!part) part = &missing;
        bool wasEmpty = grid->IsEmpty();
        grid->Fill(part->blockInfos);
        Tween::Kill(grid->object);
        grid->object->SetLocalScale(SwordLayout::GetScaleBySwordPartType(grid->partType));
        if (wasEmpty) {
            grid->object->SetLocalPosition(part->combinePosition);
        } else {
            Tween::MoveLocalTo(grid->object, part->combinePosition, SettleSeconds).RealTime();
        }
    }
    SetAllGridCreatorShow(false, false);
}

void CubeGridManager::RefreshData(SwordData& data) const {
    data.Clear();
    for (const Ref<CubeGridCreator>& grid : grids) {
        SwordData::SwordPartInfo& part = data[grid->partType];
        part.combinePosition = grid->object->LocalPosition();
        part.blockInfos = grid->BlockInfos();
        part.swordPartItemId = sword->swordPartItemIdDict[grid->partType];
    }
}

void CubeGridManager::ReactiveUpgradeEffect(const CubeGridCreator& grid) {
    Bounds bounds = grid.ModelBounds();
    upgradeWeaponVfx->SetPosition(bounds.center);
    upgradeWeaponVfx->SetLayerIncludeChildren(grid.object->Layer());
    EngineExtendAPI::ReActive(upgradeWeaponVfx);
    upgradeWeaponVfx->Get<VisualEffect>()->SetVector("CubeSize", bounds.extent * 2.0f);
}

// --- Apart and together

void CubeGridManager::SetSplit(bool isSplit) {
    for (const Ref<CubeGridCreator>& grid : grids) {
        Vec3 scale = isSplit ? One : SwordLayout::GetScaleBySwordPartType(grid->partType);
        Tween::ScaleTo(grid->object, scale, SettleSeconds).RealTime();
    }
    SetAllGridCreatorShow(false, isSplit);
    if (sword->effectContainer) sword->effectContainer->SetActive(!isSplit);
}

// A jolt, a pause, and then the whole way.
Routine CubeGridManager::Split(SwordCastingMode mode) {
    constexpr float Jolt = 0.5f, JoltSeconds = 0.25f, PauseSeconds = 0.5f, WaySeconds = 1;
    Sound::Post(splitAudio, object);
    for (const Ref<CubeGridCreator>& grid : grids) {
        Vec3 from = grid->object->LocalPosition(), to = SwordLayout::SplitPosition(grid->partType, mode);
        Tween::Kill(grid->object);
        Tween::MoveLocalTo(grid->object, from + Normalized(to - from) * Jolt, JoltSeconds)
            .Ease(Ease::OutBack)
            .RealTime();
    }
    co_await RealSeconds(JoltSeconds + PauseSeconds);
    for (const Ref<CubeGridCreator>& grid : grids) {
        Vec3 to = SwordLayout::SplitPosition(grid->partType, mode);
        Tween::MoveLocalTo(grid->object, to, WaySeconds).Ease(Ease::InOutCubic).RealTime();
    }
    co_await RealSeconds(WaySeconds);
}

// Nobody waits for a part without blocks.
Routine CubeGridManager::SlideTogether(std::vector<Slide> slides, float speed) {
    float longest = 0;
    for (const Slide& slide : slides) {
        Ref<CubeGridCreator> grid = GridOf(slide.type);
        if (grid->IsEmpty()) {
            grid->object->SetLocalPosition(slide.to);
            continue;
        }
        float seconds = Distance(grid->object->LocalPosition(), slide.to) / speed;
        if (seconds == 0) continue;
        longest = std::max(longest, seconds);
        const std::string sound = slide.joins ? combineAudio : "";
        Tween::MoveLocalTo(grid->object, slide.to, seconds)
            .Ease(Ease::InCubic)
            .RealTime()
            .OnComplete([grid, sound] { Sound::Post(sound, grid->object); });
    }
    if (longest > 0) co_await RealSeconds(longest);
    for (const Slide& slide : slides) Tween::Complete(GridOf(slide.type)->object);
}

Routine CubeGridManager::Combine(SwordLayout::Places places) {
    using enum SwordPartType;
    constexpr float BladeSpeed = 6, EndSpeed = 8, RidgeSpeed = 10;
    auto home = [&places](std::initializer_list<SwordPartType> types) {
        std::vector<Slide> slides;
        for (SwordPartType type : types) slides.push_back({type, places.Of(type)});
        return slides;
    };
    std::vector<Slide> blades = home({LeftBlade, RightBlade}), ends = home({Head, Grid, Hand});
    std::vector<Slide> ridges = home({TopRidge, BottomRidge}), ridgesToHeight = ridges;
    for (Slide& slide : ridgesToHeight) {
        const float aside = GridOf(slide.type)->object->LocalPosition().x;
        slide.joins = slide.to.x == aside;
        slide.to.x = aside;
    }

    co_await SlideTogether(blades, BladeSpeed);
    Log::Info("剑刃组装完毕");
    co_await SlideTogether(ends, EndSpeed);
    Log::Info("剑把、剑尖、剑格组装完毕");
    co_await SlideTogether(ridgesToHeight, RidgeSpeed);
    co_await SlideTogether(ridges, RidgeSpeed);
    Log::Info("剑脊组装完毕");
    ReactiveUpgradeEffect(*GridOf(Body));
}
