/*
 * Plays one step of a battle for the main player or for a team-mate: it drops what is dead,
 * releases the last tap, picks a target, reloads if it may, turns the view and presses the fire
 * button through the HUD. The choice ends up in currentTarget, a zombie, or in stone, an object
 * that wins when both are set. lastTarget outlives a tap, so choosing the same zombie again
 * carries on with the swing instead of starting it anew. Init has to run once the profile is
 * filled in, because it copies the sway out of it. Waits in battle count in scaled time, those
 * between menu presses in real time.
 */
#include "battle/bot/PlayerAutoPlay.h"

#include <algorithm>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/gifts/LuckyGiftController.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/BotController.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunInfos.h"
#include "battle/weapons/GunTypes.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/weapons/Armour.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Camera.h"
#include "engine/math/Noise.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

// With these guns it holds its fire until the view is within kOnTarget of a zombie, whatever the
// profile's early angle, and Late() gives no extra time after a kill.
constexpr std::array kAccurateGuns = {GUNID::M1911,      GUNID::Magnum,      GUNID::MGL,    GUNID::McMilanCS5,
                                      GUNID::Sniper_AWM, GUNID::Crossbow001, GUNID::Blaster};
constexpr float kOnTarget = 1;                       // degrees
constexpr float kOnGift = 2.5f;                      // it flies by faster than the view follows
// Where currentTargetTimer starts for a new target. ScoreOf multiplies what is left of it by 8, so
// the preference begins at 16 points and has faded to none after two seconds.
constexpr float kKeepsTarget = 2;                    // seconds
constexpr float kBodyTurnsFrom = 45;                 // degrees
// Two radians, or about 115 degrees, in a second.
constexpr float kTurnSpeed = 2 * kDegreesPerRadian;  // of a team-mate, degrees in a second

RovivuPoolManager& Zombies() {
    return *QSystem::instance()->RovivuPool();
}

// An empty handle counts as not living, so callers may pass one unchecked.
bool IsLiving(const Handle<RovivuBase>& zombie) {
    return zombie && zombie->GetLivingState() == RovivuLivingState::ROVIVU_LIVING;
}

Vector3 CenterOf(const Handle<RovivuPartDetectOnHit>& part) {
    const auto collider = part->object().component<FastCollider>();
    const bool hasCapsule = collider && !collider->colliderNodes.empty();
    // A part without a capsule is aimed at by the position of its object.
    return hasCapsule ? collider->colliderNodes.first().GetWorldCenter() : part->object().position();
}

Vector3 CenterOf(const Handle<SceneObject>& thrown) {
    const auto collider = thrown->componentBelow<FastCollider>();
    const bool hasCapsule = collider && !collider->colliderNodes.empty();
    if (hasCapsule) return collider->colliderNodes.first().GetWorldCenter();
    const auto box = thrown->component<BoxCollider>();
    // Tried in this order: the first capsule, the box, the object's own position.
    return box ? box->worldCenter() : thrown->position();
}

/// Flyers and ceiling crawlers are judged as if they were at the player's height.
bool IsOverhead(const RovivuBase& zombie) {
    const RovivuModel kind = zombie.ROVIVU_TYPE();
    return kind == RovivuModel::Desmodus || kind == RovivuModel::CrawlCeiling;
}

/// From how far a kind strikes.
float ReachOf(RovivuModel kind) {
    switch (kind) {
        using enum RovivuModel;
        case Hedgehog:
        case CrawlCeiling:
        case Desmodus:
        case Crocodile:
        case Police:
        case Bat:
        case Jumper:
        case JumperElite:
        case Raven:
            return 3;
        case Dog:
            return 4;
        case Scientist:
            return 5;
        case Boomer:
        case Toad:
            return 6;
        default:
            // Also what a kind without a case of its own gets. ScoreOf takes the reach off the
            // distance to see how much way is left.
            return 2;
    }
}

/// A part of 0 to 1, turned round: near is better than far.
float Rest(float part) {
    // 10 metres of 50 are a part of 0.2 and leave 0.8; a part of 1 or more leaves 0. There is no
    // lower bound, so a negative part would give more than 1.
    return 1 - std::min(part, 1.0f);
}

/// One that names the parts to aim at can be hurt nowhere else: a weak point that lives, else the first.
Handle<FastCollider> OwnTargetOf(RovivuBase& zombie) {
    List<Handle<FastCollider>> named;
    // Nothing here means that the zombie has no such rule, and TargetPoint goes on to legs, weak
    // points, head and body.
    if (!zombie.CheckAimableParts(named) || named.empty()) return nullptr;
    for (const Handle<FastCollider>& weak : zombie.GetWeakPointColliers()) {
        const RovivuPart part = weak->object().component<RovivuPartDetectOnHit>()->part;
        if (!zombie.IsImmuneAt(part, weak->GetWorldCenter())) return weak;
    }
    return named.first();
}

}  // namespace

AutoPlayProfile AutoPlayProfiles::Of(const std::string& name) {
    const auto all = load<AutoPlayProfiles>("Config/AutoPlayProfiles");
    // Both a missing asset and an unknown name end as -1, and the caller then gets a profile with
    // the default values. Of several with the same name the first counts.
    const int place = all ? all->profiles.findIndex([&](const auto& one) { return one.name == name; }) : -1;
    return place < 0 ? AutoPlayProfile() : all->profiles[place];
}

const std::shared_ptr<PlayerAutoPlay>& PlayerAutoPlay::ofMainPlayer() {
    // Made on first use and kept in the session's state. What is returned refers to that slot, so
    // callers share one bot.
    auto& bot = sessionState<std::shared_ptr<PlayerAutoPlay>>();
    if (!bot) bot = std::make_shared<PlayerAutoPlay>();
    return bot;
}

// --- Whom it plays for ------------------------------------------------------------------------------------

Handle<PlayerController> PlayerAutoPlay::Player() const {
    return owner ? owner : QSystem::instance()->state.player;
}

GunController& PlayerAutoPlay::Gun() const {
    // Needs both a player and a gun in his hands. UpdateAutoInBattle checks for them before it
    // calls anything that comes here.
    return *Player()->gun;
}

bool PlayerAutoPlay::IsBeeGun() const {
    return Gun().Is(GunType::Bee);
}

bool PlayerAutoPlay::IsAccuracyGun() const {
    return std::ranges::find(kAccurateGuns, Gun().gunID) != kAccurateGuns.end();
}

float PlayerAutoPlay::Late() const {
    // Used by DropTarget for the pause after a kill and by EndTap for the time between its forced
    // releases. With 0, EndTap forces a release in each step in which time has moved on.
    return IsAccuracyGun() ? 0 : profile.LateShotDuration;
}

bool PlayerAutoPlay::Chance(int percent) const {
    constexpr int kPercent = 100;
    // The draw is below 100 and compared with "less than", so 100 percent always succeeds and 0
    // never does.
    return sharedRandom().below(kPercent) < percent;
}

void PlayerAutoPlay::PressFireButton() {
    // While it wants to reach for a control, a press turns into a release so that the hands come
    // free. isShot is left alone then, as nothing new was pressed.
    if (reachesFor) return ReleaseFireButton();
    if (const auto hud = MainUIEvent::instance()) hud->SimulateFireButtonFressed(true, Player());
    // Tells EndTap in the next step that there is a tap to release.
    isShot = true;
}

void PlayerAutoPlay::ReleaseFireButton() {
    if (const auto hud = MainUIEvent::instance()) hud->SimulateFireButtonFressed(false, Player());
}

// --- A battle ---------------------------------------------------------------------------------------------

void PlayerAutoPlay::Init() {
    playerLastLookRotation = {};  // each battle has its own way to look
    // The profile must be set by now. Later swings take the time from it again in ResetStatus, but
    // the sway is read only here.
    lerpDuration = profile.TimeToTarget;
    nextTool = nextGun = nextCircle = 0;
    reachesFor = nullptr;
    // An accuracy of 50 gives a sway of 0.5, 100 gives none, and values outside 0 to 100 are cut
    // to that range.
    amplitude = originalAmplitude = float(100 - clamp(profile.AccuracyRatio, 0, 100)) * 0.01f;
}

void PlayerAutoPlay::UpdateFrame() {
    const std::shared_ptr<PlayerAutoPlay>& bot = ofMainPlayer();
    // Real time, so a battle that is slowed down or stopped doesn't hold up the way through the
    // screens.
    if (bot->isAutoProcessMission && clock().realTime() > bot->nextPress) bot->GoOn();
    if (bot->Player()) bot->RememberView();
}

void PlayerAutoPlay::RememberView() {
    const Vector3 forward = Player()->object().forward();
    // The zero vector stands for "nothing remembered". A view straight along back() clears the
    // memory, and the first other view after that fills it. Then it stays, apart from the small
    // shifts that DropTarget gives it.
    if (forward == Vector3::back()) {
        playerLastLookRotation = {};
    } else if (playerLastLookRotation == Vector3()) {
        playerLastLookRotation = forward;
    }
}

void PlayerAutoPlay::UpdateAutoInBattle() {
    const Handle<PlayerController> player = Player();
    const Handle<Gameplay> battle = Gameplay::instance();
    // The methods below use the player, the gun and the battle without checking again.
    if (!player || !player->gun || !battle || CutSceneManager::isPlayingCutScene()) return;

    if (IsMain()) BuyBullets();
    if (QSystem::instance()->missiontype() == MissionType::RaidBoss) CheckRaidGrenade();
    // The order matters. DropTarget has to see the dead target before EndTap forgets it,
    // ChooseTarget fills the gap that both leave, and Reload asks whether that choice found
    // anybody.
    DropTarget();
    EndTap();
    ChooseTarget();
    if (IsMain()) UseWhatItBrings();
    Reload();
    // Allows the next rage its one reload; Reload sets the flag.
    if (battle->currentTimePow == 0) isLastReloadedDuringRage = false;
    if (!IsMain()) {
        // The pause after a kill ends early when lastTarget lives, which it does as soon as
        // ChooseByScore has settled on somebody new.
        RotateTowardsTargetForBot();
    } else if (TimeScaleManager::ScaledTime() > time_ready_rotate || IsLiving(lastTarget)) {
        RotateTowardsTarget();
    }
    // EndTap may have let go earlier in this step, so the trigger is pulled again here whether
    // there is a target or not.
    if (IsBeeGun()) PressFireButton();  // is held all the time
}

void PlayerAutoPlay::BuyBullets() {
    constexpr int kClips = 2;
    QSystem& system = *QSystem::instance();
    const GunController& gun = Gun();
    // With a clip of 30 it tries to buy once fewer than 60 are left.
    if (system.armour.GetCurBulletGun(gun.gunID) >= kClips * gun.clipSize) return;
    const auto hud = MainUIEvent::instance();
    if (hud && system.armour.CheckCanBuySomeBullet(gun.gunID)) hud->BtnBulletOnClick();
}

/// It lets go of the trigger for one when there are many of them.
void PlayerAutoPlay::CheckRaidGrenade() {
    constexpr int kMany = 9, kPercent = 25;
    constexpr float kUntilNextLook = 30, kUntilNextGrenade = 60;  // seconds
    const Shared<RaidbossPlayerInfo> info = RaidbossPlayerInfo::Of(Player()->playerId);
    const float now = TimeScaleManager::ScaledTime();
    if (!info || info->grenade < 1 || now <= checkgrenadetime) return;
    const bool throws = Zombies().NumOfActiveRovivu() >= kMany && Chance(kPercent);
    // Set before the return below, so a look that ends without a throw counts as well: the next
    // comes after 30 seconds, or after 60 if it threw. With nine or more about, one look in four
    // leads to a throw.
    checkgrenadetime = now + (throws ? kUntilNextGrenade : kUntilNextLook);
    if (!throws) return;
    ReleaseFireButton();
    info->grenade -= 1;
}

/// After a kill it fires on for a moment before it turns to the next one.
void PlayerAutoPlay::DropTarget() {
    const float later = TimeScaleManager::ScaledTime() + Late();
    if (currentTarget && !IsLiving(currentTarget)) {
        lastTarget = currentTarget;
        // ResetStatus still reads the old currentTarget and may write time_ready_rotate. That is
        // why the target is cleared, and the pause set, only after it.
        ResetStatus();
        currentTarget = nullptr;
        if (IsMain()) {
            constexpr float kFollows = 0.1f;
            time_stop_shot = time_ready_rotate = later;
            if (playerLastLookRotation != Vector3()) {
                // Each kill draws the direction of rest a tenth of the way to where the player
                // looks now, so over a battle it follows the action. An empty one stays empty for
                // RememberView to fill.
                playerLastLookRotation = lerp(playerLastLookRotation, Player()->object().forward(), kFollows);
            }
        }
    }
    if (stone && !stone->isActive()) {
        stone = nullptr;
        if (IsMain()) time_stop_shot = later;
    }
}

/// It fires in taps: what it has pressed in one frame it releases in the next, and chooses anew.
void PlayerAutoPlay::EndTap() {
    const float now = TimeScaleManager::ScaledTime();
    // When the time has run out, the trigger is released but the target is kept, because isShot is
    // already false at the check below. The bee gun isn't released here.
    if (now > time_stop_shot) {
        if (!IsBeeGun()) ReleaseFireButton();
        isShot = false;
        time_stop_shot = now + Late();
    }
    if (!isShot) return;
    ReleaseFireButton();
    // Forgetting both makes ChooseTarget weigh everybody anew after a tap. lastTarget stays, so
    // the old target keeps its bonus and the swing its progress.
    stone = nullptr;
    currentTarget = nullptr;
    isShot = false;
}

void PlayerAutoPlay::Reload() {
    constexpr float kBeforeRageEnds = 0.1f;
    const Gameplay& battle = *Gameplay::instance();
    GunController& gun = Gun();
    // If the rage lasts 5 seconds, this holds from 4.9 on. The flag keeps it to one reload,
    // although the condition is true for several steps.
    const bool isRageOver = battle.currentTimePow >= battle.timePow - kBeforeRageEnds;
    bool reloads = isRageOver && !isLastReloadedDuringRage;
    // Outside the rage only the main player reloads by choice: nobody to shoot at, the clip not
    // full, and enough time to finish with no crowd about.
    if (!reloads && !HasTarget() && IsMain() && gun.curBullet() < gun.clipSize && !IsBeeGun()) {
        const Vector3 place = Player()->object().position();
        reloads =
            Zombies().isSafeToReload(place, gun.GetReloadTime()) && Zombies().overwhelmingRatio(place) == 0;
    }
    if (!reloads) return;
    if (const auto hud = MainUIEvent::instance()) hud->AutoPlayReloadBtnOnClick();
    if (isRageOver) isLastReloadedDuringRage = true;
}

// --- Its target -------------------------------------------------------------------------------------------

void PlayerAutoPlay::ChooseTarget() {
    // A first choice for raids. ChooseByScore comes after it and takes over whenever somebody
    // passes CanBeTarget with a score above 0.
    if (!currentTarget && QSystem::instance()->missiontype() == MissionType::RaidBoss) ChooseNearest();
    ChooseByScore();
    // A stone that was chosen before is kept until it is shot at or no longer active, so neither
    // search runs while there is one.
    if (!stone) ChooseThrownThing();
    if (!stone && IsMain()) ChooseScenery();
}

bool PlayerAutoPlay::CanBeTarget(RovivuBase& zombie) const {
    constexpr float kJustAppeared = 0.1f;  // seconds
    const PlayerController& player = *Player();
    // ScoreOf relies on bodyPart, which it falls back to for a zombie without a head.
    if (!player.mainCamera || !zombie.bodyPart) return false;
    const float away = distance(player.object().position(), zombie.object().position());
    return away <= player.mainCamera->farDistance &&
           TimeScaleManager::ScaledTime() > zombie.timeappear + kJustAppeared && IsLiving(zombie) &&
           zombie.isExposed() && !zombie.isBehindWall(player.mainCamera->object().position()) &&
           !zombie.isImmune();
}

void PlayerAutoPlay::ChooseByScore() {
    const List<Handle<RovivuBase>>& zombies = Zombies().zombiesSpawned;
    // The most health among all that are spawned, including those that can't be aimed at now.
    // ScoreOf measures weakness against it.
    double highestHP = 0;
    for (const Handle<RovivuBase>& zombie : zombies) {
        if (zombie) highestHP = std::max(highestHP, zombie->curTotalHP());
    }
    // Drawn before the scoring, because ScoreOf measures the angle to the head or to the body
    // depending on it. It is drawn anew in each step, which is why TargetPoint has to check for
    // helmets again.
    shothead = Chance(profile.HeadshotRatio);
    float best = 0;
    for (const Handle<RovivuBase>& zombie : zombies) {
        if (!zombie || !CanBeTarget(*zombie)) continue;
        const float score = ScoreOf(*zombie, highestHP);
        // Only a score above 0 wins, and among equals the first. If nobody qualifies,
        // currentTarget stays as it was.
        if (score <= best) continue;
        best = score;
        currentTarget = zombie;
    }
    // The same one as before: its bonus runs down and the swing goes on. A new one restarts the
    // swing, the sway and the timer.
    if (lastTarget == currentTarget) {
        currentTargetTimer -= TimeScaleManager::ScaleDeltaTime();
        return;
    }
    lastTarget = currentTarget;
    ResetStatus();
    currentTargetTimer = kKeepsTarget;
}

/// Who is near, has just struck, is weak and stands in view comes first, and whoever must not get away.
float PlayerAutoPlay::ScoreOf(RovivuBase& zombie, double highestHP) const {
    constexpr float kFar = 50;        // metres
    constexpr float kLongWay = 10;    // seconds until it strikes
    constexpr float kHalfTurn = 180;  // degrees
    constexpr float kKept = 8, kStruck = 16, kNear = 16, kSoon = 8, kWeak = 4, kInView = 2;
    constexpr float kMustNotEscape = 24;

    const Vector3 eye = Player()->object().position();
    Vector3 place = zombie.object().position();
    Vector3 point = CenterOf(shothead && zombie.headPart ? zombie.headPart : zombie.bodyPart);
    // Only the height is levelled, so being far above costs neither distance nor angle.
    if (IsOverhead(zombie)) place.y = point.y = eye.y;
    const float away = distance(eye, place);
    const float wayLeft = std::max(away - ReachOf(zombie.GetRovivuType()), 0.0f);
    // 1 when it can strike already and 0 when it is out of reach and stands still, which also
    // avoids a division by zero.
    const float soon = wayLeft == 0           ? 1
                       : zombie.moveSpeed > 0 ? Rest(wayLeft / zombie.moveSpeed / kLongWay)
                                              : 0;
    // Without any health to compare with, it counts as full health and earns nothing for weakness.
    const double health = highestHP > 0 ? zombie.curTotalHP() / highestHP : 1;

    // Example: 10 metres away, a reach of 2, a speed of 1, no cooldown, the most health, straight
    // ahead. Near gives 0.8 * 16 = 12.8, soon gives 0.2 * 8 = 1.6 and view gives 2, so 16.4 in
    // all. The root makes a quarter of the health count as half, worth 2 points.
    float score = zombie.attackCooldown * kStruck + Rest(away / kFar) * kNear + soon * kSoon +
                  Rest(float(std::sqrt(std::max(health, 0.0)))) * kWeak +
                  Rest(AimAt(point).angle / kHalfTurn) * kInView;
    if (zombie.IsEscaping() && Gameplay::instance()->CountsEscapes()) score += kMustNotEscape;
    // Another zombie must beat the last target by this much, or the view would swing to and fro
    // between two that score alike.
    if (lastTarget == Handle<RovivuBase>(zombie)) score += kKept * std::max(currentTargetTimer, 0.0f);
    return score;
}

float PlayerAutoPlay::CostOf(const Vector3& place, const Vector3& point) const {
    constexpr float kMetre = 10, kDegree = 0.25f;
    // Lower is better, and a metre weighs as much as 40 degrees. At 5 metres and 20 degrees off it
    // comes to 50 + 5 = 55.
    return distance(Player()->object().position(), place) * kMetre + AimAt(point).angle * kDegree;
}

/// In raids those who are upon the player come first, then those upon the team-mate with the most of them.
void PlayerAutoPlay::ChooseNearest() {
    constexpr float kAround = 5, kAroundOthers = 3;
    const PlayerController& player = *Player();
    if (!player.mainCamera) return;
    List<Handle<RovivuBase>> candidates;
    Zombies().GetRovivuInRange(player.object().position(), kAround, candidates);
    if (candidates.empty()) {
        for (const Handle<PlayerController>& other : QSystem::instance()->state.players) {
            if (!other || other.get() == &player) continue;
            List<Handle<RovivuBase>> around;
            Zombies().GetRovivuInRange(other->object().position(), kAroundOthers, around);
            // Between team-mates with equally many, the first in the list keeps the place.
            if (around.size() > candidates.size()) candidates = around;
        }
    }
    // Nobody is close to any player, so all that are spawned are compared.
    if (candidates.empty()) candidates = Zombies().zombiesSpawned;

    float best = std::numeric_limits<float>::max();
    const Vector3 eye = player.mainCamera->object().position();
    for (const Handle<RovivuBase>& zombie : candidates) {
        if (!IsLiving(zombie) || !zombie->headPart || zombie->isImmune() || zombie->isBehindWall(eye))
            continue;
        Vector3 place = zombie->object().position(), point = CenterOf(zombie->headPart);
        if (IsOverhead(*zombie)) place.y = point.y = player.object().position().y;
        const float cost = CostOf(place, point);
        if (cost >= best) continue;
        best = cost;
        currentTarget = zombie;
        shothead = true;
    }
}

/// Those that are still far are hard to hit, and their thrower goes on throwing.
void PlayerAutoPlay::ChooseThrownThing() {
    constexpr float kNear = 12;
    const Vector3 eye = Player()->object().position();
    float best = std::numeric_limits<float>::max();
    for (const Handle<OBThrowByRovivu>& thrown : OBThrowByRovivu::obthrows()) {
        const bool flies = thrown && thrown->HasThrown && !thrown->reach && !thrown->isDead;
        if (!flies || thrown->isUnbreakable || !thrown->object().isActive()) continue;
        // Beyond 12 metres it is left alone only while there is a zombie to shoot at instead.
        if (currentTarget && distance(eye, thrown->object().position()) > kNear) continue;
        // What hangs on its thrower comes again and again; he is the better target.
        if (currentTarget && thrown->object().isChildOf(currentTarget->object())) continue;
        const float cost =
            CostOf(thrown->object().position(), CenterOf(Handle<SceneObject>(thrown->object())));
        if (cost >= best) continue;
        best = cost;
        stone = thrown->object();
    }
    // ChooseTarget calls this only while there is no stone, so the swing restarts once for a pick
    // and not in each step.
    if (stone) ResetStatus();
}

/// A gift that flies by, or a tank beside somebody, as long as nobody is near the player.
void PlayerAutoPlay::ChooseScenery() {
    constexpr float kNear = 6, kBeside = 3;
    const Vector3 eye = Player()->object().position();
    if (currentTarget && distance(eye, currentTarget->object().position()) < kNear) return;
    for (const Handle<ControlDynamicObject>& tank : world().all<ControlDynamicObject>()) {
        List<Handle<RovivuBase>> around;
        Zombies().GetRovivuInRange(tank->object().position(), kBeside, around);
        // There is no limit on the distance of the tank itself. The last match wins, and a gift
        // found below replaces a tank.
        if (!tank->Destroyed() && !around.empty()) stone = tank->object();
    }
    for (const Handle<LuckyGiftController>& gift : world().all<LuckyGiftController>()) stone = gift->object();
    if (stone) ResetStatus();
}

void PlayerAutoPlay::ResetStatus() {
    lerpTime = 0;
    lerpDuration = profile.TimeToTarget;
    amplitude = originalAmplitude;
    // Decided here, once for a target, so that the aim doesn't jump between the weak point and the
    // body.
    will_shot_weak_point = Chance(profile.BossWeakPointFocusRatio);
    RecheckShotHead();
    start_shot_in_angle = profile.EarlyShotAngle;
    if (stone || !currentTarget || !currentTarget->headCollider) return;

    constexpr float kFar = 4, kWideTurn = 7.5f;
    const Vector3 head = currentTarget->headCollider->object().position();
    const bool isFar = distance(Player()->object().position(), head) > kFar;
    // angle is still the one that the last turn measured. After a wide turn to somebody far off,
    // what is left of the pause is dropped.
    if (isFar && angle > kWideTurn) time_ready_rotate = TimeScaleManager::ScaledTime();
}

/// A bullet that ends in a helmet is lost; the bot decides once for each target.
void PlayerAutoPlay::RecheckShotHead() {
    // A gun whose bullets go through more than one doesn't need to mind the helmet.
    if (!shothead || !currentTarget || stone || Gun().penetrateLimit > 1) return;
    const Handle<RovivuEquipment>& worn = currentTarget->rovivuEquipment;
    if (!worn || !worn->hasHat || worn->hasShield) return;
    // shothead is drawn again in each step. Remembering the decision for this zombie keeps the aim
    // from flickering between helmet and body.
    if (checkedTarget != currentTarget) {
        checkedTarget = currentTarget;
        sparesHelmet = Chance(profile.HelmetAvoidanceRatio);
    }
    if (sparesHelmet) shothead = false;
}

// --- Its aim ----------------------------------------------------------------------------------------------

Vector3 PlayerAutoPlay::AimOrigin() const {
    const GunController& gun = Gun();
    const bool isCrossbow = gun.gunID == GUNID::Crossbow001 && gun.directionLineForCrossbow;
    // The crossbow shoots along a line of its own, so the way to a target is measured from there.
    // AimAt still takes the angle against the player's forward direction.
    return isCrossbow ? gun.directionLineForCrossbow->position() : Player()->object().position();
}

PlayerAutoPlay::Aim PlayerAutoPlay::AimAt(const Vector3& point) const {
    const Vector3 way = point - AimOrigin();
    return {way, engine::angle(Player()->object().forward(), way)};
}

namespace {
/// None of somebody who has lost one.
Handle<RovivuPartDetectOnHit> LegOf(RovivuBase& zombie) {
    constexpr RovivuPart kLegs = WholeOf(RovivuPart::LeftLegUpper) | WholeOf(RovivuPart::RightLegUpper);
    // Any missing part of either leg is enough.
    const bool isCripple = HasAny(kLegs, zombie.misspart);
    return isCripple || !zombie.MayDieAtOnce() ? nullptr : zombie.GetPart(RovivuPart::LeftLegBelow);
}
}  // namespace

Vector3 PlayerAutoPlay::TargetPoint() {
    RecheckShotHead();
    RovivuBase& zombie = *currentTarget;
    // Needs a currentTarget; callers look at stone first. The order is a rule: what a zombie names
    // itself beats legs, and legs beat weak points, head and body.
    if (const Handle<FastCollider> own = OwnTargetOf(zombie)) return own->GetWorldCenter();
    if (const auto leg = aimsAtLegs ? LegOf(zombie) : nullptr) return CenterOf(leg);
    Handle<RovivuPartDetectOnHit> part = shothead && zombie.headPart ? zombie.headPart : zombie.bodyPart;
    if (will_shot_weak_point && zombie.weakpoints && zombie.weakpoints->HasWeakPoint()) {
        const auto weak = zombie.GetPart(zombie.weakpoints->weakPoints.first());
        // A weak point whose part isn't there leaves the choice at head or body.
        if (weak) part = weak;
    }
    const Vector3 offset = shothead ? Vector3{} : zombie.BodyAimOffset();
    return part ? CenterOf(part) + offset : zombie.object().position();
}

/// It takes a moment until it does something about another one.
bool PlayerAutoPlay::HasNoticed(SceneObject& target) {
    const float now = TimeScaleManager::ScaledTime();
    // With a reaction time of 0.3, something first seen at 10 is acted on from 10.3. seen isn't
    // cleared when the target is lost, so the same one coming back in between needs no new wait.
    if (seen != Handle<SceneObject>(target)) {
        seen = target;
        timeNoticed = now + profile.ReactionTime;
    }
    return now >= timeNoticed;
}

void PlayerAutoPlay::RotateTowardsTarget() {
    PlayerController& player = *Player();
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // HasTarget comes first, as currentTarget is used without a check if there is no stone. While
    // it hasn't noticed the target, it drifts back to its direction of rest at a fifth of the
    // speed.
    if (!HasTarget() || !HasNoticed(stone ? *stone : currentTarget->object())) {
        constexpr float kAtEase = 0.2f, kIdleSway = 0.5f;
        lerpTime += delta * kAtEase;
        return SwayTowards(playerLastLookRotation, kIdleSway);
    }
    lerpTime += delta;
    const Aim aim = AimAt(stone ? CenterOf(stone) : TargetPoint());
    angle = aim.angle;
    Vector3 way = aim.way;
    const bool isGift = stone && stone->component<LuckyGiftController>();
    if (stone && angle <= (isGift ? kOnGift : kOnTarget)) {
        // Close enough to a stone it holds the view still and fires. Until then it turns without
        // firing, unlike with zombies, where it may fire while still turning.
        way = player.object().forward();
        if (!Gun().InGrenadeState()) PressFireButton();
    } else {
        player.LockRotationAutoMode();
        if (!stone && angle < (IsAccuracyGun() ? kOnTarget : start_shot_in_angle)) PressFireButton();
    }
    SwayTowards(way, originalAmplitude);
}

/// At most a quarter of the way in a frame, with a slow sway on top.
void PlayerAutoPlay::SwayTowards(const Vector3& way, float goalAmplitude) {
    constexpr float kShortest = 0.1f, kAhead = 20, kSwayFollows = 0.2f;
    constexpr float kSwaySpeed = 0.5f, kUpAndDown = 0.2f;
    SceneObject& view = Player()->object();
    // Half the duration is the limit, so part ends at 0.5 and weight at 0.25. With a duration of
    // 1, after 0.2 seconds the weight is 0.04, and from 0.5 seconds on a quarter of what is left
    // is turned in each call.
    lerpTime = std::min(lerpTime, lerpDuration * 0.5f);
    lerpDuration = std::max(lerpDuration, kShortest);
    const float part = clamp01(lerpTime / lerpDuration);
    const float weight = part * part;
    amplitude = lerp(amplitude, goalAmplitude, weight * kSwayFollows);

    const float time = TimeScaleManager::ScaledTime() * kSwaySpeed;
    // Turns noise of 0 to 1 into -1 to 1; each row is an independent course for one axis.
    const auto sway = [&](int row) { return 2 * smoothNoise(row, time) - 1; };
    const Vector3 ahead = mix(view.forward(), way.normalized(), weight).normalized() * kAhead;
    // The sway is added 20 units ahead, so an amplitude of 0.5 shifts the view by about 1.4
    // degrees along one axis. Up and down it is a fifth of that.
    const Vector3 look = ahead + Vector3{sway(0), kUpAndDown * sway(1), sway(2)} * amplitude;
    view.setRotation(Quaternion::lookRotation(look));
}

/// A team-mate turns its spine, and its body when that is not enough.
void PlayerAutoPlay::RotateTowardsTargetForBot() {
    PlayerController& player = *Player();
    const auto* bot = dynamic_cast<const BotController*>(&player);
    // Without a spine to turn, the whole body takes its place.
    SceneObject& spine = bot && bot->RotateSpine ? *bot->RotateSpine : player.object();
    const float step = kTurnSpeed * TimeScaleManager::ScaleDeltaTime();
    const auto turn = [step](SceneObject& body, const Vector3& way) {
        body.setForward(rotateTowards(body.forward(), way.normalized(), step));
    };
    const Vector3 place = player.object().position();
    const Vector3 ahead = (place + player.object().forward()).withY(spine.position().y);
    // With nothing to shoot at, it aims at a point ahead at the height of the spine, which brings
    // the spine back level. The profile's reaction and swing times play no part for team-mates.
    const Vector3 point = stone ? CenterOf(stone) : currentTarget ? TargetPoint() : ahead;
    const Vector3 from = Gun().gunID == GUNID::Crossbow001 ? AimOrigin() : spine.position();
    const Vector3 way = point - from;
    if (!HasTarget() || engine::angle(spine.forward(), way) > kOnTarget) {
        turn(spine, way);
    } else if (stone ? !Gun().InGrenadeState() : !(player.isHologram && Gun().IsStopShoting)) {
        PressFireButton();
    }
    const Vector3 level = (point - place).withY(0);
    // Only the level direction counts, so the body never tilts. Up to 45 degrees the spine does
    // the turning alone.
    if (engine::angle(player.object().forward(), level) > kBodyTurnsFrom) turn(player.object(), level);
}

void PlayerAutoPlay::AutoShotWhenRage(const Shared<RovivuSpawned>& zombie,
                                      const Handle<SceneObject>& thrown) {
    const Handle<RovivuBase> aimed = zombie ? zombie->rovivuBase : nullptr;
    if (!thrown && !(aimed && aimed->headPart)) return;
    // It only pulls the trigger and leaves the view alone. isShot isn't set, so EndTap doesn't
    // treat this press as a tap of its own.
    if (AimAt(thrown ? CenterOf(thrown) : CenterOf(aimed->headPart)).angle >= kOnTarget) return;
    if (const auto hud = MainUIEvent::instance()) hud->SimulateFireButtonFressed(true, Player());
}

DESCRIBE(AutoPlayProfile) {
    FIELDS(name, TimeToTarget, AccuracyRatio, HeadshotRatio, EarlyShotAngle, LateShotDuration,
           HelmetAvoidanceRatio, BossWeakPointFocusRatio, ReactionTime, BuysAhead);
}
DESCRIBE(AutoPlayProfiles, DataAsset) {
    FIELDS(profiles);
}

}  // namespace QProject
