#pragma once

#include <functional>

#include "engine/drawing/SpriteRenderer.h"
#include "skills/frame/Cooldown.h"
#include "skills/frame/SkillObject.h"

namespace QProject {

/// A mark that spins over a zombie's head until its time is up. Its owner counts for it, and despawns it.
class ExplosiveTouchItem : public SkillObject {
public:
    // Authored.
    Curve _tickCurve;  ///< eases the spin
    Handle<SceneObject> _trfTickHolder, _goTick;
    Handle<SpriteRenderer> _sprTick;
    List<Handle<Sprite>> _sprTicks;         ///< one for each row, or none
    List<Handle<SceneObject>> _goTickEfxs;  ///< the same

    int SkillSetIndex = 0;
    /// Once. The zombie is none when it has died meanwhile: its object may be another zombie by now.
    std::function<void(const Handle<ExplosiveTouchItem>&, const Handle<RovivuBase>&)> OnExplosive;

    void Init(const Handle<PlayerController>& owner, const Handle<RovivuBase>& zombie, float seconds,
              int row);
    void UpdateCoolDown(float deltaTime);

private:
    void SetupTick(float seconds, int row);
    void FollowHead();
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override;
    void OnDespawn() override;

    Handle<RovivuBase> _target;
    Handle<SceneObject> _trfHead, _tickEfx;
    Cooldown _exlosiveCooldown;
    bool _isExplosed = false;
};

}  // namespace QProject
