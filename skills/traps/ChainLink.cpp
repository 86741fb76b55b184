/*
 * Hangs a trap near the target that holds the zombies around it, drags the movable ones closer and
 * bursts after a set time. Init makes the first catch and Update repeats it at intervals; each
 * newly met zombie goes through SuckZbIn once, which locks it, may start its move and may draw a
 * chain to it. Explode then hurts all those met that are still present and despawns the trap. The
 * chain is a separate component that animates and hides itself after DrawPlane.
 */
#include <algorithm>

#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "skills/shots/SkinShots.h"
#include "skills/strikes/SkinStrike.h"
#include "zombies/RovivuBase.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// The chain from the trap to one zombie: two crossed rows of links, seen for a second.
class ChainLinkConnect : public Component {
public:
    static constexpr float ForwardTime = 1;

    // Authored.
    Vector3 rotateAngle = {0, 0, 90};
    Handle<SceneObject> ConnectPlane1, ConnectPlane2;

    void DrawPlane(const RovivuBase& zb) {
        constexpr float kWidth = 0.1f, kLengthPerMetre = 0.15f;
        const Vector3 place = object().position();
        // The planes are stretched with the distance: at 4 m the length is 0.15 * 4 = 0.6, while
        // the width stays the same.
        const Vector3 scale = {kWidth, kWidth, kLengthPerMetre * distance(place, zb.object().position())};
        ConnectPlane1->setPosition((place + HeadOf(zb)) / 2);
        ConnectPlane1->setLocalScale(scale);
        ConnectPlane1->lookAt(place);
        // The second plane copies the first one's local place, so the first must be set before it
        // and both need the same parent. The authored 90 degrees about z turn it across the first,
        // so the chain can be seen from more sides.
        ConnectPlane2->setLocalPlace(ConnectPlane1->localPosition(),
                                     Quaternion::euler(ConnectPlane1->localEulerAngles() - rotateAngle),
                                     scale);
        timer = ForwardTime;
        animDone = false;
        SetOffset(0);
    }

    void frame() override {
        if (animDone) return;
        timer -= TimeScaleManager::ScaleDeltaTime();
        // The offset runs from 0 to 1 while the timer runs from 1 to 0; with 0.25 s left it is
        // 0.75. This fits only while ForwardTime is 1. The limit holds it at 1 in the last frame,
        // when the timer has fallen below zero.
        SetOffset(std::min(1 - timer, 1.0f));
        animDone = timer < 0;
        if (!animDone) return;
        // The planes are hidden by shrinking them to nothing, and the next DrawPlane gives them
        // their size back.
        for (const auto& plane : {ConnectPlane1, ConnectPlane2}) plane->setLocalScale(Vector3::zero());
    }

private:
    void SetOffset(float offset) {
        for (const auto& plane : {ConnectPlane1, ConnectPlane2})
            plane->component<Renderer>()->values.set("_ControlOffsetX", offset);
    }

    float timer = 0;  ///< seconds left
    bool animDone = true;
};

/// Holds all that come near, hauls in those that can be moved, and explodes.
class ChainLink : public SkinStrike {
public:
    // Authored.
    float suckZbInterval = 0.5f, delaySkill = 4, range = 4.5f, moveSpeed = 4;
    Handle<SceneObject> connectBaseObj;

    void Init(GunController& gun, double dmg) {
        Start(gun, dmg);
        currentTime = 0;
        PlayRumble();
        Catch();
    }

private:
    void Update(float deltaTime) override {
        currentTime += deltaTime;
        if ((intervalSuckTime -= deltaTime) <= 0) Catch();
        // Comes after the catch, so a zombie caught in this very frame is still hurt by the
        // explosion.
        if (currentTime >= delaySkill) Explode();
    }

    void Catch() {
        intervalSuckTime = suckZbInterval;
        for (const Handle<RovivuBase>& zombie : RovivusAround(Place(), range)) {
            // Add is true only at the first meeting in a life, so no zombie is locked or dragged
            // twice while it stays in range.
            if (zombies.Add(zombie)) SuckZbIn(zombie);
        }
    }

    void SuckZbIn(const Handle<RovivuBase>& zombie) {
        log::debug("SuckZbIn ");
        const Handle<RovivuNormalNew> newer = zombie.as<RovivuNormalNew>();
        // One in its block step is left free, but it is already listed: later catches pass it
        // over, and the explosion still hurts it.
        if (newer && newer->InBlockStep()) return;
        Lock(zombie, false);
        if (zombie->attackAfterAppear) return;
        // The goal is a random point within 1 m of the trap, kept at the zombie's own height
        // because the trap hangs above or below it.
        const Vector3 point =
            (Place() + gameRandom().insideUnitSphere()).withY(zombie->object().position().y);
        if (zombie->isBehindWall(point)) return;
        // From here on the zombie is already locked; whoever fails one of these tests is held
        // where it stands and gets no chain.
        if (!newer || !zombie->CanBeDragged() || zombie->IsBoss() || zombie->IsMoveToPosition) return;
        // The agent is turned off before the move begins, so that its own walking does not work
        // against the drag. OnUnlocked turns it on again.
        newer->SetAgentEnable(false);
        newer->SetAgentIsStopped(true);
        newer->SetMoveToPosition(point, moveSpeed, false);
        DrawChain(*zombie);
    }

    void DrawChain(const RovivuBase& zombie) {
        constexpr float kShortest = 1.5f;
        if (distance(zombie.object().position(), Place()) < kShortest) return;
        const auto chain = strikes::As<ChainLinkConnect>(Borrow(connectBaseObj, Place()));
        if (!chain) return;
        // As a child of the trap, the chain moves along with it.
        chain->object().setParent(object());
        chain->DrawPlane(zombie);
    }

    void Explode() {
        // The explosion is spawned as an object of its own, so it can play on after the trap has
        // gone.
        gunController->PoolSpawn(LoadSkillObject("Skill_ChainLink", "EF_ChainLinkExplode"), Place());
        // There is no test of range here: a zombie once caught is hurt wherever it now stands.
        // This must come before Despawn, which lets go of the zombies.
        for (const Handle<RovivuBase>& zombie : zombies.Present())
            HurtAnyHalf(*zombie, DamageType::ChainLinkExplode, DamageType::ChainLink);
        Despawn();
        PlayBlast();
    }

    // Undoes what SuckZbIn did to a walker: the drag ends and the agent takes over again. The dead
    // are left alone, so their agents stay off.
    void OnUnlocked(RovivuBase& zombie) override {
        auto* const newer = dynamic_cast<RovivuNormalNew*>(&zombie);
        if (!newer || newer->isDead()) return;
        newer->IsMoveToPosition = false;
        newer->SetAgentEnable(true);
        newer->SetAgentIsStopped(false);
    }

    float currentTime = 0;
    float intervalSuckTime = 0;  ///< seconds to the next catch
};

// The name is shown even if no copy could be spawned, but not when the target is hidden.
static void InitChainLinkSkill(const SkinTrigger& hit) {
    constexpr float chainLinkHeightOffset = 1.5f;
    if (strikes::IsHidden(hit)) return;
    const Vector3 spot = strikes::Above(*hit.target, chainLinkHeightOffset);
    if (const auto chain = strikes::As<ChainLink>(hit.Spawn("Skill_ChainLink", "EF_ChainLink", spot)))
        chain->Init(hit.gun(), hit.damage * hit.skin().ChainLinkDamageRate);
    SkinShots::ShowName(DamageType::ChainLink);
}

const SkinSkill kChainLink(DamageType::ChainLink,
                           SkinSkill::Timed(&SkinSkills::ChainLinkRate, &SkinSkills::ChainLinkDelayMin),
                           InitChainLinkSkill);

DESCRIBE(ChainLinkConnect, Component) {
    FIELDS(rotateAngle, ConnectPlane1, ConnectPlane2);
}
DESCRIBE(ChainLink, SkinStrike) {
    FIELDS(suckZbInterval, delaySkill, range, moveSpeed, connectBaseObj);
}

}  // namespace QProject
