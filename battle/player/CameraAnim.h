#pragma once

#include "core/Game.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/NameId.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
class AnimatorController;
}  // namespace engine

namespace QProject {

class CameraWalkMotion;

/// Moves the player's camera by clips: hits, explosions, a boss that appears.
class CameraAnim : public Component {
public:
    enum class PosCamAnim : std::int32_t {
        Center = 0,
        Left = 1,
        Right = 2,
        BossCenter = 3,
        BossLeft = 4,
        BossRight = 5,
        BossDead = 6,
        GrenadesExplosion = 7,
        PlayerLose = 8,
        phatTest = 9,
        Venom = 10,
        TrollHowl = 11,
        TrollAttack = 12,
        TrollPowAttack = 13,
        ButcherRun = 14,
        PlayerMove = 15,
        Stand = 16,
        AttackRangedRight = 17,
        AttackRangedLeft = 18,
        AttackRangedFront = 19,
        AttackRangedTopdown = 20,
        Roar = 21,
        AttackMeleeTopdown = 22,
        AttackMeleeLeft = 23,
        AttackMeleeRight = 24,
        SailorAppearCam = 25,
        Revive = 26,
        DrillHit = 27
    };

    Handle<Animator> _anim;                   ///< authored; it moves the hands with the camera
    Handle<CameraWalkMotion> _camWalkMotion;  ///< authored; may be none
    float minspeed = 2, maxspeed = 8;         ///< of a walk at an easy pace and of a run

    /// Plays to its end: until then only another one of these, and the gun, can take the view.
    void PlayCamAnim(PosCamAnim clip);
    void PlayCamAnim(NameId clip, bool smooth, bool playComplete);
    void PlayCamAnim(NameId clip, float normalizedTime);
    /// A clip of the gun, such as AnimCamShot. It waits for nobody but a clip that has just begun.
    void PlayGunAnim(NameId clip, float normalizedTime);
    void Stop(bool smooth);  ///< stands still
    void PlayCamPlayerMove(float moveSpeed);
    void StopCamPlayerMove();
    void UpdateSpeed(float speed);
    bool IsPlayingAnim() const;
    bool IsPlayingAnim(NameId clip) const;
    /// Puts a clip of the gun in the place of an older one.
    void UpdateGunCamAnim(const std::string& name, const Handle<AnimationClip>& clip, WrapMode wrapMode);

    void created() override;
    void destroyed() override;
    void frame() override;

private:
    void Play(NameId clip);

    Handle<AnimatorController> ownController;  ///< with the clips of the player's guns
    NameId lastPlayState, playCompleteAnim;
    List<std::string> listLoopAnim;
    float movingSpd = 0;  ///< 0: stands
    float counter = 0;    ///< seconds since the last footstep
};

}  // namespace QProject
