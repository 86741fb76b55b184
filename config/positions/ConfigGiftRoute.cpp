/*
 * Holds the routes of travelling gifts and draws what a gift contains. The chances are weights
 * relative to their sum, which is taken from the rows on each draw, so they need not add up to
 * 100.
 */
#include "config/positions/ConfigGiftRoute.h"

#include "config/TableClass.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigGiftRouteRecord) {
    FIELDS(index, speed, alphaSpeed, timeSpawn, alphaTimeSpawn);
}
DESCRIBE(ConfigGiftRouteRewardRecord) {
    FIELDS(ID, Type, value, percent);
}
static const RegisterTable<ConfigGiftRoute> kConfigGiftRoute("ConfigGiftRoute");
static const RegisterTable<ConfigGiftRouteReward> kConfigGiftRouteReward("ConfigGiftRouteReward");

// The map shares its rows with the table; a change to one shows in both.
auto ConfigGiftRoute::GetDicRecord() const -> OrderedMap<int, Shared<Row>> {
    OrderedMap<int, Shared<Row>> routes;
    for (const Shared<Row>& row : records) routes.set(row->index, row);
    return routes;
}

float ConfigGiftRouteReward::sumPercent() const {
    float sum = 0;
    for (const Shared<Row>& row : records) sum += row->percent;
    return sum;
}

Shared<ConfigGiftRouteRewardRecord> ConfigGiftRouteReward::GetRadomReward() const {
    // With chances 50, 30 and 20, a draw of 60 passes the first row (50) and stops at the second
    // (80). The running sum relies on visiting the rows one by one in order.
    const float drawn = float(gameRandom().below(toInt(sumPercent())));
    float reached = 0;
    return FirstWhere([&](const Row& row) {
        reached += row.percent;
        return drawn < reached;
    });
}

Shared<ConfigGiftRouteRewardRecord> ConfigGiftRouteReward::GetRadomRovivuGiftReward(int percent) const {
    return percent < gameRandom().below(100) ? nullptr : GetRadomReward();
}

}  // namespace QProject
