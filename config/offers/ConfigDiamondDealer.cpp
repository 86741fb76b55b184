/*
 * Ties the dealer's promotions to their columns and reads the dealer's rules from JSON, with one
 * pack entry for each element of "packinfos".
 */
#include "config/offers/ConfigDiamondDealer.h"

#include "config/TableClass.h"
#include "core/util/QUtil.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigDiamondDealerRecord) {
    // The fields inherited from RecommendRecord have to be listed here as well.
    FIELDS(id, curUserType, name, title1, posX1, posY1, color1, size1, title2, posX2, posY2, color2, size2,
           title3, posX3, posY3, color3, size3, title4, posX4, posY4, color4, size4, nextPromo, userType1,
           userType2, lifeTime_, alertTime, delayTime, repeat, timePerRepeat);
}
static const RegisterTable<ConfigDiamondDealer> kConfigDiamondDealer("ConfigDiamondDealer");

ConfigDiamondDealerRules::ConfigDiamondDealerRules(std::string_view rawConfig) {
    if (rawConfig.empty()) return;
    const Json rules = Json::parse(rawConfig);
    sEventTitle_ = QUtil::ToStringJNode(rules["eventTitle"]);
    for (const Json& entry : rules["packinfos"].elements()) {
        // The ids stay empty until the loop below fills them. Ids and extra values are split
        // separately, so nothing here makes the two lists equally long.
        ConfigDiamondDealerEventPack pack{QUtil::ToStringJNode(entry["typeltv"]),
                                          {},
                                          split(QUtil::ToStringJNode(entry["extraValue"]), ',')};
        for (const std::string& id : split(QUtil::ToStringJNode(entry["packIds"]), ',')) {
            // "101,102" gives the ids 101 and 102.
            pack.packIds.add(parse<int>(id));
        }
        packs_.add(std::move(pack));
    }
}

}  // namespace QProject
