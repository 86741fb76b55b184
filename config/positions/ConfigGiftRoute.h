#pragma once

#include "config/GConfigDataTable.h"
#include "engine/math/Vector3.h"

namespace QProject {

enum class eTypeGiftReward : std::uint8_t;

/// A route along which gifts travel. The spreads are added or taken away at random.
struct ConfigGiftRouteRecord {
    int index = 0;
    float speed = 0;
    float alphaSpeed = 0;
    float timeSpawn = 0;  ///< between two gifts
    float alphaTimeSpawn = 0;
};

class ConfigGiftRoute : public KeyedTable<ConfigGiftRouteRecord, int> {
public:
    ConfigGiftRoute() : KeyedTable("ConfigGiftRoute", "index") {}
    OrderedMap<int, Shared<Row>> GetDicRecord() const;  ///< by route
};

/// What such a gift can hold.
struct ConfigGiftRouteRewardRecord {
    int ID = 0;
    int Type = 0;
    int value = 0;
    float percent = 0;  ///< its chance among all

    Vector3 position;  ///< whoever places the gift sets it

    eTypeGiftReward typeGiftReward() const { return eTypeGiftReward(Type); }
};

class ConfigGiftRouteReward : public KeyedTable<ConfigGiftRouteRewardRecord, int> {
public:
    ConfigGiftRouteReward() : KeyedTable("ConfigGiftRouteReward", "ID") {}

    float sumPercent() const;
    Shared<Row> GetRadomReward() const;
    /// For a zombie that carries a gift in so many of 100 cases; mostly none.
    Shared<Row> GetRadomRovivuGiftReward(int percent) const;
};

}  // namespace QProject
