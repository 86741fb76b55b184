/*
 * Plays an object's default clip at an authored speed and, if asked, repeats it with a pause in
 * which another object is hidden. Each pass through Play starts one routine that hides and one
 * that shows and calls Play again, so the cycle keeps itself going.
 */
#include "core/Game.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// Says how an effect's clip plays, and may hide an object between its passes.
class SpeedController : public Component {
public:
    // Authored.
    float AnimSpeed = 0.5f;
    bool IsLoop = false;
    bool IsRandomStart = false;
    float percentStart = 0;  ///< share of the clip over which a random start fades in
    bool IsScale = false;
    float ScaleX = 1, ScaleY = 1, ScaleZ = 1;
    bool isDelay = false;
    float timeDelay = 0;               ///< seconds between two passes
    Handle<SceneObject> objReference;  ///< hidden meanwhile

    void started() override {
        if (IsScale) object().setLocalScale({ScaleX, ScaleY, ScaleZ});
        clips = object().component<ClipPlayer>();
        // Without a clip player or a default clip nothing is played, and the delay cycle never
        // starts either.
        clip = clips && clips->defaultClip ? clips->state(clips->defaultClip->name()) : nullptr;
        if (!clip) return;
        clip->speed = AnimSpeed;
        clip->setWrap(IsLoop ? WrapMode::Loop : WrapMode::Default);
        Play();
    }

private:
    void Play() {
        const float early = gameRandom().unit();
        const float shown = IsRandomStart ? percentStart * clip->length() : clip->length();
        // A random start begins somewhere in the clip's last second, not anywhere in its length.
        clip->setTime(IsRandomStart ? clip->length() - early : 0);
        if (IsRandomStart) {
            clips->crossFade(clip->name(), shown);
        } else {
            clips->play(clip->name());
        }
        if (!isDelay) return;
        // A speed of zero or less cannot be divided by, so the waits are then reckoned at normal
        // speed.
        const float speed = AnimSpeed > 0 ? AnimSpeed : 1;
        start(Hide(shown / speed));
        // Both waits count from the start of the pass. A clip of 2 s at speed 0.5 with timeDelay 3
        // is hidden after 4 s and played again after 7 s.
        start(Replay(timeDelay + clip->length() / speed));
    }

    Routine Hide(float wait) {
        co_await seconds(wait);
        if (objReference) objReference->setActiveOfAll(false);
    }

    Routine Replay(float wait) {
        co_await seconds(wait);
        if (objReference) objReference->setActiveOfAll(true);
        Play();
    }

    Handle<ClipPlayer> clips;
    Handle<ClipState> clip;  ///< the default one
};

DESCRIBE(SpeedController, Component) {
    FIELDS(AnimSpeed, IsLoop, IsRandomStart, percentStart, IsScale, ScaleX, ScaleY, ScaleZ, isDelay,
           timeDelay, objReference);
}

}  // namespace QProject
