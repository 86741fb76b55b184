#pragma once

#include "config/skins/SkinSkills.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "skills/frame/HeldRovivus.h"

namespace QProject {

class GunController;
struct RovivuDeadEvent;

/// Anything that a skill takes from the gun's pool. It goes back exactly once, at the battle's end at the
/// latest, and then leaves nothing: no held zombie, no tween, no delayed call, no effect that it borrowed.
class SkillObject : public Component {
public:
    Handle<PlayerController> player;  ///< whose skill it is
    Handle<GunController> gunController;
    SkinSkills skin;  ///< the gun's at `Begin`; the player may hold another one by now
    double damage = 0;
    bool IsActive = false;  ///< from `Begin` to `Despawn`

    void Despawn();  ///< nothing the second time

    void frame() final;
    void step() final;
    void destroyed() override;

protected:
    void Begin(const Handle<PlayerController>& owner, double dmg);  ///< again while it runs: it runs on

    // While it is active; the seconds are scaled.
    virtual void Update(float /*deltaTime*/) {}
    virtual void FixedUpdate(float /*deltaTime*/) {}
    virtual void OnRovivuDead(const Handle<RovivuBase>& /*zombie*/) {}
    virtual void OnDespawn() {}  ///< undoes what else it has changed

    /// An effect from the gun's pool that goes back with this object, if `GiveBack` doesn't come first.
    Handle<SceneObject> Borrow(const Handle<SceneObject>& effect, const Vector3& place);
    void GiveBack(const Handle<SceneObject>& effect);
    /// Calls after so many seconds, unless it has gone back by then.
    Tween After(float seconds, std::function<void()> call) {
        return callAfter(this, seconds, std::move(call));
    }

    HeldRovivus held;

private:
    void HearOfDeath(const RovivuDeadEvent& evt);
    void StopListening();

    List<Handle<SceneObject>> borrowed;
};

}  // namespace QProject
