#pragma once

#include "config/GConfigDataTable.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// One zombie as missions spawn it: its strength, what it wears, and where its model lies.
struct RovivuRecord {
    int rovivuId = 0;
    std::uint16_t rovivuType = 0;  ///< kind, which names the model
    std::string name;
    float totalHP = 0;
    float headHP = 0, bodyHP = 0;
    float lArmHP = 0, rArmHP = 0;
    float lLegHP = 0, rLegHP = 0;
    float damage = 0;  ///< of an attack
    float firstdamage = 0;
    int attackSpeed = 0;
    std::uint16_t level = 0;
    std::string strEquipmentIDs;  ///< 3;7
    std::string strLocalScale;    ///< 1;1.5;2
    std::string bundleName;       ///< empty: the model ships with the game
    std::string assetDatabasePath;
    float armor = 0;
    float speedRegenArmor = 0;
    float rightAimBoss = 0;
    float rovivuSpeed = 0;
    bool applyRootMotion = false;  ///< its clips move it
    bool canBeCutOff = false;      ///< limbs come off
    float AttackRange = 0;

    // Read from the texts above.
    List<std::uint16_t> EquipmentIDs;
    Vector3 scale;  ///< zero when the text doesn't hold three numbers
    std::string modelName;
    std::string resourcesPath;  ///< of shipped models

    void ParseData();
    /// Another zombie of the same kind and strength; it has no level, equipment or abilities yet.
    Shared<RovivuRecord> Clone() const;
};

/// All zombies; the raid-boss mode has a table of its own.
class ConfigRovivu : public KeyedTable<RovivuRecord, int> {
public:
    ConfigRovivu() : KeyedTable("ConfigRovivu", "rovivuId") {}

    Shared<RovivuRecord> GetRovivuRecord(int rovivuId) const { return FindByKey(rovivuId); }
    int GetRovivuType(int rovivuId) const;  ///< -1 for an unknown zombie
    bool GetIsBoss(int rovivuId) const;

    // Of the first zombie of a kind; empty texts when there is none.
    Shared<RovivuRecord> GetConfigByRovivuModel(int rovivuModel) const {
        return FirstWith(&Row::rovivuType, rovivuModel);
    }
    std::string GetBundleName(int rovivuModel) const { return Of(rovivuModel, &Row::bundleName); }
    std::string GetAssetDatabasePath(int rovivuModel) const {
        return Of(rovivuModel, &Row::assetDatabasePath);
    }
    std::string GetResourcePath(int rovivuModel) const { return Of(rovivuModel, &Row::resourcesPath); }

private:
    std::string Of(int rovivuModel, std::string Row::*text) const;
};

struct RovivuSpeedRecord {
    int rovivuId = 0;
    float Speed = 0;
};

class ConfigRovivuSpeed : public GConfigDataTable<RovivuSpeedRecord> {
public:
    ConfigRovivuSpeed() : GConfigDataTable("ConfigRovivuSpeed") {}
    float GetConfigById(int zombieid) const;  ///< 1 when the table doesn't name it
};

}  // namespace QProject
