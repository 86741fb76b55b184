#pragma once

#include "skills/frame/SkillTools.h"

namespace engine {
class Material;
}

namespace QProject {

/// The zombies that one object of a skill has stunned or slowed, so that it can let all of them go again.
/// Bosses are listed, but not held.
class HeldRovivus {
public:
    static constexpr const char* MainTexName = "_MainTex";

    RovivuList _stunTargets, _slowRovivus;

    void Stun(const Handle<RovivuBase>& zombie);  ///< not one that is stunned already
    /// Until it is let go. `skin`: what it wears meanwhile, if anything.
    void Slow(const Handle<RovivuBase>& zombie, float multiplier, const Handle<Material>& skin = nullptr);
    void Unstun(const Handle<RovivuBase>& zombie);
    void Unslow(const Handle<RovivuBase>& zombie);
    void ReleaseStunned();
    void ReleaseSlowed();
    void ReleaseAll() { ReleaseStunned(), ReleaseSlowed(); }
    void OnRovivuDead(const Handle<RovivuBase>& zombie);

    /// Its own skin comes back, unless special ammunition has marked any zombie.
    static void ResetMaterials(const Handle<RovivuBase>& zombie);
};

}  // namespace QProject
