/*
 * Brings guns into a player's hands and takes them out again. LoadAllGun fills gunLoaderdic ahead
 * of time, spread over frames; LoadGun then makes one loader current, mounts its models through
 * ShowModels and builds its animations through LoadClips. LoadGun does nothing for a gun that has
 * no loader, so LoadAllGun or NewLoader must come first. UnLoadGun hides the current gun but keeps
 * its loader for a quick return, while UnLoad empties the whole dictionary. A change of guns
 * rotates the equipped list, so that the gun to be used is in slot 0.
 */
#include <array>
#include <utility>

#include "battle/hud/MainUIEvent.h"
#include "battle/player/BotController.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/weapons/GunAnimEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "battle/weapons/GunSkinManager.h"
#include "battle/weapons/projectiles/MyTrail.h"
#include "battle/weapons/projectiles/SmokeTrail.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "battle/weapons/special/DoubleMagnum.h"
#include "battle/weapons/special/GunBase.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigGunTransform.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/economy/Items.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"
#include "meta/cards/CardSystemIngame.h"
#include "meta/cards/effects/ClipCards.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/DownloadManager.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

namespace {

/// Modes in which the player has one gun only.
bool IsOneGunMission(MissionType mission) {
    return mission == MissionType::Challenge || mission == MissionType::Trial ||
           mission == MissionType::TrialSpecialGun || mission == MissionType::Sniper ||
           mission == MissionType::TrialSkin;
}

/// A gun that comes in a bundle of its own may still arrive.
bool IsOnItsWay(int gun) {
    return DownloadManager::IsDownloadBundle(ConfigManager::instance().configItem()->GetPicNameFromID(gun));
}

// The parent is set first, because the local place that follows is relative to it. A null thing is
// skipped, so optional models can be passed unchecked.
void PutInto(const Handle<SceneObject>& holder, const Handle<SceneObject>& thing) {
    if (!thing) return;
    thing->setParent(holder);
    thing->setLocalPlace({}, Quaternion::identity(), Vector3::one());
}

/// A new player with those clips in the place of an older one.
Handle<ClipPlayer> FreshClips(const Handle<SceneObject>& thing, const GunLoader::Clips& clips) {
    if (!thing) return nullptr;
    // The old player goes first, so that the object doesn't end up with two and component lookups
    // stay unambiguous.
    if (const Handle<ClipPlayer> old = thing->component<ClipPlayer>()) destroy(old);
    const Handle<ClipPlayer> player = thing->add<ClipPlayer>();
    for (const GunLoader::Clips::Entry& entry : clips) {
        const GunAnimData& data = entry.value;
        // An entry without a clip is left out, so the player can lack a name that the table lists.
        if (data.clip) player->add(data.clip, data.name)->setWrap(data.wrapMode);
    }
    return player;
}

// Takes the handle by reference, so the caller's field is null afterwards and can't lead to a
// destroyed player.
void EndClips(Handle<ClipPlayer>& player) {
    if (player) {
        player->stop();
        destroy(player);
    }
    player = nullptr;
}

}  // namespace

std::string_view GunController::PicNameToFolderName(std::string_view picName) {
    // The size is written out, so a new folder needs a higher number too.
    static constexpr std::array<std::string_view, 26> kFolders = {
        "M1911",          "MP5",           "M3S90",    "P90",         "Magnum",     "XM1014",
        "AK47",           "M249",          "Laser",    "Minigun",     "MGL",        "AC12",
        "FlameThrower",   "SoundBreaker",  "Sniper",   "M4A1",        "Blaster",    "Vulcan",
        "RocketLauncher", "MultiRayLaser", "ChainSaw", "Crossbow001", "BrokenThor", "Bee",
        "SmokingHorizon", "MCMilanCS5"};
    static constexpr std::pair<std::string_view, std::string_view> kOthers[] = {
        {"Mc Milan CS5", "MCMilanCS5"},
        {"McMilanCS5", "MCMilanCS5"},
        {"Sound Breaker", "SoundBreaker"},
        {"Sniper_AWM", "Sniper"}};
    // Spellings that differ from their folder are translated first: "Sniper_AWM" gives "Sniper".
    for (const auto& [name, folder] : kOthers) {
        if (name == picName) return folder;
    }
    for (const std::string_view folder : kFolders) {
        // Returns the table's entry, not the equal argument, so the result stays valid after the
        // caller's string is gone.
        if (folder == picName) return folder;
    }
    // Empty for an unknown name, which LoadTrails takes as a reason to use the default trail.
    return {};
}

int GunController::FindGloveAndSkin(int gunId) {
    // The main player and holograms wear the skin chosen on this device. Others have theirs looked
    // up by player id, and 0, no skin, is used when nothing is known of them.
    if (IsMains() || playerController->isHologram) return GunSkinManager::GetCurSkinIndex(gunId);
    const Shared<RaidbossPlayerInfo> player = RaidbossPlayerInfo::Of(playerController->playerId);
    return player ? player->skinId : 0;
}

// --- Loading ----------------------------------------------------------------------------------------------

Shared<GunLoader> GunController::NewLoader(int idGun) {
    // The old loader is unloaded before its entry is overwritten, since the dictionary could no
    // longer reach it afterwards.
    if (const Shared<GunLoader> old = gunLoaderdic.get(idGun)) old->UnLoad();
    return gunLoaderdic.set(idGun, Shared<GunLoader>::make(idGun, IsMains()));
}

Routine GunController::LoadAllGun() {
    const Handle<QSystem> system = QSystem::instance();
    // In missions with one gun only slot 0 is looked at, however many are equipped.
    const int slots = IsOneGunMission(system->missiontype()) ? 1 : system->userData.EquipedItems().size();
    for (int slot = 0; slot < slots; ++slot) {
        const Shared<UpgradeWeaponRecord> gun = system->items.GetCurEquipedGun(slot);
        if (!gun) continue;
        // Only fills a gap: the first gun found becomes gunConfig, and one that is already set
        // stays.
        if (!gunConfig) gunConfig = gun;
        Shared<GunLoader> loader = gunLoaderdic.get(gun->idItem);
        if (!loader) loader = NewLoader(gun->idItem);
        // The pause before each gun keeps the loads from all falling in one frame. LoadModel is
        // then tried at least once, and again each frame only while it fails and the gun's bundle
        // is still being downloaded.
        co_await nextFrame();
        while (!loader->LoadModel() && IsOnItsWay(gun->idItem)) co_await nextFrame();
        if (!loader->Loaded)
            log::error(format("Gun {0} has no model", gun->idItem));  // it fires all the same
        // Runs even without a model, so that shots of such a gun have their effects.
        LoadGunEffect(*gun, GunSkinManager::GetCurSkinIndex(gun->idItem));
    }
}

void GunController::LoadGun(int idGun, int skinindex) {
    const Shared<GunLoader> loader = gunLoaderdic.get(idGun);
    if (!loader) return;
    // UnLoadGun sets gunLoader to null, so the next line has nothing left to hide in this case.
    if (playerController->isHologram && gunModelChild && gunModelChild->isActive()) UnLoadGun(true);
    // Loading the same gun again skips this, so its model isn't hidden just before it is shown.
    if (gunLoader && gunLoader != loader) gunLoader->HideGun();
    gunLoader = loader;
    ShowModels();
    LoadClips();
    // Cleared first, so that a gun without a skin row doesn't keep the bonus of the gun before it.
    ExtHeadshotRate = 0;
    ConfigManager& config = ConfigManager::instance();
    const Shared<WeaponSkinRecord> skinRow =
        config.configItemSkin()->GetSkinRecord(config.configItem()->GetPicNameFromID(idGun), skinindex);
    if (skinindex >= 0 && skinRow) ExtHeadshotRate = skinRow->headShotRate;
    // These rows are looked up by the field gunID, not by the parameter, so gunID must already
    // name the new gun when LoadGun is called.
    newGunStat = config.configGunReworkNewStat()->GetConfigsById(gunID);
    newGunRotationDelay = config.configGunRotationDelay()->GetConfigsById(gunID);
    gunLightByMission =
        config.configMissionGunLight()->GetConfigsById(QSystem::instance()->state.curBattleIDSelect);
}

// Works on gunLoader, which LoadGun has to set beforehand.
void GunController::ShowModels() {
    isShoot3Steps = gunLoader->isShoot3Steps;
    gunLoader->ShowGun();
    gunModelChild = gunLoader->gunModel;
    gunModelChildL = gunLoader->gunModelL;
    UseOptSound = false;
    // Null for models without a GunBase, so users of CurrentGun have to test it.
    CurrentGun = gunModelChild ? gunModelChild->component<GunBase>() : nullptr;
    if (CurrentGun) CurrentGun->Init(playerController, float(fireRate), gunLoader->gunID);

    PutInto(gunModel, gunModelChild);
    PutInto(gunModelL, gunModelChildL);
    const Shared<GunFullModelAnimationRecord>& pose = gunLoader->fullModelAnimRecord;
    // Must come after PutInto, which resets the local place and would undo the correction. It
    // applies only where a whole body is shown and the loader has a pose for it.
    if (CorrectGunPosForFullModelPlayer && pose && gunModelChild) {
        gunModelChild->setLocalPlace(pose->hlocalPosition, pose->hlocalRotation, pose->hlocalScale);
        const Handle<GunAnimEvent> parts = gunModelChild->component<GunAnimEvent>();
        if (const Handle<BotController> bot = playerController.as<BotController>())
            bot->HoldGun(*pose, parts ? parts->LeftHandPoint : nullptr);
    }
    // The left gun starts with its mesh hidden; its object stays active.
    if (const Handle<GunAnimEvent> left =
            gunModelChildL ? gunModelChildL->component<GunAnimEvent>() : nullptr)
        left->HideMesh(true);
    ResetHandPosition();
}

// The main player has separate clip players for hands and gun, built anew for each gun. Other
// players are a whole body with one Animator, which is kept and only has its clips exchanged.
void GunController::LoadClips() {
    const Handle<SceneObject> hand = object().find("Hand");
    if (IsMains()) {
        gunAnimation = FreshClips(gunModelChild, gunLoader->gunAnim);
        // The new player starts in idle, so the gun has a pose before the first action.
        if (gunAnimation) gunAnimation->play(ClipName(GunAnimIdx::GunIdle));
        handAnimation = FreshClips(hand, gunLoader->handAnim);
        if (handAnimation) handAnimation->play(ClipName(GunAnimIdx::HandIdle));
        // The left gun gets the same clips as the right one, in a player of its own.
        gunAnimationL = FreshClips(gunModelChildL, gunLoader->gunAnim);
        if (gunAnimationL && gunAnimation) gunAnimation->wrap = WrapMode::Loop;
    } else if (hand) {
        mcAnimator = hand->component<Animator>();
        if (mcAnimator) ExchangeBodyClips();
    }
    if (gunCamAnim) {
        // The camera's animation outlives the gun, so its clips are replaced by name rather than
        // rebuilt.
        for (const GunLoader::Clips::Entry& entry : gunLoader->camAnim) {
            const GunAnimData& data = entry.value;
            if (data.clip) gunCamAnim->UpdateGunCamAnim(data.name, data.clip, data.wrapMode);
        }
    }
    grenadeAnimation = FreshClips(grenadeModel, gunLoader->grenadeAnim);
    capsuleAnimation = FreshClips(capsuleModel, gunLoader->capsuleAnim);
    painkillerAnimation = FreshClips(painkillerModel, gunLoader->painkillerAnim);
}

void GunController::ExchangeBodyClips() {
    if (!bodyController_) {  // the clips are this player's alone
        bodyController_ = copyOf(mcAnimator->controller());
        // Without a copy the shared controller stays untouched, and the next gun to be loaded
        // tries again.
        if (!bodyController_) return;
        mcAnimator->setController(bodyController_);
    }
    List<AnimatorController::NamedClip> clips;
    for (const GunLoader::Clips::Entry& entry : gunLoader->handAnim) {
        // Names without a clip are left out, so the body isn't handed an empty clip for them.
        if (entry.value.clip) clips.add({entry.value.name, entry.value.clip});
    }
    bodyController_->exchangeClips(clips);
}

void GunController::LoadGunEffect(const UpgradeWeaponRecord& gun, int skinindex) {
    const std::string picName = ConfigManager::instance().configItem()->GetPicNameFromID(gun.idItem);
    const bool hasSkin = skinindex >= 1;
    // Event effects need both: skin data of the user for this gun, and an event entry for this
    // very skin.
    const bool isOfEvent = hasSkin && QSystem::instance()->userData.GunSkinData().contains(picName) &&
                           EventStatics::FlameBulletInfo(picName, skinindex);
    // Stores the name in the field that the launchers read, and fills the pool under that same
    // name. With skin 3 of an event, "EF_Arrow" becomes "DataEvents/EF_Arrow_3"; otherwise it is
    // "Effects/EF_Arrow". If the two names differed, the prepared copies would go unused.
    const auto prepare = [&](std::string& effect, const char* name, int copies) {
        effect = isOfEvent ? format("DataEvents/{0}_{1}", name, skinindex) : format("Effects/{0}", name);
        EffectPoolManager::InitOneTime(effect, copies);
    };
    switch (GunType(gun.gunType)) {
        case GunType::ShotGun:
            if (spawnPool && smokeTrail) spawnPool->prepare(smokeTrail->object(), 10);
            break;
        case GunType::AutoAim:
            LoadTrails(picName, skinindex);
            // A hologram gets its list of trails but no copies in advance. For others only the
            // first trail is prepared, not its colour variants.
            if (!playerController->isHologram && spawnPool && !myTrail.empty())
                spawnPool->prepare(myTrail.first()->object(), 20);
            break;
        case GunType::Lightning:
            EffectPoolManager::InitOneTime(strEffectLighting, 35);
            break;
        case GunType::ShockWave:
            prepare(strEffectShockWave, "EF_ShockWave", 10);
            break;
        case GunType::Flame:
            EffectPoolManager::InitOneTime(strEffectFlame, 10);
            break;
        case GunType::Crossbow:
            prepare(strEffectArrow, "EF_Arrow", 100);
            prepare(strEffectArrowInEnv, "Arrow", 100);
            break;
        case GunType::Blaster:
            prepare(strEffectBlaster, "EF_Blaster", 10);
            LoadGameObjBlasterNeeded();
            break;
        default:
            break;
    }
    if (!hasSkin) return;
    // The same lookup as in BulletBurstEffect, so the burst is already pooled at the first shot.
    // It applies to every gun type, hence its place after the switch.
    const std::string bullet = EventStatics::BulletEffectInfo(picName, skinindex);
    if (!bullet.empty()) EffectPoolManager::InitOneTime(bullet, 10);
}

void GunController::LoadTrails(const std::string& picName, int skinindex) {
    const auto add = [&](const std::string& path) {
        // A path that leads to no object, or to one without MyTrail, adds nothing. The code below
        // relies on this and tests whether the list is still empty.
        const Handle<SceneObject> trail = loadFrom<SceneObject>({}, path);
        if (trail && trail->component<MyTrail>()) myTrail.add(trail->component<MyTrail>());
    };
    myTrail.clear();
    const std::string_view folderName = PicNameToFolderName(picName);
    if (skinindex >= 1 && !folderName.empty()) {
        const char* folder = EventStatics::TrailBulletInfo(picName, skinindex) ? "DataEvents" : "Effects";
        const std::string path = format("{0}/MyTrail_{1}_{2}", folder, folderName, skinindex);
        add(path);
        if (!myTrail.empty()) {
            // The plain path stands for the first colour, so letters start at b. With 3 colours,
            // skin 2 of the AK47 tries "MyTrail_AK47_2", then "MyTrail_AK47_2b" and
            // "MyTrail_AK47_2c".
            for (int i = 1; i < bulletColors.size(); ++i) add(path + char('a' + i));
        }
    }
    // Reached by guns without a skin, by unknown folder names and by skins that have no trail of
    // their own.
    if (myTrail.empty()) add("Effects/MyTrail");
}

// --- Change of guns ---------------------------------------------------------------------------------------

void GunController::LoadGunNow() {
    const Handle<QSystem> system = QSystem::instance();
    OrderedMap<int, int>& equipped = system->userData.EquipedItems();
    // With a single gun, or no entry at the current slot, nothing is swapped and only needLoadGun
    // is cleared.
    if (equipped.size() > 1 && equipped.contains(curGunIndex)) {
        // The gun in the hands goes behind all others.
        const int putAway = equipped.at(curGunIndex);
        const int last = equipped.size() - 1;
        // Example: slots 0 to 2 hold guns 10, 11 and 12, and slot 0 is in use. The loop writes 11
        // and 12 into slots 0 and 1, then 10 goes into slot 2. putAway is saved beforehand because
        // the first step overwrites its slot.
        for (int slot = curGunIndex; slot < last; ++slot) equipped.set(slot, equipped.get(slot + 1));
        equipped.set(last, putAway);

        // A reference, so the flip between 0 and 1 is written straight into the shared features.
        int& token = system->features.GunTokenSlotIndex;
        token = token == 0 ? 1 : 0;
        // After the rotation the next gun is in slot 0, and the hologram, if there is one, follows
        // its player to the same slot.
        Init(0, firstChangeGun);
        if (const Handle<GunController> hologram = HologramGun()) hologram->Init(0, firstChangeGun);
        // The equipped items are those of the local user, so another player in a raid is measured
        // by his own gunConfig.
        const bool isRaidMate = !IsMains() && system->missiontype() == MissionType::RaidBoss;
        if (playerController->autoAimManager)
            playerController->autoAimManager->UpdateTestLength(
                isRaidMate ? gunConfig : system->items.GetCurEquipedGun(0));
        // Cleared only after both Init calls, so that player and hologram get the same value.
        firstChangeGun = false;
    }
    // Cleared whether or not guns were swapped, so one request is handled once.
    needLoadGun = false;
}

void GunController::LoadAndInitGunFirstSlot() {
    start(InitFirstSlot());
}

// Rebuilds slot 0 from scratch. The old gun is taken away first, and the rest follows after the
// end of the frame, so callers of LoadAndInitGunFirstSlot can't expect the new gun right away.
Routine GunController::InitFirstSlot() {
    UnLoadGun(false);
    co_await endOfFrame();
    if (const Shared<UpgradeWeaponRecord> gun = QSystem::instance()->items.GetCurEquipedGun(0)) {
        // Replaces even a loader that is already there, so the gun is loaded afresh instead of
        // coming from the dictionary.
        NewLoader(gun->idItem);
        LoadGunEffect(*gun, GunSkinManager::GetCurSkinIndex(gun->idItem));
    }
    Init(0, true);
    DoIdle();
    // Ends the firing of the gun before, so that it doesn't carry over to the new one.
    playerController->firingData.SetEnd();
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) {
        hud->RemoveBulletTrail(playerController);
        hud->GunUp(playerController);
    }
    ResetHandPosition();
}

void GunController::CheckHologramGun() {
    // EndAllClips leaves gunModelChild null, so this brings back a hologram's gun after an unload
    // and does nothing while one is shown.
    if (!gunModelChild) Init(0, true);
}

// --- Unloading --------------------------------------------------------------------------------------------

List<CardStat> GunController::CardsOfClip() const {
    // Collects the cards in effect for the current gun, so that UnLoadGun can hide them. The
    // first-bullet card counts only until it has been played.
    List<CardStat> cards;
    const Handle<CardActivity_PowerFirstBullet> first = DicIsPowerFirstBullet.get(gunID);
    if (first && !first->Played) cards.add(CardStat::PowerFirstBullet);
    if (IsAddClipSize()) cards.add(CardStat::DoubleClipSize);
    if (IsAddDamage()) cards.add(CardStat::DoubleDamageInClipSize);
    if (IsAddCritChange()) cards.add(CardStat::DoubleCritChangeInClipSize);
    if (IsAddCritDamage()) cards.add(CardStat::AddCritDamageInClipSize);
    if (IsIceBullet()) cards.add(CardStat::IceBullet);
    return cards;
}

void GunController::EndAllClips() {
    // The muzzles go back to the hand before the models are let go, since SetupFirePos may have
    // hung them elsewhere and they are needed for the next gun.
    if (handModel) {
        PutInto(handModel, obFire);
        PutInto(handModel, obFireL);
    }
    // Pointers to the fields, so that EndClips sets the fields themselves to null and not copies
    // of them.
    for (Handle<ClipPlayer>* player : {&handAnimation, &gunAnimation, &gunAnimationL, &grenadeAnimation,
                                       &capsuleAnimation, &painkillerAnimation}) {
        EndClips(*player);
    }
    // Only stopped: this player isn't rebuilt for each gun by LoadClips, so it must survive.
    if (camAnimation) camAnimation->stop();
    // Drops the references only; the models stay with their loader, which hides or unloads them.
    gunModelChild = gunModelChildL = nullptr;
}

void GunController::HideHands() {
    for (const Handle<SceneObject>& thing : {handModel, gunModel, gunModelL}) {
        if (thing) thing->setActive(false);
    }
}

// The cards come first, while gunID and the clip's state still belong to the gun being put away.
// The loader stays in gunLoaderdic, so LoadGun can show the gun again. The flag and the time are
// left for whoever loads the next gun.
void GunController::UnLoadGun(bool needloadgun) {
    for (const CardStat card : CardsOfClip()) CardSystemIngame::CacheAndHideSmallCard(gunID, card);
    EndAllClips();
    if (gunLoader) gunLoader->HideGun();
    gunLoader = nullptr;
    needLoadGun = needloadgun;
    timeDelayLoadGun = clock().realTime();
    // Other players are whole bodies, so their hands stay visible between guns.
    if (IsMains()) HideHands();
}

// Unlike UnLoadGun this gives up every loader, so guns need new ones before LoadGun works again.
// It always asks for a reload and hides the hands of any player.
void GunController::UnLoad() {
    EndAllClips();
    gunLoader = nullptr;
    for (const auto& entry : gunLoaderdic) entry.value->UnLoad();
    gunLoaderdic.clear();
    needLoadGun = true;
    timeDelayLoadGun = clock().realTime();
    HideHands();
}

void GunController::destroyed() {
    for (const auto& entry : gunLoaderdic) entry.value->UnLoad();
    // The copy made by ExchangeBodyClips belongs to this controller alone, so it is released here.
    if (bodyController_) assets().unload(bodyController_);
    if (lastShotRig) destroy(lastShotRig);  // the camera goes with its player
}

// Quiets the gun without unloading it: models, loaders and clips stay as they are.
void GunController::Clear() {
    if (soundReload) soundReload->stop();
    if (curSpecialBullet > 0) RemoveSpecialBullet();
    if (brokenThor && brokenThor->isActive) brokenThor->Sound.PauseGunSound();
}

// --- Muzzles and crosshair --------------------------------------------------------------------------------

void GunController::InitDoubleGun() {
    const Handle<GunController> self(this);
    // Both branches create an object, so doubleGun is set for guns with one barrel too.
    doubleGun = isDoubleGun() ? std::make_shared<DoubleMagnum>(self) : std::make_shared<DoubleGunBase>(self);
}

void GunController::SetupFirePos(const Handle<SceneObject>& parent, bool right) {
    // Takes on the parent's place and rotation exactly, so the parent decides where shots start
    // and which way they point.
    PutInto(parent, right ? obFire : obFireL);
}

void GunController::SetupCrossHair() {
    // False for Bee and Blaster, true for other types. Without a config or gunAnim the earlier
    // value stays.
    if (gunConfig && gunAnim) offCrosshair = !Is(GunType::Bee) && !Is(GunType::Blaster);
}

}  // namespace QProject
