/*
 * Lists the fields of the one-time offer's settings and of its packs by name.
 */
#include "config/offers/ConfigOneTimeOffer.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigOneTimeOfferRecord) {
    FIELDS(Sku, Price, PackValue);
}
DESCRIBE(ConfigOneTimeOffer, DataAsset) {
    FIELDS(MissionUnlock, SessionTrigger, BattleTrigger, PurchaseMileStone, Pack1, Pack2);
}

}  // namespace QProject
