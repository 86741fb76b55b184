/*
 * Gets the gun of an equipment slot ready for battle. Init picks its record, then works out
 * damage, fire rate, skin skills and clip, and after that loads the gun and connects models,
 * muzzles, trails and cards. The order matters: the skin index found among the numbers selects the
 * skin's skills, clip size and colours. Everything ends up in fields of the controller that the
 * firing code reads, and values of the last gun are either overwritten or taken back here.
 */
#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/effects/Eff_BulletTrail.h"
#include "battle/effects/guns/EF_GunSoundRing_01.h"
#include "battle/hud/IngameNotification.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/TechHudActionEvent.h"
#include "battle/player/CameraController.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunEvents.h"
#include "battle/weapons/GunInfos.h"
#include "battle/weapons/GunLoader.h"
#include "battle/weapons/GunModelParts.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/special/GunBase.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/GameDirector.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "data/weapons/Armour.h"
#include "data/weapons/DamageLog.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/pool/Pool.h"
#include "engine/time/Clock.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/CardSystemIngame.h"
#include "meta/cards/effects/ClipCards.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/passes/PassSystem.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

constexpr int kEventArrows = 1000;  // more than anybody shoots in one battle

/// The part of a booster that the player has switched on for this battle.
float BoosterValue(BoosterType type) {
    const Booster* booster = QSystem::instance()->userData.BoosterManager.DicBooster().find(type);
    // A booster that is missing counts as 0, so callers can add the result or multiply by it
    // without a check.
    return booster ? booster->Value : 0;
}

/// The card that makes this gun stronger; each card serves a group of guns.
double DamageOfGroupCard(int gun, double damage) {
    for (const CardStat card : {CardStat::IncreaseDamageGun1, CardStat::IncreaseDamageGun2,
                                CardStat::IncreaseDamageGun3, CardStat::IncreaseDamageGun4}) {
        // The first group that contains the gun decides, and later cards aren't looked at. The
        // result is what to add, not the new total: for a damage of 200, a card worth 30 with an
        // awakening of 0.1 gives 30 + 20 = 50.
        if (!CardSystemController::GunsOfCard(card).contains(gun)) continue;
        return CardSystemController::ActiveCard(card, damage) +
               damage * CardSystemController::ActiveCardAwaken(card);
    }
    return 0;
}

/// The techs of the last gun work no more.
void CheckTechEffectByChangeGun(const Handle<PlayerController>& player) {
    using enum TechEffectType;
    if (const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool()) {
        for (const Handle<RovivuBase>& zombie : pool->GetLivingRovivu()) {
            IngameNotification::HideIconTech(BOOST_FIRERATE_ON_LOW_HEALTH_ROVIVU, zombie);
            zombie->CheckTechOnLowHealthRovivu(player);
            zombie->CheckTechOnFullHealthRovivu(player);
        }
    }
    // These are switched off on the screen whether or not the last gun had them, so the caller
    // needn't remember which ones were in use.
    for (const TechEffectType tech :
         {BOOST_FIRERATE_AFTER_KILL_ROVIVU, BOOST_DAMAGE_AFTER_KILL_ROVIVU,
          REDUCE_ROVIVU_HEALTH_ROVIVU_WHEN_APPEAR, REDUCE_BOSS_HEALTH_WHEN_KILL_ROVIVU,
          FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND, ELECTROCUTE_ROVIVU_RANDOM_PER_SECOND})
        GameDirector::Events().HandleEvent(TechHudActionEvent::Disabled(tech));
}

Handle<GunAnimEvent> EventsOf(const Handle<SceneObject>& model) {
    return model ? model->component<GunAnimEvent>() : nullptr;
}

}  // namespace

void GunController::Init(int indexEquip, bool first) {
    // Begin fetches the same pool; this line covers an Init that comes before it.
    if (!spawnPool) spawnPool = Pool::named("TrailEffect");
    // A shot begun with the last gun must not carry on with this one. canHoldFire gets its real
    // value in SetUpClip, so it stays false if no gun is found.
    isShoot3Steps = canHoldFire = isShootStartDone = isStartShooting = false;
    curGunIndex = indexEquip;

    if (const Shared<UpgradeWeaponRecord> gun = ChooseGun(indexEquip)) {
        gunConfig = gun;
        gunID = gun->idItem;
        gunRecord = ConfigManager::instance().configWeaponAnim()->GetConfigGunByID(gunID);
        // The loader is kept for each gun ID, so drawing the same gun again makes no second one.
        if (!gunLoaderdic.contains(gunID)) {
            NewLoader(gunID);
            if (!IsMains()) LoadGunEffect(*gun, 0);
        }
        // Has to come first: it sets skinIndex, which the next two calls use to look up the skin's
        // skills and the clip size.
        SetUpNumbers();
        SetUpSkinSkills();
        SetUpClip(first);
    } else {
        log::error("Missing gun config !!!");
    }

    InitDoubleGun();
    needUpdateAccuracy = needLoadGun = false;
    timeUpdateAccuracy = clock().realTime();
    if (CameraController) CameraController->SetDefaultCam(DEFAULT_CAM_FOV);
    LoadGun(gunID, skinIndex);
    // A spread change still running from the last gun is stopped before the accuracy is worked out
    // for this one.
    accuracyTweener.stop();
    UpdateAccuracy();
    SetUpModels();
    // GunCanFire refuses this status, so no shot can start until the gun is up and the status has
    // moved on.
    SetStatusAndPlayAni({TwoHandStatus::BringGunUp});
    SetUpColors();

    isChangeBulletNum = true;
    start(SetVisibleDirection(0.5f, gunID == GUNID::Crossbow001));
    damageTypeRecords.clear();
    QSystem::instance()->damageLog.LogGunConfig(gunConfig);
    if (CurrentGun) CurrentGun->InitDone();
    InitForSpecialGun();
    SetupCrossHair();
    QSystem::Events().HandleEvent(OnGunInitCompleteEvent());

    // This card is set up with the first Init alone, while the cards of the clip are queued again
    // at each one.
    if (first) ActivatePowerFirstBullet();
    for (const CardStat card : CardsOfClip()) CardSystemIngame::CacheAddToQueue(gunID, card);
}

// The main player's gun comes from the equipped slots, a hologram of that player takes it from
// there too, and others take theirs from the raid info of their player ID. The result can be null,
// which Init has to handle.
Shared<UpgradeWeaponRecord> GunController::ChooseGun(int indexEquip) const {
    const Handle<QSystem> system = QSystem::instance();
    Shared<UpgradeWeaponRecord> gun;
    if (IsMains()) {
        gun = system->items.GetCurEquipedGun(indexEquip);
    } else if (playerController->isHologram && playerController->IsRelatingToMain()) {
        // The copy carries the other gun.
        const bool isSame = system->missiontype() == MissionType::TrialSkin;
        // Swaps slots 0 and 1, so this works for just these two. In a skin trial the copy shows
        // the same gun as its owner.
        gun = system->items.GetCurEquipedGun(isSame ? indexEquip : 1 - indexEquip);
    } else if (const Shared<RaidbossPlayerInfo> mate = RaidbossPlayerInfo::Of(playerController->playerId)) {
        const auto table = ConfigManager::instance().configUpgradeItem();
        gun = playerController->isHologram ? table->GetConfigByIdLevel(mate->subGunId, mate->subGundLv)
                                           : table->GetConfigByIdLevel(mate->mainGunId, mate->gundLv);
    }
    // The default gun steps in when nothing was found and slot 0 has a default. Without one the
    // result stays null.
    return gun || !system->items.GetDefaultGun(0) ? gun : system->items.GetDefaultGun();
}

// --- Numbers ----------------------------------------------------------------------------------------------

void GunController::SetUpNumbers() {
    UpgradeWeaponRecord& gun = *gunConfig;
    ForgetFactors();
    // The bonuses add up and don't multiply: a booster of 0.5 and the raid pass give 1 + 0.5 + 0.2
    // = 1.7, not 1.8. The rate is kept apart and isn't worked into damage here.
    DamageRate = 1;
    if (buffDamage) DamageRate += BoosterValue(BoosterType::Damage);
    if (QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2 &&
        PassSystem::RaidPassData().HasPass() && PassSystem::RemainTime_RaidPass() >= 1)
        DamageRate += 0.2f;

    if (IsMains()) {
        // Must be read before the list is replaced, or the effects of the last gun's techs would
        // go unnoticed and stay on.
        const bool hadTechs = !techEffects.empty();
        techEffects = TechEffectData::GetTechDataEquipByGun(gunID);
        if (hadTechs) CheckTechEffectByChangeGun(playerController);
    }
    // The fire rate, penetration, crit rate, ice rate and radius below are all looked up with this
    // index.
    skinIndex = FindGloveAndSkin(gunID);
    level = gun.level;
    const double base = BareDamage();
    // Both cards start from the bare damage, so neither raises the other: a base of 100 with cards
    // worth 20 and 30 gives 150. originalDamage keeps this value beside damage.
    damage = base + CardSystemController::ActiveCard(CardStat::Power, base) + DamageOfGroupCard(gunID, base);
    originalDamage = damage;
    fireRate = originalFirerate = gun.fire_Rate(skinIndex);
    RefreshFireSpeed();
    penetrateLimit = gun.GetPenetrateLimit(skinIndex);
    const Handle<Gameplay> battle = Gameplay::instance();
    // UpdateIntoxicated works only when the hit points change. Without this step a gun drawn by a
    // wounded player would fire at its plain rate until the next change.
    if (battle && battle->specialMissionType == SpecialMissionType::INTOXICATED && IsMains())
        UpdateFireRate(1 / (3 - 2 * playerController->CurrentHpRate()));

    alphaUpRadius = gun.alphaUpRadius;
    alphaDownRadius = gun.alphaDownRadius;
    baseFatalPercent = gun.riticalRate(skinIndex);
    // The card's share is cut to whole numbers: a base of 10 and a card worth 7.9 make 17.
    // baseFatalPercent stays without the card.
    fatalPercent = originalFatalPercent =
        baseFatalPercent + float(int(CardSystemController::ActiveCard(CardStat::CritRate, 1)));
    iceBulletPercent = gun.GetIceBulletRate(skinIndex);
    curAccuracy = 0;
    minAccuracy = 0;
    maxAccuracy = 100;
    maxChangeAccuracy = 3;
    maxRadius = gun.GetRaidus(skinIndex);
    curRadius = 0;
}

void GunController::SetUpSkinSkills() {
    constexpr float kFirstShadow = 5;  // scaled time
    // Asked before skin is overwritten, since the branches below need to know what the last gun
    // had put up.
    const bool hadGhosts = skin.GhostRate >= 1, hadWindWall = skin.WindWallRate > 0;
    skin = gunConfig->SkinValues(skinIndex);

    armedSkills.clear();
    activeCyberDamage = false;
    cyberNonCritHitCount = 0;
    cyberActiveTimeCount = 0;
    SNSkillActive = SNSkill::None;
    // A timer that is already set survives the change of guns, so switching back and forth doesn't
    // start the wait again.
    if (skillTimers.get(DamageType::SummonShadow) == 0)
        skillTimers.set(DamageType::SummonShadow, kFirstShadow);
    // The two cooldowns count upwards in frame, which is why they start at the delay and not at 0.
    cooldownBoat = float(skin.BoatDelayMin);  // the first one needs no wait
    cooldownBeerRush = float(skin.BeerDelayMin);

    // The limits differ: a rate of 0.5 is enough for a wind wall but not for a ghost. What the
    // last gun showed is removed only if this skin doesn't have it too.
    if (skin.GhostRate >= 1) {
        playerController->InitGhost();
    } else if (hadGhosts) {
        playerController->HideGhost();
    }
    if (skin.WindWallRate > 0) {
        playerController->InitWindWallSkill();
    } else if (hadWindWall) {
        playerController->RemoveWindWallSkill();
    }
    playerController->InitExterminatus();  // also takes the last gun's blade away
    // Cleared before the two calls below, because frame goes on updating a crystal or fruit for as
    // long as its flag is set.
    haveCrystal = haveFruit = false;
    InitCrystal();
    InitFruit();
    if (playerController->IsMain()) ActiveFruit();
}

void GunController::SetUpClip(bool first) {
    const Handle<QSystem> system = QSystem::instance();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) {
        hud->UpdateGunTypeForPlayer(playerController);
        if (IsMains()) {
            hud->UpdateTaget(this);
            hud->UpdatePicGun(gunID);
        }
    }
    clipSize = gunConfig->clipSize(skinIndex);
    // The booster works on the clip that the card has already enlarged, and fractions are dropped
    // at both steps: 30 bullets and a card worth 6.9 make 36, and a booster of 0.5 adds 18 for 54.
    clipSize += int(CardSystemController::ActiveCard(CardStat::ClipSize, clipSize));
    if (buffAmmo) clipSize += int(BoosterValue(BoosterType::Ammo) * float(clipSize));

    const Handle<Gameplay> battle = Gameplay::instance();
    OrderedMap<int, int>& stock = system->userData.AmmoInventory();
    switch (system->missiontype()) {
        case MissionType::Trial:
        case MissionType::TrialSpecialGun:
        case MissionType::TrialSkin:
            ResetBullets();
            break;
        case MissionType::CrossbowEventTrialTarget:
        case MissionType::CrossbowEventTrialRovivu:
            // The clip and the stock have to be kept before the next two lines overwrite them with
            // the event's arrows.
            BuyArrowUI::Keep(curBullet(), stock.get(gunID));
            ResetBullets();
            stock.set(gunID, kEventArrows);
            break;
        case MissionType::CrossbowEventTrialBullseye:
            BuyArrowUI::Keep(curBullet(), stock.get(gunID));
            // One arrow and no stock: there is nothing to reload from, and DescreaseBullet acts on
            // the empty clip after the shot.
            clipSize = 1;
            SetCurBullet(1);
            stock.set(gunID, 0);
            break;
        default:
            break;
    }
    if (battle && battle->specialMissionType == SpecialMissionType::THE_CURSED_BOND && IsMains()) {
        ApplyTheCursedBondEffect(playerController->CurrentHpRate());
    }
    canHoldFire = gunConfig->canHoldBtnToFire;
    // Other players get a full clip at each Init. The main player's empty clip is filled the first
    // time only, so changing guns gives no free bullets.
    if (IsEmptyBullets() && !IsMains()) ResetBullets();
    if (IsEmptyBullets() && first) FillClip();
    if (curSpecialBullet > 0) {
        QSystem::instance()->armour.AddBulletGun(gunID, curSpecialBullet);
        User().SaveSpecialBullet(curSpecialBullet, gunID);
    }
}

// --- Models -----------------------------------------------------------------------------------------------

void GunController::SetUpModels() {
    // Brings the gun and hands back in case the last gun was put away for a grenade, capsule or
    // painkiller.
    for (const Handle<SceneObject>& shown : {handModel, gunModel, gunModelL}) {
        if (shown) shown->setActive(true);
    }
    for (const Handle<SceneObject>& hidden : {grenadeModel, capsuleModel, painkillerModel}) {
        if (hidden) hidden->setActive(false);
    }
    playerController->SetUpHandActive();

    SetUpBeam();

    gunAnim = EventsOf(gunModelChild);
    gunAnimL = EventsOf(gunModelChildL);
    rings = gunModelChild ? gunModelChild->componentBelow<EF_GunSoundRing_01>(Include::Inactive) : nullptr;
    // The blade counts as hidden, so UpdateSawBlade lets it appear in the first frame in which the
    // gun can fire.
    spawnSawbullet = false;
    // Starts from the trails made in Begin. A model with a trail of its own replaces them below,
    // and without this reset that trail would still be used for the next gun.
    bulletTrail = cacheBulletTrail;
    bulletTrailL = cacheBulletTrailL;
    for (const bool right : {true, false}) {
        const Handle<SceneObject>& model = right ? gunModelChild : gunModelChildL;
        if (!model) continue;
        // The link back to this controller lets the model's animation events reach the gun that
        // plays them.
        if (const auto& events = right ? gunAnim : gunAnimL) events->gunController = this;
        if (const auto muzzle = model->componentBelow<PosEffOnGun>(Include::Inactive))
            SetupFirePos(muzzle->object(), right);
        const auto trail = model->componentBelow<GunTrailOverride>(Include::Inactive);
        if (trail && trail->eff_BulletTrail) (right ? bulletTrail : bulletTrailL) = trail->eff_BulletTrail;
    }
}

void GunController::SetUpColors() {
    ConfigManager& config = ConfigManager::instance();
    const std::string picName = config.configItem()->GetPicNameFromID(gunID);
    const Shared<WeaponSkinRecord> row =
        skinIndex > 0 ? config.configItemSkin()->GetSkinRecord(picName, skinIndex) : nullptr;
    // The row holds several colours divided by bars, and empty pieces are dropped. The first one
    // colours the trails and the flash; the whole list stays in bulletColors. Skin 0 has no row
    // and so no colours.
    bulletColors = row ? split(row->bulletTrailColor, '|', EmptyPieces::Drop) : List<std::string>();
    const std::string color = bulletColors.empty() ? "" : bulletColors.first();
    // A skin without a row gets the trails of skin 0, even if skinIndex is higher.
    LoadTrails(picName, row ? skinIndex : 0);
    for (const Handle<Eff_BulletTrail>& trail : {bulletTrail, bulletTrailL}) {
        if (trail) trail->SetColor(color);
    }
    SetEFShootColor(color);
    SetLightFx(false);
}

// --- Cards ------------------------------------------------------------------------------------------------

void GunController::ActivatePowerFirstBullet() {
    const auto activate = [this](auto& cards, bool right) {
        // The old card is despawned before its entry goes, because the map is the place from which
        // it is reached here. If no card is active, the gun is left without an entry.
        if (const Handle<CardActivity_PowerFirstBullet> old = cards.get(gunID)) old->Despawn();
        cards.remove(gunID);
        isRightGunShooting = right;  // the card asks on which side it works
        const auto card = CardSystemController::ActiveCard(CardStat::PowerFirstBullet, playerController)
                              .template as<CardActivity_PowerFirstBullet>();
        if (card) cards.set(gunID, card);
        return card;
    };
    const auto right = activate(DicIsPowerFirstBullet, true);
    if (!isDoubleGun()) return;
    const auto left = activate(DicIsPowerFirstBulletLeft, false);
    // The left card takes over the right one's time, so that the two sides of the pair run in
    // step.
    if (left && right) left->time_ = right->time_;
}

}  // namespace QProject
