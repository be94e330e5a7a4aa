/*
 * Copies of templates move between `resting`, kept by template name under an inactive child, and
 * `lent`. Spawn takes a rested copy or has Make build one, then places it and wakes it. Return
 * does the reverse and ends the leases, so that references from Spawn read as absent. The
 * PoolMember on a copy records its pool, template and scale, which is how the static Return finds
 * the way back.
 */
#include "engine/Pool.h"

#include "engine/Templates.h"

// Marks a pooled copy and remembers where it belongs.
class PoolMember : public Component {
public:
    Ref<Pool> pool;
    std::string templateName;
    Vec3 ownScale{1};
    bool isLent = false;

    // Also when a copy goes with the parent that it was lent to.
    void OnDestroy() override {
        // A lent copy that is destroyed leaves `lent` here. A resting one stays in `resting` as an
        // absent reference, which Spawn skips.
        if (isLent && pool) std::erase(pool->lent, Ref<SceneObject>(object));
    }
};

static void EndLeases(SceneObject& tree) {
    // Components have leases of their own, because the templated Spawn hands out references to
    // them.
    for (Component* component : tree.Components()) component->EndLease();
    tree.EndLease();
    for (SceneObject* child : tree.ChildList()) EndLeases(*child);
}

static std::vector<Ref<Pool>> pools;

REGISTER_COMPONENT(Pool) {
    Order(-100);
    Field("poolName", &Pool::poolName);
    Operation("Prepare", &Pool::Prepare);
    Operation("ReturnAll", &Pool::ReturnAll);
}

void Pool::OnCreate() { pools.push_back(this); }
void Pool::OnDestroy() { std::erase(pools, Ref<Pool>(this)); }

Ref<Pool> Pool::Find(std::string_view name) {
    for (const Ref<Pool>& pool : pools) {
        if (pool && pool->poolName == name) return pool;
    }
    return nullptr;
}

bool Pool::HasTemplate(const std::string& name) const { return Templates::Has(name); }

Ref<SceneObject> Pool::Make(const std::string& name) {
    Ref<SceneObject> original = Templates::Find(name);
    if (!original) return nullptr;
    // Made below an inactive object, so that nothing of it wakes before it is lent out.
    Ref<SceneObject> shelf = object->FindChild("Resting");
    if (!shelf) {
        shelf = SceneObject::New("Resting", object);
        shelf->SetActive(false);
    }
    Ref<SceneObject> made = Instantiate(original, shelf);
    Ref<PoolMember> member = made->Add<PoolMember>();
    member->pool = this;
    member->templateName = name;
    member->ownScale = made->LocalScale();
    return made;
}

void Pool::Prepare(const std::string& name, int count) {
    for (int i = 0; i < count; ++i) {
        if (Ref<SceneObject> made = Make(name)) resting[name].push_back(made);
    }
}

Ref<SceneObject> Pool::Spawn(const std::string& name, const Vec3& position, const Quat& rotation,
                             Ref<SceneObject> parent) {
    std::vector<Ref<SceneObject>>& shelf = resting[name];
    Ref<SceneObject> found;
    while (!found && !shelf.empty()) {   // some may have been destroyed from outside
        found = shelf.back();
        shelf.pop_back();
    }
    if (!found) found = Make(name);
    if (!found) return nullptr;
    Ref<PoolMember> member = found->Get<PoolMember>();
    member->isLent = true;
    lent.push_back(found);
    // Placed first and switched on last: the hooks see it where it belongs.
    found->SetActive(false);
    found->SetParent(parent ? parent : Ref<SceneObject>(object), Keep::Local);
    // The last borrower may have changed the scale, so the one noted in Make is put back.
    found->SetLocalScale(member->ownScale);
    found->SetPosition(position);
    found->SetRotation(rotation);
    found->SetActive(true);
    return Ref<SceneObject>::Leased(found.Get());
}

void Pool::Return(Ref<SceneObject> object) {
    if (!object) return;
    Ref<PoolMember> member = object->Get<PoolMember>();
    // Not made by a pool, or its pool is gone: nothing can take it back.
    if (!member || !member->pool) {
        object->Destroy();
        return;
    }
    // A second Return through a plain reference ends here; otherwise the copy would rest twice and
    // could be lent to two borrowers at once.
    if (!member->isLent) return;
    member->isLent = false;
    Ref<SceneObject> plain(object.Get());   // the lease ends in a moment
    Pool& pool = *member->pool;
    std::erase(pool.lent, plain);
    plain->SetActive(false);
    plain->SetParent(pool.object->FindChild("Resting"), Keep::Local);
    EndLeases(*plain);
    pool.resting[member->templateName].push_back(plain);
}

void Pool::ReturnAll() {
    // A copy of the list, since Return erases from `lent` during the loop.
    std::vector<Ref<SceneObject>> all = lent;
    for (const Ref<SceneObject>& object : all) Return(object);
}
