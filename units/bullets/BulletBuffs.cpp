// What skills add to a bullet.
#include "engine/Log.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/SimpleBulletBuff.h"

#include <algorithm>

void BulletBase::InitStatus() {
    // What skills add hangs below buffStatus and not directly below baseStatus, so ResetToPool can
    // drop all of it with one ReSet.
    baseStatus->AddNode(buffStatus);
    baseStatus->Calculate();
}

void BulletBase::AddBuffNode(const BulletAttributeNode::Node& node) {
    buffStatus->AddNode(node);
    baseStatus->Calculate();
}

void BulletBase::RemoveBuffNode(const BulletAttributeNode::Node& node) {
    buffStatus->RemoveNode(node);
    baseStatus->Calculate();
}

void BulletBase::AddBuff(const std::shared_ptr<SimpleBulletBuff>& buff) {
    Log::Info("AddBuff");
    // Compares pointers: the same object is added once, but two buffs of one kind both count.
    if (std::find(buffs.begin(), buffs.end(), buff) != buffs.end()) return;
    Log::Info("DoAddBuff");
    buff->OnAdd(this);
    buffs.push_back(buff);
}

// In a later frame, when nobody walks the list.
static Routine RemoveLater(Ref<BulletBase> bullet, std::shared_ptr<SimpleBulletBuff> buff) {
    // The routine outlives the call that started it, so it holds the buff by value and not by
    // reference.
    co_await Seconds(0);
    bullet->RemoveBuff(buff, false);
}

void BulletBase::RemoveBuff(const std::shared_ptr<SimpleBulletBuff>& buff, bool waitForNextFrame) {
    if (waitForNextFrame) {
        StartRoutine(RemoveLater(this, buff));
        return;
    }
    auto at = std::find(buffs.begin(), buffs.end(), buff);
    if (at == buffs.end()) return;
    // Keeps the buff alive through OnRemove, even if the list held the last pointer. It leaves the
    // list first, so a nested RemoveBuff for it finds nothing.
    std::shared_ptr<SimpleBulletBuff> removed = *at;
    buffs.erase(at);
    removed->OnRemove(this);
}

void BulletBase::RemoveAllBuff() {
    std::vector<std::shared_ptr<SimpleBulletBuff>> removed;
    // With the list emptied first, an OnRemove that adds or removes buffs can't disturb the loop
    // below.
    removed.swap(buffs);
    for (const auto& buff : removed) buff->OnRemove(this);
}

void BulletBase::UpdateBuff(float interval) {
    // An action may add another one.
    for (size_t i = 0; i < buffs.size(); ++i) {
        // The copy keeps the buff alive if it removes itself, and the index survives a list that
        // grows. Removal at once would shift the next buff into this place and skip it for this
        // frame, which waitForNextFrame avoids.
        std::shared_ptr<SimpleBulletBuff> buff = buffs[i];
        buff->OnUpdate(interval);
    }
}
