#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// How guns are held. Row 0 only shows the usual values: nobody gets them in place of a row that is missing.

template <class R>
class HandlingTable : public KeyedTable<R, int> {
public:
    Shared<R> GetConfigsById(int id) const { return this->FindByKey(id); }
    Shared<R> GetDefaultConfig() const { return this->FindByKey(0); }

protected:
    using KeyedTable<R, int>::KeyedTable;
};

struct GunReworkNewStatRecord {
    int gunId = 0;
    std::string gunName;
    float rotationAccuracy = 0;
    float positionAccuracy = 0;
    float cameraShakeRate = 0;
    int cameraShakeVibrato = 0;
    float isShakeOverride = 0;  ///< 0 or 1
    float shakeOverrideAmplitude = 0;
    float shakeOverrideFrequency = 0;
    float GunShakeMultiple = 0;
    int isIdle = 0;             ///< 0 or 1
    int isSmoothShootIdle = 0;  ///< 0 or 1
};

class ConfigGunReworkNewStat : public HandlingTable<GunReworkNewStatRecord> {
public:
    ConfigGunReworkNewStat() : HandlingTable("ConfigGunReworkNewStat", "gunId") {}
};

struct GunRotationDelay {
    int gunId = 0;
    std::string gunName;
    float weight = 0;  ///< by how much the gun lags behind the aim
};

class ConfigGunRotationDelay : public HandlingTable<GunRotationDelay> {
public:
    ConfigGunRotationDelay() : HandlingTable("ConfigGunRotationDelay", "gunId") {}
};

struct GunTransformRecord {
    int gunId = 0;
    float positionX = 0, positionY = 0, positionZ = 0;
    float rotationX = 0, rotationY = 0, rotationZ = 0;
};

class ConfigGunTransform : public HandlingTable<GunTransformRecord> {
public:
    ConfigGunTransform() : HandlingTable("ConfigGunTransform", "gunId") {}
};

struct MissionGunLight {
    int battleInfoID = 0;
    float lightIntensity = 0;  ///< of the light on the gun
};

class ConfigMissionGunLight : public HandlingTable<MissionGunLight> {
public:
    ConfigMissionGunLight() : HandlingTable("ConfigMissionGunLight", "battleInfoID") {}
};

}  // namespace QProject
