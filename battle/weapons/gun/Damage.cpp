/*
 * Works out what one bullet does, how fast the gun fires and how widely it spreads.
 * CalculateGunData sets the original values, the Update methods derive the current ones from these
 * by a factor, and the ReCalculate methods put card bonuses on top after a reload. For each bullet
 * GetDamage takes the current damage, lets RollKind choose the kind, and passes the result on to
 * skin skills, the damage log and the challenge scale. The spread is a value of its own, widened
 * by shots and narrowed again through a tween.
 */
#include <algorithm>
#include <cmath>

#include "battle/effects/Eff_BulletTrail.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "battle/weapons/special/GunBase.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/progression/ConfigMedal.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/DamageLog.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "flow/battle/RetryBoostController.h"
#include "flow/challenge/ChallengeModeManager.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/effects/ClipCards.h"
#include "meta/skins/MedalSystemHelper.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPart.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

constexpr double kHowlDamage = 5;
constexpr Color kSurvivalBullet = {1, 0.25f, 0.2f};
constexpr Color kCybernetikBullet = {0.25f, 0.9f, 1};

// The number drawn is from 0 to 99, so 25 percent means 0 to 24, 0 percent never succeeds and 100
// always does.
bool Roll(float percent) {
    return float(gameRandom().below(100)) < percent;
}

}  // namespace

// --- Damage of one bullet ---------------------------------------------------------------------------------

double GunController::GetDamage(DamageType& damageType) {
    // RollKind writes this flag only for a critical hit, so the answer of the last bullet has to
    // be wiped first.
    critDamageByCard = false;
    double bullet = CurrentGun && CurrentGun->IsMainWeapon()
                        ? damage * CurrentGun->GetModifiedBaseDmg()
                        : damage * (1 + double(RetryBoostController::GetPowerBoost()));
    // Rates of 1 or less are ignored: DamageRate can raise the damage but not lower it.
    if (DamageRate > 1) bullet *= DamageRate;
    if (QSystem::instance()->state.isUseCheat && FastPlay::IsCheatDamage()) bullet = 0x1p63;

    damageType = DamageType::Normal;
    double dealt = RollKind(bullet, damageType);
    // Howl comes on top of whatever was rolled and replaces its kind: a critical hit of 200
    // becomes a Howl hit of 1000.
    if (skin.hasHowlDamage && IsHowl()) {
        damageType = DamageType::Howl;
        dealt *= kHowlDamage;
    }
    if (playerController->IsMain() &&
        playerController->GetCurrentState() == PlayerController::ePlayerState::Immortal)
        dealt *= 1 + MedalSystemHelper::GetBuffByType(MedalBuff::RAGE_POWER);
    NoteKind(damageType);
    // Skills and the log get the damage before the challenge scale and the clip card's multiplier,
    // which are applied only to the value returned.
    GetGunDamageDone(dealt, damageType);
    QSystem::instance()->damageLog.LogDamage(gunID, dealt);
    dealt = ChallengeModeManager::instance().GetGunScaleDmg(dealt);
    return IsAddDamage() ? dealt * multiplyDamage : dealt;
}

// The first kind that fits wins, so the order of the tests is a ranking. kind comes in as Normal
// and stays so for a plain bullet, unless HeldTriggerBonus has already made it Aristocrat.
double GunController::RollKind(double bullet, DamageType& kind) {
    const double held = HeldTriggerBonus(bullet, kind);
    // Drawn ahead of the skin rolls and on each call, even if a skill wins. Moving it would change
    // which random numbers the rolls below receive.
    const float critical = float(gameRandom().below(100));
    if (Roll(skin.excellentDamageRate * 100)) {
        kind = DamageType::Excellent;
        // Works on the bare bullet, without the bonus for the held trigger: 100 at a rate of 1.5
        // gives 300.
        return 2 * bullet * double(skin.excellentDamageCriticalDamageRate);
    }
    if (Roll(skin.burningDamageRate * 100)) {
        kind = DamageType::Fire;
        return bullet + held;
    }
    // Spartan goes before Trapper when both are armed.
    for (const DamageType armed : {DamageType::Spartan, DamageType::Trapper}) {
        if (!armedSkills.contains(armed)) continue;
        kind = armed;
        return bullet + held;
    }
    const struct {
        DamageType kind;
        float rate;
        double damage;
    } skills[] = {{DamageType::Boat, skin.BoatRate, bullet * double(skin.BoatDmgRate)},
                  {DamageType::Firework, skin.FireworkRate, bullet * double(skin.FireworkDmgRate)},
                  {DamageType::BabyPumpkin, float(skin.PumpkinRate), bullet + held},
                  {DamageType::Ghost, float(skin.GhostRate), bullet + held},
                  {DamageType::SunShine, float(skin.SunShineRate), bullet + held},
                  {DamageType::Deer, float(skin.DeerRate), bullet + held},
                  {DamageType::DeathTimer, float(skin.DeathTimerRate), bullet + held},
                  {DamageType::PAW, skin.PAWRate, bullet + held}};
    for (const auto& skill : skills) {
        // The rate works here as a switch: at 0 or less the skin lacks the skill. Whether it
        // strikes now is for HasSkinSkill to say, and the earlier row of the table wins.
        if (skill.rate <= 0 || !HasSkinSkill(skill.kind)) continue;
        kind = skill.kind;
        return skill.damage;
    }
    if (skin.hasCyberDamage && activeCyberDamage) {
        kind = DamageType::Cybernetik;
        return 2 * (bullet + held);
    }
    if (critical <= fatalPercent * (IsAddCritChange() ? float(multiplyCritChange) : 1)) {
        kind = DamageType::Critical;
        // Notes whether the hit owes its critical to a raised chance. With a base of 10 percent, a
        // roll of 15 is critical only through the raise and sets the flag; a roll of 8 doesn't.
        critDamageByCard = baseFatalPercent < critical;
        return (bullet + held) * (IsAddCritDamage() ? 2 + addCritDamage : 2);
    }
    if (skin.survivalHPRate > 0 && HasSkinSkill(DamageType::Survival)) {
        kind = DamageType::Survival;
        return 2 * (bullet + held) * double(skin.excellentDamageCriticalDamageRate);
    }
    return bullet + held;
}

// Gives 0 and leaves the kind alone unless the skin has both aristocrat times. Otherwise the kind
// set here is provisional, as later rolls may overwrite it while keeping the bonus.
double GunController::HeldTriggerBonus(double bullet, DamageType& kind) {
    if (skin.aristocratLastTimeMax <= 0 || skin.aristocratThresholdTime <= 0) return 0;
    kind = DamageType::Aristocrat;
    return GetAristocratDamageV1(bullet);
}

void GunController::NoteKind(DamageType kind) {
    constexpr int kMostRecords = 64;  // hits without an effect of their own leave theirs behind
    // Drops the oldest record, so the list stays at 64 at most.
    if (damageTypeRecords.size() >= kMostRecords) damageTypeRecords.removeAt(0);
    damageTypeRecords.add(kind);
    // Relies on the order of the enum: kinds after Critical are reported as skills, so the place
    // of a new kind in DamageType matters.
    if (kind > DamageType::Critical) Happening::Tell(HappeningKind::Skill, enumName(kind));
    if (skin.hasCyberDamage) {
        lastDamageType = kind;
        shotRecordDamageType.add(kind);
    }
    if (!skin.hasCyberDamage && skin.survivalHPRate <= 0) return;
    // The trails are kept by the gun and used for later bullets, so an ordinary kind must restore
    // the colour or the last skill's would remain.
    for (const Handle<Eff_BulletTrail>& trail : {bulletTrail, bulletTrailL}) {
        if (!trail) continue;
        if (kind == DamageType::Survival) {
            trail->SetColor(kSurvivalBullet);
        } else if (kind == DamageType::Cybernetik) {
            trail->SetColor(kCybernetikBullet);
        } else {
            trail->RestoreColor();
        }
    }
}

// Starts the skill that belongs to the kind and hands it a share of the damage: a Deer hit of 120
// at a rate of 0.5 passes on 60. Kinds without a row start nothing.
void GunController::GetGunDamageDone(double rolled, DamageType kind) {
    const struct {
        DamageType kind;
        float rate;
    } skills[] = {{DamageType::PAW, skin.PAWDmgRate},
                  {DamageType::Firework, skin.FireworkDmgRate},
                  {DamageType::Boat, 1},
                  {DamageType::BabyPumpkin, skin.PumpkinDamageRate},
                  {DamageType::Ghost, 1},
                  {DamageType::SunShine, skin.SunShineDamageRate},
                  {DamageType::Deer, skin.DeerDamageRate},
                  {DamageType::DeathTimer, skin.DeathTimerDPS}};
    for (const auto& skill : skills) {
        if (skill.kind == kind) playerController->StartSkinSkill(kind, nullptr, rolled * double(skill.rate));
    }
}

// The draw starts at 1, so a rate of 0 never kills; at 0.25 the draws 1 to 25 do. Parts other than
// the head use the body rate.
bool GunController::IsForcedDead(RovivuPart part) {
    if (!gunConfig) return false;
    const float rate =
        part == RovivuPart::Head ? gunConfig->instantKillOnHeadRate : gunConfig->instantKillOnBodyRate;
    return float(sharedRandom().range(1, 101)) / 100 <= rate;
}

// --- Fire rate, power and chances -------------------------------------------------------------------------

void GunController::RefreshFireSpeed() {
    const Shared<UpgradeWeaponRecord> plain =
        ConfigManager::instance().configUpgradeItem()->GetConfigByIdLevel(gunID, 0);
    // fireRate is an interval, so smaller is faster. With 100 at level 0 and 80 now, the animation
    // runs at 1.25, and a saw chain delay of 0.5 shrinks to 0.4. The speed falls back to 1 when a
    // value is absent or 0, which also keeps the division below valid.
    gunAnimSpeed =
        plain && plain->fireRate > 0 && fireRate > 0 ? float(plain->fireRate) / float(fireRate) : 1;
    sawChainWait = sawChainDelayBullet / gunAnimSpeed;
}

// The factor replaces the previous one instead of multiplying it, and is remembered so that a
// reload can apply it again.
void GunController::UpdateFireRate(double factor) {
    lastFirerate = factor;
    SetShotInterval(1);
}

void GunController::SetShotInterval(double factor) {
    // Starts from originalFirerate each time, so repeated calls don't add up. An original of 120
    // with a last factor of 0.5 gives 60; fractions are cut off.
    fireRate = int(originalFirerate * lastFirerate * factor);
    RefreshFireSpeed();
}

void GunController::ForgetFactors() {
    lastFirerate = 1;
    lastFireDamage = lastCriticalRate = 1;
}

double GunController::BareDamage() const {
    const Shared<TechEffectData> stronger = techEffects.get(TechEffectType::BOOST_DAMAGE);
    // firstParam is a percentage, so 15 is passed on as 0.15; without the tech effect it is 0.
    return gunConfig->GetDamage(skinIndex, IsMains(), stronger ? double(stronger->firstParam) / 100 : 0);
}

// The skin index has to be found before damage, fire rate and critical rate are read, since all
// three depend on it. Factors left from before are dropped first, so the gun starts at its plain
// values.
void GunController::CalculateGunData() {
    if (!gunConfig) return;
    ForgetFactors();
    skinIndex = FindGloveAndSkin(gunID);
    damage = originalDamage = BareDamage();
    fireRate = originalFirerate = gunConfig->fire_Rate(skinIndex);
    RefreshFireSpeed();
    baseFatalPercent = fatalPercent = originalFatalPercent = gunConfig->riticalRate(skinIndex);
}

// Each gun is rounded up before adding: 10.2 and 20.4 make 11 + 21 = 32, not 31.
int GunController::GetTotalDPS() const {
    const Handle<QSystem> system = QSystem::instance();
    int total = 0;
    for (const auto& [slot, item] : system->userData.EquipedItems()) {
        if (const Shared<UpgradeWeaponRecord> gun = system->items.GetCurEquipedGun(slot))
            total += int(std::ceil(gun->dps));
    }
    return total;
}

void GunController::ReCalculateGunFireRate() {
    if (!gunConfig) return;
    originalFirerate = gunConfig->fire_Rate(skinIndex, true);
    // lastFirerate survives, so a buff still running goes on over the newly read rate.
    SetShotInterval(1);
}

void GunController::ReCalculateGunPower() {
    // Rebuilds damage from the original first, so the card's share added below doesn't pile up
    // from reload to reload. With an original of 100, a factor of 1, an awaken value of 2 and 10
    // from the card, it ends at 120 every time.
    UpdateFireDamage(lastFireDamage);
    const double awaken = CardSystemController::ActiveCardAwaken(CardStat::Power);
    if (awaken == 0 || !gunConfig) return;
    const double bullet = gunConfig->GetDamage(skinIndex, IsMains());
    damage += awaken * CardSystemController::ActiveCard(CardStat::Power, bullet) * double(lastFireDamage);
}

// Adds to the bullets already in the clip and so counts on FinishReload having just filled it. The
// extra is cut to a whole number: 1 * 4.5 adds 4.
void GunController::ReCalculateClipSize() {
    const double awaken = CardSystemController::ActiveCardAwaken(CardStat::ClipSize);
    if (awaken == 0 || !gunConfig) return;
    const double more = CardSystemController::ActiveCard(CardStat::ClipSize, gunConfig->clipSize(skinIndex));
    SetCurBullet(curBullet() + int(awaken * more));
    if (isDoubleGun()) SetCurBulletLeft(curBulletLeft() + int(awaken * more));
}

void GunController::ReCalculateFatal() {
    UpdateCriticalRate(lastCriticalRate);
    if (CardSystemController::ActiveCardAwaken(CardStat::CritRate) == 0 || !gunConfig) return;
    // Holds the chance without the card's share added below, which is what RollKind compares
    // against to tell whether a critical came from a raised chance.
    baseFatalPercent = gunConfig->riticalRate(skinIndex);
    fatalPercent += float(CardSystemController::ActiveCard(CardStat::CritRate, 1)) * lastCriticalRate;
}

// The factor is kept for ReCalculateGunPower, which applies it again to the damage and to the
// card's share.
void GunController::UpdateFireDamage(float factor) {
    lastFireDamage = factor;
    damage = originalDamage * double(factor);
}

void GunController::UpdateCriticalRate(float factor) {
    lastCriticalRate = factor;
    fatalPercent = originalFatalPercent * factor;
}

void GunController::UpdatetBrutalBeastKill() {
    brutalBeastKilledCount += 1;
    // Three kills give 0.85, so an interval of 100 drops to 85. Once the factor is below 0.5 the
    // fire rate is no longer touched and keeps the last value set.
    const float factor = 1 - 0.05f * float(brutalBeastKilledCount);
    if (factor >= 0.5f) UpdateFireRate(double(factor));
    UpdateCriticalRate(factor);
    // Stopping the old routine restarts the wait, so the five seconds run from the latest kill.
    brutalBeastRoutine_.stop();
    brutalBeastRoutine_ = start(EndBrutalBeastBuff());
}

Routine GunController::EndBrutalBeastBuff() {
    co_await seconds(5);
    // Without this the next kill would carry on from the old count instead of starting at one.
    brutalBeastKilledCount = 0;
    UpdateFireRate(1);
    UpdateCriticalRate(1);
}

// --- Cards of the clip ------------------------------------------------------------------------------------

bool GunController::IsAddClipSize() const {
    return dicIsAddClipSize.contains(gunID);
}
bool GunController::IsAddDamage() const {
    return dicIsAddDamage.contains(gunID);
}
bool GunController::IsAddCritChange() const {
    return dicIsAddCritChange.contains(gunID);
}
bool GunController::IsAddCritDamage() const {
    return dicIsAddCritDamage.contains(gunID);
}
bool GunController::IsIceBullet() const {
    return DicIsIceBullet.contains(gunID);
}

// The hand that is shooting picks the table. True comes back just once per card, as long as
// ExtraCall has not been made for it and Played is still false.
bool GunController::BeginPowerFirstBullet() {
    const auto card = (isRightGunShooting ? DicIsPowerFirstBullet : DicIsPowerFirstBulletLeft).get(gunID);
    if (!card || card->Played) return false;
    card->ExtraCall();
    return true;
}

// Tries the cards of both hands, and each that triggers deals its own extra hit. The number is
// shown at the head, or at the body's position if there is no head part.
void GunController::TriggerPowerFirstBullet(const Handle<RovivuBase>& zombie) {
    for (const auto* cards : {&DicIsPowerFirstBullet, &DicIsPowerFirstBulletLeft}) {
        const Handle<CardActivity_PowerFirstBullet> card = cards->get(gunID);
        if (!card || !card->TriggerPowerFirstBullet(zombie)) continue;
        const double more = CardSystemController::GetDamageMultiply() * double(card->Output0);
        zombie->BeHitWithoutAnim(playerController, more);
        const SceneObject& place = zombie->headPart ? zombie->headPart->object() : zombie->object();
        GuiManager::ShowDamage(more, DamageType::DeathRose, place.position(), false, false, zombie,
                               IsMains());
    }
}

// For things other than zombies: no hit of its own is dealt, the bonus is added to the damage
// returned. Only the first card that triggers counts, the right hand's before the left's.
double GunController::TriggerPowerFirstBullet(double hitDamage, const Handle<HittableObject>& thing) {
    for (const auto* cards : {&DicIsPowerFirstBullet, &DicIsPowerFirstBulletLeft}) {
        const Handle<CardActivity_PowerFirstBullet> card = cards->get(gunID);
        if (card && card->TriggerPowerFirstBullet(thing))
            return hitDamage + CardSystemController::GetDamageMultiply() * double(card->Output0);
    }
    return hitDamage;
}

void GunController::TriggerIceBullet(const Handle<RovivuBase>& zombie) {
    const Handle<CardActivity_IceBullet> card = DicIsIceBullet.get(gunID);
    if (card && card->CurTimeLive > 0) card->TriggerIceBullet(zombie);
}

// --- Spread -----------------------------------------------------------------------------------------------

void GunController::UpdateAccuracy() {
    // curAccuracy is a percentage of the widest radius, so a higher value means a wider spread: 40
    // with a maxRadius of 50 gives 20.
    curRadius = maxRadius * curAccuracy / 100;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->UpdateTaget(this);
}

// Divides the range by maxChangeAccuracy and rounds up: from 20 to 80 with a change of 25, (60 +
// 24) / 25 gives a step of 3.
void GunController::DescreaseAccuracy() {
    DescreaseAccuracyMoving(float((maxAccuracy - minAccuracy + maxChangeAccuracy - 1) / maxChangeAccuracy));
}

void GunController::DescreaseAccuracyMoving(float distance) {
    // Leaves out guns whose spread can't change, and keeps alphaUpRadius from being a zero divisor
    // below.
    if (maxAccuracy - minAccuracy < 1 || alphaUpRadius <= 0 || IsBrokenThorActive()) return;
    needUpdateAccuracy = true;  // it narrows again a moment after the last widening
    const float wider = std::min(curAccuracy + distance, float(maxAccuracy));
    // Nothing to widen, usually because the spread is at its maximum; the running tween and the
    // time stamp are left alone.
    if (wider == curAccuracy) return;
    // With alphaUpRadius 50 and maxChangeAccuracy 10 the widening takes 100 / 500 = 0.2 seconds,
    // whatever the distance.
    MoveSpread(wider, 100 / (alphaUpRadius * float(maxChangeAccuracy)));
    timeUpdateAccuracy = clock().realTime();
}

void GunController::IncreaseAccuracy() {
    if (maxAccuracy - minAccuracy < 1 || curAccuracy == float(minAccuracy) || alphaDownRadius <= 0) return;
    // The time shrinks with the way left, so narrowing keeps an even speed. At alphaDownRadius 200
    // the full range takes 0.5 seconds and half of it 0.25.
    const float share = (curAccuracy - float(minAccuracy)) / float(maxAccuracy - minAccuracy);
    MoveSpread(float(minAccuracy), 100 / alphaDownRadius * share);
}

void GunController::MoveSpread(float to, float seconds) {
    // Stops the former tween, or two would pull curAccuracy to different ends. The callbacks
    // capture this controller, so the new tween is tied to its life by endsWith, and each step
    // also refreshes the radius and the crosshair.
    accuracyTweener.stop();
    // Each shot puts back what moves the gun, but not the spread: its tween belongs to nobody.
    accuracyTweener =
        tweenValue(
            kNoOwner, [this] { return curAccuracy; }, [this](float now) { curAccuracy = now; }, to, seconds)
            .ease(Easing::Linear)
            .endsWith(Handle<GunController>(this))
            .onStep([this] { UpdateAccuracy(); });
}

}  // namespace QProject
