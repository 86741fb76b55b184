#pragma once

#include <cstdint>
#include <string>

#include "config/GConfigDataTable.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// How a gun moves, flashes and sounds in the player's hands. Clips are named by their files under "Guns/";
/// "None" is a clip that the gun does without.
struct GunConfigRecord {
    int id = 0;  ///< of the gun
    std::string modelName;
    std::string handIdle, handShootStart, handShootIdle, handShootEnd, handReload, handThrowGrenadeStart,
        handThrowGrenadeIdle, handThrowGrenadeEnd, handChangeGunUp, handChangeGunDown, handShootLeft,
        handShootRight, handShootUltimate;
    float hpX = 0, hpY = 0, hpZ = 0;  // the hands: position, rotation, scale
    float hrX = 0, hrY = 0, hrZ = 0;
    float hsX = 1, hsY = 1, hsZ = 1;
    std::string gunIdle, gunShootStart, gunShootIdle, gunShootEnd, gunReload, gunChangeGunUp,
        gunChangeGunDown, gunShootLeft, gunShootRight, gunShootUltimate;
    float gpX = 0, gpY = 0, gpZ = 0;  // the gun
    float grX = 0, grY = 0, grZ = 0;
    float gsX = 1, gsY = 1, gsZ = 1;
    // EffectIDs; -1 for none.
    int soundShootStart = -1;
    int soundShoot = -1;
    int soundShootEnd = -1;
    int soundReload = -1;
    int soundLoad = -1;
    std::string FlashEffect;
    float bulletSpeed = 0;  ///< of the trail
    std::uint8_t FlashEffectColor = 0;
    std::string AnimCamShotStart, AnimCamShot, AnimCamShotEnd;

    // Worked out after loading.
    Vector3 hlocalPosition;
    Quaternion hlocalRotation;
    Vector3 hlocalScale = Vector3::one();
    Vector3 glocalPosition;
    Quaternion glocalRotation;
    Vector3 glocalScale = Vector3::one();

    void ParseData();
};

class ConfigWeaponAnim : public KeyedTable<GunConfigRecord, int> {
public:
    ConfigWeaponAnim() : KeyedTable("GunConfig", "id") {}
    Shared<GunConfigRecord> GetConfigGunByID(int id) const { return FindByKey(id); }
};

/// The same for players who are seen from outside: how they hold the gun, bend and move.
struct GunFullModelAnimationRecord {
    int id = 0;  ///< of the gun
    std::string picName;
    float hpX = 0, hpY = 0, hpZ = 0;  // the gun in the hand: position, rotation, scale
    float hrX = 0, hrY = 0, hrZ = 0;
    float hsX = 1, hsY = 1, hsZ = 1;
    float spinePosX = 0, spinePosY = 0, spinePosZ = 0;  // the spine that aims
    float spineRotX = 0, spineRotY = 0, spineRotZ = 0;
    float spineCopyRotX = 0, spineCopyRotY = 0, spineCopyRotZ = 0;
    std::string animIdle, animShootStart, animShootIdle, animShootEnd, animReload, animThrowGrenadeStart,
        animThrowGrenadeIdle, animThrowGrenadeEnd, animGunUp, animGunDown, animPlayerDead;

    // Worked out after loading.
    Vector3 hlocalPosition;
    Quaternion hlocalRotation;
    Vector3 hlocalScale = Vector3::one();
    Vector3 spineLocalPos;
    Quaternion spineLocalRotation, spineCopyLocalRotation;

    void ParseData();
};

class ConfigGunFullModelAnim : public KeyedTable<GunFullModelAnimationRecord, int> {
public:
    ConfigGunFullModelAnim() : KeyedTable("GunConfig", "id") {}
    Shared<GunFullModelAnimationRecord> GetConfigGunByID(int id) const { return FindByKey(id); }
};

}  // namespace QProject
