/*
 * Buys each product of the catalogue, apart from a few kinds tested elsewhere, and compares all
 * that the player has with what the product's table row promises. Held() takes a snapshot, and
 * AfterBuying() adds the promise to such a snapshot, so it must run before the purchase. The same
 * comparison is made for cancelled, failed and interrupted purchases, for players who own
 * everything and before the server's time is known. The last fixture keeps its files over several
 * runs and checks that each payment is granted once, even if the save, the receipt or the run is
 * lost in between.
 */
#include <sqlite3.h>

#include <cmath>
#include <map>

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/shop/ConfigShopBank.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/OneTimeOfferController.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassProduct.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TowerPassController.h"
#include "meta/shop/PaymentController.h"
#include "net/standin/StandIn.h"
#include "tests/bank/BankGame.h"
#include "ui/dialogs/QMessageBox.h"

namespace {

using namespace QProject;

/// What products change, by name.
using Holdings = std::map<std::string, std::int64_t>;

/// Those that are left, and those that wait for the server's time.
int DaysWithoutAds() {
    const std::int64_t left = User().subscriptionAdsOfferEndTime - ServerConfigManager::lServerTime();
    // A day that has begun counts as a whole one: one and a half days left give 2. An end in the
    // past counts as 0 and takes nothing from the days still waiting.
    return PlayerPrefs::GetInt("subscriptionAdsOfferInDay") +
           int(std::ceil(double(std::max<std::int64_t>(left, 0)) / double(Span::kPerDay)));
}

// The keys must be spelled exactly as in Promise() and AfterBuying(). Writing to an unknown key
// adds an entry, and then the two maps are never equal.
Holdings Held() {
    Holdings held{{"purchases", User().purchasedCount},
                  {"gold", User().payMoney},
                  {"cash", User().GameMoney()},
                  {"fund", GrowthFundSystem::purchased_growthfund.Get()}};
    for (int type = 0; type < 3; ++type) {
        held[format("boost {0}", type)] = BattleItemManager::GetBoostQuantity(BoostType(type));
        held[format("consumable {0}", type)] = BattleItemManager::GetConsumableQuantity(ConsumableType(type));
    }
    for (const auto& row : Tables().configPromotionPacksItems()->records) {
        const PackGun gun(row->gunPic);
        // Rows with the same picture share one entry, which says whether the player has the gun
        // or, where the row means a skin, the skin.
        if (IsGunOrSkin(row->itemType)) held["has " + row->gunPic] = gun.skin ? gun.HasSkin() : gun.HasGun();
    }
    // The written names of the events serve as keys and appear again in the table in
    // AfterBuying().
    for (const EventID pass : {EventID::BATTLEPASS_RAIDBOSS, EventID::BATTLEPASS_DAILY})
        held[format("{0}", pass)] = PassSystem::GetUserPassData(pass)->passPremium_Type;
    held["season pass"] = PassSystem::SeasonPassData().passPremium_Type;
    // Four unlocks share one number, each with its own decimal place: 101 means that both passes
    // for two stars are there, and none for three.
    held["tower passes"] = TowerPassController::Unlock2Stars() + 10 * TowerPassController::Unlock3Stars() +
                           100 * TowerPassController::Unlock2StarsPhase2() +
                           1000 * TowerPassController::Unlock3StarsPhase2();
    held["pig"] = User().piggyBank_PigLevel;
    held["days without ads"] = DaysWithoutAds();
    return held;
}

/// Adds what a row promises. A new kind of item gets its line here.
void Promise(Holdings& held, ItemType kind, int amount) {
    using enum ItemType;
    if (kind == GOLD) held["gold"] += amount;
    // Tables hold the basic amount of cash. What the player gets grows with his progress, so the
    // promise is scaled, too.
    if (kind == CASH) held["cash"] += IntExtensions::ScaleByProgress(amount);
    // Reads what the bank holds at this moment, a further reason to work out the promise before
    // the purchase empties it.
    if (kind == PIGGYBANK_ITEM) held["gold"] += User().piggyBank_CurGoldAmount();
    // Each purchase raises the level by one up to 3, where it stays.
    if (kind == PIGGYBANK_ITEM) held["pig"] = std::min<std::int64_t>(held["pig"] + 1, 3);
    if (kind == REMOVE_ADS) held["days without ads"] += amount;
    for (int type = 0; type < 3; ++type) {
        // A combo gives the amount of all three types, a single item only that of its own. This
        // relies on the three item kinds following each other in the enum, in the order of the
        // boost types.
        if (kind == BOOST_COMBO || int(kind) == int(BOOST_TOXIC) + type)
            held[format("boost {0}", type)] += amount;
        if (kind == CONSUM_COMBO || int(kind) == int(CONSUM_GRENADE) + type)
            held[format("consumable {0}", type)] += amount;
    }
}

/// What the player has after buying it, by what its cell or card shows. A new kind of product gets its rule
/// here.
Holdings AfterBuying(const std::string& sku) {
    // Starts from what the player has now, so it can be called again before a second purchase of
    // the same product.
    Holdings held = Held();
    ++held["purchases"];
    const auto promiseAll = [&held](const auto& rows) {
        for (const auto& row : rows) Promise(held, row->itemType, row->amount);
    };
    // Passes are bought without a row in the tables below. Most raise the type of their pass by
    // one step, while the tower passes add to their own decimal place in the number from Held().
    constexpr struct {
        const char* sku;
        const char* what;
        int added;
    } kPasses[] = {{"event.seasonpass", "season pass", 1},
                   {"promo.raidpass", "BATTLEPASS_RAIDBOSS", 1},
                   {"promo.raidpassplus", "BATTLEPASS_RAIDBOSS", 1},
                   {"promo.dailypass", "BATTLEPASS_DAILY", 1},
                   {"promo.dailypassplus", "BATTLEPASS_DAILY", 1},
                   {"promo.tower.pass", "tower passes", 1},
                   {"promo.tower.passplus", "tower passes", 10},
                   {"promo.tower.pass.phase2", "tower passes", 100},
                   {"promo.tower.passplus.phase2", "tower passes", 1000}};
    for (const auto& [name, what, added] : kPasses) {
        if (sku != std::string("com.tessaline.") + name) continue;
        held[what] += added;
        return held;
    }
    if (const auto gold = Tables().configShopBankGoldItem()->GetConfigBySku(sku)) {
        // The extra items of a cell come on top of its main amount.
        Promise(held, ItemType::GOLD, gold->itemValue);
        promiseAll(Tables().configShopBankGoldItemExtra()->GetAllConfigBySku(sku));
    } else if (const auto cash = Tables().configShopBankCashItem()->GetConfigBySku(sku)) {
        Promise(held, ItemType::CASH, cash->itemValue);
        promiseAll(Tables().configShopBankCashItemExtra()->GetAllConfigBySku(sku));
    } else if (const auto pack = Tables().configPromotionPacks()->GetConfigBySku(sku)) {
        const auto rows = PromotionSystem::GetListPackItems(pack);
        promiseAll(rows);
        for (const auto& row : rows) {
            const QSystem& game = *QSystem::instance();
            // Whether the gun or skin is already there has to be asked before buying, because
            // afterwards the answer is always yes.
            const bool isOwned =
                (row->itemType == ItemType::WEAPON && game.guns.isOwnedGun(row->gunPic)) ||
                (row->itemType == ItemType::WEAPON_SKIN && game.skins.isOwnedGunSkin(row->gunPic));
            if (IsGunOrSkin(row->itemType)) held["has " + row->gunPic] = 1;
            // A gun or skin that the player has already is turned into gold and cash. For 50 gold
            // in the row, an owner gets 50 and anybody else 0.
            held["gold"] += isOwned ? row->convertGold : 0;
            held["cash"] += isOwned ? row->convertCash : 0;
        }
    } else if (const auto offer = OneTimeOfferController::FindOffer(sku)) {
        Promise(held, ItemType::CASH, offer->PackValue);
    } else if (Tables().configGrowthFundPackItem()->GetConfigBySku(sku)) {
        // Set and not added, since the fund is either bought or not.
        held["fund"] = 1;
    } else {
        // Makes a new kind of product fail here until somebody writes down what it should give.
        ADD_FAILURE() << "no rule says what it gives";
    }
    return held;
}

/// Those of live events are bought in tests/liveops/, and those of the short-time event in tests/shorttime/.
List<std::string> Products() {
    List<std::string> products;
    for (const Product& product : PaymentController::Catalogue()) {
        if (!PaymentController::IsPriceTemplate(product.id) &&
            !product.id.starts_with("com.tessaline.elo.") && !product.id.ends_with(".est"))
            products.add(product.id);
    }
    return products;
}

// Bought and Killed are both paid. With Killed the game gets no answer and has to find the open
// receipt later.
enum class Ending { Bought, Cancelled, Failed, Killed };

class EveryProduct : public BankGame, public testing::WithParamInterface<Ending> {
protected:
    void SetUp() override {
        // Set before Begin(), because the session takes its services from the profile when it
        // starts.
        if (GetParam() == Ending::Failed) profile.services.purchases = ServiceOutcome::Failed;
        Begin();
        // Comes after Begin(), which has the store say yes.
        AnswerStore(GetParam() != Ending::Cancelled);
        WinUpTo(20);  // cash has grown by half
    }
};

TEST_P(EveryProduct, arrivesAsShownAndOnce) {
    const bool isPaid = GetParam() == Ending::Bought || GetParam() == Ending::Killed;
    for (const std::string& product : Products()) {
        SCOPED_TRACE(product);
        ASSERT_TRUE(services().purchases->product(product));
        // Without a payment nothing at all may change, so the present state is what is wanted.
        const Holdings wanted = isPaid ? AfterBuying(product) : Held();
        int successes = 0;
        if (GetParam() == Ending::Killed) {
            services().purchases->buy(product, nullptr, nullptr);  // the game never hears the answer
        } else {
            PaymentController::Buy(product, [&] { ++successes; });
        }
        session->frames(3);
        // Init() looks for open receipts, as at a start of the game. With Killed the first round
        // brings the goods, and the second shows that they don't come again.
        for (int starts = 0; starts < 2; ++starts) {
            PaymentController::Init();
            session->frames(2);
        }
        EXPECT_EQ(Held(), wanted);
        // The callback is for a purchase the game has followed to its end. In the killed case none
        // was handed over.
        EXPECT_EQ(successes, GetParam() == Ending::Bought ? 1 : 0);
        EXPECT_FALSE(PaymentController::IsWaitingPurchasePopup());
        EXPECT_TRUE(services().purchases->openReceipts().empty());
        // Closes the message about this product, so that it isn't in the way of the next one.
        QMessageBox::Hide();
    }
    // More than twelve must have been counted, so an almost empty list of products can't pass
    // unnoticed. Unpaid runs have to stay below that.
    EXPECT_EQ(User().purchasedCount > 12, isPaid);
}
INSTANTIATE_TEST_SUITE_P(Store, EveryProduct,
                         testing::Values(Ending::Bought, Ending::Cancelled, Ending::Failed, Ending::Killed));

/// What was paid for twice counts twice, also while no server has told the time.
class EveryProductTwice : public BankGame {
protected:
    void SetUp() override {
        beforeEveryRun = [] {
            StandIn::Install();
            StandIn::SetSilent(true);
        };
        Begin();
        WinUpTo(20);
    }
};

TEST_F(EveryProductTwice, beforeTheServersTimeIsKnown) {
    ASSERT_FALSE(ServerConfigManager::HaveServerTime());
    for (const std::string& product : Products()) {
        if (PassProduct::Find(product) || Tables().configGrowthFundPackItem()->GetConfigBySku(product))
            continue;  // had for good
        SCOPED_TRACE(product);
        for (int time = 0; time < 2; ++time) {
            // Worked out anew for each round: in the second one the guns and skins are there
            // already and become gold or cash.
            const Holdings wanted = AfterBuying(product);
            PaymentController::Buy(product);
            session->frames(3);
            EXPECT_EQ(Held(), wanted);
            QMessageBox::Hide();
        }
    }
    const Holdings bought = Held();
    StandIn::SetSilent(false);
    StandIn::MoveClock({});
    Wait(2);
    ASSERT_TRUE(Game().adFree.IsSubscriptionAdsOffer());
    // When the time becomes known, the waiting days without ads turn into an end time. Held() adds
    // up both forms, so the sum must stay the same. The seconds that have passed since are lost in
    // the rounding up.
    EXPECT_EQ(Held(), bought);
}

/// A player who has every gun and skin, and all tiers of his passes.
class EveryProductAtTheEnd : public BankGame {
protected:
    void SetUp() override {
        Begin();
        WinUpTo(60);
        for (const auto& gun : Tables().configItem()->records)
            Game().guns.InventoryUpdate(gun->idItem, User().GunLevel(), true);
        for (const auto& skin : Tables().configItemSkin()->records)
            Game().skins.UnlockGunSkinOnly(skin->picName, skin->index, false);
        PassSystem::RaidPassData().passTier = Tables().configRaidPass()->GetConfigHighestTier()->level;
        PassSystem::DailyPassData().passTier = Tables().configQuestPass()->GetConfigHighestTier()->level;
    }
    /// Some are not on sale any more.
    static bool IsUseless(const std::string& product) {
        const PassProduct* pass = PassProduct::Find(product);
        // With all tiers reached, a plus pass has nothing left to bring, except that of
        // BATTLEPASS_EXTREME. A product that is no pass has no entry here and is never skipped.
        return pass && pass->level == PassPremiumType::Premium_Plus &&
               pass->pass != EventID::BATTLEPASS_EXTREME;
    }
};

TEST_F(EveryProductAtTheEnd, bringsWhatItShows) {
    for (const std::string& product : Products()) {
        if (IsUseless(product)) continue;
        SCOPED_TRACE(product);
        for (const auto& row : Tables().configPromotionPacksItems()->GetItemsBySku(product)) {
            if (!IsGunOrSkin(row->itemType)) continue;
            // This player owns each gun and skin, so a row without gold or cash to convert into
            // would give him nothing for his money.
            EXPECT_GT(row->convertGold + row->convertCash, 0) << row->gunPic;
        }
        const Holdings wanted = AfterBuying(product);
        PaymentController::Buy(product);
        session->frames(3);
        EXPECT_EQ(Held(), wanted);
        QMessageBox::Hide();
    }
}

/// Runs that share one folder on the disk.
class PurchasesAcrossRuns : public BankGame {
protected:
    void SetUp() override {
        profile.headless = false;
        // A folder of the test's own, which outlives the single sessions and so carries save and
        // receipts from run to run.
        profile.saveFolder = createTemporaryFolder();
        Begin();
    }
    void TearDown() override {
        // The session goes first, as it still uses the files in this folder.
        session.reset();
        removePath(profile.saveFolder);
    }
    void Restart() {
        session.reset();
        Begin();
    }
};

TEST_F(PurchasesAcrossRuns, aPaymentIsGrantedOnceWhereverTheRunEnds) {
    const std::int64_t gold = User().payMoney;
    // Goes past PaymentController, so the payment is made but the game doesn't hear of it. The
    // receipt is kept open on the disk.
    services().purchases->buy(kSmallGold, nullptr, nullptr);
    const std::string file = profile.saveFolder + "/store-receipts.json", stillOpen = readText(file);
    Restart();
    EXPECT_EQ(User().payMoney, gold + 200);
    EXPECT_EQ(TakeMessage(), QUtil::GetString(5636));

    // Puts back the open receipt after the goods were granted, as if the run had ended between
    // saving and telling the store. The game has to recognize it and close it without giving the
    // gold again.
    writeFile(file, stillOpen);  // it was saved, but the store hasn't heard
    Restart();
    EXPECT_EQ(User().payMoney, gold + 200);
    EXPECT_EQ(User().purchasedCount, 1);
    EXPECT_TRUE(services().purchases->openReceipts().empty());
}

/// A repair brings back the save from before the purchase.
TEST_F(PurchasesAcrossRuns, whatASaveHasLostIsGrantedAgainOnce) {
    const std::int64_t gold = User().payMoney;
    // Ends the run before the save is copied, so that the copy is complete and no longer in use.
    session.reset();
    const std::string save = profile.saveFolder + "/settings.db";
    const auto older = readBytes(save);
    Begin();
    PaymentController::Buy(kSmallGold);
    session->frames(3);
    EXPECT_TRUE(services().purchases->openReceipts().empty());
    session.reset();

    // The receipt is closed by now and the older save knows nothing of the purchase, so the gold
    // must come from another record on the disk.
    writeFile(save, older);
    // The first start makes up for the lost purchase. The second one shows that this was saved and
    // isn't done again.
    for (int starts = 0; starts < 2; ++starts) {
        Begin();
        EXPECT_EQ(User().payMoney, gold + 200) << starts;
        EXPECT_EQ(User().purchasedCount, 1);
        session.reset();
    }
    Begin();
}

/// Whatever it is, and though a piggy bank holds less in that save.
TEST_F(PurchasesAcrossRuns, allThatASaveHasLostComesBack) {
    constexpr int kFull = 10;
    constexpr float kSecondsToTitle = 8;
    WinUpTo(20);
    // Puts the missions won into the older save. Otherwise cash would be scaled differently after
    // the save is put back.
    Game().SaveGameLocal();
    beforeScene = [] { after(kNoOwner, seconds(kSecondsToTitle), [] { Game().SuperMenuPlay(); }); };
    session.reset();
    const std::string save = profile.saveFolder + "/settings.db";
    const auto older = readBytes(save);
    Begin();
    for (const std::string& product : Products()) {
        // Fills the bank before each purchase. In the older save it holds less, so a grant that
        // went by the bank's present content would give too little gold.
        User().piggyBank_CurStep = kFull;
        PaymentController::Buy(product);
        session->frames(3);
        QMessageBox::Hide();
    }
    const Holdings bought = Held();
    session.reset();

    writeFile(save, older);
    Begin();
    // One start has to bring back everything, with the same amounts as when it was bought.
    EXPECT_EQ(Held(), bought);
}

TEST_F(PurchasesAcrossRuns, anOlderBackupGetsWhatThisDeviceHasGrantedSince) {
    PaymentController::Buy(kSmallGold);
    session->frames(3);
    const std::int64_t gold = User().payMoney;
    const DataPack before = User().Pack();
    PaymentController::Buy(kSmallGold);
    session->frames(3);
    QMessageBox::Hide();
    // The older backup lacks the second purchase and gets its 200 added, while the present one has
    // it and gets nothing more. Going back to the older one again must work just as well. All
    // three are packed before the loop begins.
    for (const DataPack& backup : {before, User().Pack(), before}) {
        ASSERT_TRUE(User().UnPack(backup));
        session->frames(3);
        EXPECT_EQ(User().payMoney, gold + 200);
    }
}

TEST_F(PurchasesAcrossRuns, theReceiptStaysOpenUntilTheGoodsAreStored) {
    const std::int64_t gold = User().payMoney;
    session->frame();
    sqlite3* other = nullptr;
    ASSERT_EQ(sqlite3_open((profile.saveFolder + "/settings.db").c_str(), &other), SQLITE_OK);
    // A second connection takes the write lock of the database. The game can still add the gold in
    // memory, but can't store it.
    ASSERT_EQ(sqlite3_exec(other, "BEGIN IMMEDIATE", nullptr, nullptr, nullptr), SQLITE_OK);
    PaymentController::Buy(kSmallGold);
    session->frames(3);
    EXPECT_EQ(User().payMoney, gold + 200);
    // Closing the receipt now would lose the payment if the run ended here, so it has to wait for
    // the save.
    EXPECT_EQ(services().purchases->openReceipts().size(), 1);

    sqlite3_exec(other, "ROLLBACK", nullptr, nullptr, nullptr);
    sqlite3_close(other);
    // Leaves time for another try at saving, now that the lock is gone. The receipt then closes,
    // and the gold isn't added a second time.
    Wait(6);
    EXPECT_EQ(User().payMoney, gold + 200);
    EXPECT_TRUE(services().purchases->openReceipts().empty());
}

TEST_F(PurchasesAcrossRuns, aFailureEndsThePurchaseAndIsTold) {
    const std::string file = profile.saveFolder + "/store-receipts.json";
    const std::int64_t gold = User().payMoney;
    createFolder(file + ".new");  // so the receipt can't be written
    PaymentController::Buy(kSmallGold);
    session->frames(3);
    EXPECT_FALSE(PaymentController::IsWaitingPurchasePopup());
    EXPECT_EQ(TakeMessage(), QUtil::GetString(103500));
    EXPECT_EQ(User().payMoney, gold);

    removePath(file + ".new");
    // After the failure the same product can be bought without a restart, so the failed purchase
    // has left nothing waiting.
    PaymentController::Buy(kSmallGold);
    session->frames(3);
    EXPECT_EQ(User().payMoney, gold + 200);
}

/// Of the two places where it lies one may be damaged.
TEST_F(PurchasesAcrossRuns, aDamagedReceiptComesBack) {
    const std::string file = profile.saveFolder + "/store-receipts.json";
    services().purchases->buy(kSmallGold, nullptr, nullptr);
    session->frame();
    std::string text = readText(file);
    // Flips one bit in the middle. The file must be recognized as damaged and the receipt taken
    // from its second place.
    text[text.size() / 2] ^= 1;
    writeFile(file, text);
    ASSERT_EQ(services().purchases->openReceipts().size(), 1);
    EXPECT_EQ(services().purchases->openReceipts()[0].product, kSmallGold);

    // Announced before the read that logs it, as the error is part of this test.
    errors.expect("unreadable");
    writeFile(file, "[{\"id\":\"1");  // of an earlier version, without a second place
    removePath(file + ".copy");
    EXPECT_TRUE(services().purchases->openReceipts().empty());
    PaymentController::Buy(kSmallGold);
    session->frames(3);
    // Only the new purchase counts. The damaged receipt was never granted, and it doesn't stand in
    // the way of later ones.
    EXPECT_EQ(User().purchasedCount, 1);
}

}  // namespace
