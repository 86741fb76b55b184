/*
 * Keeps a prepared template for each loaded kind and hands out pooled copies of it as zombies.
 * Loading runs as one routine that fills the slots by kind, then `furtherPrefabs` by resource path
 * for rows that look different. A spawn picks its original from these two stores, takes a copy
 * from `Pool` and initialises it if asked; despawning gives the copy back. The clearing methods
 * drop templates, and a kind must be loaded again before it can spawn.
 */
#include "zombies/pool/RovivuPoolManager.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/items/BattleItemManager.h"
#include "battle/shots/FastCollider.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "engine/animation/AnimatorController.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/FirebaseManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {

using enum RovivuModel;

constexpr std::array kBosses = {
    Rocky,         Devil,       Troll,      Chief,      Queen,     Sailor,   ButcherWalk, RockyRaidboss,
    ChiefRaidboss, BossSurgeon, RipperBoss, Sailor2022, Rocky2022, Humvee_1, Chief2023,   Queen2023};

// Their controllers come from the one bundle `AnimatorBundle`, so `LoadAnimator` runs for these
// kinds beside the loading of their template.
constexpr std::array kWithSharedAnimator = {Homeless,         Police,  NormalMale,   NormalFemale,
                                            Hazmat,           Beggar,  Worker,       ChefNew,
                                            TransitPoliceNew, ArmyNew, SecretaryNew, Doctor};

constexpr float kLongestDownload = 30;  // seconds; then the bundle is given up

template <class Kinds>
bool IsAmong(const Kinds& kinds, RovivuModel kind) {
    return std::ranges::find(kinds, kind) != kinds.end();
}

// Without a battle the answer is false for every kind, so the clearing methods then forget all
// they are asked about.
bool IsInBattle(RovivuModel kind) {
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle && battle->MaxRovivuSpawnInBattle(int(kind)) > 0;
}

/// Meshes are built when they are first drawn, or hit by what sticks to the skin: the battle would halt as
/// each kind comes into view.
void BuildMeshes(const SceneObject& zombie) {
    const bool isTouched = BattleItemManager::IsBoostActive(BoostType::Explosive) ||
                           BattleItemManager::IsBoostActive(BoostType::Penetrating);
    // A headless session draws nothing and can skip the work, unless one of the two boosts is
    // active: then shots need the shapes too.
    if (Session::current().profile().headless && !isTouched) return;
    // The template is an inactive copy, so its renderers must be asked for with the inactive ones
    // included.
    for (const auto& renderer : zombie.componentsBelow<SkinnedRenderer>(Include::Inactive)) {
        if (renderer->mesh) renderer->mesh->shape();
    }
}

}  // namespace

void RovivuPoolManager::created() {
    Pool = object().getOrAdd<engine::Pool>();
}

RovivuPoolManager::Template* RovivuPoolManager::TemplateOf(RovivuModel kind) {
    // A negative kind turns into a huge index and fails the range check as well, so it also yields
    // null.
    const auto index = std::size_t(kind);
    return index < rovivuPrefabs.size() ? &rovivuPrefabs[index] : nullptr;
}

// --- Templates --------------------------------------------------------------------------------------------

void RovivuPoolManager::LoadRovivuPrefabs(const List<RovivuModel>& allZbTypeInBattle) {
    List<RovivuModel> kinds = allZbTypeInBattle;
    // The list may be that of an earlier battle, in a mode with other zombies.
    const Shared<ConfigRovivu> table = QSystem::instance()->GetConfigRovivu();
    // The routine uses `TemplateOf(kind)` without a null check, so kinds that have no slot must be
    // gone before it starts.
    kinds.removeWhere([&](RovivuModel kind) {
        return !TemplateOf(kind) || !table || !table->GetConfigByRovivuModel(int(kind));
    });
    // Adds what the current battle can spawn and the list lacks. Counting begins at 1, so kind 0
    // gets in only through the list.
    for (int number = 1; number < int(RovivuModel::Count); ++number) {
        const auto kind = RovivuModel(number);
        if (IsInBattle(kind) && !kinds.contains(kind)) kinds.add(kind);
    }
    // One preload at a time: an earlier one is stopped where it stands, and the templates it has
    // finished stay and are skipped by the new one.
    preload.stop();
    preload = start(LoadRovivuPrefabsCoroutine(std::move(kinds)));
}

Routine RovivuPoolManager::LoadRovivuPrefabsCoroutine(List<RovivuModel> kinds) {
    // Falls to false with the first kind that ends up without a template; an empty list leaves it
    // true.
    hasAllKinds = true;
    for (const RovivuModel kind : kinds) {
        co_await LoadRovivuPrefab(kind);
        if (!TemplateOf(kind)->zombie) hasAllKinds = false;
        if (IsAmong(kWithSharedAnimator, kind)) LoadAnimator(kind);
    }
    if (const Handle<Gameplay> battle = Gameplay::instance()) {
        for (const Shared<RovivuRecord>& row : List(battle->listRovivuBattle)) {
            // Rows that share a path load it once, as the first puts it into `furtherPrefabs`.
            if (HasOwnLook(*row) && !furtherPrefabs.contains(row->resourcesPath)) LoadTemplateOf(*row);
        }
    }
    // Reached even if some kinds failed, so a missing zombie doesn't hold up the loading step.
    if (const Handle<LoadingManager> loading = LoadingManager::instance()) loading->ForceIncreaseStep();
}

Routine RovivuPoolManager::LoadRovivuPrefab(RovivuModel kind) {
    if (TemplateOf(kind)->zombie) co_return;
    const Shared<ConfigRovivu> table = QSystem::instance()->GetConfigRovivu();
    const Shared<RovivuRecord> row =
        table ? table->GetConfigByRovivuModel(int(kind)) : Shared<RovivuRecord>();
    // A row with a bundle name is downloaded; one without is loaded from its resource path and
    // kept with an empty bundle name, which later means that there is no bundle to close.
    if (row && !row->bundleName.empty()) {
        co_await LoadRovivuPrefabCDN(kind, row->bundleName, row->modelName);
    } else if (row) {
        KeepTemplate(kind, load<SceneObject>(row->resourcesPath), "");
    }
    if (TemplateOf(kind)->zombie) co_return;
    // Second try, for raid bosses only: kinds whose row is missing or gave no template are looked
    // up in the fixed table of bundles.
    if (const char* bundle = QDefine::CDN_ROVIVU_RAIDBOSS.find(kind)) {
        const char* model =
            kind == RockyRaidboss ? "MaleRovivuRockyRaidBoss_NoVeltrix" : "RovivuRaidbossChief";
        co_await LoadRovivuPrefabCDN(kind, bundle, model);
    }
    if (!TemplateOf(kind)->zombie) log::error(format("Cannot find zombie {0}", kind));
}

Routine RovivuPoolManager::LoadRovivuPrefabCDN(RovivuModel kind, std::string bundle, std::string prefabName) {
    // The download runs as a routine of its own so that it can be given up. The limit uses
    // unscaled time, which slow motion or a pause doesn't stretch: begun at 100 s, it ends at 130
    // s at the latest.
    const RoutineHandle download = start(DownloadManager::WaitDownload(bundle + ".qvobj"));
    const float latest = TimeScaleManager::UnScaledTime() + kLongestDownload;
    while (download.isRunning() && TimeScaleManager::UnScaledTime() < latest) co_await nextFrame();
    if (download.isRunning()) {
        log::error(format("The bundle {0} doesn't come", bundle));
        download.stop();
    }
    bundles().open(bundle);
    // If the asset is missing, the slot stays as it was, which the check below reports. The
    // bundle's name is kept so that `ForgetUnlessInBattle` can close it.
    KeepTemplate(kind, loadFrom<SceneObject>(bundle, prefabName), bundle);
    if (TemplateOf(kind)->zombie) co_return;
    FirebaseManager::CrashlyticsLog(format("tq9r: LoadRovivuPrefabCDN null {0}", kind));
}

/// Zombies are copied from a copy of the asset: getting its meshes ready changes it.
Handle<SceneObject> RovivuPoolManager::ReadyCopy(const Handle<SceneObject>& asset) {
    Handle<SceneObject> ready;
    guarded("template of a zombie", [&] {
        if (!asset || !asset->component<RovivuBase>()) return;
        const Handle<SceneObject> zombie = world().copyInactive(asset, object());
        zombie->component<RovivuBase>()->InitMeshes();
        BuildMeshes(*zombie);
        // Set last, so a handle comes back only for a copy whose meshes are ready. An asset
        // without `RovivuBase` gives an empty one.
        ready = zombie;
    });
    return ready;
}

void RovivuPoolManager::KeepTemplate(RovivuModel kind, const Handle<SceneObject>& asset,
                                     const std::string& bundle) {
    if (const auto zombie = ReadyCopy(asset)) *TemplateOf(kind) = {zombie, bundle};
}

/// A kind can have several bodies: rows that look unlike its first one bring their own.
bool RovivuPoolManager::HasOwnLook(const RovivuRecord& row) {
    const Shared<ConfigRovivu> table = QSystem::instance()->GetConfigRovivu();
    // If the table gives path A for the kind and the row says B, the row has its own look; with A,
    // or with a bundle name, it uses the kind's slot.
    return row.bundleName.empty() && table && table->GetResourcePath(row.rovivuType) != row.resourcesPath;
}

void RovivuPoolManager::LoadTemplateOf(const RovivuRecord& row) {
    const auto kind = RovivuModel(row.rovivuType);
    if (!TemplateOf(kind)) return;
    const auto asset = load<SceneObject>(row.resourcesPath);
    // The store chosen here must match the lookup in `OriginalOf`: by path for a look of its own,
    // by kind otherwise.
    if (HasOwnLook(row)) {
        if (const auto zombie = ReadyCopy(asset)) furtherPrefabs.set(row.resourcesPath, zombie);
    } else {
        KeepTemplate(kind, asset, "");
    }
    if (IsAmong(kWithSharedAnimator, kind)) LoadAnimator(kind);
}

void RovivuPoolManager::LoadAnimator(RovivuModel kind) {
    const std::string name = RovivuNormalNew::GetRuntimeAnimatorName(kind);
    // The asset is named without its extension: "X.controller" loads "X", while the full name
    // stays the key in `DicAnimators`. A name without a dot is used whole.
    const std::string asset = name.substr(0, name.rfind('.'));
    const auto controller = loadFrom<AnimatorController>(RovivuNormalNew::AnimatorBundle, asset);
    if (controller) DicAnimators.set(name, controller);
}

// Returns a reference, so a caller can change the limit; the value belongs to the session.
int& RovivuPoolManager::PoolSize() {
    struct Limit {
        int templates = 20;
    };
    return sessionState<Limit>().templates;
}

bool RovivuPoolManager::IsOverloadPool() const {
    // Counts only the slots by kind, not `furtherPrefabs`. With a limit of 20, 20 templates are
    // still fine and 21 are too many.
    return std::ranges::count_if(rovivuPrefabs, [](const Template& one) { return bool(one.zombie); }) >
           PoolSize();
}

void RovivuPoolManager::ClearRovivuBoss() {
    for (const RovivuModel kind : kBosses) ForgetUnlessInBattle(kind);
}

void RovivuPoolManager::ClearRovivuPrefabsBattle() {
    for (int number = 0; number < int(RovivuModel::Count); ++number)
        ForgetUnlessInBattle(RovivuModel(number));
    // Unlike the slots above, these go even if their kind is in the battle; `LoadTemplateOf` has
    // to bring them back.
    for (const auto& [path, zombie] : furtherPrefabs) destroy(zombie);
    furtherPrefabs.clear();
}

void RovivuPoolManager::ForgetUnlessInBattle(RovivuModel kind) {
    if (IsInBattle(kind)) return;
    Template& own = *TemplateOf(kind);
    // The copy goes before the bundle its asset came from is closed. The emptied slot then lets
    // `LoadRovivuPrefab` load the kind anew.
    destroy(own.zombie);
    if (!own.bundle.empty()) bundles().close(bundles().find(own.bundle));
    own = {};
}

// --- Zombies ----------------------------------------------------------------------------------------------

Handle<SceneObject> RovivuPoolManager::OriginalOf(RovivuModel kind, int rovivuId) {
    // The table is needed only to find a row's path, so the lookup is skipped while there are no
    // further templates.
    const Shared<ConfigRovivu> table =
        furtherPrefabs.empty() ? nullptr : QSystem::instance()->GetConfigRovivu();
    const Shared<RovivuRecord> row = table ? table->GetRovivuRecord(rovivuId) : nullptr;
    const Handle<SceneObject>* own = row ? furtherPrefabs.find(row->resourcesPath) : nullptr;
    // A row's own look wins over the kind's usual template; the result is null if neither is
    // loaded.
    if (own) return *own;
    const Template* usual = TemplateOf(kind);
    return usual ? usual->zombie : nullptr;
}

Handle<SceneObject> RovivuPoolManager::SpawnRovivuType(RovivuModel rovivuType, int rovivuId,
                                                       const Vector3& position, bool needInit,
                                                       double biasHealth, const Handle<RovivuEgg>& egg,
                                                       int wave) {
    const Handle<SceneObject> original = OriginalOf(rovivuType, rovivuId);
    if (!original) {
        FirebaseManager::CrashlyticsLog(format("tq9r: SpawnRovivuType null {0}", rovivuType));
        return {};
    }
    const Handle<SceneObject> spawned = Pool->take(original, position);
    // Such a copy is out of the pool but not in `zombiesSpawned`; setting it up is left to the
    // caller.
    if (!needInit) return spawned;

    const Handle<RovivuBase> zombie = spawned->component<RovivuBase>();
    zombie->Init(rovivuId, biasHealth, egg, wave);
    if (zombie->isDespawned) {  // nobody knows its number
        Pool->giveBack(spawned);
        return {};
    }
    zombiesSpawned.add(zombie);
    return spawned;
}

Handle<SceneObject> RovivuPoolManager::CacheRovivuType(RovivuModel rovivuType, int rovivuId,
                                                       const Vector3& position, bool needInit,
                                                       double biasHealth) {
    const Template* own = TemplateOf(rovivuType);
    // Asks for the kind's own slot, so a template by path alone isn't enough here.
    if (!own || !own->zombie) return {};
    return SpawnRovivuType(rovivuType, rovivuId, position, needInit, biasHealth, nullptr, 0);
}

void RovivuPoolManager::DeSpawnRovivu(const Handle<SceneObject>& zombie) {
    // Makes a second despawn of the same zombie harmless: it would otherwise be given back twice.
    if (!Pool->isOut(zombie)) return;  // given back already
    zombiesSpawned.remove(zombie->component<RovivuBase>());
    Pool->giveBack(zombie);
}

// Refills and returns one shared list, so the next call changes what an earlier caller still holds
// by reference. It is built from the pool's copies and thus includes those spawned without `Init`.
const List<Handle<RovivuBase>>& RovivuPoolManager::GetRovivus() {
    listRovivus.clear();
    for (const Handle<SceneObject>& copy : Pool->copiesOut()) {
        if (const auto zombie = copy ? copy->component<RovivuBase>() : nullptr) listRovivus.add(zombie);
    }
    return listRovivus;
}

List<Handle<FastCollider>> RovivuPoolManager::GetActiveFastColliders() const {
    return object().componentsBelow<FastCollider>();
}

void RovivuPoolManager::DeSpawnAllRovivu() {
    zombiesSpawned.clear();
    Pool->giveBackAll();
}

// Destroys the copies that are out, where `DeSpawnAllRovivu` gives them back for reuse.
void RovivuPoolManager::DeSpawnAll() {
    zombiesSpawned.clear();
    for (const Handle<SceneObject>& zombie : Pool->copiesOut()) destroy(zombie);
}

void RovivuPoolManager::ClearPool() {
    // Stopped first, so that no template is added while the pool is being emptied.
    preload.stop();
    zombiesSpawned.clear();
    Pool->destroyCopies();
    for (const Handle<SceneObject>& child : object().children()) {
        // Thrown things are direct children here and end through their own `DestroyMe`; other
        // children, such as templates, are passed over.
        if (const auto thrown = child->component<OBThrowByRovivu>()) thrown->DestroyMe();
    }
}

DESCRIBE(RovivuPoolManager, Component) {}

}  // namespace QProject
