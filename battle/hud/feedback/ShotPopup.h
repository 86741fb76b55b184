#pragma once

#include <map>
#include <optional>

#include "battle/hud/feedback/ePopup.h"
#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class ParticleSystem;
class Pool;
class ProgressBar;
}  // namespace engine

namespace QProject {

class GunController;

/// The word for one kind of hit.
struct ShotWord {
    ePopup popup = ePopup::None;
    std::string text;
    Color color = Color::white();
};

/// Names the special ways in which zombies are hit, and counts down a skill that runs. Each kind has a queue
/// of its own, so that a burst of hits doesn't flood the screen.
class ShotPopup : public Component {
public:
    // Authored.
    Handle<SceneObject> rootParticle;  ///< what pops up lies below it
    std::string word;                  ///< template of one; its tweens play whenever it is hit again
    float wordTime = 1;                ///< seconds until it is gone
    List<ShotWord> words;              ///< of the kinds that don't show the name of a skin
    Handle<ProgressBar> progressBar;
    Handle<Label> txtCooldown;
    Handle<Pool> behitPool;                ///< lent to all that is on the HUD for a moment
    List<std::string> listParticleSystem;  ///< templates for SpawnEffect

    // Outside of a battle nothing happens.

    static void CreateShotEffect(ePopup popup, const Vector3& pos, int gold);
    /// For `seconds`.
    static void CreateEffectTimer(float seconds);
    /// A skill's word is the name of that gun's skin, and comes with a burst in its colour. The first one of
    /// a kind stays.
    static void CreateParticleForSkill(ePopup popup, const GunController& gun,
                                       const Handle<ParticleSystem>& burst, float localPosY);
    static void ClearParticles();                           ///< all that has popped up is gone
    static void Despawn(const Handle<SceneObject>& thing);  ///< back into `behitPool`

    Handle<SceneObject> SpawnEffect(int index, const Vector3& position, const Quaternion& rotation);
    void CreateShotEffect2(ePopup popup);  ///< at once, past the queue

    void enabled() override;
    void disabled() override;
    void frame() override;

private:
    struct Kind {
        int waiting = 0;
        float sinceShown = 1000;  ///< seconds
        std::optional<ShotWord> ofSkin;
        Handle<SceneObject> word;
        Handle<ParticleSystem> burst;
    };

    std::optional<ShotWord> WordOf(ePopup popup) const;
    Handle<SceneObject> MakeWord(ePopup popup) const;
    void CountDown();
    void OnPause(bool isShown);

    std::map<ePopup, Kind> kinds;  ///< those that came so far
    float cooldownTime = 0, remainTime = 0;
};

}  // namespace QProject
