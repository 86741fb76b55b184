#pragma once

#include "core/Game.h"
#include "engine/base/OrderedSet.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/routine/Subscription.h"

namespace engine {
class Pool;
}

namespace QProject {

class HealthBar;
struct BattleEvent;
enum class EffectID : std::int32_t;
enum class ShowHPType : std::int32_t;

/// Hands out copies of effects and small widgets, and takes them back to be used again. All copies live in
/// the pool named "EffectPoolManager"; without one there are no effects.
class EffectPoolManager : public Component {
public:
    // --- Effects: none when there is no such template. A new copy stands out of sight -------------------

    /// By the path of its template, which is looked for in the bundle first, if one is named.
    static Handle<SceneObject> SpawnEff(std::string_view effPath, std::string_view loadFromGunBundle = {});
    /// A copy of a thing from the scene, as it was the first time that one of its name came here.
    static Handle<SceneObject> SpawnEff(const Handle<SceneObject>& effObject);
    static Handle<SceneObject> SpawnFx(EffectID id, const Handle<SceneObject>& parent,
                                       const Vector3& position);

    /// Back to the pool. What the pool never made is destroyed.
    static void DeSpawnEff(const Handle<SceneObject>& effect);
    /// The same from a callback of physics: the others still find what is destroyed until the frame's end.
    static void DeSpawnPhyscEff(const Handle<SceneObject>& effect);
    /// Unless it comes back earlier, so it never hits the effect's next use.
    static Subscription DeSpawnEffByTime(const Handle<SceneObject>& effect, float time);
    static Subscription DeSpawnEffByUnscaledTime(const Handle<SceneObject>& effect, float time);

    // --- Copies in advance --------------------------------------------------------------------------------

    static void InitAllResource();  ///< what every battle needs
    /// `dontDestroy`: they stay when memory is low.
    static void InitEff(std::string_view path, int num, bool dontDestroy);
    static void InitOneTime(std::string_view path, int num);  ///< unless the effect is known
    static void AddToPool(const Handle<SceneObject>& objToPool, std::string_view path, int num);
    static void DeSpawnAllArrow();
    static void EmptyPools();  ///< when memory is low

    // --- Health bars --------------------------------------------------------------------------------------

    /// Fills one of the gauges over an object to a part from 0 to 1.
    static void ShowHPBarZB(const Handle<SceneObject>& go, float valueSlider, ShowHPType type);
    static void HideHPBarZB(const Handle<SceneObject>& go, bool force);
    static void RemoveBar(const Handle<SceneObject>& go);  ///< forgets it; it is not touched

    // --- Bullet holes on screens --------------------------------------------------------------------------

    static Handle<SceneObject> ShowHoldBullet(const Vector3& pos, float r, float destroyTime, float delay);
    static void ShowHoldBullet(const Vector3& pos, float r, float destroyTime,
                               const Handle<SceneObject>& holeGO);

    void created() override;
    void destroyed() override;

private:
    struct OwnedBar {
        Handle<SceneObject> owner;
        Handle<HealthBar> bar;
    };

    static Handle<EffectPoolManager> instance();  ///< none while the program ends
    static Handle<Pool> FindPool();
    static Handle<SceneObject> Spawn(const Handle<SceneObject>& original);
    static bool TakeBack(const Handle<SceneObject>& effect);
    Handle<SceneObject> TemplateAt(std::string_view path, std::string_view bundle);
    Handle<HealthBar> BarOf(const Handle<SceneObject>& owner);
    void ForgetBars();
    void OnPauseShown(bool shown) { stopShowHealthBar = shown; }
    void OnSceneLoaded();
    void OnBattleEvent(const BattleEvent& event);

    OrderedMap<std::string, Handle<SceneObject>> poolPathResource;  ///< templates by path or name
    OrderedSet<std::string> prefabDontDestroy;  ///< paths of those whose copies stay when memory is low
    bool stopShowHealthBar = false;             ///< the pause screen is shown
    List<OwnedBar> bars;
};

}  // namespace QProject
