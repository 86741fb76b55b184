/*
 * Gathers the clips and models of one gun, from the files named in its config rows and from fixed
 * paths for grenades, capsules and the like. The constructor does it in one pass: it fetches the
 * rows, fills the clip maps through Add and LoadAnimData, and makes the models last, hidden. Clips
 * and models are looked for among the assets first and in the downloaded bundles second. Missing
 * models can be asked for again with LoadModel, while clips are loaded by the constructor alone.
 * ShowGun and HideGun then switch the models until UnLoad ends everything.
 */
#include "battle/weapons/GunLoader.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/World.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

namespace {

/// What is thrown and done without the gun looks the same with all of them.
constexpr const char* kGrenadeBegin = "_Consumables/Grenade/Anim_Grenade/ThrowGrenade_Begin_0001";
constexpr const char* kGrenadeEnd = "_Consumables/Grenade/Anim_Grenade/ThrowGrenade_End_0001";
// The capsule and the hand that throws it move in separate clips: this one goes to capsuleAnim,
// the next to handAnim of the main player. The painkiller is split the same way. LoadAnimData puts
// "Guns/" in front of these paths.
constexpr const char* kCapsule = "_Consumables/Capsule/Anim_Capsule/Capsule_ThrowCapsule_01";
constexpr const char* kCapsuleHand = "_Consumables/Capsule/Anim_Hand/Hand_ThrowCapsule_01";
constexpr const char* kPainkiller = "_Consumables/Painkiller/Anim_Painkiller/Painkiller_ThrowPainkiller_01";
constexpr const char* kPainkillerHand = "_Consumables/Painkiller/Anim_Hand/Hand_ThrowPainkiller_01";
constexpr const char* kRevive = "_Consumables/Revive/Revive";
constexpr const char* kSummon = "MC_Stand_Hand_Gun_Summon";

// A config row can say "no clip" in two ways, with an empty field or with the word "None", written
// exactly so.
bool IsNone(std::string_view file) {
    return file.empty() || file == "None";
}

// A clip that isn't listed here plays once, so a new GunAnimIdx that has to repeat must be added
// to the loops.
WrapMode WrapOf(GunAnimIdx clip) {
    switch (clip) {
        case GunAnimIdx::HandIdle:
        case GunAnimIdx::HandShootIdle:
        case GunAnimIdx::GunIdle:
        case GunAnimIdx::GunShootIdle:
        case GunAnimIdx::AnimCamShot:
            return WrapMode::Loop;
        case GunAnimIdx::HandThrowGrenadeStart:
        case GunAnimIdx::HandThrowGrenadeIdle:
        case GunAnimIdx::HandThrowGrenadeEnd:
        case GunAnimIdx::AnimCamShotStart:
        case GunAnimIdx::AnimCamShotEnd:
        case GunAnimIdx::PlayerDead:
            return WrapMode::Default;
        default:
            return WrapMode::Once;
    }
}

// The comparison relies on the order of GunAnimIdx: a value placed up to handShootUltimate gets
// the ending event, and one placed after it must be named here. The clips of other players' hands
// pass through this test too.
bool IsOfMainHands(GunAnimIdx clip) {
    return clip <= GunAnimIdx::handShootUltimate || clip == GunAnimIdx::Revive ||
           clip == GunAnimIdx::HandThrowCapsule || clip == GunAnimIdx::HandUsePainkiller ||
           clip == GunAnimIdx::HandSummon;
}

/// When the action of a clip of the hands is over, in seconds from its start: mostly shortly before its end,
/// so that the next one blends in.
float EndOfAction(GunAnimIdx clip, float length, int gun) {
    switch (clip) {
        case GunAnimIdx::HandReload:
            return length - 0.2f;
        case GunAnimIdx::HandThrowGrenadeEnd:
            return length * 0.49f;
        case GunAnimIdx::HandChangeGunUp:
            return length - 0.05f;
        case GunAnimIdx::HandChangeGunDown:
            // The Blaster is lowered for longer before the action counts as over: a clip of 1 s
            // ends at 0.8 s, with another gun at 0.49 s.
            return length * (gun == GUNID::Blaster ? 0.8f : 0.49f);
        case GunAnimIdx::Revive:
            return length - 0.5f;
        default:
            // Taking 0.2 s off a clip no longer than that would leave nothing, so short ones lose
            // only 0.1 s: 1 s gives 0.8 s, and 0.15 s gives 0.05 s.
            return length > 0.2f ? length - 0.2f : length - 0.1f;
    }
}

// The result is a copy because LoadAnimData adds events to it and sets its wrap mode and name.
// Clips such as the revive one are used with many guns, and those changes must stay with this
// loader.
Handle<AnimationClip> LoadAnim(const std::string& path) {
    const Handle<AnimationClip> clip = load<AnimationClip>(path);
    return copyOf(clip ? clip : BundleUtil::GetGunAnimClipFromGunBundle(path));
}

// The assets want name and part as one path, the bundles take them separately. What is found
// serves as the pattern for a copy in the world.
Handle<SceneObject> MakeModel(const std::string& name, std::string_view part) {
    Handle<SceneObject> model = load<SceneObject>(name + std::string(part));
    if (!model) model = BundleUtil::GetGunModelFromGunBundle(name, part);
    return world().copy(model);
}

}  // namespace

GunLoader::GunLoader(int id, bool formainplayer) : gunID(id) {
    ConfigManager& config = ConfigManager::instance();
    configAnim = config.configWeaponAnim()->GetConfigGunByID(id);
    fullModelAnimRecord = config.configGunFullModelAnim()->GetConfigGunByID(id);
    if (!configAnim) {
        log::error(format("Gun {0} has no row of clips", id));
        // The code below reads configAnim without checking it, so a blank row stands in; its empty
        // fields add no clips and no model.
        configAnim = Shared<GunConfigRecord>::make();
    }
    SoundManager::InitSoundGunAtLoad(configAnim);
    FlashEffect = configAnim->FlashEffect;
    // The main player's hands come from configAnim, those of others from fullModelAnimRecord,
    // which may be missing. The clips of gun and camera are loaded for both.
    formainplayer ? LoadHandsOfMainPlayer() : LoadHandsOfOthers();
    LoadGunClips();
    LoadCameraClips();
    LoadModel();
}

bool GunLoader::LoadModel() {
    // Without a model name there is nothing to try, and once Loaded is set further calls change
    // nothing.
    if (Loaded || configAnim->modelName.empty()) return Loaded;
    if (!gunModel) gunModel = MakeModel(configAnim->modelName, "");
    // Only the Magnum is held in both hands. If there is no "_L" model, a second copy of the plain
    // one fills the left hand.
    if (gunID == GUNID::Magnum && gunModel && !gunModelL) {
        gunModelL = MakeModel(configAnim->modelName, "_L");
        if (!gunModelL) gunModelL = MakeModel(configAnim->modelName, "");
    }
    Loaded = bool(gunModel);
    // A fresh copy must not appear in the world before ShowGun is called. HideGun skips models
    // that are missing, so it can run after a failed try as well.
    HideGun();
    return Loaded;
}

// This only makes the models active. HideGun took them off their parent and moved them away, so
// parent and position have to be set separately.
void GunLoader::ShowGun() {
    for (const Handle<SceneObject>& model : {gunModel, gunModelL}) {
        if (model) model->setActive(true);
    }
}

void GunLoader::HideGun() {
    for (const Handle<SceneObject>& model : {gunModel, gunModelL}) {
        if (!model) continue;
        // The parent goes first: without one, the local position below is a position in the world,
        // far from the origin, and doesn't move along with the hands.
        model->setParent(nullptr);
        model->setLocalPosition({1000, 1000, 1000});
        model->setActive(false);
    }
}

void GunLoader::UnLoad() {
    for (const Handle<SceneObject>& model : {gunModel, gunModelL}) {
        if (model) destroy(model);
    }
    for (Clips* clips : {&handAnim, &gunAnim, &grenadeAnim, &capsuleAnim, &painkillerAnim, &camAnim}) {
        for (const Clips::Entry& entry : *clips) assets().unload(entry.value.clip);
        clips->clear();
    }
    // LoadModel returns at its first check while this is true. It brings back no clips; for those
    // a new GunLoader is needed.
    Loaded = false;
}

// --- Clips ------------------------------------------------------------------------------------------------

void GunLoader::LoadHandsOfMainPlayer() {
    const GunConfigRecord& row = *configAnim;
    Add(handAnim, GunAnimIdx::HandIdle, row.handIdle);
    Add(handAnim, GunAnimIdx::HandShootStart, row.handShootStart);
    Add(handAnim, GunAnimIdx::HandShootIdle, row.handShootIdle);
    Add(handAnim, GunAnimIdx::HandShootEnd, row.handShootEnd);
    Add(handAnim, GunAnimIdx::HandReload, row.handReload);
    Add(handAnim, GunAnimIdx::HandThrowGrenadeStart, row.handThrowGrenadeStart);
    Add(handAnim, GunAnimIdx::HandThrowGrenadeIdle, row.handThrowGrenadeIdle);
    Add(handAnim, GunAnimIdx::HandThrowGrenadeEnd, row.handThrowGrenadeEnd);
    Add(handAnim, GunAnimIdx::HandChangeGunUp, row.handChangeGunUp);
    Add(handAnim, GunAnimIdx::HandChangeGunDown, row.handChangeGunDown);
    Add(handAnim, GunAnimIdx::HandShootLeft, row.handShootLeft);
    Add(handAnim, GunAnimIdx::HandShootRight, row.handShootRight);
    Add(handAnim, GunAnimIdx::handShootUltimate, row.handShootUltimate);
    Add(handAnim, GunAnimIdx::Revive, kRevive);
    Add(handAnim, GunAnimIdx::HandSummon, kSummon);
    Add(handAnim, GunAnimIdx::HandThrowCapsule, kCapsuleHand);
    Add(handAnim, GunAnimIdx::HandUsePainkiller, kPainkillerHand);
    // Add keeps an entry even when the clip couldn't be loaded, so this says that the row names a
    // loop, not that the clip is there.
    isShoot3Steps = handAnim.contains(GunAnimIdx::HandShootIdle);
}

void GunLoader::LoadHandsOfOthers() {
    // This is read from the gun's own row and before the return below, so it is right even when
    // there is no record for the whole body.
    isShoot3Steps = !IsNone(configAnim->handShootIdle);
    if (!fullModelAnimRecord) return;
    const GunFullModelAnimationRecord& row = *fullModelAnimRecord;
    Add(handAnim, GunAnimIdx::HandIdle, row.animIdle);
    Add(handAnim, GunAnimIdx::HandShootStart, row.animShootStart);
    Add(handAnim, GunAnimIdx::HandShootIdle, row.animShootIdle);
    Add(handAnim, GunAnimIdx::HandShootEnd, row.animShootEnd);
    Add(handAnim, GunAnimIdx::HandReload, row.animReload);
    Add(handAnim, GunAnimIdx::HandThrowGrenadeStart, row.animThrowGrenadeStart);
    Add(handAnim, GunAnimIdx::HandThrowGrenadeIdle, row.animThrowGrenadeIdle);
    Add(handAnim, GunAnimIdx::HandThrowGrenadeEnd, row.animThrowGrenadeEnd);
    Add(handAnim, GunAnimIdx::HandChangeGunUp, row.animGunUp);
    Add(handAnim, GunAnimIdx::HandChangeGunDown, row.animGunDown);
    Add(handAnim, GunAnimIdx::PlayerDead, row.animPlayerDead);
    for (const GunAnimIdx clip : {GunAnimIdx::HandChangeGunUp, GunAnimIdx::HandThrowGrenadeEnd}) {
        const GunAnimData* data = handAnim.find(clip);
        // Shooting is enabled again at nine tenths of the clip, for example at 1.8 s of 2 s. The
        // entry may exist without a clip, hence both checks.
        if (data && data->clip) data->clip->addEvent(0.9f * data->clip->length(), "EnableShoting");
    }
}

void GunLoader::LoadGunClips() {
    const GunConfigRecord& row = *configAnim;
    Add(gunAnim, GunAnimIdx::GunIdle, row.gunIdle);
    Add(gunAnim, GunAnimIdx::GunShootStart, row.gunShootStart);
    Add(gunAnim, GunAnimIdx::GunShootIdle, row.gunShootIdle);
    Add(gunAnim, GunAnimIdx::GunShootEnd, row.gunShootEnd);
    Add(gunAnim, GunAnimIdx::GunReload, row.gunReload);
    Add(gunAnim, GunAnimIdx::GunChangeGunUp, row.gunChangeGunUp);
    Add(gunAnim, GunAnimIdx::GunChangeGunDown, row.gunChangeGunDown);
    Add(gunAnim, GunAnimIdx::GunShootLeft, row.gunShootLeft);
    Add(gunAnim, GunAnimIdx::GunShootRight, row.gunShootRight);
    Add(gunAnim, GunAnimIdx::GunShootUltimate, row.gunShootUltimate);
    // From here on the paths are fixed, so even a gun with a blank row gets these clips.
    Add(grenadeAnim, GunAnimIdx::ThrowGrenadeStart, kGrenadeBegin);
    Add(grenadeAnim, GunAnimIdx::ThrowGrenadeIdle, kGrenadeEnd);
    Add(grenadeAnim, GunAnimIdx::ThrowGrenadeEnd, kGrenadeEnd);
    Add(capsuleAnim, GunAnimIdx::ThrowCapsule, kCapsule);
    Add(painkillerAnim, GunAnimIdx::UsePainkiller, kPainkiller);
}

void GunLoader::LoadCameraClips() {
    const GunConfigRecord& row = *configAnim;
    Add(camAnim, GunAnimIdx::AnimCamShotStart, row.AnimCamShotStart);
    // This gun has at most the starting clip for the camera.
    if (gunID == GUNID::SmokingHorizon) return;
    // The camera follows the gun's own steps of firing.
    const bool hasOwn = gunID == GUNID::BrokenThor;
    // A gun whose gunShootIdle is "None" gets no camera loop even if its row names one. BrokenThor
    // gets it regardless of its gun clips, though Add still drops a camera file called "None".
    if (hasOwn || !IsNone(row.gunShootIdle)) Add(camAnim, GunAnimIdx::AnimCamShot, row.AnimCamShot);
    if (hasOwn || !IsNone(row.gunShootEnd)) Add(camAnim, GunAnimIdx::AnimCamShotEnd, row.AnimCamShotEnd);
}

void GunLoader::Add(Clips& clips, GunAnimIdx clip, const std::string& file) {
    // A field without a file leaves no entry, while a file that can't be found leaves an entry
    // with an empty clip. Whoever reads the maps has to expect both.
    if (!IsNone(file)) clips.set(clip, LoadAnimData(file, clip));
}

GunAnimData GunLoader::LoadAnimData(const std::string& file, GunAnimIdx clip) const {
    GunAnimData data{std::string(ClipName(clip)), LoadAnim("Guns/" + file), WrapOf(clip)};
    // The entry goes back with its name and wrap mode but no clip; the steps below would need one.
    if (!data.clip) {
        log::warning(format("{0} is null. Guns/{1}", data.name, file));
        return data;
    }
    if (IsOfMainHands(clip)) {
        const std::string ended = "EndHandAnimationEvt";
        // The number of the clip travels with the event, so that one receiver can tell which
        // action is over. The same name and number are also set as the clip's ending.
        data.clip->addEvent(EndOfAction(clip, data.clip->length(), gunID), ended, std::int64_t(clip));
        data.clip->setEnding(ended, std::int64_t(clip));
    }
    data.clip->setWrap(data.wrapMode);
    data.clip->setName(data.name);
    return data;
}

}  // namespace QProject
