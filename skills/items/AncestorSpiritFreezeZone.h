#pragma once

#include "engine/drawing/ParticleSystem.h"
#include "skills/items/AncestorSpiritSkill.h"

namespace QProject {

/// Slows and hurts all inside its trigger, and drops stones of ice that freeze.
class AncestorSpiritFreezeZone : public Component {
public:
    // Authored.
    Handle<Material> _freezingMat;
    Handle<SceneObject> _iceStoneTemplate;  ///< has a `ColliderEventListener`
    Handle<SceneObject> _stonesContainer;
    float _iceStoneExplodeRange = 1, _iceStoneFallSpeed = 1;
    Vector3 _stoneStartOffset = {0, 10, 0};
    Handle<ParticleSystem> _stoneHitVfx, _zoneVfx;
    Handle<SoundSource> _sfxSource;

    void Spawn(AncestorSpiritSkill& skill, const AncestorSpiritSkillSet& skillSet, const Vector3& place);
    void DeSpawn();  ///< it lets go and hides itself when its last stone has landed

    void step() override;
    void frame() override;
    void disabled() override;
    void triggerEntered(Collider& other) override { triggerStayed(other); }
    void triggerStayed(Collider& other) override;
    void triggerLeft(Collider& other) override;

private:
    static constexpr int ZoneRange = 2;

    float durationAttack() const;
    void Tick();
    Handle<SceneObject> FreeStone();
    void DropStone();
    void BurstStone(const Handle<SceneObject>& stone);

    Handle<AncestorSpiritSkill> _skillBase;
    AncestorSpiritSkillSet _skillSet;
    bool _isPlaying = false;
    Cooldown _hitCooldown, _stoneCooldown;
    int _hitCount = 0;
    List<Handle<SceneObject>> _stones;  ///< active while they fall
    HeldRovivus held;                   ///< slows those that stand in it
};

}  // namespace QProject
