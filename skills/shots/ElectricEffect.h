#pragma once

#include "skills/frame/SkillObject.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// Arcs that flicker over a zombie after an electric hit, from its head to its legs. It follows its zombie
/// without hanging below it, so that it comes back whatever becomes of that one.
class ElectricEffect : public SkillObject {
public:
    static constexpr float ActiveTime = 1.25f;

    // Authored; the lines are in the world.
    Handle<LineRenderer> leftLine, rightLine;
    Handle<LineRenderer> deadLine;  ///< from the dead body to the muzzle
    Vector3 headOffset;
    float randValue = 0;              ///< how far the arcs stray, in radii of the zombie
    Handle<ParticleSystem> burstVFX;  ///< may be missing

    static bool Has(const Handle<RovivuBase>& zombie);
    /// A copy of that template from the gun's pool, unless the zombie has one.
    static void Show(std::string_view path, const Handle<RovivuBase>& zombie, GunController& gun,
                     bool hasDeadLine);
    void Init(const Handle<RovivuBase>& zombie, GunController& gun, bool hasDeadLine);

    struct Bones {
        Handle<SceneObject> headPart, pelvis, lLegPart, rLegPart;
    };

private:
    void Update(float deltaTime) override;
    void OnDespawn() override;
    void SetupLines();
    void SetupLine(LineRenderer& line, const Handle<SceneObject>& leg) const;
    void SetupDead() const;
    Vector3 Muzzle() const;

    Handle<RovivuBase> rovivu;
    Bones bones;
    float time = 0;  ///< seconds left
    bool hasDead = false, showDeadLine = false;
};

}  // namespace QProject
