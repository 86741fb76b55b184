/*
 * Keeps a ghost at an anchor on the player and sends it out to bite zombies. SpawnGhost picks the
 * first target and calls Init, which detaches the ghost; frame then steers, moves and bites until
 * its time is up or no target is found. TurnHome starts the flight back, and ComeHome puts it to
 * rest again. The flag isIdle ties it together: it stops frame, lets CreateObject reuse the ghost
 * and keeps it out of the count that ActiveGhost compares with the limit.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A spirit that rests beside the player. Sent out, it bites the nearest zombies one after the other, and
/// comes back.
class Ghost : public Component {
public:
    // Authored.
    Handle<TrailRenderer> trail;
    float maxspeed = 20, accelerate = 20;
    float startRotateThreshold = 2;           ///< degrees that it may be off its way
    float rotateThresholdDecelerate = 0.02f;  ///< less in each second
    float delayfindtarget = 0;                ///< scaled time before which it doesn't steer

    static int GetActiveGhost(const PlayerController& player);
    static Handle<Ghost> CreateObject(PlayerController& player);  ///< an idle one; none without its template

    void SetIdle();
    void Rest(const Handle<SceneObject>& ghostpos);  ///< idle, and at that anchor
    void Init(const Handle<PlayerController>& playerController, const Handle<RovivuBase>& zom, double damage);
    void frame() override;

private:
    void SteerTo(const Vector3& point, float delta);
    void Steer(float delta);
    void CheckBite();
    void Bite();
    bool FindTarget();  ///< without any it turns home
    void TurnHome();
    void ComeHome();

    Handle<PlayerController> player;
    Handle<RovivuBase> target;
    double dmg = 0;
    float speed = 0, rotateThreshold = 0;
    float timeActive = 0, disabletime = 0,
          timeupdatetarget = 0;  ///< scaled times: it turns home, rests, may bite
    bool isIdle = true, willdisable = false;
};

/// The ghosts of the player on whose object it stands.
class PlayerGhosts : public Component {
public:
    List<Handle<Ghost>> all;
    Handle<Ghost> ghost;  ///< the one that is sent out

    // Looked up by name at each call; null if the player's object has no such child, which callers
    // must handle.
    Handle<SceneObject> ghostpos() const { return object().find("ghost_pos"); }
};

int Ghost::GetActiveGhost(const PlayerController& player) {
    const Handle<PlayerGhosts> ghosts = player.object().component<PlayerGhosts>();
    if (!ghosts) return 0;
    // Counts ghosts that are out, those on their way home included, as they are idle only after
    // Rest.
    return int(
        std::ranges::count_if(ghosts->all, [](const Handle<Ghost>& one) { return one && !one->isIdle; }));
}

Handle<Ghost> Ghost::CreateObject(PlayerController& player) {
    List<Handle<Ghost>>& all = player.object().getOrAdd<PlayerGhosts>()->all;
    // A ghost can be destroyed while its handle stays listed, so empty handles are dropped before
    // the loop reads isIdle.
    all.removeWhere([](const Handle<Ghost>& one) { return !one; });
    for (const Handle<Ghost>& one : all) {
        if (one->isIdle) return one;
    }
    const Handle<SceneObject> ghostTemplate = LoadSkillObject("Skill_Ghost", "EF_Ghost_Flash");
    if (!ghostTemplate) return nullptr;
    const Handle<Ghost> made = world().copy(ghostTemplate, player.object())->component<Ghost>();
    // Idle until Init, so that frame leaves the new copy alone while it has no player.
    made->SetIdle();
    return all.add(made);
}

void Ghost::SetIdle() {
    isIdle = true;
    trail->setEnabled(false);
}

// Without an anchor the ghost is switched off where it is. With one it becomes a child, so it
// moves along with the player.
void Ghost::Rest(const Handle<SceneObject>& ghostpos) {
    SetIdle();
    if (!ghostpos) return object().setActive(false);
    object().setParent(ghostpos);
    object().setLocalPlace({}, {}, Vector3::one());
}

void Ghost::Init(const Handle<PlayerController>& playerController, const Handle<RovivuBase>& zom,
                 double damage) {
    player = playerController;
    target = zom;
    dmg = damage;
    willdisable = isIdle = false;
    // One second on top of the skin's time: GhostTime 5, sent out at 20, turns home after 26.
    timeActive = SkinShots::Now() + player->gun->skin.GhostTime + 1;
    speed = 0;
    rotateThreshold = startRotateThreshold;
    object().setParent(nullptr);  // or it would swing round with the aim
    object().setRotation(player->object().rotation());
    object().setActive(true);
    trail->setEnabled(true);
    // Cleared after the move to its start, or the trail would draw a streak from where it last
    // was.
    trail->clear();
}

void Ghost::frame() {
    if (isIdle) return;
    // A ghost that is out has no parent, so it wouldn't go with its player and must destroy
    // itself.
    if (!player) return destroy(Handle<SceneObject>(object()));
    const float now = SkinShots::Now(), delta = TimeScaleManager::ScaleDeltaTime();
    if (!willdisable && now > timeActive) TurnHome();
    // Tested before moving. The end of the game brings it home at once, without the flight back.
    if ((willdisable && now > disabletime) || QSystem::instance()->IsGameEnd()) return ComeHome();
    Steer(delta);
    speed = speed < maxspeed ? speed + accelerate * delta : maxspeed;
    object().move({0, 0, speed * delta});
    if (!willdisable && target) CheckBite();
}

void Ghost::Steer(float delta) {
    constexpr float kHome = 0.5f;
    if (willdisable) {
        const Handle<SceneObject> anchor = player->object().getOrAdd<PlayerGhosts>()->ghostpos();
        // With no anchor to aim at, it flies straight on until disabletime has passed.
        if (!anchor) return;
        SteerTo(anchor->position(), delta);
        // Zero lies in the past, so the next frame sees the way home as finished and calls
        // ComeHome.
        if (distance(object().position(), anchor->position()) < kHome) disabletime = 0;
    } else if (target && SkinShots::Now() > delayfindtarget) {
        // The longer it hunts, the more exactly it aims: 2 degrees shrink by 0.02 per second, and
        // never go below 0.
        rotateThreshold = std::max(rotateThreshold - rotateThresholdDecelerate * delta, 0.0f);
        SteerTo(HeadOf(*target), delta);
    }
}

void Ghost::SteerTo(const Vector3& point, float delta) {
    constexpr float kTurn = 15;
    const Vector3 way = point - object().position();
    // The turn is a share of the remaining angle: 30 percent in a frame of 0.02 seconds. Within
    // the threshold it keeps its heading.
    if (angle(object().forward(), way) > rotateThreshold)
        object().setRotation(slerp(object().rotation(), Quaternion::lookRotation(way), delta * kTurn));
}

void Ghost::CheckBite() {
    constexpr float kReach = 1;
    if (SkinShots::Now() < timeupdatetarget) return;
    // Limits how often a bite is tried, whether or not it lands: 4 per second gives 0.25 seconds,
    // and 0 is raised to 1, which also avoids dividing by zero.
    timeupdatetarget = SkinShots::Now() + 1 / float(std::max(player->gun->skin.GhostAttackPerSecs, 1));
    const Vector3 head = HeadOf(*target);
    if (!IsAlive(target) && !FindTarget()) return;
    if (distance(object().position(), head) >= kReach) return;
    Bite();
    // The search may return the same zombie, if it is still the nearest.
    FindTarget();
}

void Ghost::Bite() {
    constexpr int kExcellentPercent = 50;
    // Stops it after the bite, so it has to gather speed again, with the wide aiming tolerance of
    // a fresh start.
    speed = 0;
    rotateThreshold = startRotateThreshold;
    const bool isExcellent = gameRandom().below(100) < kExcellentPercent;
    // Doubled in either case: with dmg 100 and a rate of 1.5, half of the bites do 300 and the
    // others 200.
    const double damage =
        dmg * 2 * (isExcellent ? double(player->gun->skin.excellentDamageCriticalDamageRate) : 1);
    BulletDamage hit =
        SkillHitOn(*target, player, damage, isExcellent ? DamageType::Excellent : DamageType::Critical);
    // Set after SkillHitOn so that the bite counts as a head hit, whatever part that call chose.
    hit.beHitPart = RovivuPart::Head;
    hit.pointHit = HeadOf(*target);
    hit.dir = object().position() - hit.pointHit;
    target->BeHit(hit);
    GuiManager::ShowDamage(damage, hit.damageType, object().position());
    SkinShots::ShowName(player, hit.damageType);
    if (const Handle<SceneObject> blood = SkinShots::ShowAt("Effects/FX_BlueBlood", hit.pointHit))
        blood->setRotation(Quaternion::euler(0, 180, 0) * object().rotation());
}

bool Ghost::FindTarget() {
    // Nearest to the player and not to the ghost, so it defends its owner and doesn't stray from
    // zombie to zombie.
    target = SkinShots::Pool().FindRovivuNearThisPos(player->object().position(), nullptr);
    if (!target) TurnHome();
    return bool(target);
}

void Ghost::TurnHome() {
    constexpr float kLongestWay = 5;  // seconds
    // From here on frame no longer bites, and Steer makes for the anchor. The time set below ends
    // the trip even if the anchor is never reached.
    willdisable = true;
    disabletime = SkinShots::Now() + kLongestWay;
}

void Ghost::ComeHome() {
    Rest(player->object().getOrAdd<PlayerGhosts>()->ghostpos());
    // A ghost that comes only by chance is hidden between its flights; at a rate of 1 or more it
    // stays in view beside the player.
    if (player->gun->skin.GhostRate < 1) object().setActive(false);
}

// --- The player's side ------------------------------------------------------------------------------------

void PlayerController::InitGhost() {
    PlayerGhosts& ghosts = *object().getOrAdd<PlayerGhosts>();
    if (!ghosts.ghost) ghosts.ghost = Ghost::CreateObject(*this);
    if (!ghosts.ghost) return;
    // Switched on before Rest, because Rest switches it off again if there is no anchor.
    ghosts.ghost->object().setActive(true);
    ghosts.ghost->Rest(ghosts.ghostpos());
}

void PlayerController::HideGhost() {
    const Handle<PlayerGhosts> ghosts = object().component<PlayerGhosts>();
    if (!ghosts || !ghosts->ghost) return;
    // Resting first makes it idle, so a ghost called back in mid-flight no longer counts as
    // active.
    ghosts->ghost->Rest(ghosts->ghostpos());
    ghosts->ghost->object().setActive(false);
}

namespace {

bool ActiveGhost(GunController& gun, DamageType) {
    // The limit is tested first, so no chance is rolled while enough ghosts are out: with a limit
    // of 1, one active ghost refuses the skill.
    return Ghost::GetActiveGhost(*gun.playerController) < gun.skin.GhostLimit &&
           SkinShots::Chance(float(gun.skin.GhostRate));
}

void SpawnGhost(const SkinTrigger& shot) {
    const Vector3 place = shot.player->object().position();
    const Handle<RovivuBase> target = SkinShots::Pool().FindRovivuNearThisPos(place, nullptr);
    if (!target) return;
    shot.ShowPopup(DamageType::Ghost);
    // A reference, so a ghost made on the next line is kept in the component for later shots.
    Handle<Ghost>& ghost = shot.player->object().getOrAdd<PlayerGhosts>()->ghost;
    if (!ghost) ghost = Ghost::CreateObject(*shot.player);
    if (!ghost) return;
    // Shifted along the world's x axis, whichever way the player faces. Init leaves the position
    // alone, so it is set here.
    ghost->object().setPosition(place + Vector3::right() * sharedRandom().unit());
    ghost->Init(shot.player, target, shot.damage);
}

const SkinSkill kGhost(DamageType::Ghost, ActiveGhost, SpawnGhost);

}  // namespace

DESCRIBE(Ghost, Component) {
    FIELDS(trail, maxspeed, accelerate, startRotateThreshold, rotateThresholdDecelerate, delayfindtarget);
}
// Nothing to author: the component is added in code by getOrAdd when first needed.
DESCRIBE(PlayerGhosts, Component) {}

}  // namespace QProject
