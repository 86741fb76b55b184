/*
 * Lends out pooled copies of effects, health bars and bullet holes, and takes them back. A spawn
 * finds a template in poolPathResource, loading or copying it if needed, and then asks the pool
 * for a copy; a despawn offers the copy to the pool and destroys it if the pool refuses. The Init
 * functions fill the same map and prepare copies ahead of use. Health bars have a second record,
 * which ties a bar to its owner and is cleaned whenever a bar is looked up. Scene, pause and
 * battle events clear or block what should no longer be seen.
 */
#include "skills/EffectPoolManager.h"

#include <limits>

#include "battle/BattleEvent.h"
#include "battle/hud/feedback/HoleBulletEff.h"
#include "battle/hud/gauges/HealthBar.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/CDebug.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/pool/Pool.h"
#include "engine/routine/Timers.h"
#include "flow/battle/PauseGameUI.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

static constexpr const char* kPool = "EffectPoolManager";
static constexpr Vector3 kOutOfSight{10000, 10000, 10000};

// --- Life -------------------------------------------------------------------------------------------------

Handle<EffectPoolManager> EffectPoolManager::instance() {
    return single<EffectPoolManager>();
}

// What is added here has its pair in destroyed. A listener added without one would still be called
// after this object has gone.
void EffectPoolManager::created() {
    LoadingManager::LoadingSceneEnd().add(this, &EffectPoolManager::OnSceneLoaded);
    PauseGameUI::OnShowUI().add(this, &EffectPoolManager::OnPauseShown);
    QSystem::Events().AddEventHandler<&EffectPoolManager::OnBattleEvent>(this);
}

void EffectPoolManager::destroyed() {
    LoadingManager::LoadingSceneEnd().remove(this, &EffectPoolManager::OnSceneLoaded);
    PauseGameUI::OnShowUI().remove(this, &EffectPoolManager::OnPauseShown);
    QSystem::Events().RemoveEventHandler<&EffectPoolManager::OnBattleEvent>(this);
}

/// No effect of a battle is seen over the map.
void EffectPoolManager::OnSceneLoaded() {
    const Handle<QSystem> system = QSystem::instance();
    if (!system || system->state.curSceneID != SceneID::Map) return;
    if (const Handle<Pool> pool = FindPool()) pool->giveBackAll();
    // The copies behind these entries have just gone back to the pool and may be lent out for
    // something else. An entry kept here could then claim a reused bar for its old owner.
    bars.clear();
}

void EffectPoolManager::OnBattleEvent(const BattleEvent& event) {
    if (event.BattleStateEvt == BattleEvent::BattleState::End) ForgetBars();
}

// --- Effects ----------------------------------------------------------------------------------------------

/// Looked for each time: the pool may come later than the first effect, and end with its scene.
Handle<Pool> EffectPoolManager::FindPool() {
    return Pool::named(kPool);
}

Handle<SceneObject> EffectPoolManager::Spawn(const Handle<SceneObject>& original) {
    const Handle<Pool> pool = FindPool();
    // A fresh copy starts far away, so it isn't seen at some old place before the caller moves it.
    if (pool) return pool->take(original, kOutOfSight);
    CDebug::LogWarning("EffectPoolManager not found");
    return nullptr;
}

Handle<SceneObject> EffectPoolManager::SpawnEff(std::string_view effPath,
                                                std::string_view loadFromGunBundle) {
    const Handle<EffectPoolManager> manager = instance();
    return manager ? Spawn(manager->TemplateAt(effPath, loadFromGunBundle)) : nullptr;
}

/// A missing template is told once, but looked for each time: its bundle may still arrive.
Handle<SceneObject> EffectPoolManager::TemplateAt(std::string_view path, std::string_view bundle) {
    // There are three cases: a null pointer means the path was never asked for, an empty handle
    // means it was asked for and not found, and a full handle is the template. Only the path is
    // the key, so once a template is known, the bundle named by a later call has no effect.
    Handle<SceneObject>* known = poolPathResource.find(path);
    if (known && *known) return *known;
    const auto original = loadFrom<SceneObject>(bundle, path);
    if (!known) {
        // Even a template that loads is reported on this first use, because nothing had prepared
        // copies of it through InitEff or AddToPool.
        CDebug::LogWarning((original ? "Effect wasn't made ready: " : "No such effect: ") +
                           std::string(path));
        poolPathResource.add(std::string(path), original);
    } else {
        *known = original;
    }
    return original;
}

Handle<SceneObject> EffectPoolManager::SpawnEff(const Handle<SceneObject>& effObject) {
    const Handle<EffectPoolManager> manager = instance();
    if (!manager || !effObject) return nullptr;
    // Object names share the map with paths, so two different objects of the same name give copies
    // of whichever came first.
    const Handle<SceneObject>* known = manager->poolPathResource.find(effObject->name());
    if (known && *known) return Spawn(*known);
    // The template is an inactive copy kept under the manager, so later changes to the object
    // passed in, or its end, don't reach the copies. If the template itself has gone, the check
    // above fails and a new one is made from the current object.
    const Handle<SceneObject> original = world().copyInactive(effObject, &manager->object());
    original->setPosition(kOutOfSight);
    manager->poolPathResource.set(effObject->name(), original);
    return Spawn(original);
}

Handle<SceneObject> EffectPoolManager::SpawnFx(EffectID id, const Handle<SceneObject>& parent,
                                               const Vector3& position) {
    const std::string path = QUtil::GetPathEffByID(id);
    const Handle<SceneObject> effect = path.empty() ? nullptr : SpawnEff(path);
    if (!effect) return nullptr;
    if (parent) effect->setParent(parent);
    // Set after the parent, so that the final place is this one whatever the change of parent did
    // to it.
    effect->setPosition(position);
    return effect;
}

/// False for what the pool never made.
bool EffectPoolManager::TakeBack(const Handle<SceneObject>& effect) {
    const Handle<Pool> pool = FindPool();
    // Having no pool or no effect also counts as taken back. The callers therefore destroy
    // something only when there is a live object that the pool refused.
    if (!pool || !effect || pool->giveBack(effect)) return true;
    CDebug::LogWarning("DestroyImmediate " + effect->name());
    return false;
}

void EffectPoolManager::DeSpawnEff(const Handle<SceneObject>& effect) {
    if (!TakeBack(effect)) destroy(effect);
}

void EffectPoolManager::DeSpawnPhyscEff(const Handle<SceneObject>& effect) {
    if (!TakeBack(effect)) destroyAfter(effect, 0);
}

Subscription EffectPoolManager::DeSpawnEffByTime(const Handle<SceneObject>& effect, float time) {
    if (!effect) return {};
    // The timer belongs to the effect, and the returned subscription lets the caller call it off.
    return after(effect, seconds(time), [effect] { DeSpawnEff(effect); });
}

Subscription EffectPoolManager::DeSpawnEffByUnscaledTime(const Handle<SceneObject>& effect, float time) {
    if (!effect) return {};
    // Counts real time, so a slowed game doesn't delay the return.
    return after(effect, realSeconds(time), [effect] { DeSpawnEff(effect); });
}

// --- Copies in advance ------------------------------------------------------------------------------------

void EffectPoolManager::InitEff(std::string_view path, int num, bool dontDestroy) {
    const Handle<EffectPoolManager> manager = instance();
    if (num < 1 || !manager) return;
    const auto original = load<SceneObject>(path);
    // A failed load leaves no entry behind, so TemplateAt still reports the path and looks for it
    // when it is first spawned.
    if (!original) return;
    if (dontDestroy) manager->prefabDontDestroy.add(std::string(path));
    AddToPool(original, path, num);
}

void EffectPoolManager::InitOneTime(std::string_view path, int num) {
    const Handle<EffectPoolManager> manager = instance();
    // An entry with an empty handle counts as unknown, so a path that failed earlier is tried
    // again.
    if (manager && !manager->poolPathResource.get(path)) InitEff(path, num, false);
}

void EffectPoolManager::AddToPool(const Handle<SceneObject>& objToPool, std::string_view path, int num) {
    const Handle<EffectPoolManager> manager = instance();
    if (!manager || !objToPool) return;
    // The first live template for a path stays. The copies below are made from the stored one,
    // even if a different object was passed in, so that SpawnEff and the prepared copies agree on
    // the original.
    if (!manager->poolPathResource.get(path)) manager->poolPathResource.set(std::string(path), objToPool);
    if (const Handle<Pool> pool = FindPool()) pool->prepare(manager->poolPathResource.at(path), num);
}

void EffectPoolManager::InitAllResource() {
    CDebug::Log("<color=yellow>EffectPoolManager InitAllResource InitAllResource</color>");
    InitEff("Prefab/UI/BigShop/EffTextChange", 5, true);
    InitEff("Prefab/UI/HPBarZB", 10, true);
    InitEff("Prefab/UI/HPBarZBBehit", 30, true);
    if (const Shared<ConfigEff> effects = ConfigManager::instance().configEff()) {
        for (const Shared<EffConfig>& row : effects->GetAllConfig()) {
            if (row->type == "eff") InitEff(row->path, row->num, true);
        }
    }
    // This calls back whatever is out of the pool, not just the copies prepared above, so
    // InitAllResource must not run while effects are in use.
    if (const Handle<Pool> pool = FindPool()) pool->giveBackAll();
}

/// Those that stick in the scene, or in what is about to end.
void EffectPoolManager::DeSpawnAllArrow() {
    CDebug::Log("Cleanup arrows");
    const Handle<Pool> pool = FindPool();
    if (!pool) return;
    for (const Handle<SceneObject>& copy : pool->copiesOut()) {
        if (copy && copy->name().starts_with("Arrow")) pool->giveBack(copy);
    }
}

void EffectPoolManager::EmptyPools() {
    const Handle<EffectPoolManager> manager = instance();
    const Handle<Pool> pool = FindPool();
    if (!manager || !pool) return;
    for (const auto& [path, original] : manager->poolPathResource) {
        // The templates stay in the map, so a later spawn can make copies again. InitEff with
        // dontDestroy is what adds to the protected set; copies made from scene objects or through
        // InitOneTime are not protected by those calls.
        if (!manager->prefabDontDestroy.contains(path)) pool->destroyCopies(original);
    }
}

// --- Health bars ------------------------------------------------------------------------------------------

void EffectPoolManager::ShowHPBarZB(const Handle<SceneObject>& go, float valueSlider, ShowHPType type) {
    const Handle<EffectPoolManager> manager = instance();
    const Handle<QSystem> system = QSystem::instance();
    // A negative value is ignored, while 0 still shows an empty gauge. These checks come before
    // BarOf, so that no bar is taken from the pool while the pause screen is up.
    if (valueSlider < 0 || !go || !manager || manager->stopShowHealthBar || !system) return;
    if (system->state.isWin || system->state.endBattle || system->state.isGameEnded) return;
    const Handle<HealthBar> bar = manager->BarOf(go);
    if (!bar) return;
    bar->object().setActive(true);
    bar->SetOwner(go);
    switch (type) {
        case ShowHPType::Total:
            return bar->SetHPZB(valueSlider);
        case ShowHPType::Hat:
            return bar->SetHPHat(valueSlider);
        case ShowHPType::Shield:
            return bar->SetHPShield(valueSlider);
        case ShowHPType::Victim:
            return bar->SetHPVictim(valueSlider);
        case ShowHPType::Toxic:
            return bar->SetHPToxic(valueSlider);
        case ShowHPType::EnergyShield:
            return bar->SetHPEnergyShield(valueSlider);
    }
}

void EffectPoolManager::HideHPBarZB(const Handle<SceneObject>& go, bool force) {
    const Handle<EffectPoolManager> manager = instance();
    const Handle<HealthBar> bar = manager && go ? manager->BarOf(go) : nullptr;
    if (!bar) return;
    bar->goStick = go;
    bar->HideAll(force);
}

void EffectPoolManager::RemoveBar(const Handle<SceneObject>& go) {
    if (const Handle<EffectPoolManager> manager = instance()) {
        // The bar stays out of the pool with no owner on record, so the next ShowHPBarZB for this
        // object takes another one.
        manager->bars.removeWhere([&](const OwnedBar& one) { return one.owner == go; });
    }
}

/// The owner's own bar, else a new one. Bars whose owner has gone are free again.
Handle<HealthBar> EffectPoolManager::BarOf(const Handle<SceneObject>& owner) {
    const Handle<Pool> pool = FindPool();
    if (!pool) return nullptr;
    // Goes backwards because removeAt shifts the later entries. Take bars for A (alive), B (gone)
    // and C (bar already back in the pool), and a call for A: C's entry is dropped, B's bar is
    // given back and its entry dropped, then A's bar is returned. A match ends the walk, so stale
    // entries before it wait for a later call.
    for (int i = bars.size() - 1; i >= 0; --i) {
        const OwnedBar one = bars[i];
        // Other code may have returned the bar without telling this list, so the pool is asked.
        // Such an entry is dropped without a second giveBack.
        const bool isInUse = one.bar && pool->isOut(&one.bar->object());
        if (isInUse && one.owner == owner) return one.bar;
        if (isInUse && one.owner) continue;
        if (isInUse) pool->giveBack(&one.bar->object());
        bars.removeAt(i);
    }
    const Handle<SceneObject> made = SpawnEff("Prefab/UI/HPBarZB");
    const Handle<HealthBar> bar = made ? made->component<HealthBar>() : nullptr;
    if (bar) bars.add({owner, bar});
    return bar;
}

void EffectPoolManager::ForgetBars() {
    // The list is emptied before the loop, so a call back into RemoveBar or BarOf from HideAll or
    // Despawn can't change what is being walked.
    for (const OwnedBar& one : std::exchange(bars, {})) {
        if (!one.bar) continue;
        one.bar->HideAll(true);
        one.bar->Despawn(true);
    }
}

// --- Bullet holes on screens ------------------------------------------------------------------------------

Handle<SceneObject> EffectPoolManager::ShowHoldBullet(const Vector3& pos, float r, float destroyTime,
                                                      float delay) {
    const Handle<SceneObject> hole = SpawnEff("Prefab/UI/HoleBulletEff");
    if (!hole) return nullptr;
    // A delay of 0.5 waits half a second; zero, negative, infinite or NaN delays show the hole at
    // once. While it waits, the copy is already lent out and stands out of sight, and the caller
    // gets its handle straight away.
    if (delay > 0 && delay < std::numeric_limits<float>::infinity()) {
        // Tied to the hole, like the timed despawns, so the wait doesn't outlast the copy it is
        // meant for.
        after(hole, seconds(delay), [=] { ShowHoldBullet(pos, r, destroyTime, hole); });
    } else {
        ShowHoldBullet(pos, r, destroyTime, hole);
    }
    return hole;
}

void EffectPoolManager::ShowHoldBullet(const Vector3& pos, float r, float destroyTime,
                                       const Handle<SceneObject>& holeGO) {
    const Handle<HoleBulletEff> hole = holeGO ? holeGO->component<HoleBulletEff>() : nullptr;
    // A copy without the component is left as it is, with no timer of its own to bring it back.
    if (hole) hole->ShowMe(pos, r, destroyTime);
}

DESCRIBE(EffectPoolManager, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

}  // namespace QProject
