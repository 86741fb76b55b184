/*
 * Sorts the zombies near the target into groups by distance and opens one hand for each group, a
 * quarter of a second apart. Each hand runs on its own age: it holds its group, pulls walkers to a
 * point, strikes at 4 seconds, picks the nearby dead at 5 and sinks them until 6.5. If the first
 * of a group is no walker, the hand flies to it instead and takes in no passers-by.
 */
#include <utility>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/routine/Routine.h"
#include "skills/EffectPoolManager.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

/// A hand rises behind a group of zombies, holds them, strikes their heads, and drags the dead into the
/// ground.
class HellBeckon : public SkinStrike {
public:
    static constexpr float DMG_RANGE = 6000, DMG_DELAY = 4, DRAG_ROVIVU_TIME = 5;

    // Authored.
    Handle<SceneObject> locFx;      ///< template of what a held zombie wears
    Handle<SceneObject> stunPos;    ///< where they are pulled to
    Handle<SceneObject> hand, bia;  ///< the hand and its base

    void Init(const RovivuList& group, GunController& gun, double dmg, const Vector3& origin,
              const Vector3& handScale, const Vector3& baseScale, bool showIcon) {
        Start(gun, dmg * gun.skin.HellBeckonDamageRate);
        age = 0;
        draggedZb.Clear();
        object().setPosition(origin);
        willShowIcon = showIcon;
        // Decided by the first zombie alone; an empty group counts as not flying.
        flyToRovivu = !group.empty() && !group.first().as<RovivuWalkingBase>();
        // OnDespawn puts the hand back here, so that a flight cut short doesn't shift the rest
        // position of a later use.
        handpos = hand->localPosition();
        hand->setLocalScale(handScale);
        bia->setLocalScale(baseScale);
        // Comes last: Hold gives a walker its goal once, so the object has to be in place by then.
        for (const Handle<RovivuBase>& zombie : group) Hold(zombie);
    }

private:
    static constexpr float kHandFlies = 0.5f;  ///< seconds

    // Takes a zombie in once: a false result from Add ends it, so HoldPassers may offer the same
    // ones every frame. After the lock only a moving walker that can be dragged has its navigation
    // paused, and a Toad stops there without being pulled.
    void Hold(const Handle<RovivuBase>& zombie) {
        constexpr float kSpread = 0.25f, kSpeed = 0.25f;
        if (!zombie || !zombies.Add(zombie)) return;
        const Handle<SceneObject> fetter = EffectPoolManager::SpawnEff(locFx);
        Lock(zombie, true, fetter);
        if (zombie->stunEff != fetter) EffectPoolManager::DeSpawnEff(fetter);  // immune, or stunned already

        const Handle<RovivuWalkingBase> walker = zombie.as<RovivuWalkingBase>();
        if (!walker || walker->IsBoss() || walker->IsMoveToPosition) return;
        if (!walker->stateManager() || walker->stateManager()->currentState != RovivuState::Move) return;
        if (!walker->CanBeDragged()) return;
        walker->PauseNavigation();
        if (walker->ROVIVU_TYPE() == RovivuModel::Toad) return;
        // Up to a quarter of a unit to either side, so that a group doesn't gather on a single
        // point.
        const Vector3 aside = Vector3::right() * gameRandom().range(-kSpread, kSpread);
        walker->SetMoveToPosition(stunPos->position() + aside, kSpeed, false);
    }

    void Update(float deltaTime) override {
        constexpr float kFliesAt = 3.5f, kDragEnds = 6.5f;
        const RovivuList present = zombies.Present();
        // With nobody present age stands still, so the later moments wait. It also ensures that
        // first() below has an element.
        if (present.empty()) return;
        const float before = std::exchange(age, age + deltaTime);
        // True in the one frame in which age crosses the moment: from 3.98 to 4.01 reaches(4)
        // holds, and in the next frame before is already past it. A long frame may cross several
        // moments, and their steps then run in the order below.
        const auto reaches = [&](float moment) { return before < moment && age >= moment; };

        // Leaves at 3.5 and flies for 0.5, so it arrives at about 4 seconds, when the blow falls.
        if (flyToRovivu && reaches(kFliesAt))
            tweenPosition(hand, HeadOf(*present.first()) + stunPos->position() - Place(), kHandFlies);
        if (reaches(DMG_DELAY)) {
            // The set has to outlast the unlocking, since DoDamage and DragTheDead still read it.
            UnlockRovivus();
            DoDamage();
            if (flyToRovivu) MoveHandBack();
        } else if (age < DMG_DELAY && !flyToRovivu) {
            HoldPassers();
        }
        if (reaches(DRAG_ROVIVU_TIME)) DragTheDead();
        // The dead sink one unit a second from 5 to 6.5, so about 1.5 units in all.
        if (age >= kDragEnds) return;
        for (const Handle<RovivuBase>& body : draggedZb.Present())
            body->object().move(Vector3::down() * deltaTime, Axes::World);
    }

    void HoldPassers() {
        constexpr float kReach = 2;
        for (const Handle<RovivuBase>& zombie : RovivusWithin(stunPos->position(), kReach)) {
            // One already walking to a place keeps its goal, whoever set it.
            if (!zombie->IsMoveToPosition) Hold(zombie);
        }
    }

    void MoveHandBack() {
        // A flight out that hasn't ended would work against the way back.
        tweensOf(hand).stop();
        tweenLocalPosition(hand, handpos, kHandFlies);
    }

    void DoDamage() {
        constexpr float kLedge = 6, kMiddle = 3;
        if (willShowIcon) SkinShots::ShowName(DamageType::HellBeckon);
        for (const Handle<RovivuBase>& zombie : zombies.Alive()) {
            Vector3 zombiepos = zombie->object().position();
            // Height is taken 3 lower for one more than 6 above the object: 7 becomes 4, only 1
            // from the point at 3 from which the distance is measured.
            if (zombiepos.y - Place().y > kLedge) zombiepos.y -= kMiddle;
            if (distance(zombiepos, Place() + Vector3::up() * kMiddle) > DMG_RANGE) continue;
            BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::HellBeckon);
            hit.beHitPart = RovivuPart::Head;
            hit.pointHit = HeadOf(*zombie);
            hit.dir = Vector3::down();
            hit.extraeffect = "skip_ragdoll";
            DealSkillHit(*zombie, hit);
            // Alive gave none that was dead at the start, so this presses down those who die
            // during the strike.
            if (zombie->isDead() && !zombie->IsBossType()) PressDown(zombie);
        }
    }

    static void PressDown(const Handle<RovivuBase>& body) {
        constexpr float kForce = 5000, kSeconds = 1, kSinks = 1.3f;
        // A Toad, or what isn't a walker, is pushed down as a ragdoll; other walkers are moved to
        // 1.3 below their present height.
        if (!body.as<RovivuWalkingBase>() || body->ROVIVU_TYPE() == RovivuModel::Toad)
            return body->ApplyRagdollByGunForceInSecond(Vector3::down(), HeadOf(*body), kSeconds, kForce,
                                                        false);
        body->MoveRovivuDown(body->object().position().y - kSinks);
    }

    void DragTheDead() {
        constexpr float kReach = 1.5f;
        for (const Handle<RovivuBase>& body : zombies.Present()) {
            if (!body->isDead() || distance(strikes::TrunkOf(*body), stunPos->position()) > kReach) continue;
            // The ragdoll goes first, since from here on Update moves the body's object by hand.
            body->RemoveRagdoll(false);
            draggedZb.Add(body);
        }
    }

    // Ends the pull with the lock, so that a freed zombie doesn't go on towards stunPos.
    void OnUnlocked(RovivuBase& zombie) override { EndPull(zombie); }
    void OnDespawn() override {
        SkinStrike::OnDespawn();
        // Stopped before the reset, or a running tween would carry the hand off again.
        tweensOf(hand).stop();
        hand->setLocalPosition(handpos);
    }

    float age = 0;             ///< seconds in which it had zombies
    bool flyToRovivu = false;  ///< the hand goes to the first one, and nobody is pulled in
    bool willShowIcon = false;
    Vector3 handpos;  ///< at rest, within the object
    MetRovivus draggedZb;
};

/// On the player: opens a beckon for each group of zombies, one after another.
class HellBeckonCaster : public Component {
public:
    void Cast(const SkinTrigger& hit) {
        constexpr float kReach = 10;
        // The routine of the last cast walks through zombiesInHell by index, so it has to stop
        // before the list is cleared.
        stopRoutines();
        zombiesInHell.clear();
        for (const Handle<RovivuBase>& zombie : RovivusWithin(hit.target->object().position(), kReach))
            GroupOf(*zombie).Add(zombie);
        start(SpawnHellBeckons(hit));
    }

private:
    // Joins the nearest group if its centre is at most 1 away, otherwise opens a new one. Centres
    // shift as groups grow, so the order matters: with zombies at 0, 0.9 and 1.8 on a line, the
    // second joins the first, the centre becomes 0.45, and the third, 1.35 away, starts its own
    // group.
    MetRovivus& GroupOf(const RovivuBase& zombie) {
        constexpr float kTogether = 1;
        MetRovivus* nearest = nullptr;
        float least = 0;
        for (MetRovivus& group : zombiesInHell) {
            const float way = distance(CentreOf(group.Present()), zombie.object().position());
            if (!nearest || way < least) nearest = &group, least = way;
        }
        return nearest && least <= kTogether ? *nearest : zombiesInHell.add({});
    }

    // Adds up shares of the positions: two zombies at 2 and 4 give 1 + 2 = 3.
    static Vector3 CentreOf(const RovivuList& group) {
        Vector3 centre;
        for (const Handle<RovivuBase>& zombie : group)
            centre += zombie->object().position() / float(group.size());
        return centre;
    }

    // Takes the trigger by value, because the routine goes on in later frames, when a reference to
    // the argument of Cast could be dangling.
    Routine SpawnHellBeckons(SkinTrigger hit) {
        constexpr float kBetween = 0.25f;
        co_await endOfFrame();
        bool isFirst = true;
        for (int i = 0; i < zombiesInHell.size() && !QSystem::instance()->IsGameEnd(); ++i) {
            // A group may have died out since the cast; it is passed over without a pause.
            if (zombiesInHell[i].Alive().empty()) continue;
            // Stays true until a hand really opens, so the name is left to the first one that
            // does.
            if (Open(hit, zombiesInHell[i].Present(), isFirst)) isFirst = false;
            co_await seconds(kBetween);
        }
    }

    // The group must not be empty, as its first zombie is read at once. Returns false without a
    // ground point or without a HellBeckon on the spawned object.
    static bool Open(const SkinTrigger& hit, const RovivuList& group, bool showIcon) {
        constexpr float kForSailor = 3, kHand = 1.75f, kBase = 0.5f, kScale = 1.5f;
        const RovivuBase& first = *group.first();
        const std::optional<Vector3> ground = strikes::GroundPoint(first);
        const auto beckon =
            ground ? strikes::As<HellBeckon>(hit.Spawn("HellBeckon", "FX_HellBeckon", *ground)) : nullptr;
        if (!beckon) return false;
        const float hellBeckonScaleOffset = SkinShots::IsSailor(first) ? kForSailor : 0;
        const float hand = hellBeckonScaleOffset + kHand;
        const Vector3 toPlayer = (hit.player->object().position() - *ground).withY(0).normalized();
        const Vector3 size = first.object().localScale();
        // Before it pulls anybody, since that moves the point to which they go.
        beckon->object().setLocalScale(Vector3::one() * kScale);
        beckon->object().setForward(toPlayer);
        // The object stands behind the first zombie as seen from the player, 1.75 units away, or 3
        // + 1.75 = 4.75 for a sailor. The base gets 0.5 times the zombie's scale, or (3 + 1) * 0.5
        // = 2 times for a sailor.
        beckon->Init(group, hit.gun(), hit.damage, *ground - toPlayer * hand, size * hand,
                     size * ((hellBeckonScaleOffset + 1) * kBase), showIcon);
        return true;
    }

    List<MetRovivus> zombiesInHell;  ///< the groups of the last cast
};

static void InitHellBeckonSkill(const SkinTrigger& hit) {
    // One caster stays on the player, which lets a new cast stop the routine of the last.
    if (hit.target) hit.player->object().getOrAdd<HellBeckonCaster>()->Cast(hit);
}

const SkinSkill kHellBeckon(DamageType::HellBeckon,
                            SkinSkill::Timed(&SkinSkills::HellBeckonRate, &SkinSkills::HellBeckonDelayMin),
                            InitHellBeckonSkill);

DESCRIBE(HellBeckon, SkinStrike) {
    FIELDS(locFx, stunPos, hand, bia);
}
DESCRIBE(HellBeckonCaster, Component) {}

}  // namespace QProject
