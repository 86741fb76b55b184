#pragma once

#include <array>
#include <optional>

#include "core/Game.h"
#include "core/definitions/RovivuModel.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class AnimatorController;
class Pool;
}  // namespace engine

namespace QProject {

class FastCollider;
class PlayerController;
class RovivuBase;
class RovivuEgg;
class RovivuPartDetectOnHit;
struct RovivuRecord;
enum class RovivuLivingState : std::int32_t;

/// Keeps a template of each kind of zombie that battles need, and zombies that can be used again. Knows all
/// that are on the field.
class RovivuPoolManager : public Component {
public:
    List<Handle<RovivuBase>>
        zombiesSpawned;  ///< in the order of their spawn; what hurts one may remove others
    /// By `RovivuNormalNew::GetRuntimeAnimatorName`; zombies of other kinds bring their own.
    OrderedMap<std::string, Handle<AnimatorController>> DicAnimators;
    Handle<engine::Pool> Pool;  ///< also of markers and effects on zombies
    bool hasAllKinds = true;    ///< of the battle that was last loaded

    // --- Templates and zombies (RovivuPoolManager.cpp) ----------------------------------------------------

    /// Loads the templates of all kinds that the battle can bring, then lets the loading go on.
    /// The listed kinds come first, then the others that the battle has counted.
    void LoadRovivuPrefabs(const List<RovivuModel>& allZbTypeInBattle = {});
    static int& PoolSize();  ///< more templates than this are too many
    bool IsOverloadPool() const;
    // Both forget templates that the battle doesn't bring.
    void ClearRovivuBoss();  ///< of bosses
    void ClearRovivuPrefabsBattle();
    /// For zombies that don't come with a battle's waves, and for those that look unlike the rest of their
    /// kind.
    void LoadTemplateOf(const RovivuRecord& row);

    /// None when the kind isn't loaded or the zombie is unknown.
    Handle<SceneObject> SpawnRovivuType(RovivuModel rovivuType, int rovivuId, const Vector3& position,
                                        bool needInit, double biasHealth, const Handle<RovivuEgg>& egg,
                                        int wave);
    /// For a battle that may lack the kind: says nothing then.
    Handle<SceneObject> CacheRovivuType(RovivuModel rovivuType, int rovivuId, const Vector3& position,
                                        bool needInit, double biasHealth);
    void DeSpawnRovivu(const Handle<SceneObject>& zombie);
    void DeSpawnAllRovivu();
    void DeSpawnAll();  ///< for good
    void ClearPool();   ///< and all that rest

    /// All that are out of the pool, in whatever state, initialised or not. Holds until the next call.
    const List<Handle<RovivuBase>>& GetRovivus();
    List<Handle<FastCollider>> GetActiveFastColliders() const;  ///< of all that hang below the pool

    void created() override;

    // --- Questions and calls to all (RovivuQueries.cpp) ---------------------------------------------------

    // All of them mean the living ones, in the order of their spawn unless they say otherwise.

    using Rovivus = List<Handle<RovivuBase>>;
    Rovivus GetLivingRovivu() const;
    int NumOfActiveRovivu() const;
    Rovivus GetWalkingRovivuOnScene() const;             ///< those that follow an explorer
    OrderedMap<int, int> GetRovivuOnScreen() const;      ///< how many of each RovivuModel
    OrderedMap<int, int> GetRovivuAttackPlayer() const;  ///< the same of those that have struck
    Rovivus GetRovivuByState(RovivuLivingState state, const Vector3& eye) const;  ///< seen from there
    Rovivus GetLivingRovivuVisibleTo(const Vector3& eye) const;
    Rovivus GetZbByDistance(const Vector3& eye) const;  ///< the same, the nearest first
    /// Seen by the player, the nearest first; no bosses.
    Rovivus GetActiveRovivuNearest(int count) const;
    /// Added to `result`. `heightLimit`: none may stand that much higher or lower.
    void GetRovivuInRange(const Vector3& pos, float range, Rovivus& result,
                          std::optional<float> heightLimit = {}) const;
    /// The same at any height; a head or body that reaches into the circle counts.
    void GetRovivuInHorizontalRange(const Vector3& pos, float range, Rovivus& result) const;
    bool IsRovivuNearThisPos(const Vector3& pos, float range) const;
    Handle<RovivuBase> FindRovivuNearThisPos(const Vector3& pos,
                                             const Handle<RovivuBase>& notthiszombie) const;

    // By how many degrees their heads are off the middle of the view.
    /// `eye`: those that can be seen from there, too.
    Rovivus FindRovivusNearPlayerByAngle(float angle, std::optional<Vector3> eye = {}) const;
    Handle<RovivuBase> GetFarestRovivu(const Vector3& eye, float angle) const;
    /// Where the gun has last aimed, else nearest to the middle.
    Handle<RovivuBase> FindRovivuNearPlayerByAngle() const;
    Handle<RovivuBase> FindHitRovivu() const;  ///< under the crosshair, not far away

    /// The parts that a chain of lightning jumps to, from one zombie to the next.
    const List<Handle<RovivuPartDetectOnHit>>& GetListColliderLightning(
        const Handle<RovivuPartDetectOnHit>& firstHit, int numberHit, float distance);

    // What the bot asks before it reloads, rages or throws. `gunDPS`: damage in a second.
    bool isIncomingDamageDangerous(float playerSafeHP, const Vector3& pos, double playerHP) const;
    float overwhelmingRatio(const Vector3& pos) const;  ///< above 1 they are many or near
    bool isSafeToReload(const Vector3& pos, float reloadDuration) const;
    bool isRageSafe(float gunDPS, bool isPowed, bool isGrenadeAvailable) const;
    double incomingDamage() const;  ///< the hardest strike of those that have struck

    void PlayerPositionChanged();
    void ReselectTarget();
    void RovivuHearShot();  ///< they hear one
    void AllRovivusAngry();
    void KillAllActiveRovivus(const Handle<PlayerController>& player);

private:
    template <class Call>
    void EachLiving(Call call) const;

    List<Handle<RovivuPartDetectOnHit>> hitLightning;

    struct Template {
        Handle<SceneObject> zombie;  ///< never active
        std::string bundle;          ///< that it came from; empty: the game's own content
    };

    Template* TemplateOf(RovivuModel kind);  ///< null for a number that is no kind
    void ForgetUnlessInBattle(RovivuModel kind);
    static bool HasOwnLook(const RovivuRecord& row);
    Handle<SceneObject> OriginalOf(RovivuModel kind, int rovivuId);   ///< that the zombie is copied from
    Handle<SceneObject> ReadyCopy(const Handle<SceneObject>& asset);  ///< none when it is no zombie
    Routine LoadRovivuPrefabsCoroutine(List<RovivuModel> kinds);
    Routine LoadRovivuPrefab(RovivuModel kind);
    Routine LoadRovivuPrefabCDN(RovivuModel kind, std::string bundle, std::string prefabName);
    void KeepTemplate(RovivuModel kind, const Handle<SceneObject>& asset, const std::string& bundle);
    void LoadAnimator(RovivuModel kind);

    std::array<Template, std::size_t(RovivuModel::Count)> rovivuPrefabs;  ///< of each kind's first row
    OrderedMap<std::string, Handle<SceneObject>> furtherPrefabs;          ///< other rows' own, by their path
    RoutineHandle preload;
    List<Handle<RovivuBase>> listRovivus;
};

}  // namespace QProject
