/*
 * Checks the rules by which a player's money, tickets, tokens, armour, boxes and guns change. The
 * tests call the parts of the system and then compare the fields of User(), the events that were
 * raised and the effects that wait in TextChangeEff. The fixture writes the names of the money,
 * token and box events into one string, so a test can tell which of them came and in what order.
 * Tests add listeners of their own where the argument or the moment of an event matters.
 */
#include <limits>

#include "config/progression/ConfigPlayerArmor.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/ChangeEvents.h"
#include "core/system/SystemState.h"
#include "data/economy/Items.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "data/economy/Tickets.h"
#include "tests/data/PlayerTest.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace {

using namespace QProject;

constexpr std::int64_t kMost = std::numeric_limits<std::int64_t>::max();

class Economy : public PlayerTest {
protected:
    // Both sums are written directly and before the listeners are added, so a test begins with 100
    // of each and an empty record.
    Economy() {
        User().gameMoney = User().payMoney = 100;
        ChangeEvents& changes = system->changes;
        // The listeners keep only the pointer to the name, so it has to be a literal or another
        // text that outlives them.
        const auto hear = [this](Event<>& event, const char* name) {
            event.add([this, name] { heard += name; });
        };
        hear(changes.GamemoneyChange, "cash ");
        hear(changes.GamemoneyChangeInvi, "quiet cash ");
        hear(changes.PaymoneyChange, "gold ");
        hear(changes.PaymoneyChangeInvi, "quiet gold ");
        hear(changes.LazyEventTokensChange, "tokens ");
        hear(changes.BattlePassBoxChange, "boxes ");
    }

    // Names in the order of the events, each ending in a space; it grows until a test clears it.
    std::string heard;
};

TEST_F(Economy, aPriceIsPaidWhollyOrNotAtAll) {
    const struct {
        int price;
        bool isPaid;
    } cases[] = {{30, true}, {71, false}, {70, true}, {1, false}};
    // What should remain: 30 leaves 70, 71 is refused, 70 leaves exactly 0, and then even 1 is
    // refused.
    std::int64_t left = 100;
    for (const auto& one : cases) {
        // Answers are appended, so a callback that came twice or not at all would fail the check.
        std::string answers;
        heard.clear();
        system->state.isGameResourceChanged = false;
        TradeOptions options;
        options.callback = [&](bool isSpent) { answers += isSpent ? "paid" : "refused"; };
        system->money.AddGameMoney(-one.price, TradeFeature::Shop, options);
        system->money.AddPayMoney(-one.price, TradeFeature::Shop);
        if (one.isPaid) left -= one.price;
        EXPECT_EQ(answers, one.isPaid ? "paid" : "refused");
        EXPECT_EQ(heard, one.isPaid ? "cash gold " : "");
        EXPECT_EQ(User().gameMoney, left);
        EXPECT_EQ(User().payMoney, left);
        EXPECT_EQ(User().totalCashSpend, 100 - left);
        EXPECT_EQ(User().totalGoldSpend, 100 - left);
        EXPECT_EQ(system->features.isSpentMoneySuccess, one.isPaid);
        EXPECT_EQ(system->features.isSpentGoldSuccess, one.isPaid);
        EXPECT_EQ(system->state.isGameResourceChanged, one.isPaid);
    }
    // The last price paid, not the sum of 100; the refused 1 after it changes nothing here.
    EXPECT_EQ(TextChangeEff::Pending().gamemoney, -70);
}

TEST_F(Economy, whoeverHearsOfASpendSavesAllOfIt) {
    std::int64_t spent = 0;
    // Reads the total while the event is being raised. AddPayMoney has to count the 40 before it
    // reports the change, or a listener that saves would store the old total.
    system->changes.PaymoneyChange.add([&] { spent = User().totalGoldSpend; });
    system->money.AddPayMoney(-40, TradeFeature::Shop);
    EXPECT_EQ(spent, 40);
}

TEST_F(Economy, noFortuneTurnsOverAndNobodyGetsIntoDebt) {
    User().gameMoney = User().payMoney = kMost - 7;
    // The sum is 7 below the limit, so adding 100 must stop at the limit instead of overflowing
    // into a negative number.
    system->money.AddGameMoney(100, TradeFeature::EndBattle);
    system->money.AddPayMoneyInvi(100, TradeFeature::EndBattle);
    EXPECT_EQ(User().gameMoney, kMost);
    EXPECT_EQ(User().payMoney, kMost);

    User().gameMoney = User().payMoney = 50;
    // The quiet methods take what there is, so 80 from 50 leaves 0, whereas AddGameMoney and
    // AddPayMoney refuse a price that is too high.
    system->money.AddGameMoneyInvi(-80, TradeFeature::EndBattle);
    system->money.AddPayMoneyInvi(-80, TradeFeature::EndBattle);
    EXPECT_EQ(User().gameMoney, 0);
    EXPECT_EQ(User().payMoney, 0);
    // One event for each of the four calls, even where the sum was cut to the limit or to 0.
    EXPECT_EQ(heard, "cash quiet gold quiet cash quiet gold ");
}

TEST_F(Economy, mutedChangesCountOnlyWhereTheyAreSeen) {
    TradeOptions muted;
    muted.isMuteLog = true;
    system->money.AddGameMoney(5, TradeFeature::EndBattle, muted);
    EXPECT_EQ(User().totalCashEarn, 5);
    // A muted quiet change reaches the purse but not the total, while the muted call above was
    // counted. Of three times 5, the total has 10 and the purse all 15.
    system->money.AddGameMoneyInvi(5, TradeFeature::EndBattle, muted);
    EXPECT_EQ(User().totalCashEarn, 5);
    system->money.AddGameMoneyInvi(5, TradeFeature::EndBattle);
    EXPECT_EQ(User().totalCashEarn, 10);
    EXPECT_EQ(User().gameMoney, 115);
}

TEST_F(Economy, theEventHasItsOwnCash) {
    EnterSpecialSpace();
    // Goes to EST_gameMoney here, while AddBaseGameMoney still reaches the ordinary cash, 100 + 1.
    // Taking 2 of the event's cash has no effect, so 30 + 2 stays 32. Gold is shared with the
    // ordinary game.
    system->money.AddGameMoney(30, TradeFeature::EndBattle);
    system->money.AddPayMoney(-10, TradeFeature::Shop);
    system->money.AddBaseGameMoney(1);
    system->money.AddSpecialSpaceGameMoney(2);
    system->money.AddSpecialSpaceGameMoney(-2);
    EXPECT_EQ(User().gameMoney, 101);
    EXPECT_EQ(User().EST_gameMoney, 32);
    EXPECT_EQ(User().payMoney, 90);
}

TEST_F(Economy, ticketsAndTokens) {
    float shown = 0;
    system->changes.HijackTicketChange.add([&](float seconds) { shown = seconds; });
    // This count has no floor at 0 and becomes -1.
    system->tickets.AddHijackTicket(-1, false, 0.5f);
    EXPECT_EQ(User().hijackTicket, -1);
    EXPECT_EQ(TextChangeEff::Pending().hijackTicket, -1);
    EXPECT_EQ(shown, 0.5f);
    system->tickets.AddWheelTicket(5, true);
    EXPECT_EQ(User().EST_WheelTicket, 5);
    EXPECT_EQ(TextChangeEff::Pending().estWheelTicket, 0);
    system->tickets.AddESTToken(30, true);
    // Spending lowers only the current tokens; the total keeps what was earned, 30.
    system->tickets.AddESTToken(-20, true);
    EXPECT_EQ(User().EST_currentToken, 10);
    EXPECT_EQ(User().EST_totalToken, 30);

    system->tickets.AddLazyEventTokens(3);
    EXPECT_EQ(heard, "tokens ");
    // Taking 5 from 3 is refused as a whole: the count stays and no second event comes.
    system->tickets.AddLazyEventTokens(-5);
    EXPECT_EQ(User().lazyEventTokens, 3);
    EXPECT_EQ(heard, "tokens ");
    system->tickets.AddLazyEventTokens(-2);
    system->tickets.AddRedempTokens(-3);
    EXPECT_EQ(User().lazyEventTokens, 1);
    EXPECT_EQ(User().redempTokens, 0);
}

TEST_F(Economy, theLevelBringsTheFirstArmour) {
    ConfigPlayerArmorRecord vest, plate;
    vest.ID = 4;
    plate.ID = 5;
    Fill(ConfigManager::instance().configPlayerArmor(), {vest, plate});
    // Level 5 brings no armour before the game has reached the map. After that, levels 5 and 6
    // together bring just one, the first of the table, and it is put on at once.
    system->properties.SetLevel(5);
    EXPECT_TRUE(User().armor.empty()) << "while the game starts";
    system->SetGameCurState(GameState::GAME_STATE_MAP);
    system->properties.SetLevelQuestMission(4);
    EXPECT_TRUE(User().armor.empty());
    system->properties.SetLevelQuestMission(5);
    system->properties.SetLevelQuestMission(6);
    EXPECT_EQ(User().level, 6);
    EXPECT_EQ(User().armor.keys(), (List<int>{4}));
    EXPECT_EQ(User().curArmor, 4);
}

// --- Items ------------------------------------------------------------------------------------------------

TEST_F(Economy, remembersTheLastHundredGiftCodes) {
    // These are 101 codes, so the oldest falls out. The others are stored from the oldest to the
    // newest, and upper and lower case differ.
    for (int i = 0; i <= 100; ++i) system->items.AddUsedGiftCode("code" + std::to_string(i));
    EXPECT_FALSE(system->items.CheckUsedGiftCode("code0"));
    EXPECT_TRUE(system->items.CheckUsedGiftCode("code1"));
    EXPECT_FALSE(system->items.CheckUsedGiftCode("CODE1"));
    EXPECT_TRUE(PlayerPrefs::GetString("usedGiftCode").starts_with("code1|code2|"));
}

TEST_F(Economy, boxesAreCountedById) {
    // A flat list of pairs, each an id and its amount: nine of box 7 and one of box 9. The first 9
    // is an amount, so a search for box 9 must look at the ids only.
    User().eventBoxes = {7, 9, 9, 1};
    system->items.AddRedempBox(9, 3);
    // An unknown id is appended as a new pair. Only one of these two calls raises the event.
    system->items.UpdateRedempBox(11, 5, false);
    EXPECT_EQ(User().eventBoxes, (List<int>{7, 9, 9, 4, 11, 5}));
    EXPECT_EQ(system->items.GetRedempBoxAmount(9), 4);
    EXPECT_EQ(system->items.GetRedempBoxAmount(1), 0);
    EXPECT_EQ(heard, "boxes ");
    EXPECT_EQ(TextChangeEff::Pending().boxId, 5011);
}

TEST_F(Economy, partsOfSkinsAreNeverLost) {
    User().gunSkinData.clear();
    // The skin data is empty, so this call has to make the entry of the AK47 first. After 2 + 3
    // parts skin 3 is enabled, while the waiting effect shows only the last 3.
    system->items.AddSkinPart(12, 3, 2);
    system->items.AddSkinPart(12, 3, 3, false);
    EXPECT_TRUE(User().gunSkinData.at("AK47").IsEnable(3));
    EXPECT_EQ(TextChangeEff::Pending().skinpartamount, 3);
    EXPECT_TRUE(system->state.isGameResourceChanged);
}

TEST_F(Economy, slotsAlwaysHoldGunsThatThePlayerOwns) {
    ItemConfig first = Gun(2, "M1911", true), second = Gun(4, "P90", true);
    second.isDefault = 2;
    Fill(ConfigManager::instance().configItem(), {first, second, Gun(5, "MP5", false)});
    User().inventory = {{2, 1}, {4, 1}};
    const struct {
        OrderedMap<int, int> before, after;
    } cases[] = {
        {{}, {{0, 2}, {1, 4}}}, {{{0, 5}, {1, 5}}, {{0, 2}, {1, 4}}}, {{{0, 4}, {1, 2}}, {{0, 4}, {1, 2}}}};
    // Empty slots are filled and the unowned gun 5 is replaced in both, but a valid pair keeps its
    // order.
    for (const auto& one : cases) {
        User().equipedItems = one.before;
        system->items.FixedWrongEquipWeapon();
        EXPECT_EQ(User().equipedItems, one.after);
    }
    User().armor = {{3, {1, 10}}, {4, {1, 10}}};
    for (const auto& [chosen, worn] : {std::pair(4, 4), std::pair(9, 3)}) {
        User().curArmor = chosen;
        system->items.FixedWrongEquipWeapon();
        EXPECT_EQ(User().curArmor, worn) << "only an armour that isn't there is replaced";
    }
    // GetCurEquipedGun also changes the map it reads: the slot -1 goes and the missing slot 1 is
    // filled. Slot 0 is left alone, even with the unowned gun 5 below.
    User().equipedItems = {{-1, 9}, {0, 2}};
    system->items.GetCurEquipedGun(0);
    EXPECT_EQ(User().equipedItems, (OrderedMap<int, int>{{0, 2}, {1, 2}}));
    User().equipedItems = {{-1, 9}, {0, 5}};
    system->items.GetCurEquipedGun(0);
    EXPECT_EQ(User().equipedItems, (OrderedMap<int, int>{{0, 5}, {1, 4}}));
    User().equipedItems = {{0, 5}};
    EXPECT_EQ(system->items.GetLogDetail_Weapons(), "empty:0,empty:0") << "not owned, and nothing";
}

}  // namespace
