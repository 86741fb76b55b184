/*
 * Throws one, three or five music sheets in a fan and keeps each until its effects are over.
 * CreateSkill spawns a copy of the skill, whose Cast takes sheets from the gun's pool, sets them
 * up and, for a full fan, starts a buff by their colours. The sheets don't run themselves: the
 * skill's Update drives InternalUpdate, drops those that have gone back and despawns with the
 * last. A sheet moves, bursts in Explode, leaves effects on the zombies and removes them in its
 * OnDespawn.
 */
#include <algorithm>
#include <array>
#include <optional>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/SkillManager.h"
#include "skills/casts/CastTools.h"
#include "skills/standing/SkillBuff.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

class RockStarSheet;

static const SkillName kRockStar("RockStar");

/// A fan of music sheets flies at the zombie that was hit. Five of them also strengthen the gun.
class RockStarSkill : public BaseSkill {
public:
    // The values serve as indexes into sheetPrefabs, buffUIPrefabs and buffs, so the authored
    // lists must keep this order.
    enum class SheetColor { Red = 0, Yellow = 1, Purple = 2 };

    // Authored.
    List<Handle<SceneObject>> sheetPrefabs, buffUIPrefabs;  ///< by colour
    int fewestSheets = 1;                                   ///< 1, 3 or 5; the skill's level may bring more

    bool hasNearExplosion = false;  ///< a sheet of this cast has burst at the player

    QProject::DamageType DamageType() const override { return kRockStar; }
    Handle<BaseSkill> CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) override;

private:
    static constexpr int kWholeFan = 5;

    void Cast(const RovivuBase& target, int totalSheet);
    void CountForBuff(int color);
    void StartBuff();
    void BuffGun();
    void NormalizeGun();
    void Update(float deltaTime) override;
    void OnDespawn() override;

    List<Handle<RockStarSheet>> sheets;  ///< that are still in play
    std::array<int, 3> buffs{};          ///< sheets of each colour
    List<Handle<ParticleSystem>> buffParticles;
    std::optional<SkillBuff> buff;
};

/// Flies ever faster and bursts on the first zombie. Red burns, yellow stuns, purple frightens.
class RockStarSheet : public SkillObject {
public:
    using SheetColor = RockStarSkill::SheetColor;

    // Authored.
    Handle<SceneObject> explosionFx, sheetFx, fxOnZbPrefab, explosionSplash, explosionNearSplash;
    Handle<Collider> boxCollider;

    void Setup(RockStarSkill& skill, SheetColor sheetColor);
    void InternalUpdate(float deltaTime);
    void triggerEntered(Collider& other) override {
        if (IsActive && state == SheetState::Move && other.object().layer() == kLayerRovivu) Explode();
    }

private:
    // Passed through in this order. ZbFx is reached when the burst is over, and lasts only if
    // effects on zombies still need the sheet.
    enum class SheetState { Move = 0, Explode = 1, ZbFx = 2 };
    struct Affected {
        Handle<RovivuBase> zombie;
        Handle<SceneObject> fx;  ///< none: it is stunned
    };
    // The offset keeps the effects a little longer than the condition they show: 4.25 seconds
    // against 4.
    static constexpr float kEffectTime = 4, fxTimeOffset = 0.25f;  // seconds

    void Explode();
    void SetupSplash();
    void Affect(const Handle<RovivuBase>& zombie);
    bool Frighten(const Handle<RovivuBase>& zombie);
    void Keep(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& fx);
    void RemoveFx(const Affected& affected);
    void OnDespawn() override;

    Handle<RockStarSkill> cast;
    SheetColor color = SheetColor::Red;
    SheetState state = SheetState::Move;
    float speed = 0;
    float activeTimeLeft = 0, explosionTimer = 0, fxTimer = 0;  ///< seconds left
    List<Affected> zbFxs;
};

// --- The cast ---------------------------------------------------------------------------------------------

Handle<BaseSkill> RockStarSkill::CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) {
    constexpr int kSmallFan = 3;
    if (!evt.rovivu) return nullptr;
    // fewestSheets works as a lowest level. Levels 1 and 2 give one sheet, 3 and 4 give three, and
    // 5 or more give five.
    const int level = std::max(skillManager.GetLevel(DamageType()), fewestSheets);
    const Handle<RockStarSkill> copy = SpawnCopy<RockStarSkill>(evt.player, evt.player->object().position());
    copy->Init(evt.player, skillManager.GetDmgRate(DamageType()) * evt.damage);
    copy->Cast(*evt.rovivu, level >= kWholeFan ? kWholeFan : level >= kSmallFan ? kSmallFan : 1);
    return copy;
}

void RockStarSkill::Cast(const RovivuBase& target, int totalSheet) {
    constexpr float kApart = 20;  // degrees
    const Handle<SceneObject> muzzle = gunController->OBFire();
    const Vector3 origin = muzzle ? muzzle->position() : player->object().position();
    // Aims at the body part if the zombie has one set, otherwise at the zombie's own position.
    const Vector3 aim = (target.bodyPart ? target.bodyPart->object() : target.object()).position();
    hasNearExplosion = false;
    // Whole-number division makes 5 run from -2 to 2, which is -40 to 40 degrees, and 1 run from 0
    // to 0. The count must be odd: 4 would also run from -2 to 2 and throw five.
    for (int i = -totalSheet / 2; i <= totalSheet / 2; ++i) {
        const int color = gameRandom().below(sheetPrefabs.size());
        const Handle<SceneObject> sheet = gunController->PoolSpawn(sheetPrefabs[color], origin);
        // The turn about the upright axis is applied after the aim, so the fan spreads sideways
        // even when the target is higher or lower.
        sheet->setRotation(Quaternion::angleAxis(float(i) * kApart, Vector3::up()) *
                           Quaternion::lookRotation(aim - origin));
        sheets.add(sheet->component<RockStarSheet>())->Setup(*this, SheetColor(color));
        if (totalSheet == kWholeFan) CountForBuff(color);
    }
    // Waits for the loop to end, because the buff is given buffParticles, which CountForBuff is
    // still filling until then.
    if (totalSheet == kWholeFan) StartBuff();
}

void RockStarSkill::CountForBuff(int color) {
    // The first sheet of a colour brings its indicator and later ones only raise the count, so
    // three red and two purple show two indicators. The checked access throws on a colour outside
    // the three.
    if (buffs.at(std::size_t(color))++ > 0) return;
    const Handle<SceneObject> indicator = Borrow(buffUIPrefabs[color], player->object().position());
    indicator->setParent(object());
    buffParticles.add(indicator->child(0)->component<ParticleSystem>());
}

void RockStarSkill::StartBuff() {
    constexpr Vector3 kBesideMuzzle = {0.1f, -0.9f, 0.9f};
    constexpr float kOn = 3, kOff = 5;  // seconds
    // The callbacks hold this skill, so the buff must not outlive it; OnDespawn resets it for that
    // reason.
    buff.emplace(
        gunController, buffParticles, kBesideMuzzle, kOn, kOff, [this] { BuffGun(); },
        [this] { NormalizeGun(); });
    buff->Start();
}

void RockStarSkill::BuffGun() {
    constexpr float kEachSheet = 0.2f;
    // Three sheets of a colour give 1.6. A colour without sheets gives 1, and its setting on the
    // gun is then left alone.
    const auto rate = [this](SheetColor color) { return 1 + kEachSheet * float(buffs[std::size_t(color)]); };
    if (rate(SheetColor::Red) > 1) gunController->UpdateFireDamage(rate(SheetColor::Red));
    // The fire rate takes the inverse: two yellow sheets pass 1 / 1.4, about 0.71.
    if (rate(SheetColor::Yellow) > 1) gunController->UpdateFireRate(1 / double(rate(SheetColor::Yellow)));
    if (rate(SheetColor::Purple) > 1) gunController->UpdateCriticalRate(rate(SheetColor::Purple));
}

void RockStarSkill::NormalizeGun() {
    if (!gunController) return;
    // Puts all three back to 1, including those BuffGun did not change, so it needs no record of
    // the colours.
    gunController->UpdateFireDamage(1);
    gunController->UpdateFireRate(1);
    gunController->UpdateCriticalRate(1);
}

void RockStarSkill::Update(float deltaTime) {
    // Walks a copy, since what a burst sets off could end this skill, and OnDespawn then works on
    // sheets itself. InternalUpdate returns at once for a sheet that is no longer active.
    for (const Handle<RockStarSheet>& sheet : List(sheets)) sheet->InternalUpdate(deltaTime);
    // One that has gone back may fly for the next cast.
    sheets.removeWhere([](const Handle<RockStarSheet>& sheet) { return !sheet->IsActive; });
    // The buff lasts no longer than the sheets: once the last has gone back, the skill despawns
    // and the buff with it.
    if (sheets.empty()) return Despawn();
    if (buff) buff->Update(deltaTime);
}

void RockStarSkill::OnDespawn() {
    Casts::DespawnAll(sheets);
    // The buff is ended before the counts and particles it works with are cleared.
    if (buff) buff->Despawn();
    buff.reset();
    buffParticles.clear();
    // Counts must start from zero if this object is used for another cast, or CountForBuff would
    // show no indicator.
    buffs = {};
}

// --- A sheet ----------------------------------------------------------------------------------------------

void RockStarSheet::Setup(RockStarSkill& skill, SheetColor sheetColor) {
    constexpr float kFirstSpeed = 8, kLongestFlight = 10;
    Begin(skill.player, skill.damage);
    cast = &skill;
    color = sheetColor;
    // Sheets come from a pool, so everything an earlier flight changed is set again here,
    // including the collider that Explode turned off.
    state = SheetState::Move;
    speed = kFirstSpeed;
    activeTimeLeft = kLongestFlight;
    explosionTimer = fxTimer = 0;
    explosionFx->setActive(false);
    sheetFx->setActive(true);
    boxCollider->setEnabled(true);
}

void RockStarSheet::InternalUpdate(float deltaTime) {
    constexpr float kAcceleration = 8;
    if (!IsActive) return;
    // Ends a sheet whose effects outlast its burst. With both started together, the burst is over
    // at 3.5 seconds and this returns the sheet at 4.25.
    if (fxTimer > 0 && (fxTimer -= deltaTime) <= 0 && explosionTimer <= 0) return Despawn();
    // Zombies that died lose their effect early. The loop runs backwards so that removing an entry
    // doesn't shift those still to come.
    for (int i = zbFxs.size() - 1; i >= 0; --i) {
        if (IsAlive(zbFxs[i].zombie)) continue;
        RemoveFx(zbFxs[i]);
        zbFxs.removeAt(i);
    }
    if (state == SheetState::Explode && (explosionTimer -= deltaTime) <= 0) {
        state = SheetState::ZbFx;
        // No effect was kept, so nothing needs the sheet any longer.
        if (fxTimer <= 0) Despawn();
    } else if (state == SheetState::Move) {
        // From 8 it gains 8 each second, so a sheet that meets nothing for 10 seconds reaches 88
        // and has gone about 480 before it bursts.
        speed += kAcceleration * deltaTime;
        object().move(Vector3::forward() * (speed * deltaTime));
        if ((activeTimeLeft -= deltaTime) <= 0) Explode();
    }
}

void RockStarSheet::Explode() {
    constexpr float kLasts = 3.5f, kRange = 3, kRagdollForce = 10000;
    // Set first, together with turning off the collider, so that touching a second zombie can't
    // start another burst.
    state = SheetState::Explode;
    boxCollider->setEnabled(false);
    sheetFx->setActive(false);
    SetupSplash();
    explosionTimer = kLasts;
    const Vector3 place = object().position();
    for (const Handle<RovivuBase>& zombie : RovivusAround(place, kRange)) {
        // IsActive is asked again for each zombie, because a blow may have consequences that end
        // this sheet; effects added after that would miss the clearing in OnDespawn.
        if (!IsActive || !IsAlive(zombie)) continue;
        BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::RockStar);
        hit.dir -= place;
        hit.skillRagdollForce = kRagdollForce;
        zombie->BeHit(hit);
        // The blow has landed by now. A boss hit by a purple sheet gets neither fear nor stun, and
        // no damage number.
        if (!IsActive || zombie->isDead() || (color == SheetColor::Purple && zombie->IsBoss())) continue;
        Affect(zombie);
        GuiManager::ShowDamage(damage, DamageType::RockStar, HeadOf(*zombie), false, false, zombie.get());
    }
}

/// Right before the eyes only one sheet of a cast is seen to burst, and that one thinly.
void RockStarSheet::SetupSplash() {
    constexpr float kNear = 2.7f;
    // Counts only for the main player, and height is left out of the distance.
    const bool isNear =
        player->IsMain() &&
        (explosionFx->position() - gunController->object().position()).withY(0).length() < kNear;
    explosionSplash->setActive(!isNear);
    explosionNearSplash->setActive(isNear);
    // A distant burst is always shown. The flag is touched only by near ones: the first finds it
    // false, sets it and is shown, and the next ones of the cast stay hidden.
    explosionFx->setActive(!isNear || !std::exchange(cast->hasNearExplosion, true));
}

void RockStarSheet::Affect(const Handle<RovivuBase>& zombie) {
    constexpr double kBurnTicks = 20;
    if (color == SheetColor::Red) {
        // Each tick burns a twentieth of the damage but at least 1: 300 gives 15, while 10 would
        // give 0.5 and is raised to 1.
        zombie->harm.SetRovivuOnFire(player, std::max(1.0, damage / kBurnTicks), kEffectTime, false,
                                     RovivuPart::None);
        Keep(zombie, QUtil::InstantiateFireFxOnZb(fxOnZbPrefab, gunController, zombie, true));
    } else if (color == SheetColor::Yellow || !Frighten(zombie)) {
        zombie->LockRovivuInDuration(kEffectTime, nullptr, true, nullptr);
        zbFxs.add({zombie, nullptr});
    }
}

bool RockStarSheet::Frighten(const Handle<RovivuBase>& zombie) {
    const Handle<RovivuWalkingBase> walker = zombie.as<RovivuWalkingBase>();
    // The effect is taken from the pool only after the fear has taken hold, so a refusal leaves
    // nothing to give back.
    if (!walker || !walker->SetFear(kEffectTime)) return false;
    const Handle<SceneObject> fx = gunController->PoolSpawn(fxOnZbPrefab, zombie->object().position());
    zombie->SetupStunAnchor(fx);
    Keep(zombie, fx);
    return true;
}

void RockStarSheet::Keep(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& fx) {
    // Holds the sheet beyond its burst until the effects are due to go. A stun doesn't come
    // through here and so doesn't prolong the sheet.
    fxTimer = kEffectTime + fxTimeOffset;
    zbFxs.add({zombie, fx});
}

void RockStarSheet::RemoveFx(const Affected& affected) {
    if (affected.fx && gunController) return gunController->Despawn(affected.fx, true);
    // An entry without an effect stands for a stun, which is lifted on the zombie itself.
    if (affected.zombie) affected.zombie->RemoveStunEffect();
}

void RockStarSheet::OnDespawn() {
    // The list is emptied before its entries are handled, so each is removed once and the sheet
    // returns to the pool without old zombies.
    for (const Affected& affected : std::exchange(zbFxs, {})) RemoveFx(affected);
}

DESCRIBE(RockStarSkill, BaseSkill) {
    FIELDS(sheetPrefabs, buffUIPrefabs, fewestSheets);
}

DESCRIBE(RockStarSheet, SkillObject) {
    FIELDS(explosionFx, sheetFx, fxOnZbPrefab, boxCollider, explosionSplash, explosionNearSplash);
}

}  // namespace QProject
