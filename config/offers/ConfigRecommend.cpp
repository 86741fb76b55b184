/*
 * Describes and registers the tables of promotions, packs and items, and answers queries on them.
 * The queries hand out the table's own shared rows, so a life time or user type set on one is seen
 * by later readers. A promotion's life time depends on the repeat count in the user data; it is
 * worked out when read and then kept until ResetLifeTime. The lists of packs by promotion or
 * product leave out those that QDefine skips, while lookups and counts do not.
 */
#include "config/offers/ConfigRecommend.h"

#include <algorithm>

#include "config/TableClass.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/base/OrderedSet.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(RecommendRecord) {
    FIELDS(id, curUserType, name, title1, posX1, posY1, color1, size1, title2, posX2, posY2, color2, size2,
           title3, posX3, posY3, color3, size3, title4, posX4, posY4, color4, size4, nextPromo, userType1,
           userType2, lifeTime_, alertTime, delayTime, repeat, timePerRepeat);
}
DESCRIBE(RecommendPackRecord) {
    FIELDS(index, promoType, posX, posY, sizeX, sizeY, purchaseId, name, balanceUserType, price, fakePrice,
           fPosX, fPosY, fColor, fSize, hasArrow, aPosX, aPosY, aScale, label1, dim1, posX1, posY1, color1,
           size1, label2, dim2, posX2, posY2, color2, size2, hasOffer, offerStr, buyTimes, bgExt,
           highlightText, highlightItem, highlightItemX, highlightItemY, hasBandroll, bandrollText,
           highlightItem2, highlightItem2X, highlightItem2Y, nameColor, priceX, priceY, priceColor, priceSize,
           timerColor, timerX, timerY, timerSize);
}
DESCRIBE(RecommendPackItemRecord) {
    FIELDS(index, packID, item, type, icon, amount, totalGold, scale, posX, posY, label1, posX1, posY1,
           color1, size1, depth1, label2, posX2, posY2, color2, size2, depth2, hasExclusive, exImage, exScale,
           exPosX, exPosY, exDimW, exDimH, exDepth, labelDes, desScale, desPosX, desPosY, desRotX, desRotY,
           desRotZ, desAlign, desColor, desSize, desArrowPosX, desArrowPosY, hasEventLabel, eventName, isShow,
           fakeAmount, fakeAmountX, fakeAmountY, redLineSize, extraIcon, label1FontStyle, label2FontStyle);
    whenEmpty("0", {"depth1", "depth2", "exDepth"});
}
static const RegisterTable<ConfigRecommend> kConfigRecommend("ConfigRecommend");
static const RegisterTable<ConfigRecommendPack> kConfigRecommendPack("ConfigRecommendPack");
static const RegisterTable<ConfigRecommendPackItem> kConfigRecommendPackItem("ConfigRecommendPackItem");

// --- Promotions -------------------------------------------------------------------------------------------

std::int64_t RecommendRecord::lifeTime() {
    const int round = QSystem::instance()->userData.curPromoRepeat();
    // With repeat 3 only rounds 1 to 3 go on to the list of times. Otherwise, or once the time was
    // worked out, lifeTime_ is given as it stands.
    if (round <= 0 || repeat < round || lifeTime_change) return lifeTime_;
    const List<std::string> times = split(timePerRepeat, ';', EmptyPieces::Drop);
    if (times.empty()) return lifeTime_;
    log::info("-------------change lifeTime");
    // Rounds beyond the list use its last entry: with "3600;1800" round 1 gives 3600, and round 4
    // gives place min(4, 2) - 1 = 1, so 1800. This replaces the value read from the lifeTime_
    // column.
    lifeTime_ = parse<std::int64_t>(times[std::min(round, times.size()) - 1]);
    // From now on the time stays the same even if the repeat count moves on, until ResetLifeTime
    // clears the flag.
    lifeTime_change = true;
    return lifeTime_;
}

void ConfigRecommend::OnDataLoaded() {
    const Handle<QSystem> system = QSystem::instance();
    // The system may be absent at this point; the delays then stay as they were read.
    if (system && system->state.isUseCheat) {
        // Done before the base class handles the loaded rows, so that it already finds the short
        // delays.
        for (const Shared<Row>& promotion : records) promotion->delayTime = 1;
    }
    Promotions::OnDataLoaded();
}

void ConfigRecommend::ResetLifeTime() {
    // Clears only the flag. lifeTime_ keeps the last time worked out, and lifeTime() gives that
    // one if the new round is outside 1 to repeat.
    for (const Shared<Row>& promotion : records) promotion->lifeTime_change = false;
}

// --- Packs ------------------------------------------------------------------------------------------------

namespace {

// Both methods that list packs share this test, so a product in the skip list disappears from
// each.
bool IsSold(const RecommendPackRecord& pack) {
    const auto& skipped = QDefine::s_skipPacksByPurchaseId;
    return std::ranges::find(skipped, pack.purchaseId) == skipped.end();
}

}  // namespace

int ConfigRecommendPack::GetPackIndexByPurchaseID(int purchaseId) const {
    const Shared<Row> pack = GetConfigByPurchaseId(purchaseId);
    return pack ? pack->index : -1;
}

int ConfigRecommendPack::GetNumOfPack(int type) const {
    OrderedSet<int> packs;
    // Skipped packs count too, so the number can be higher than the packs that GetListConfigByType
    // returns. Rows with the same index count once.
    for (const Shared<Row>& pack : AllWith(&Row::promoType, type)) packs.add(pack->index);
    return packs.size();
}

ConfigRecommendPack::RowList ConfigRecommendPack::GetListConfigByType(int type) const {
    return AllWhere([&](const Row& pack) { return pack.promoType == type && IsSold(pack); });
}

ConfigRecommendPack::RowList ConfigRecommendPack::GetListPacks(const List<int>& purchaseIds,
                                                               int packType) const {
    const RowList packs =
        AllWhere([&](const Row& pack) { return IsSold(pack) && purchaseIds.contains(pack.purchaseId); });
    // The list shares its rows with the table, so this const method does change them: the type
    // stays until it is set again. Packs that were not picked keep theirs.
    for (const Shared<Row>& pack : packs) pack->balanceUserType = packType;
    return packs;
}

void ConfigRecommendPack::SetPackType(int packType) {
    // Unlike GetListPacks this also reaches the packs that are skipped.
    for (const Shared<Row>& pack : records) pack->balanceUserType = packType;
}

}  // namespace QProject
