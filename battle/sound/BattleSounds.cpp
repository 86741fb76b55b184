/*
 * Plays the sounds of guns, skills, bullets that meet a surface, and the player. The shots,
 * reloads and loads of a gun take their effect from its animation config row, and the gun methods
 * stay quiet while there is no row. Sounds that must not pile up keep their last frame, end time
 * or source in the shared SoundState, and later calls look there first.
 */
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/EffectType.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunLoader.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/CDebug.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/Skill_Type.h"
#include "core/sound/SoundState.h"
#include "core/util/QUtil.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Clock.h"

namespace QProject {

// --- Guns -------------------------------------------------------------------------------------------------

namespace {

/// None while the gun still loads.
Shared<GunConfigRecord> RowOf(const Handle<GunController>& gun) {
    return gun && gun->gunLoader ? gun->gunLoader->configAnim : nullptr;
}

// `sound` picks the column of the row, so one helper serves several events:
// &GunConfigRecord::soundShootEnd, for example, reads that gun's own number, which is then used as
// an EffectID.
void PlayOf(const Handle<GunController>& gun, int GunConfigRecord::*sound, float volume = 1) {
    if (const Shared<GunConfigRecord> row = RowOf(gun)) {
        SoundManager::PlayAudio2D(EffectID((*row).*sound), 0, volume);
    }
}

// Like PlayOf, but the caller gets the source to control it. The result is null without a row, so
// callers have to check it.
Handle<SoundSource> PlayForGun(const Handle<GunController>& gun, int GunConfigRecord::*sound) {
    const Shared<GunConfigRecord> row = RowOf(gun);
    if (!row) return nullptr;
    return SoundManager::PlayAudio2DHaveControl(QUtil::GetPathEffByID(EffectID((*row).*sound)), false);
}

}  // namespace

void SoundManager::GunShootStart(const Handle<GunController>& gun) {
    PlayOf(gun, &GunConfigRecord::soundShootStart);
}

void SoundManager::GunShoot(const Handle<GunController>& gun) {
    constexpr float kVolumeOfOthers = 0.4f;
    // The blaster branch below does not read the row, so without this check it would sound while
    // the gun still loads.
    if (!RowOf(gun)) return;
    // A gun without a player counts as somebody else's. The blaster sounds are therefore for the
    // main player only; a blaster in other hands uses its row at volume 0.4.
    if (!gun->playerController || !gun->playerController->IsMain()) {
        PlayOf(gun, &GunConfigRecord::soundShoot, kVolumeOfOthers);
    } else if (gun->IsBlasterGun()) {
        PlayAudio2D(gun->BlasterXdmgStatus() ? EffectID::Blaster_ShootXDmg : EffectID::Blaster_ShootNormal);
    } else {
        PlayOf(gun, &GunConfigRecord::soundShoot);
    }
}

void SoundManager::GunShootEnd(const Handle<GunController>& gun) {
    PlayOf(gun, &GunConfigRecord::soundShootEnd);
}
void SoundManager::GunBulletEmpty(const Handle<GunController>& gun) {
    // The row does not choose the sound here, it only tells that the gun has loaded.
    if (RowOf(gun)) PlayAudio2D(EffectID::GunBulletEmpty);
}
void SoundManager::GunEmptyReload(const Handle<GunController>& gun) {
    if (RowOf(gun)) PlayAudio2D(EffectID::GunEmptyReload);
}
Handle<SoundSource> SoundManager::GunReload(const Handle<GunController>& gun) {
    return PlayForGun(gun, &GunConfigRecord::soundReload);
}
Handle<SoundSource> SoundManager::GunLoad(const Handle<GunController>& gun) {
    return PlayForGun(gun, &GunConfigRecord::soundLoad);
}

// --- Skills and bullets -----------------------------------------------------------------------------------

void SoundManager::SkillShot(Skill_Type type) {
    if (type == Skill_Type::Ice) PlayAudio2D(EffectID::blizzard_shot);
    if (type == Skill_Type::Fire) PlayAudio2D(EffectID::fire_shot);
    if (type == Skill_Type::Lightning) PlayAudio2D(EffectID::lightning_shot);
}
void SoundManager::SkillHit(Skill_Type type) {
    // Lightning has a shot sound but none here, so it passes in silence.
    if (type == Skill_Type::Ice) PlayAudio2D(EffectID::blizzard_explosion);
    if (type == Skill_Type::Fire) PlayAudio2D(EffectID::fire_explosion);
}

void SoundManager::BulletFreeHit(EffectType surface) {
    constexpr float kFlight = 0.05f;
    // All pellets of a shotgun meet it at once, and would add up to more than the shot.
    OrderedMap<EffectType, int>& lastHits = SoundState::Get().lastBulletHits;
    // The frame is kept for each surface apart: eight pellets in a wall and two in the ground
    // during one frame make one wall sound and one ground sound.
    if (lastHits.get(surface) == clock().frameNumber()) return;
    lastHits.set(surface, clock().frameNumber());
    // The second argument is a delay, so the impact is heard slightly after the shot.
    if (surface == EffectType::Wall) PlayAudio2D(EffectID::s_BulletFreeHitWall, kFlight);
    if (surface == EffectType::Ground) PlayAudio2D(EffectID::s_BulletFreeHitGround, kFlight);
    if (surface == EffectType::Iron) PlayAudio2D(EffectID::s_BulletFreeHitIron, kFlight);
}
void SoundManager::WindowBroken() {
    const std::string path = QUtil::GetPathEffByID(EffectID::WindowBroken);
    CDebug::Log("play sound: " + path);
    PlayAudio2D(path);
}

// --- The player -------------------------------------------------------------------------------------------

void SoundManager::PlayerBehit() {
    PlayAudio2D(SoundState::Get().OneOf(EffectID::s_player_hit01, 6));
}

void SoundManager::UpdateSoundHPPlayer(float /*hpRate*/) {
    // A reference into SoundState, so that the new end time outlives this call.
    Date& ends = SoundState::Get().lowHealthEnds;
    const Date now = clock().nowUtc();
    // PlayAudio2D returns how long the sound lasts, which makes it fine to call this often: if it
    // returns 3, calls in the next 3 seconds do nothing.
    if (now > ends) ends = now.addSeconds(PlayAudio2D(EffectID::s_player_low_health01));
}

void SoundManager::PlayHeadShotSound() {
    constexpr float kVolume = 0.75f;
    constexpr float kDelay = 0.1f;
    Handle<SoundSource>& headShot = SoundState::Get().headShot;
    // A second head shot during the first sound is dropped, not laid over it.
    if (!IsSoundEffectOn() || (headShot && headShot->isPlaying())) return;
    headShot = sounds().play(GetFreeAudioClip(QUtil::GetPathEffByID(EffectID::Headshot)), {kVolume, kDelay});
}

}  // namespace QProject
