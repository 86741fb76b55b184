/*
 * Describes the columns of four offer tables, registers each class under the name that its
 * constructor passes, and answers the pack queries. Three of the records take their fields from
 * the Recommend family and are described anew with fewer columns; a field that isn't listed keeps
 * its initial value. The queries scan the loaded rows and change nothing.
 */
#include "config/offers/ConfigPromos.h"

#include "config/TableClass.h"
#include "core/util/Utils.h"
#include "engine/base/OrderedSet.h"
#include "engine/object/Describe.h"

namespace QProject {

// Without the columns repeat and timePerRepeat, repeat stays 0 and the inherited lifeTime() gives
// lifeTime_ as it stands, since a round above 0 is already past it.
DESCRIBE(PromosRecord_) {
    FIELDS(id, curUserType, name, title1, posX1, posY1, color1, size1, title2, posX2, posY2, color2, size2,
           title3, posX3, posY3, color3, size3, title4, posX4, posY4, color4, size4, nextPromo, userType1,
           userType2, lifeTime_, alertTime, delayTime);
}
DESCRIBE(PromoPackRecord_) {
    FIELDS(index, promoType, posX, posY, sizeX, sizeY, purchaseId, name, balanceUserType, price, fakePrice,
           fPosX, fPosY, fColor, fSize, hasArrow, aPosX, aPosY, aScale, label1, posX1, posY1, color1, size1,
           label2, posX2, posY2, color2, size2);
}
DESCRIBE(PromoPackItemRecord_) {
    FIELDS(index, packID, item, type, icon, amount, totalGold, scale, posX, posY, label1, posX1, posY1,
           color1, size1, depth1, label2, posX2, posY2, color2, size2, depth2, hasExclusive, exImage, exScale,
           exPosX, exPosY, exDepth, labelDes, desPosX, desPosY, desColor, desSize, desArrowPosX,
           desArrowPosY);
    whenEmpty("0", {"depth1", "depth2", "exDepth"});
}
DESCRIBE(ConfigProgressionPacksRecord) {
    FIELDS(id, price, fakePrice, purchaseId, bonus, packType);
}
static const RegisterTable<ConfigPromos> kConfigPromos("ConfigPromos");
static const RegisterTable<ConfigPromoPack> kConfigPromoPack("ConfigPromoPack");
static const RegisterTable<ConfigPromoPackItem> kConfigPromoPackItem("ConfigPromoPackItem");
static const RegisterTable<ConfigProgressionPacks> kConfigProgressionPacks("ConfigProgressionPacks");

int ConfigPromoPack::GetPackIndexByPurchaseID(int purchaseId) const {
    const Shared<Row> pack = FirstWith(&Row::purchaseId, purchaseId);
    return pack ? pack->index : -1;
}

int ConfigPromoPack::GetNumOfPack(int type) const {
    OrderedSet<int> packs;
    // Rows that share an index count as one pack: 4, 4 and 5 give 2.
    for (const Shared<Row>& pack : AllWith(&Row::promoType, type)) packs.add(pack->index);
    return packs.size();
}

ConfigPromoPack::RowList ConfigPromoPack::GetListConfigByType(int type) const {
    const bool isFirstPackShown = !GFramework::Utils::is_JP_KR();
    return AllWhere([&](const Row& pack) {
        // Only promotion 0 is split by country. Elsewhere index 0 passes and index 3 fails (false
        // == true); in Japan and Korea it is the reverse.
        return pack.promoType == type && (type != 0 || (pack.index == 0) == isFirstPackShown);
    });
}

}  // namespace QProject
