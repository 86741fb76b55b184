/*
 * Maps and registers the tables behind the shop: categories, items, extras, cell sizes, cash
 * growth, purchase bonuses and the growth fund. The lookups defined here work on loaded rows and
 * hold no state of their own. Some depend on the order of rows in the table, since they take the
 * last match or fall back to the first row.
 */
#include "config/shop/ConfigShopBank.h"

#include "config/TableClass.h"
#include "core/Query.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

DESCRIBE_ENUM(ShopBankCategoryType, NONE, OFFER, BOX, CASH, GOLD, OTHER, EXCHANGE, GROWTH, BOOST, CONSUMABLE);
DESCRIBE(ConfigShopBankViewRecord) {
    FIELDS(id, itemType, categoryName, isShow, rowNum, maxColumn, spacingBetweenColumn, itemPerColumn,
           itemSpacingInColumn, iconName, rowPaddingTop, rowPaddingBot, requiredBundleName, defaultShow,
           controlChildSize_Width, controlChildSize_Height, useChildScale_Width, useChildScale_Height,
           childForceExpand_Width, childForceExpand_Height, horizontalFit, verticalFit);
}
DESCRIBE(ConfigShopBankItemRecord) {
    FIELDS(id, sku, desc, title, itemValue, itemFormatId, price, priceUnit, fakePrice, backGroundImage,
           itemImage, itemSizeScale, itemImagePosY, bannerDesc, specialDesc, isShow, itemReward,
           itemRewardAmount, levelUnlocked);
}
DESCRIBE(ConfigShopBankItemExtraRecord) {
    FIELDS(id, sku, str_itemType, amount);
}
DESCRIBE(ConfigShopBankFormatItemRecord) {
    FIELDS(id, width, height);
}
DESCRIBE(ConfigShopBankCashProgressionRecord) {
    FIELDS(MaxMissionID, Multiplier);
}
DESCRIBE(CashGoldFirstPurchaseRecord) {
    FIELDS(sku, priceType, additionalResource);
}
DESCRIBE(CashGoldPromotionRecord) {
    FIELDS(sku, additionalResource);
}
DESCRIBE(ConfigGrowthFundRecord) {
    FIELDS(id, mission, rewardAmount, imageReward, imgPosY, desc);
}
DESCRIBE(ConfigShopBankGrowthFundExpireRecord) {
    FIELDS(id, expireMission, expireTimeInMinute);
}
static const RegisterTable<ConfigShopBankView> kView("ConfigShopBankView");
static const RegisterTable<ConfigShopBankItem> kItem("ConfigShopBankItem");
static const RegisterTable<ConfigShopBankItemExtra> kItemExtra("ConfigShopBankItemExtra");
static const RegisterTable<ConfigShopBankFormatItem> kFormatItem("ConfigShopBankFormatItem");
static const RegisterTable<ConfigShopBankCashProgression> kCashProgression("ConfigShopBankCashProgression");
static const RegisterTable<ConfigCashGoldFirstPurchase> kFirstPurchase("ConfigCashGoldFirstPurchase");
static const RegisterTable<ConfigCashGoldPromotion> kPromotion("ConfigCashGoldPromotion");
static const RegisterTable<ConfigGrowthFund> kGrowthFund("ConfigGrowthFund");
static const RegisterTable<ConfigShopBankGrowthFundExpire> kFundExpire("ConfigShopBankGrowthFundExpire");

namespace {

// Returns a test for use in the row searches below. The type is captured by value, since the test
// outlives this call. The text of the row is converted at each test, as the row keeps no enum.
auto IsOfCategory(ShopBankCategoryType type) {
    return [type](const ConfigShopBankViewRecord& row) {
        return Query::ToEnum<ShopBankCategoryType>(row.itemType) == type;
    };
}

}  // namespace

Shared<ConfigShopBankViewRecord> ConfigShopBankView::GetRecordByType(ShopBankCategoryType itemType) const {
    const auto isAsked = IsOfCategory(itemType);
    const Shared<Row> row = LastWhere([&](const Row& row) { return row.isShow && isAsked(row); });
    // A default row instead of null, so callers can read it without a check; its isShow is false,
    // which tells it from a found one.
    return row ? row : Shared<Row>::make();
}

List<std::string> ConfigShopBankView::GetRequiredBundleNames(ShopBankCategoryType itemType) const {
    List<std::string> names;
    // Hidden rows count here, unlike in GetRecordByType, so a category's bundles are named even
    // when it is not shown.
    for (const Shared<Row>& row : AllWhere(IsOfCategory(itemType))) {
        // "a;;b;" adds a and b, as empty pieces are dropped. A bundle named by two rows appears
        // twice in the result.
        names.addRange(split(row->requiredBundleName, ';', EmptyPieces::Drop));
    }
    return names;
}

void ConfigShopBankItemExtraRecord::ParseData() {
    // itemType stays NONE until this has run.
    itemType = Query::ToEnum<ItemType>(str_itemType);
}

Shared<ConfigShopBankCashProgressionRecord> ConfigShopBankCashProgression::GetConfigById(
    int id, bool forceCheck) const {
    // The event ignores the mission and uses the first row; forceCheck skips this and looks up the
    // mission anyway.
    if (!forceCheck && EventShortTimeController::IsInSpecialSpace()) return records.first();
    // Rows must be sorted by rising mission. With rows at 1, 10 and 20, mission 15 takes the row
    // of 10, and mission 20 already takes the row of 20. A mission below the first row, such as 0,
    // matches nothing and gets the first row.
    const Shared<Row> row = LastWhere([&](const Row& row) { return row.MaxMissionID <= id; });
    return row ? row : records.first();
}

int ConfigGrowthFund::GetTotalReward() const {
    // Summed anew on each call, whether or not a milestone has been reached; an empty table gives
    // 0.
    int total = 0;
    for (const Shared<Row>& milestone : records) total += milestone->rewardAmount;
    return total;
}

}  // namespace QProject
