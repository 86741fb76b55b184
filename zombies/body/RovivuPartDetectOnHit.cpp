/*
 * Takes the hits on one part of a zombie and carries out what follows when that part is destroyed.
 * On creation the part registers with its zombie; BeHit then turns a shot away on armour or passes
 * it to CallMyPartHit, which works out the damage and gives it to the zombie. The losses are
 * settled by a routine at the end of the frame, so that all pellets are counted first. The
 * zombie's misspart is the shared record: LosePart writes it, and the other parts of the same limb
 * read it and stop detecting.
 */
#include "zombies/body/RovivuPartDetectOnHit.h"

#include <array>

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunInfos.h"
#include "battle/weapons/projectiles/Arrow.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/quests/DailyQuestManager.h"
#include "skills/shots/BabyPumpkin.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/kinds/special/HumveeComponent.h"

namespace QProject {

namespace {

/// What becomes of a part that a gun has shot off.
enum class GunEffect { DropPart = 3, ExplosePart = 4, CritDropPart = 5, CritExplosePart = 6 };

constexpr RovivuPart kArms = WholeOf(RovivuPart::LeftArmUpper) | WholeOf(RovivuPart::RightArmUpper);
constexpr RovivuPart kLegs = WholeOf(RovivuPart::LeftLegUpper) | WholeOf(RovivuPart::RightLegUpper);
constexpr RovivuPart kHeads = RovivuPart::Head | RovivuPart::Pumpkin | RovivuPart::Hat;

/// Who deals the damage of a shot: the one that it names, else the player's gun or drone.
Handle<IDealDamage> DealerOf(const Shot& shot) {
    // A dealer named by the shot comes first, even if there is a player. With neither, the result
    // is empty and the callers deal no damage.
    if (shot.dameDealer || !shot.player) return shot.dameDealer;
    if (shot.fromGun) return shot.player->gun;
    return shot.player->drone;
}

bool IsMains(const Handle<PlayerController>& player) {
    return player && player->IsRelatingToMain();
}

bool IsBattleOn() {
    return QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE;
}

/// Of the sniper's last bullet, which the camera follows: 1 in its flight, 2 as it arrives.
int LastShotStep() {
    const Handle<Gameplay> battle = Gameplay::instance();
    // Without a battle the answer is -1, which is neither step, so nobody waits and no last shot
    // is shown.
    return battle ? battle->playingLastShotSniperStep : -1;
}

/// On heads a hit has a name of its own, unless it starts a skill that has one.
DamageType NameOnHead(DamageType kind) {
    if (kind == DamageType::Howl || kind == DamageType::Cybernetik) return kind;
    // Critical becomes CritHeadshot; Normal and the other kinds become Headshot.
    return kind == DamageType::Critical ? DamageType::CritHeadshot : DamageType::Headshot;
}

GunEffect EffectOf(const Handle<PlayerController>& player) {
    const Handle<GunController> gun = player ? player->gun : nullptr;
    // Without a gun or its configuration this is 0, which neither bursts nor severs, so the part
    // is lost without either effect.
    return GunEffect(gun && gun->gunConfig ? gun->gunConfig->gunEffect : 0);
}

bool Bursts(GunEffect effect) {
    return effect == GunEffect::ExplosePart || effect == GunEffect::CritExplosePart;
}
bool Severs(GunEffect effect) {
    return effect == GunEffect::DropPart || effect == GunEffect::CritDropPart;
}

/// Whether it is shot off. The trunk never is.
bool IsPartDead(RovivuPart part, const RovivuBase& zombie) {
    // The trunk is left out because its end kills the zombie and goes through LoseBody instead.
    return WholeOf(part) != WholeOf(RovivuPart::BodyUpper) && zombie.HPOf(part) <= 0;
}

/// The body without what it has lost; Full when there is no such body.
ModelStatus StatusWithout(RovivuPart misspart) {
    using enum ModelStatus;
    // By legs, then by arms and head. Without both legs and an arm the head stays on.
    constexpr ModelStatus kBodies[4][8] = {
        {Full, Head, LeftHand, LeftHand_Head, RightHand, RightHand_Head, Hands, Hands_Head},
        {LeftLeg, LeftLeg_Head, LeftLeg_LeftHand, LeftLeg_LeftHand_Head, LeftLeg_RightHand,
         LeftLeg_RightHand_Head, LeftLeg_Hands, Full},
        {RightLeg, RightLeg_Head, RightLeg_LeftHand, RightLeg_LeftHand_Head, RightLeg_RightHand,
         RightLeg_RightHand_Head, RightLeg_Hands, Full},
        {Legs, Legs_Head, Legs_LeftHand, Full, Legs_RightHand, Full, Full, Full}};
    // Asks for the whole limb, so a lost forearm counts as a lost arm.
    const auto misses = [&](RovivuPart part) { return HasAny(misspart, WholeOf(part)) ? 1 : 0; };
    // Picks the row: 0 for both legs present, 1 for the left one lost, 2 for the right one, 3 for
    // both.
    const int legs = misses(RovivuPart::LeftLegUpper) + 2 * misses(RovivuPart::RightLegUpper);
    // Picks the column. Head and right arm lost give 1 + 4 = 5, and with both legs present that is
    // RightHand_Head.
    const int others = misses(RovivuPart::Head) + 2 * misses(RovivuPart::LeftArmUpper) +
                       4 * misses(RovivuPart::RightArmUpper);
    return kBodies[legs][others];
}

}  // namespace

// --- Its place on the zombie ------------------------------------------------------------------------------

void RovivuPartDetectOnHit::created() {
    cachePart = part;
    fastCollider = object().component<FastCollider>();
    // A zombie that is already set is kept. Otherwise the search begins at the parent and goes
    // upwards.
    if (const Handle<SceneObject> parent = object().parent(); parent && !rovivuBase) {
        rovivuBase = parent->componentUpwards<RovivuBase>();
    }
    if (rovivuBase && part != RovivuPart::Stone) Register();  // what it throws is no part of its body
}

// Makes the part known to its zombie and subscribes it to the zombie's events. It needs rovivuBase
// to be set.
void RovivuPartDetectOnHit::Register() {
    RovivuBase& zombie = *rovivuBase;
    // A Snail's lower body counts as the pelvis whatever its object is called.
    const bool isPelvis =
        object().name().find("Pelvis") != std::string::npos || zombie.ROVIVU_TYPE() == RovivuModel::Snail;
    if (part == RovivuPart::BodyBelow && isPelvis) zombie.pelvis = this;
    if (part == RovivuPart::BodyUpper) zombie.bodyPart = this;
    if (part == RovivuPart::Head) {
        zombie.headPart = this;
        // A head collider that is already set stays, whereas headPart is taken over by the last
        // head to register.
        if (!zombie.headCollider) zombie.headCollider = fastCollider;
    }
    zombie.listParts.add(this);
    zombie.OnRovivuInit.add(this, &RovivuPartDetectOnHit::EnableDetect);
    zombie.OnMissPartChange.add(this, &RovivuPartDetectOnHit::OnMissPartChange);
}

void RovivuPartDetectOnHit::SetDetect(bool isOn) {
    // The collider is optional; without one there is nothing to switch.
    if (fastCollider) fastCollider->isActive = isOn;
}

void RovivuPartDetectOnHit::OnMissPartChange() {
    // Runs for every registered part whenever the zombie tells of a loss, so the rest of a lost
    // limb can't be hit any more.
    if (!NeedDetectWithMissPart(rovivuBase->misspart)) DisableDetect();
}

bool RovivuPartDetectOnHit::NeedDetectWithMissPart(RovivuPart misspart) const {
    // With LeftArmUpper lost, misspart holds 8. LeftArmBelow belongs to the whole arm, 8 + 16 =
    // 24, which shares that bit, so it needs no detection either.
    return !HasAny(misspart, WholeOf(part));
}

// --- Hits -------------------------------------------------------------------------------------------------

bool RovivuPartDetectOnHit::BeHit(const Shot& shot, const Vector3& pointHit, const Vector3& dir,
                                  std::string_view extraeffect) {
    // The result is false for an inactive part and for a blocked shot. It can be true without any
    // damage, as the next case shows.
    if (!object().isActive()) return false;
    if (!rovivuBase || (shot.fromGun && shot.player && shot.player->IsActiveSkillExplosiveTouch()))
        return true;
    // Comes before the tests for immunity and death, so armour throws sparks on dead and immune
    // zombies too.
    if (IsBlocking()) {
        HitBlocked(shot, pointHit, dir, extraeffect);
        return false;
    }
    if (rovivuBase->ROVIVU_TYPE() == RovivuModel::Humvee_1) {
        if (const auto piece = object().component<HumveeComponent>()) piece->SetPhaseBehit();
    }
    // An immune zombie takes nothing; the shot counts as a hit only if the zombie is dead.
    if (rovivuBase->isImmune()) return rovivuBase->isDead();
    if (!rovivuBase->isDead()) {
        CallMyPartHit(shot, pointHit, dir, extraeffect);
        // Asked again because the hit itself may have switched the object off, and then no routine
        // is started on it.
        if (object().isActive()) start(DoSomethingWithMyPart(dir, shot.player));
    }
    return true;
}

bool RovivuPartDetectOnHit::IsBlocking() const {
    // Either mark is enough: the kind of part, or the tag of the object it sits on.
    return part == RovivuPart::NonHit || object().tag() == "Environment";
}

/// Armour throws sparks. What a shot carries besides its damage still reaches some kinds.
void RovivuPartDetectOnHit::HitBlocked(const Shot& shot, const Vector3& pointHit, const Vector3& dir,
                                       std::string_view extraeffect) {
    constexpr float kSmallSparks = 0.15f;
    constexpr float kInFront = 0.5f;
    Vector3 sparks = pointHit;
    float size = 0;
    bool showsNumber = true;
    // Three outcomes: the first group gets small sparks, a hit without the usual path and a
    // number; Chief2023 gets sparks nearer to the shooter and a number; the rest get sparks alone.
    switch (rovivuBase->rovivuModel) {
        case RovivuModel::Hazmat:
        case RovivuModel::Snail:
        case RovivuModel::JumperElite:
        case RovivuModel::Raven:
            size = kSmallSparks;
            break;
        case RovivuModel::Chief2023:
            sparks -= dir.normalized() * kInFront;
            break;
        default:
            showsNumber = false;
    }
    if (const Handle<ParticleEffects> effects = ParticleEffects::instance()) {
        effects->HitProtectedRovivu(rovivuBase->object(), sparks, size);
    }
    if (!showsNumber) return;
    // The size also marks the first group, as it stays 0 for the others.
    if (size > 0) {
        const Handle<IDealDamage> dealer = DealerOf(shot);
        // Without a dealer the number is left out as well.
        if (!dealer) return;
        BulletDamage hit;
        hit.player = shot.player;
        hit.damage = dealer->GetDamage(hit.damageType);
        hit.beHitPart = part;
        hit.pointHit = pointHit;
        hit.dir = dir;
        hit.freezeBySkin = shot.freezeBySkin;
        hit.extraeffect = extraeffect;
        hit.powerFirstBullet = shot.powerFirstBullet;
        // Goes to BulletHitRovivu and not to BeHit, which takes the ordinary hits.
        rovivuBase->BulletHitRovivu(hit);
    }
    // Shows 1 as a blocked hit, whatever damage the dealer named.
    GuiManager::ShowDamage(1, DamageType::Block, pointHit);
}

void RovivuPartDetectOnHit::CallMyPartHit(const Shot& shot, const Vector3& pointHit, const Vector3& dir,
                                          std::string_view extraeffect) {
    const GameState state = QSystem::instance()->gameCurState();
    // In other states the shot does no damage, although BeHit still reports a hit.
    if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) return;
    const Handle<IDealDamage> dealer = DealerOf(shot);
    if (!dealer) return;

    RovivuBase& zombie = *rovivuBase;
    BabyPumpkin::lastzombiebehit() = rovivuBase;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const Handle<Gameplay> battle = Gameplay::instance();
    BulletDamage hit;
    hit.player = shot.player;
    hit.beHitPart = part;
    hit.pointHit = pointHit;
    hit.dir = dir;
    hit.freezeBySkin = shot.freezeBySkin;
    hit.extraeffect = extraeffect;
    hit.gunDmg = true;
    if (battle) hit.specialMissionType = battle->specialMissionType;
    hit.lastDamDealer = dealer;
    hit.powerFirstBullet = shot.powerFirstBullet;

    hit.isForcedDead = dealer->IsForcedDead(part);
    hit.damage = dealer->GetDamage(hit.damageType);
    // While the HUD has a hit source, its figure replaces the dealer's. The factors of a gun below
    // still apply to it.
    if (hud && hud->hitSource) hit.damage = hud->other_damage;
    // Called before the gun's factors, so the skill is given the damage without them.
    dealer->CheckSpecialSkill(rovivuBase, hit.damage);
    // Empty for drones and for a named dealer that isn't a gun; they skip the ice bonus, the
    // modifier and the zombie's own damage types.
    if (const Handle<GunController> gun = shot.fromGun ? dealer.as<GunController>() : nullptr) {
        const bool isIced = zombie.beingFrozen && zombie.freezeReason == "ice";
        if (isIced && gun->HasBoostDamageOnFreezedRovivu()) {
            // The factors multiply: 100 damage with an ice rate of 1.5 and a modifier of 2 becomes
            // 300.
            hit.damage *= gun->skin.damageRateOnFreezedRovivu;
            Happening::Tell(HappeningKind::Skill, enumName(Skill_Type::Ice));
        }
        if (gun->HaveDamageModifier) hit.damage *= gun->DamageModifier;
        // The zombie may change the type twice, first by the type alone and then by the part that
        // was hit.
        hit.damageType = zombie.GetCustomDmgType(zombie.GetCustomDmgType(hit.damageType), part);
    }
    // Done after the zombie's own changes, so on a head, hat or pumpkin the head name replaces
    // them, save for the two skill types. The head factor below depends on the name set here.
    if (HasAny(kHeads, part)) hit.damageType = NameOnHead(hit.damageType);
    if (hit.damageType == DamageType::CritHeadshot && dealer.as<GunController>()) {
        hit.headFactor = GunInfos::CritHeadFactor(dealer.as<GunController>()->gunID);
    }

    // Popups are for shots that relate to the main player; other shots do their damage without
    // them.
    if (IsMains(shot.player)) {
        if (hit.damageType != DamageType::Normal && hud) {
            hud->ShotPopupByDamageType(hit.damageType, ePopup::None);
            if (hit.damageType == DamageType::Aristocrat) start(ShowAristocrat(shot.player));
        }
        if (hit.isForcedDead && zombie.MayDieAtOnce()) start(ShowForcedDead());
    }

    // The loss is measured on the zombie around the hit, since what it really loses may differ
    // from hit.damage. The sum has to be read before BeHit.
    const double before = zombie.CurTotalHP();
    zombie.BeHit(hit);
    const double lostHP = before - zombie.CurTotalHP();
    zombie.ThrowRovivuPartHitEvent(this, lostHP);
    ShowDamageNumber(hit, lostHP);
}

void RovivuPartDetectOnHit::ShowDamageNumber(const BulletDamage& hit, double lostHP) {
    if (hit.specialMissionType == SpecialMissionType::PLEASURE_FROM_PAIN) return;
    Vector3 place = hit.pointHit;
    // In this mission the number appears even when no health was lost, and at the place of the
    // multiplier text if there is one. Elsewhere a hit without loss shows nothing.
    if (QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2) {
        const Handle<MainUIEvent> hud = MainUIEvent::instance();
        if (hud && hud->RaidBossMulText) place = hud->RaidBossMulText->object().localPosition();
    } else if (lostHP == 0) {
        return;
    }
    const Handle<GunController> gun = hit.player ? hit.player->gun : nullptr;
    const bool hasDebuff = gun && gun->specialBullet.HasDebuff();
    // The damage the zombie says it received is preferred; the computed damage stands in when that
    // is zero or less.
    const double shown = rovivuBase->ReceivedDmg > 0 ? rovivuBase->ReceivedDmg : hit.damage;
    // A debuff of the special bullet gives the number its type in place of the hit's own.
    GuiManager::ShowDamage(shown, hasDebuff ? gun->specialBullet.DamageType : hit.damageType, place, false,
                           false, rovivuBase, hit.player && hit.player->IsMain());
}

Routine RovivuPartDetectOnHit::ShowAristocrat(Handle<PlayerController> player) {
    // Waits for the end of the frame, and then for as long as the camera follows the sniper's last
    // bullet.
    co_await endOfFrame();
    while (LastShotStep() == 1) co_await nextFrame();
    // Tested after the waiting, because the battle may have ended or the zombie gone by then. The
    // zombie's flag lets the first of several routines show the popup and stops the others.
    if (!IsBattleOn() || !rovivuBase || rovivuBase->showAristocratDamage()) co_return;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (hud && IsMains(player)) hud->ShotPopupByDamageType(DamageType::Aristocrat, ePopup::None);
    rovivuBase->SetShowAristocratDamage(true);
}

Routine RovivuPartDetectOnHit::ShowForcedDead() {
    co_await endOfFrame();
    // The battle may have ended since the hit that started this.
    if (IsBattleOn()) ShotPopup::CreateShotEffect(ePopup::ForcedDead, {}, 0);
}

// --- Parts that are shot off ------------------------------------------------------------------------------

/// Once all hits of the frame are known.
Routine RovivuPartDetectOnHit::DoSomethingWithMyPart(Vector3 dir, Handle<PlayerController> player) {
    // Every hit starts its own routine, so several may wait for the same part; the tests below run
    // when they wake.
    co_await endOfFrame();
    while (LastShotStep() == 1) co_await nextFrame();
    // State and zombie are read again, as both may have changed during the wait.
    if (!IsBattleOn() || !rovivuBase) co_return;
    // Several pellets may hit a part in the frame that destroys it; it is lost once.
    if (IsPartDead(part, *rovivuBase) && NeedDetectWithMissPart(rovivuBase->misspart)) LosePart(player, dir);
    if (HasAny(WholeOf(RovivuPart::BodyUpper), part) && rovivuBase->curBodyHP == 0) LoseBody(player, dir);
    // Comes last, so the blood is chosen with the loss of the part already settled.
    if (LastShotStep() == 2) ShowLastShot(player);
}

void RovivuPartDetectOnHit::LosePart(const Handle<PlayerController>& player, const Vector3& dir) {
    RovivuBase& zombie = *rovivuBase;
    // Must come first: the listeners and StatusWithout read it, and it keeps the next waiting
    // routine from losing the same part again.
    zombie.misspart |= part;
    zombie.CallOnMissPartChange();
    const GunEffect effect = EffectOf(player);
    // A gun bursts the part, severs it or does neither, but not both.
    if (Bursts(effect)) RovivuEffect::PlayEffectRovivuPartDead(object().position(), player);
    // The part drops before ActivateModel takes it off the body that is shown.
    if (Severs(effect)) zombie.DropPart(player, part, dir);

    const ModelStatus status = StatusWithout(zombie.misspart);
    const bool isSawn = player && player->lastAct == LastAction::ChainSaw;  // the saw chooses the body itself
    // Full means here that there is no body for this combination, so the mesh stays as it is. For
    // example, losing the head after both legs and an arm changes misspart but not the mesh.
    if (status != ModelStatus::Full && !isSawn && zombie.rovivuConfig && zombie.rovivuConfig->canBeCutOff) {
        RovivuModelData::ActivateModel(status, rovivuBase);
    }

    SoundManager::RovivuExplosivePart(part);
    // The sound is for everybody, the quest counters for the main player's side alone.
    if (!IsMains(player)) return;
    // One limb counts once, even if both its halves are shot, because the caller lets LosePart
    // through only while the limb isn't missing.
    if (HasAny(kArms, part)) DailyQuestManager::Counter(DailyQuestType::KillRovivuArm, 1);
    if (HasAny(kLegs, part)) DailyQuestManager::Counter(DailyQuestType::KillRovivuLeg, 1);
}

void RovivuPartDetectOnHit::LoseBody(const Handle<PlayerController>& player, const Vector3& dir) {
    // Several routines may find the trunk at zero in one frame; those that come after the death
    // has been marked stop here.
    if (rovivuBase->isDeadImmediate) return;
    const GunEffect effect = EffectOf(player);
    if (Severs(effect)) rovivuBase->DropPart(player, part, dir);
    // Unlike a limb, a severed trunk also plays the effect of a burst one.
    if (Severs(effect) || Bursts(effect)) {
        RovivuEffect::PlayEffectRovivuPartDead(object().position(), player);
    }
    // Called last, so the drop and the effect happen while the zombie hasn't yet been put to death
    // by this call.
    rovivuBase->DeadImmediate(object().position(), part);
}

void RovivuPartDetectOnHit::ShowLastShot(const Handle<PlayerController>& player) {
    constexpr float kUntilItFlows = 2.5f;
    const Handle<GunController> gun = player ? player->gun : nullptr;
    // Everything below belongs to the gun, so without one the last shot shows no blood.
    if (!gun) return;
    gun->lastHitRovivuPart = object();
    gun->PlayEffectBloodPool(object().position(), kUntilItFlows);
    // A head that was shot off gets the pool but no spray; a head that is still on gets both, like
    // other parts.
    const bool isHeadGone = part == RovivuPart::Head && IsPartDead(part, *rovivuBase);
    if (!isHeadGone) gun->SpawnBloodSniper(object().position());
}

// --- Arrows -----------------------------------------------------------------------------------------------

void RovivuPartDetectOnHit::CreateArrow(const Handle<GunController>& gun, const Handle<SceneObject>& arrow,
                                        const BulletHit& hit) {
    constexpr std::array kThickSkinned = {RovivuModel::Rocky2022, RovivuModel::Sailor2022,
                                          RovivuModel::Chief2023, RovivuModel::RipperBoss2023};
    constexpr float kDeeper = 0.75f;
    constexpr float kScale = 0.00333f;
    const Handle<Arrow> flying = arrow ? arrow->component<Arrow>() : nullptr;
    Vector3 point = hit.hitPosition;
    // None when the part has no zombie; the arrow then stays at the point of the hit.
    const RovivuModel kind = rovivuBase ? rovivuBase->ROVIVU_TYPE() : RovivuModel::None;
    if (std::ranges::find(kThickSkinned, kind) != kThickSkinned.end() && gun->obFire) {
        // Pushes the arrow 0.75 further along the gun's direction, so that it sits deeper in these
        // kinds.
        point += gun->obFire->forward() * kDeeper;
    }
    // The arrow is fixed to this part's object, where RemoveAllArrow looks for it later. Without a
    // flying arrow it gets no special material.
    Arrow::CreateArrowInEnv(gun, point, object(), false, Vector3::one() * kScale, rovivuBase,
                            flying ? flying->mythMaterial : nullptr);
}

void RovivuPartDetectOnHit::RemoveAllArrow() {
    Arrow::RemoveAllArrowInEnv(object());
}

// The part alone is described; the collider and, if it isn't set, the zombie are looked up in
// created.
DESCRIBE(RovivuPartDetectOnHit, Component) {
    FIELDS(part);
}

}  // namespace QProject
