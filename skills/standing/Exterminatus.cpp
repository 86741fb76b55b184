/*
 * Runs the blade that the player has with certain skins. ActiveSkills creates it disabled, and it
 * is enabled once the controls are on screen. SendBlade then calls Active, which picks the
 * zombies; frame decides in each frame where the blade wants to go, step turns that into a
 * physical push, and Touch marks what it meets and moves on to the next. With no target left it
 * returns to its resting place, waits, and EndMarks deals the damage and frees the marked zombies.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "skills/EffectPoolManager.h"
#include "skills/frame/SkillTools.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// A blade that rests beside the player. Sent off, it flies from zombie to zombie and marks each that it
/// touches; a moment after its return all of them take its damage. The premium one burns and locks them too.
class Exterminatus : public Component {
public:
    // Authored.
    float ForceStrenght = 0;  ///< of the pull, for each metre to go
    Handle<Body> Rb;
    Handle<TrailRenderer> trail;
    int MaxTargetRovivu = 5;
    float RotateSpeed = 2, MoveTranslateSpeed = 1;
    float RandomHitDirStrenght = 4;
    float DelayDoDmg = 1;

    void Init(const Handle<GunController>& gun, bool premium, const Handle<SceneObject>& restPoint);
    void Active(const Handle<RovivuBase>& zombie, double gunDmg);
    void ForceBeginPosition();
    void Despawn();

    void frame() override;
    void step() override;
    void triggerEntered(Collider& other) override { Touch(other); }
    void triggerStayed(Collider& other) override { Touch(other); }  // it may set off inside one

private:
    // As an acceleration the push acts the same whatever the mass of the body.
    static constexpr Push FoceMode = Push::Acceleration;

    /// The blade as it touched a zombie.
    struct Mark {
        int uuid = 0;  ///< of that life
        Vector3 hitDir, hitPos;
    };

    static float ReduceDragOffset();
    static Vector3 AimPoint(const RovivuBase& zombie);
    static bool IsLiving(const Handle<RovivuBase>& zombie) {
        return IsAlive(zombie) && zombie->GetLivingState() == RovivuLivingState::ROVIVU_LIVING;
    }
    // Asked both when a zombie is slowed and when it is let go, so the two stay matched. Bosses,
    // Toads and Dogs keep their pace.
    static bool CanBeSlowed(const RovivuBase& zombie) {
        return !zombie.IsBossType() && zombie.ROVIVU_TYPE() != RovivuModel::Toad &&
               zombie.ROVIVU_TYPE() != RovivuModel::Dog;
    }
    void Rest(float deltaTime);
    void Chase();
    void BackToBeginPos(float deltaTime);
    void TurnTowards(const Vector3& direction, float deltaTime);
    void Touch(Collider& other);
    void ChangeTarget();
    void EndMarks(bool withDamage);
    void DoDmgToZb(RovivuBase& zombie, const Mark& mark);

    Handle<GunController> gunController;
    Handle<PlayerController> playerController;
    Handle<SceneObject> root;  ///< where it rests
    bool isPremium = false, isActive = false, isDespawn = false;
    float baseDrag = 0;
    double dmgRate = 0, realDmg = 0;
    RovivuList affectedRovivus;  ///< those that it will fly to
    // Filled by Touch during a flight and emptied by EndMarks; being in it means slowed, and for
    // the premium blade locked, until then.
    OrderedMap<HandleKey<RovivuBase>, Mark> toDmgRovivus;
    // Null during a flight means that the blade is on its way back.
    Handle<RovivuBase> currentTarget;
    // Written by frame and read by step. Its length counts, as it isn't normalized.
    Vector3 moveDir;
    float countDelay = 0;  ///< seconds since its return
};

void Exterminatus::Init(const Handle<GunController>& gun, bool premium,
                        const Handle<SceneObject>& restPoint) {
    gunController = gun;
    playerController = gun->playerController;
    isPremium = premium;
    root = restPoint;
    dmgRate = isPremium ? gun->skin.ExterminatusPremiumDamageRate : gun->skin.ExterminatusDamageRate;
    // Taken before any flight changes the drag; both Active and the way back work from this value.
    baseDrag = Rb->drag;
    trail->emits = false;
    Rb->velocity = Vector3::zero();
    ForceBeginPosition();
}

/// By how much the drag grows on the way back; less where that way is long.
float Exterminatus::ReduceDragOffset() {
    using enum SceneID;
    switch (QSystem::instance()->state.curSceneID) {
        case Harbour:
            return 1.4f;
        case Bridge:
        case Subway_Station:
        case RailRoad:
        case Biolab:
        case Winter_Town:
            return 1.5f;
        case Slum:
            return 1.6f;
        case City_Corner:
            return 1.8f;
        default:
            return 2;
    }
}

void Exterminatus::ForceBeginPosition() {
    if (root) object().place(root->position(), root->rotation());
}

void Exterminatus::Active(const Handle<RovivuBase>& zombie, double gunDmg) {
    constexpr float kInView = 30;
    RovivuList candidates = QSystem::instance()->RovivuPool()->FindRovivusNearPlayerByAngle(kInView);
    // With nobody in view the call changes nothing, and a flight under way goes on.
    if (candidates.empty()) return;
    // With 8 found and a maximum of 5, the 3 from index 5 on are dropped.
    if (candidates.size() > MaxTargetRovivu)
        candidates.removeRange(MaxTargetRovivu, candidates.size() - MaxTargetRovivu);
    // Must come before realDmg is replaced, so that the old marks are paid with the damage of
    // their own flight, and before isActive is set, which it clears.
    EndMarks(true);  // those of a flight that isn't over
    affectedRovivus = candidates;
    // The zombie that was hit goes first, even if it isn't among the candidates.
    currentTarget = zombie;
    QProject::DamageType rolled{};
    // Without a positive damage from the shot the gun is asked for one. A shot of 100 at a rate of
    // 1.5 marks for 150.
    realDmg = (gunDmg > 0 ? gunDmg : gunController->GetDamage(rolled)) * dmgRate;
    isActive = trail->emits = true;
    countDelay = 0;
    // Undoes the stronger drag that the last way back left behind.
    Rb->drag = baseDrag;
}

void Exterminatus::frame() {
    constexpr float kArrived = 0.1f;
    if (QSystem::instance()->IsGameEnd() || !playerController) return Despawn();
    const float deltaTime = TimeScaleManager::ScaleDeltaTime();
    if (!isActive) return Rest(deltaTime);
    if (currentTarget) return Chase();
    // From here on there is no target: the direction leads home and step pulls the blade there.
    moveDir = root->position() - object().position();
    if (moveDir.length() >= kArrived) return BackToBeginPos(deltaTime);
    // Counts just in frames when the blade is within kArrived of its place. If the player moves
    // off, the count pauses and goes on from there once the blade has caught up.
    if ((countDelay += deltaTime) >= DelayDoDmg) EndMarks(true);
}

void Exterminatus::step() {
    // The pull grows with the way to go: 3 metres at a ForceStrenght of 2 give an acceleration of
    // 6.
    if (isActive) Rb->push(moveDir * ForceStrenght, FoceMode);
}

void Exterminatus::Rest(float deltaTime) {
    // At rest the blade is moved directly, without the push of step, and trails a moving player at
    // MoveTranslateSpeed.
    object().setPosition(moveTowards(object().position(), root->position(), MoveTranslateSpeed * deltaTime));
    TurnTowards(root->forward(), deltaTime);
    // What is left of the last flight's speed and spin fades out bit by bit instead of stopping
    // dead.
    Rb->velocity = lerp(Rb->velocity, Vector3::zero(), deltaTime);
    Rb->spin = lerp(Rb->spin, Vector3::zero(), deltaTime);
}

Vector3 Exterminatus::AimPoint(const RovivuBase& zombie) {
    // The first part that exists, from the top; without any, a point one above the zombie's
    // position.
    for (const auto& part : {zombie.headPart, zombie.bodyPart, zombie.pelvis}) {
        if (part) return part->object().position();
    }
    return zombie.object().position() + Vector3::up();
}

void Exterminatus::Chase() {
    // A target that died on the way is replaced here. The direction stays as it was for this
    // frame, and the next one aims anew.
    if (!IsLiving(currentTarget)) return ChangeTarget();
    moveDir = AimPoint(*currentTarget) - object().position();
    object().setForward(moveDir);
}

void Exterminatus::BackToBeginPos(float deltaTime) {
    // Worked out from baseDrag each time, so calling it in every frame doesn't pile up: a base of
    // 1 stays at 1.5 on the Bridge.
    Rb->drag = baseDrag * ReduceDragOffset();
    TurnTowards(moveDir, deltaTime);
}

void Exterminatus::TurnTowards(const Vector3& direction, float deltaTime) {
    // A blend and not a jump, so the turn is smooth; RotateSpeed sets how much of the difference
    // goes in a second.
    object().setForward(lerp(object().forward(), direction, deltaTime * RotateSpeed));
}

void Exterminatus::Touch(Collider& other) {
    constexpr float kCreeps = 0.01f, kWidestKick = 2;
    // A resting blade finds no zombie here and so touches nothing.
    const Handle<RovivuBase> zombie = isActive ? other.object().componentUpwards<RovivuBase>() : nullptr;
    if (!IsAlive(zombie)) return;
    // Staying inside a zombie calls this again and again; the map makes sure that it is marked
    // once a flight.
    if (toDmgRovivus.contains(zombie)) return;
    // Any living zombie in the way is marked, also one that isn't in affectedRovivus. This has to
    // stand before ChangeTarget, which would otherwise choose the same one again.
    toDmgRovivus.set(zombie, {zombie->uuid, object().forward(), object().position()});
    if (CanBeSlowed(*zombie)) zombie->SlowDown(kCreeps);
    ChangeTarget();

    // A random shove in the plane, so that the blade leaves each zombie another way. With a
    // ForceStrenght of 3 and a RandomHitDirStrenght of 4 it reaches 24 on each axis.
    const Vector3 kick{gameRandom().range(-kWidestKick, kWidestKick), 0,
                       gameRandom().range(-kWidestKick, kWidestKick)};
    Rb->pushOwn(kick * ForceStrenght * RandomHitDirStrenght, FoceMode);
    if (const auto blood = EffectPoolManager::SpawnEff("Effects/FX_ExterBlood"))
        blood->place(object().position(), object().rotation());
    // What follows is for the premium blade: fire, and a lock that lasts until EndMarks takes it
    // off.
    if (!isPremium) return;
    const SkinSkills& skin = gunController->skin;
    zombie->harm.SetRovivuOnFire(playerController, gunController->damage * skin.ExterminatusPremiumFireRate,
                                 skin.ExterminatusPremiumFireDuration, true, RovivuPart::None);
    zombie->LockRovivu(true, nullptr);
}

void Exterminatus::ChangeTarget() {
    currentTarget = nullptr;
    for (const Handle<RovivuBase>& zombie : affectedRovivus) {
        // There is no break, so the last fitting zombie of the list wins. If none fits, the target
        // stays null and the blade turns home.
        if (IsLiving(zombie) && !toDmgRovivus.contains(zombie)) currentTarget = zombie;
    }
}

/// However a flight ends, every zombie that it has marked moves again.
void Exterminatus::EndMarks(bool withDamage) {
    // Also ends the flight, so frame goes over to Rest.
    isActive = trail->emits = false;
    // The map is emptied before anything is dealt, so what the hits set off finds no old marks.
    for (const auto& entry : std::exchange(toDmgRovivus, {})) {
        const Handle<RovivuBase> zombie = entry.key;
        // Skips the dead, and zombies whose object has begun another life since the touch.
        if (!IsAlive(zombie) || zombie->uuid != entry.value.uuid) continue;
        if (isPremium) zombie->UnlockRovivu();
        // Asked after the blade's own lock is off, so a lock that remains belongs to something
        // else and keeps the zombie standing.
        if (CanBeSlowed(*zombie) && !zombie->IsRovivuLocked()) zombie->ResumeMove();
        if (withDamage) DoDmgToZb(*zombie, entry.value);
    }
}

void Exterminatus::DoDmgToZb(RovivuBase& zombie, const Mark& mark) {
    zombie.ResumeSlowMotion();
    BulletDamage hit = SkillHitOn(zombie, playerController, realDmg, DamageType::Exterminatus);
    // Upper or lower body, with even odds.
    hit.beHitPart = gameRandom().below(2) == 0 ? RovivuPart::BodyUpper : RovivuPart::BodyBelow;
    // The blade is home by now, so direction and place come from the moment of the touch.
    hit.dir = mark.hitDir;
    DealSkillHit(zombie, hit);
    const auto original =
        LoadSkillObject("Skill_Exterminatus", isPremium ? "FX_ArrowExplosePre" : "FX_ArrowExplose");
    if (const auto blast = original ? EffectPoolManager::SpawnEff(original) : nullptr)
        blast->place(mark.hitPos, Quaternion::lookRotation(mark.hitDir));
}

void Exterminatus::Despawn() {
    // Both frame and RemoveFrom can call this; the second call must not destroy the object again.
    if (std::exchange(isDespawn, true)) return;
    // Without damage, but the marked zombies still have to be freed, as nobody else would lift the
    // slowing.
    EndMarks(false);
    destroy(&object());
}

// --- The player's side ------------------------------------------------------------------------------------

/// On a player: its blade, and where that rests.
class ExterminatusHolder : public Component {
public:
    Handle<SceneObject> fxExterminatusRoot;
    Handle<Exterminatus> fxExterminatus;

    static Handle<Exterminatus> BladeOf(const PlayerController& player) {
        const Handle<ExterminatusHolder> holder = player.object().component<ExterminatusHolder>();
        return holder ? holder->fxExterminatus : nullptr;
    }

    static void RemoveFrom(const PlayerController& player) {
        if (!BladeOf(player)) return;
        // The holder's handle is cleared before the blade goes, so BladeOf no longer finds it.
        std::exchange(player.object().component<ExterminatusHolder>()->fxExterminatus, nullptr)->Despawn();
    }

    void created() override {
        constexpr Vector3 kLeftOfGun = {-0.55f, -0.25f, 1.2f};
        // Hangs on the player's object, so the resting place turns and walks with the player.
        fxExterminatusRoot = world().create("fxExterminatusRoot");
        fxExterminatusRoot->setParent(object(), Keep::Local);
        fxExterminatusRoot->setLocalPosition(kLeftOfGun);
    }
};

// Takes the action by value: the routine outlives the call, and a reference would point to a
// function that is gone after the first wait.
Routine WaitControllUIAvailable(std::function<void()> action) {
    constexpr float kSettles = 0.5f;
    while (LoadingManager::instance() && LoadingManager::instance()->IsNeedTouchToPlay())
        co_await nextFrame();
    co_await seconds(kSettles);
    while (!MainUIEvent::instance() || !MainUIEvent::instance()->controllUI->isActive()) co_await nextFrame();
    action();
}

void PlayerController::InitExterminatus() {
    // A blade from before goes first, so a player has one at most and a gun without the skill
    // leaves none.
    ExterminatusHolder::RemoveFrom(*this);
    // If the skin has both rates the premium one wins.
    const bool isExterminatusPremium = gun && gun->skin.ExterminatusPremiumRate > 0;
    if (!isExterminatusPremium && !(gun && gun->skin.ExterminatusRate > 0)) return;
    const Handle<SceneObject> baseExter = LoadSkillObject(
        "Skill_Exterminatus", isExterminatusPremium ? "EF_ExterminatusPre" : "EF_Exterminatus");
    const Handle<Exterminatus> blade =
        baseExter ? world().copy(baseExter)->component<Exterminatus>() : nullptr;
    if (!blade) return;
    const Handle<ExterminatusHolder> holder = object().getOrAdd<ExterminatusHolder>();
    holder->fxExterminatus = blade;
    blade->Init(gun, isExterminatusPremium, holder->fxExterminatusRoot);
    // Off until the controls are there, so it neither moves nor touches anything while the battle
    // loads.
    blade->setEnabled(false);
    start(WaitControllUIAvailable([blade] {
        // The blade may have been destroyed or replaced during the wait.
        if (!blade) return;
        blade->ForceBeginPosition();  // the player has taken its place meanwhile
        blade->setEnabled(true);
    }));
}

void PlayerController::CheckInitSkill() {
    start(WaitControllUIAvailable([this] {
        if (IsMain() && gun) {
            gun->InitCrystal();
            gun->InitFruit();
            gun->ActiveFruit();
        }
        // Looked up after the wait and not before, so it is the blade that the player has by then.
        if (const Handle<Exterminatus> blade = ExterminatusHolder::BladeOf(*this))
            blade->ForceBeginPosition();
    }));
}

void PlayerController::ActiveSkills() {
    InitExterminatus();
}

void PlayerController::DeactiveSkills() {
    ExterminatusHolder::RemoveFrom(*this);
    RemoveWindWallSkill();
}

namespace {

void SendBlade(const SkinTrigger& hit, DamageType popup) {
    const Handle<Exterminatus> blade = ExterminatusHolder::BladeOf(*hit.player);
    // Without a blade or target, or with a wall between player and target, nothing flies and no
    // name is shown.
    if (!blade || !hit.target || hit.target->isBehindWall(hit.player->object().position())) return;
    blade->Active(hit.target, hit.damage);
    SkinShots::ShowName(popup);
}

}  // namespace

void ActiveExterminatusSkill(const SkinTrigger& hit) {
    SendBlade(hit, DamageType::Exterminatus);
}

void ActiveExterminatusPremiumSkill(const SkinTrigger& hit) {
    SendBlade(hit, DamageType::ExterminatusPre);
}

/// By the timer of the plain one.
bool HasExterminatusPremiumSkill(GunController& gun, DamageType) {
    // The timer is kept under the type of the plain skill, so the two share one delay, here with
    // the premium rate and minimum.
    return SkinSkill::RollTimed(gun, DamageType::Exterminatus, gun.skin.ExterminatusPremiumRate,
                                gun.skin.ExterminatusPremiumDelayMin);
}

const SkinSkill kExterminatusSkill(DamageType::Exterminatus,
                                   SkinSkill::Timed(&SkinSkills::ExterminatusRate,
                                                    &SkinSkills::ExterminatusDelayMin),
                                   ActiveExterminatusSkill);
const SkinSkill kExterminatusPremiumSkill(DamageType::ExterminatusPre, HasExterminatusPremiumSkill,
                                          ActiveExterminatusPremiumSkill);

DESCRIBE(Exterminatus, Component) {
    FIELDS(ForceStrenght, Rb, trail, MaxTargetRovivu, RotateSpeed, MoveTranslateSpeed, RandomHitDirStrenght,
           DelayDoDmg);
}
DESCRIBE(ExterminatusHolder, Component) {}

}  // namespace QProject
