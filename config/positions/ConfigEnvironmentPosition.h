/*
 * Holds the spots where a scene can have explosive objects or gifts, and the objects that a
 * mission places. Rows keep the plain columns, while accessors build the vector and the enum on
 * each call, so there is nothing derived to keep up to date. Spots are looked up by scene, mission
 * objects by mission.
 */
#pragma once

#include "config/positions/SpotTable.h"

namespace QProject {

// The tables store these by number, so the order must stay.
enum class eEnvironment : std::int32_t { FuelTank, LiquidNitrogen, EventObject };

/// Other numbers of a table are fuel tanks too.
constexpr eEnvironment EnvironmentOf(int number) {
    // The range is checked before the cast: 1 gives LiquidNitrogen, while 7 or -1 gives FuelTank.
    // A further kind needs a higher bound here, or it would be read as a fuel tank.
    return number >= 0 && number <= 2 ? eEnvironment(number) : eEnvironment::FuelTank;
}

/// A spot for an object that the player can blow up.
struct ConfigEnvironmentPositionRecord {
    std::uint16_t ID = 0;
    std::uint16_t IDScene = 0;
    float pX = 0, pY = 0, pZ = 0;
    int iTypeEnviroment = 0;

    Vector3 position() const { return {pX, pY, pZ}; }
    eEnvironment typeEnviroment() const { return EnvironmentOf(iTypeEnviroment); }
};

class ConfigEnvironmentPosition : public SpotTable<ConfigEnvironmentPositionRecord, std::uint16_t> {
public:
    ConfigEnvironmentPosition() : SpotTable("ConfigEnvironmentPosition", Places::Whole) {}
    // Counts the spots of the scene, whatever their kind.
    int GetMaxNumberEnvironmentInScence(std::uint16_t IDScene) const {
        return GetConfigByIDScene(IDScene).size();
    }
};

/// A spot for a gift.
struct ConfigGiftPositionRecord {
    int ID = 0;
    int IDScene = 0;
    float pX = 0, pY = 0, pZ = 0;

    Vector3 position() const { return {pX, pY, pZ}; }
};

class ConfigGiftPosition : public SpotTable<ConfigGiftPositionRecord, int> {
public:
    ConfigGiftPosition() : SpotTable("ConfigGiftPosition", Places::Single) {}
};

/// An object that a mission places.
struct ConfigBattleEnvironmentRecord {
    int iTypeEnviroment = 0;
    int Mission = 0;
    std::string IDPosition;

    eEnvironment TypeEnviroment() const { return EnvironmentOf(iTypeEnviroment); }
};

class ConfigBattleEnvironment : public GConfigDataTable<ConfigBattleEnvironmentRecord> {
public:
    ConfigBattleEnvironment() : GConfigDataTable("ConfigBattleEnvironment") {}
    RowList GetConfigByMission(int mission) const { return AllWith(&Row::Mission, mission); }
};

}  // namespace QProject
