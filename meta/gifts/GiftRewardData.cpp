/*
 * Describes the fields of a reward and the names of its kinds to the engine, and writes a reward
 * into the log as one line.
 */
#include "meta/gifts/GiftRewardData.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void GiftRewardData::Debug() const {
    log::error(format(" reward {0} number {1} value {2} str {3}", RewardType, number, value, strValue));
}

DESCRIBE_ENUM(GiftRewardType, GameMoney, PayMoney, SpecialSpaceGameMoney, GunSkin, Card, Box, Sku, None);

DESCRIBE(GiftRewardData) {
    FIELDS(RewardType, SpriteName, number, value, strValue);
}

}  // namespace QProject
