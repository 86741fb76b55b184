/*
 * Runs one player's decoy from the throw of its projector to its removal. Activate starts both
 * timers and launches the device. After that, frame counts down the active time, moves the device
 * and, once it has landed, starts the routine that fades the bot in. Running out of time and being
 * killed meet in UpdateDecoy, which starts the fade out, and the cooldown counts only when the
 * active time is spent. Init must come first, for frame does nothing without an owner. The
 * session's shared list and owner map let other code find decoys until Clear or destruction takes
 * them out.
 */
#include "skills/HologramSkill.h"

#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/hud/panels/SkillButtonUI.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "data/weapons/GunSystem.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "skills/EffectPoolManager.h"
#include "skills/frame/SkillTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

/// Those that hunt such a player choose again, and set out for whom they have chosen.
template <class Test>
void RetargetHuntersOf(Test isMeant) {
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    if (!pool) return;
    for (const Handle<RovivuBase>& zombie : pool->GetLivingRovivu()) {
        // A target that is not a PlayerController casts to null here, so its hunter is left alone.
        const Handle<PlayerController> target = zombie->targetPlayer.as<PlayerController>();
        if (target && isMeant(target)) zombie->FindAndGoToTarget();
    }
}

}  // namespace

// Compares addresses along the whole map, so an ordinary player, never entered as a key, gives
// null.
Handle<PlayerController> HologramSkill::OwnerOf(const PlayerController& decoy) {
    for (const auto& entry : sessionState<Decoys>().ownerMap) {
        if (entry.key.get() == &decoy) return entry.value;
    }
    return nullptr;
}

// The bot is flagged, given its owner's id and registered before its own Init runs. Reset then
// parks it unseen, so nothing shows until Activate. The button may be null.
void HologramSkill::Init(const Handle<PlayerController>& owner, const Handle<SkillButtonUI>& button,
                         float cooldownTime, float lifetime, bool cryoNova) {
    PlayerOwner = owner;
    skillButton = button;
    cooldown = cooldownTime;
    activeTime = lifetime;
    hasNova = cryoNova;
    bot->isPaused = bot->isHologram = true;
    bot->playerId = owner->playerId;
    bots().add(bot);
    sessionState<Decoys>().ownerMap.set(bot, owner);
    bot->Init();
    Reset();
    device->setPosition(kParked);
    if (!skillButton) return;
    skillButton->SetActive(true);
    skillButton->Reset();
}

void HologramSkill::Activate() {
    constexpr Vector3 kPopupAside = {0.43f, 0.1f, 0};
    if (currentCooldown > 0 || PlayerOwner->isDead()) return;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
        ShotPopup::CreateShotEffect(ePopup::Hologram, hud->object().position() - kPopupAside, 0);
    // Both timers are filled now, but the cooldown stands still while the decoy's time runs. With
    // a lifetime of 10 and a cooldown of 20, the button is ready about 30 seconds after the press.
    currentCooldown = cooldown;
    currentActiveTime = activeTime;
    if (skillButton) skillButton->SetEffectActive(false);
    // A fade out may still be running from the last use, and its TurnOff would hide the new decoy.
    fading.stop();
    bot->Respawn(false);
    bot->gun->isHologramThrowGrenade = false;
    bot->ActiveSkills();
    bot->gun->ActiveFruit();
    SetUpDevice();
}

// Plans both legs of the flight before it starts. A wall 3 away puts the turning point at 2.35.
// One nearer than 0.65 puts it behind the start, and MoveDevice then turns downwards in its first
// step. If no ground lies within 30 below, the height of the owner's feet is used.
void HologramSkill::SetUpDevice() {
    constexpr float kFlies = 5, kBeforeWall = 0.65f, kDeepest = 30, kOverGround = 0.1f;
    const SceneObject& owner = PlayerOwner->object();
    object().setPosition(owner.position());
    moveDir = owner.forward().withY(0).normalized();
    const Vector3 from = owner.position() + deviceLocalOriginPos;
    const auto wall = physics().ray(from, moveDir, kFlies, QDefine::WallLayerMask);
    currentDest = wall ? wall->point - moveDir * kBeforeWall : from + moveDir * kFlies;
    const Vector3 besideFeet = currentDest.withY(owner.position().y - PlayerController::PlayerStandHeight);
    landingDest = GroundBelow(currentDest, 0, kDeepest).value_or(besideFeet) + Vector3::up() * kOverGround;
    isDeviceMoving = true;
    device->setPosition(from);
    device->setActive(true);
}

/// Forward first, and then down.
void HologramSkill::MoveDevice(float deltaTime) {
    constexpr float kSpeed = 10;
    device->move(moveDir * kSpeed * deltaTime, Axes::World);
    // Negative while the device is short of its goal, whichever way it flies. Once level with it
    // or past it, the device is set exactly on the goal, so a long frame cannot overshoot.
    if (dot(device->position() - currentDest, moveDir) < 0) return;
    device->setPosition(currentDest);
    // Tests the leg just finished: after the forward one the device goes on, after the drop it
    // stops. currentDest then remains the landing place, where TurnOn puts the bot.
    isDeviceMoving = !(moveDir == Vector3::down());
    currentDest = landingDest;
    moveDir = Vector3::down();
    if (!isDeviceMoving) fading = start(Appear());
}

void HologramSkill::frame() {
    if (!PlayerOwner) return;
    if (QSystem::instance()->IsGameEnd()) {
        // During the fade out the time is already 0 but IsActivated still holds, so both are
        // tested. Reset clears both, and later frames skip it.
        if (IsActivated || currentActiveTime > 0) Reset();
        return;
    }
    const float deltaTime = TimeScaleManager::ScaleDeltaTime();
    if (currentActiveTime > 0) UpdateDecoy(deltaTime);
    if (currentActiveTime <= 0 && currentCooldown > 0 && skillButton) UpdateCooldown(deltaTime);
}

// The lifetime counts from the throw, so the flight and the fade in use up part of it.
void HologramSkill::UpdateDecoy(float deltaTime) {
    currentActiveTime -= deltaTime;
    if (skillButton) {
        skillButton->SetInnerRing(std::max(currentActiveTime / activeTime, 0.0f));
        skillButton->SetTime(int(currentActiveTime));
    }
    if (isDeviceMoving) MoveDevice(deltaTime);
    // Time running out is turned into a death, so both endings share the steps below.
    if (currentActiveTime <= 0) bot->SetCurHP(0);
    if (!bot->isDead()) return;
    // Time left over means that the bot was killed early. The position is passed by value because
    // TurnOff parks the bot before the nova's delay is normally over.
    if (hasNova && currentActiveTime > 0) start(CryoNova(bot->object().position()));
    // With no time left frame stops calling this method, so the ending runs once. The fade in may
    // be unfinished, hence the stop.
    currentActiveTime = 0;
    fading.stop();
    fading = start(Disappear());
}

// The outer ring fills as the wait shrinks: with 5 of 20 seconds left it stands at 0.75.
void HologramSkill::UpdateCooldown(float deltaTime) {
    currentCooldown -= deltaTime;
    skillButton->SetOutterRing(std::max(1 - currentCooldown / cooldown, 0.0f));
    skillButton->SetTime(int(currentCooldown));
    if (currentCooldown <= 0) skillButton->Reset();
}

// The look climbs from -1 to 2 at 5 a second, about 0.6 seconds in scaled time. The loop ends
// short of setting the last value, so it is set afterwards.
Routine HologramSkill::Appear() {
    TurnOn();
    for (float value = kUnseen; value < kSeen; value += kShowsUp * TimeScaleManager::ScaleDeltaTime()) {
        ShowUp(value);
        co_await nextFrame();
    }
    ShowUp(kSeen);
}

Routine HologramSkill::Disappear() {
    for (float value = kSeen; value > kUnseen; value -= kShowsUp * TimeScaleManager::ScaleDeltaTime()) {
        ShowUp(value);
        co_await nextFrame();
    }
    TurnOff();
}

void HologramSkill::ShowUp(float value) {
    // Maps the range onto 0 to 1: a value of 0.5 gives 1.5 / 3 = 0.5.
    botRenderer->ownMaterial()->set("_Control", (value - kUnseen) / (kSeen - kUnseen));
}

void HologramSkill::TurnOn() {
    constexpr float kOverDevice = 0.25f;
    IsActivated = true;
    Happening::Tell(HappeningKind::Hologram);
    projectorEffect->setActive(true);
    botRenderer->setEnabled(true);
    bot->object().setLocalScale(Vector3::one());
    bot->object().setPosition(currentDest + Vector3::up() * kOverDevice);
    bot->object().setForward(PlayerOwner->object().forward().withY(0));
    bot->isPaused = false;
    bot->gun->EnableShoting();
    bot->gun->CheckHologramGun();
    if (bot->gun->brokenThor && bot->gun->Is(GunType::BrokenThor)) bot->gun->brokenThor->Show();
    bot->SetupWindWallSkill();
    // The decoy is now in place as a possible target, so everyone hunting a player chooses again.
    // TurnOff needs this only for those hunting the bot.
    RetargetHuntersOf([](const Handle<PlayerController>&) { return true; });
}

void HologramSkill::TurnOff() {
    IsActivated = false;
    projectorEffect->setActive(false);
    if (skillButton) skillButton->SetInnerRing(0);
    device->setActive(false);
    botRenderer->setEnabled(false);
    bot->object().setLocalScale(Vector3::zero());
    bot->object().setPosition(kParked);
    bot->isPaused = true;
    bot->firingData.isFireBtnPressed = false;
    if (bot->gun->IsBrokenThorActive()) bot->gun->brokenThor->Hide();
    bot->gun->DeActiveFruit();
    RetargetHuntersOf([this](const Handle<PlayerController>& target) { return target == bot; });
    bot->DeactiveSkills();
}

// Skips the fade and leaves currentCooldown as it was. A nova already started is not held in
// fading, so it is not stopped here.
void HologramSkill::Reset() {
    currentActiveTime = 0;
    isDeviceMoving = false;
    fading.stop();
    bot->PlayerDead();
    bot->CheckRisingPheonix();
    TurnOff();
}

void HologramSkill::Clear() {
    Reset();
    Unregister();
    if (skillButton) skillButton->SetActive(false);
    destroy(&object());
}

// Also called from destroyed(), so a decoy that goes without Clear still leaves the shared state.
void HologramSkill::Unregister() {
    bots().remove(bot);
    sessionState<Decoys>().ownerMap.remove(bot);
}

// A team mate's power comes from the gun level in their raid info. The main player, or a mate
// without such info, gets this device's own fire power.
double HologramSkill::OwnersDps() const {
    const Shared<RaidbossPlayerInfo> mate =
        PlayerOwner->IsMain() ? nullptr : RaidbossPlayerInfo::Of(PlayerOwner->playerId);
    const GunSystem& guns = *GunSystem::Instance();
    return mate ? guns.GetGunPower(mate->gundLv) : guns.GetFirePower();
}

Routine HologramSkill::CryoNova(Vector3 centre) {
    constexpr float kDelay = 1, kArea = 5, kFreezes = 5;
    constexpr double kSecondsOfFire = 10;
    co_await seconds(kDelay);
    // The match may have ended during the delay.
    if (QSystem::instance()->IsGameEnd()) co_return;
    if (const Handle<SceneObject> gas = EffectPoolManager::SpawnEff("Effects/EF_Gas_0001"))
        gas->setPosition(centre);
    AbilityStart ice;
    ice.player = bot;
    ice.config = Shared<SkillSpAbConfig>::make();
    // Ten seconds of the owner's fire: at 200 a second each zombie's config carries 2000.
    ice.config->totalDam = kSecondsOfFire * OwnersDps();
    ice.pointHit = centre;
    ice.skillType = Skill_Type::Ice;
    ice.isRagdoll = true;
    ice.freezeTime = kFreezes;
    for (const Handle<RovivuBase>& zombie : RovivusWithin(centre, kArea)) {
        if (IsAlive(zombie) && zombie->rovivuSbApEffControl)
            zombie->rovivuSbApEffControl->InitializeSpAb(ice);
    }
}

void PlayerController::ActivateHologramEffect() {
    if (HologramSkill) HologramSkill->Activate();
}

DESCRIBE(HologramSkill, Component) {
    FIELDS(bot, device, projectorEffect, deviceLocalOriginPos, botRenderer);
}

}  // namespace QProject
