// What is on offer, beside the same things in the rows of the depot.

#include <gtest/gtest.h>

#include <algorithm>
#include <optional>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ConfigShopBankBattleItem.h"
#include "config/weapons/ConfigWeapon.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "engine/session/Session.h"
#include "meta/offers/OneTimeOfferController.h"

namespace {

using namespace QProject;

/// The normal game, or a festival, whose bundle replaces some of its tables.
class EveryOffer : public testing::TestWithParam<const char*> {
protected:
    // Reads the festival's own text file when its bundle has one, else takes the usual table's
    // records. The decision falls table by table, so a festival can replace its packs and still
    // sell the usual boxes.
    template <class Table>
    void Take(Table& table, const Shared<Table>& usual, const std::string& name) const {
        const std::string own = contentFolder() + "/Bundles/" + GetParam() + "/" + name + ".txt";
        if (fileExists(own)) return table.LoadFromString(readText(own));
        table.records = usual->records;
    }

    void SetUp() override {
        Take(cash, Tables().configShopBankCashItem(), "ConfigShopBankCashItem");
        Take(boxes, Tables().configShopBankBoxItem(), "ConfigShopBankBoxItem");
        Take(packs, Tables().configPromotionPacks(), "ConfigPromotionPacks");
        Take(contents, Tables().configPromotionPacksItems(), "ConfigPromotionPacksItems");
    }

    /// The most that the rows of a table give for so much, the largest ones first.
    static double Most(const ConfigShopBankItem::RowList& rows, double money) {
        double got = 0;
        // Spends greedily from the last row to the first, so the rows must stand in rising order
        // of price. With prices 1 and 5 that give 10 and 60, 12 buys 5, 5, 1 and 1: 140. What is
        // left below the smallest price brings nothing.
        for (int i = rows.size() - 1; i >= 0; --i) {
            // A row without a price must be skipped: it would never lessen the money and the loop
            // would not end.
            for (; rows[i]->price > 0 && rows[i]->price <= money; money -= rows[i]->price)
                got += rows[i]->itemValue;
        }
        return got;
    }
    static double GoldFor(double dollars) {
        return Most(Tables().configShopBankGoldItem()->records, dollars);
    }
    static double CashFor(double gold) { return Most(Tables().configShopBankExchangeItem()->records, gold); }

    /// What so many boxes cost in gold. One that isn't sold counts by its cards.
    double GoldForBoxes(int box, int count) const {
        // The gold for one card, taken from the first box with a price. It stays 0 if no box has
        // one.
        double cardPrice = 0;
        const auto cards = [](int id) {
            return double(Tables().configBoxDetail()->GetRecordById(id)->totalCard);
        };
        for (const auto& sold : boxes.records) {
            // The box's own row wins over the price by cards, even when that has been found
            // already. Otherwise, if the first box sold costs 100 for 20 cards, two unsold boxes
            // of 30 cards count 5 * 30 * 2 = 300.
            if (sold->itemValue == box && sold->price > 0) return sold->price * float(count);
            if (sold->price > 0 && cardPrice == 0) cardPrice = sold->price / cards(sold->itemValue);
        }
        return cardPrice * cards(box) * count;
    }

    /// In gold; none for what the depot doesn't sell.
    std::optional<double> Worth(const ConfigPromotionPacksItemsRecord& item) const {
        // A combo gives its amount of each kind, so the unit prices are summed over the rows. With
        // rows of 30 for 3 pieces and 20 for 1, a combo of 2 is worth 20 + 40 = 60 gold.
        const auto ofAll = [&item](const auto& rows) {
            double gold = 0;
            for (const auto& row : rows) gold += double(row->cost) / row->quantity * item.amount;
            return gold;
        };
        switch (item.itemType) {
            case ItemType::PROMO_ITEM:
                return 0;  // a picture
            case ItemType::GOLD:
                return item.amount;
            case ItemType::CASH:
                // Turns cash back into gold at the rate that 1000 gold get. If they bring 500,000
                // cash, 50,000 cash count as 100 gold.
                return item.amount * 1000 / CashFor(1000);
            case ItemType::BOOST_COMBO:
                return ofAll(Tables().ConfigShopBankBoostItem()->records);
            case ItemType::CONSUM_COMBO:
                return ofAll(Tables().ConfigShopBankConsumableItem()->records);
            case ItemType::GACHABOX:
                // For boxes the gunPic text holds the number of the box.
                return GoldForBoxes(parse<int>(item.gunPic), item.amount);
            default:
                return {};
        }
    }

    // Declared first, so that it is built before the tables below and destroyed after them.
    Session session;
    ConfigShopBankItem cash, boxes;
    ConfigPromotionPacks packs;
    ConfigPromotionPacksItems contents;
};

TEST_P(EveryOffer, costsNoMoreThanTheSameInTheDepotsRows) {
    int compared = 0;
    for (const auto& pack : packs.records) {
        std::optional<double> worth = 0;
        const auto items = contents.GetItemsBySku(pack->sku);
        for (const auto& item : items) {
            const auto one = Worth(*item);
            // One item of unknown worth makes the whole pack unknown, and it stays so whatever
            // follows.
            worth = worth && one ? std::optional(*worth + *one) : std::nullopt;
        }
        // A pack without items must be left out here, as its worth of 0 would fail against any
        // price.
        if (!worth || items.empty()) continue;
        // These packs have their price in gold already; that of the others is in dollars and is
        // first turned into the gold it would buy.
        const bool isForGold = pack->sku.starts_with("gold.");
        EXPECT_GE(*worth, isForGold ? pack->priceDisplay : GoldFor(pack->priceDisplay)) << pack->sku;
        ++compared;
    }
    EXPECT_EQ(compared > 0, !*GetParam());  // festivals only offer what is their own
}

// Goes the long way round for the same money: dollars to gold, then gold to cash. The shop's rows
// may fall 3% short of that, so 97,000 passes for 100,000, but the one-time offers get no such
// allowance.
TEST_P(EveryOffer, bringsAsMuchCashAsTheExchange) {
    constexpr double kRounding = 0.97;
    for (const auto& pack : cash.records) {
        if (pack->price <= 0) continue;
        EXPECT_GE(pack->itemValue, kRounding * CashFor(GoldFor(pack->price))) << pack->sku;
    }
    for (const auto& offer : OneTimeOfferController::AllOffers())
        EXPECT_GE(offer.PackValue, CashFor(GoldFor(offer.Price))) << offer.Sku;
}

TEST_P(EveryOffer, sellsGunsForNoMoreGoldThanAtHome) {  // a festival's guns are lost at its end
    ConfigWeapon guns;
    Take(guns, Tables().configItem(), "ConfigWeapon");
    // Guns are matched by idItem, not by their place in the table. Without a gun table in the
    // bundle the usual rows meet themselves and pass.
    for (const auto& gun : guns.records) {
        const int atHome = Tables().configItem()->GetConfigByID(gun->idItem)->priceUnlock;
        EXPECT_LE(gun->priceUnlock, atHome) << gun->picName;
    }
}

INSTANTIATE_TEST_SUITE_P(, EveryOffer,
                         testing::Values("", "EventShortTimeForm2Hunt.qvobj",
                                         "EventShortTimeForm3Lantern.qvobj"));

TEST(GunsForGold, costNoMoreThanTheCashForThem) {
    const Session session;
    const auto cheapest = Tables().configShopBankExchangeItem()->records.first();
    for (const auto& gun : Tables().configItem()->records) {
        const auto growth =
            Tables().ConfigShopBankCashProgression()->GetConfigById(gun->unlockByMission, true);
        // Uses the rate of the first exchange row, raised by the growth at the mission that
        // unlocks the gun. With 1000 cash for 10 gold and a multiplier of 1.5, one gold is 150
        // cash, so a gun for 30,000 cash may cost 200 gold at most.
        const double cashForGold = cheapest->itemValue / cheapest->price * growth->Multiplier;
        EXPECT_LE(gun->priceUnlock, gun->price / cashForGold) << gun->picName;
    }
}

}  // namespace
