#pragma once

#include <memory>

#include "battle/bot/AutoPlayProfile.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class Button;
class SceneObject;
}  // namespace engine

namespace QProject {

class GunController;
class PlayerController;
class RovivuBase;
struct RovivuSpawned;

/// The bot that plays battles by itself: it picks a zombie or a thrown thing, turns the view to it with a
/// sway that its profile gives it, and presses the fire button as a touch would. The player on this device
/// has one for the whole run, and each team-mate its own.
class PlayerAutoPlay {
public:
    static const std::shared_ptr<PlayerAutoPlay>& ofMainPlayer();

    PlayerAutoPlay() = default;  ///< for whoever is the main player
    explicit PlayerAutoPlay(const Handle<PlayerController>& teamMate) : owner(teamMate) {}

    AutoPlayProfile profile;
    bool isAutoPlayBattle = false;      ///< it plays the battle; the player's own touches don't aim
    bool isAutoProcessMission = false;  ///< it also goes through the screens
    bool aimsAtLegs = false;            ///< of ordinary zombies, for who is asked to shoot some off
    bool use_swicht_dir = false;        ///< the view turns to another direction of the scene
    Handle<RovivuBase> currentTarget;

    void Init();                ///< at the start of a battle
    void UpdateAutoInBattle();  ///< one step of a battle
    bool HasTarget() const { return bool(currentTarget) || bool(stone); }
    bool HoldsTrigger() const { return HasTarget() && !reachesFor; }
    /// During the rage, while the battle aims: at the thrown thing, else at that zombie.
    void AutoShotWhenRage(const Shared<RovivuSpawned>& zombie, const Handle<SceneObject>& thrown);

    static void UpdateFrame();  ///< of the main player's bot
    // Through the screens (PlayerAutoPlayMenus.cpp): it presses what a player would press next, a second
    // after the last press or after the screens have changed.
    static void CheckNewAction();
    /// Does what a tutorial asks for. False when none has a say now.
    static bool FollowTutorial();
    static bool canProcessTutorialNPC();  ///< no screen lies over the map

private:
    /// Where it aims, and how far that is off its view.
    struct Aim {
        Vector3 way;
        float angle = 0;
    };

    void GoOn();

    Handle<PlayerController> Player() const;
    GunController& Gun() const;
    bool IsMain() const { return !owner; }
    bool IsBeeGun() const;
    bool IsAccuracyGun() const;
    float Late() const;
    bool Chance(int percent) const;
    void PressFireButton();
    void ReleaseFireButton();

    void RememberView();
    void BuyBullets();
    void CheckRaidGrenade();
    void UseWhatItBrings();  ///< PlayerAutoPlayTools.cpp
    void ReachFor(const Handle<Button>& button);
    void Take();
    void DropTarget();
    void EndTap();
    void ChooseTarget();
    void ChooseNearest();
    void ChooseByScore();
    void ChooseThrownThing();
    void ChooseScenery();
    bool CanBeTarget(RovivuBase& zombie) const;
    float ScoreOf(RovivuBase& zombie, double highestHP) const;
    float CostOf(const Vector3& place, const Vector3& point) const;
    void ResetStatus();
    void RecheckShotHead();
    void Reload();

    Vector3 AimOrigin() const;
    Aim AimAt(const Vector3& point) const;
    Vector3 TargetPoint();
    bool HasNoticed(SceneObject& target);
    void RotateTowardsTarget();
    void SwayTowards(const Vector3& way, float goalAmplitude);
    void RotateTowardsTargetForBot();

    Handle<PlayerController> owner;  ///< none: the main player
    Handle<RovivuBase> lastTarget;
    Handle<RovivuBase> checkedTarget;  ///< the last one that wore a helmet
    bool sparesHelmet = false;         ///< and is shot below it
    Handle<SceneObject> stone;         ///< a thrown thing, which comes before zombies
    Handle<SceneObject> seen;          ///< what it has turned to last
    float timeNoticed = 0;             ///< scaled time from which it does
    bool shothead = true;
    bool will_shot_weak_point = false;
    bool isShot = false;  ///< pressed and not released yet
    bool isLastReloadedDuringRage = false;
    float currentTargetTimer = 2;  ///< seconds for which it prefers its last target
    float start_shot_in_angle = 4;
    float time_ready_rotate = 0, time_stop_shot = 0;  ///< scaled time
    float angle = 0;                                  ///< degrees off the target

    Vector3 playerLastLookRotation;  ///< where it looks when nothing is to be done
    float lerpDuration = 0, lerpTime = 0;
    float amplitude = 0, originalAmplitude = 0;  ///< of its sway

    double nextPress = 0;             ///< real time of it
    float nextTool = 0, nextGun = 0;  ///< scaled time from which it may use another
    float nextCircle = 0;             ///< the same for a gun that a circling finger steers
    Handle<Button> reachesFor;        ///< once its hands are free
    float timeWaited = 0;             ///< for them, in seconds
    int lastTool = 0;                 ///< its place among the HUD's controls
    float checkgrenadetime = 0;       ///< scaled time of the next grenade against a raid boss
};

}  // namespace QProject
