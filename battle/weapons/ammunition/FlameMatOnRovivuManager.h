#pragma once

#include <array>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/tween/Tween.h"

namespace engine {
class Material;
class ParticleSystem;
class SkinnedRenderer;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// How zombies look while flames burn them: another skin with glowing holes, and a fire. One for each battle.
class FlameMatOnRovivuManager {
public:
    int FIRE_EFF_LIMIT = 5;      ///< zombies with a fire at once; the others only get the skin
    int MAX_PARTICLE_LIMIT = 5;  ///< of each fire

    /// It burns for five seconds from now.
    void AddRovivu(const Handle<RovivuBase>& zombie, const Handle<Material>& flameMat,
                   const Handle<ParticleSystem>& firePrefab, const Color& burningColor,
                   const Color& burnEndColor);
    void Update();       ///< in each frame of the battle
    void OnBattleEnd();  ///< in each frame after it

    Handle<SkinnedRenderer> GetSkinnedMeshRenderer(const Handle<RovivuBase>& zombie);
    void SetupParticleByDevice(const Handle<ParticleSystem>& firePrefab);

private:
    /// A zombie in flames.
    struct Burning {
        Handle<RovivuBase> zombie;
        Handle<SkinnedRenderer> mesh;
        Handle<Material> ownMaterial;  ///< from before the fire
        Handle<ParticleSystem> fire;
        float secondsLeft = 0;
        bool isFading = false;
        std::array<Tween, 2> changes;  ///< of the holes and of their glow
    };

    Burning& Ignite(const Handle<RovivuBase>& zombie, const Handle<Material>& flameMat,
                    const Handle<ParticleSystem>& firePrefab);
    int FireCount() const;
    static void PlaceFire(const Burning& one);
    void Fade(Burning& one) const;
    static void PutOut(const Burning& one);

    List<Burning> burning;
    Color beginColor, endColor;  ///< of the glow, as the last flame had them
    OrderedMap<ObjectId, Handle<SkinnedRenderer>> dicCacheSkinnedMesh;
};

}  // namespace QProject
