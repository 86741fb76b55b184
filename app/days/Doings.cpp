/*
 * Describes what a player does between missions as a table of doings, each with its conditions,
 * its rhythm and a function that works the buttons. These functions are put together from small
 * helpers that press buttons by name through a Hand and return whether the doing succeeded. A
 * missing button ends the doing early with false, so a feature that isn't open yet does no harm.
 * Purchases and upgrades also compare the player's data before and after, because a pressed button
 * alone doesn't prove that something changed.
 */
#include "app/days/Doings.h"

#include "app/days/Hand.h"
#include "app/days/Orders.h"
#include "battle/items/BattleItemManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/TextField.h"
#include "meta/liveops/EventLiveOpsContent.h"
#include "meta/mail/MailBoxItemUGUI.h"

namespace QProject {

namespace {

using Use = std::function<bool(Hand&)>;
using Names = std::initializer_list<std::string_view>;

/// Presses these buttons one after the other, the last one as long as it is there.
Use Press(Names buttons) {
    // Copies the list into a vector, because an initializer_list doesn't outlive the call. The
    // names themselves are still views, so pass literals. At least one is needed, as back() is
    // read below.
    return [names = std::vector(buttons)](Hand& hand) {
        // Goes up to the last name but one. For {"Quest", "btnClaimAll"} it presses "Quest" once
        // and leaves "btnClaimAll" to the repeated press; with a single name it does nothing.
        for (std::size_t i = 0; i + 1 < names.size(); ++i) {
            if (!hand.Press(names[i])) return false;
        }
        return hand.PressWhileThere(names.back());
    };
}

/// The first of these that is there, and so on until none is.
Use PressAny(Names buttons) {
    return [names = std::vector(buttons)](Hand& hand) {
        // any_of stops at the first name that could be pressed, so the order of the names is their
        // priority.
        return std::ranges::any_of(names, [&](std::string_view name) { return hand.PressWhileThere(name); });
    };
}

Use Then(const Use& first, const Use& second) {
    // Holds copies of both, so they can be temporaries. The second isn't tried when the first
    // fails, as its buttons would be on a screen that didn't open.
    return [=](Hand& hand) { return first(hand) && second(hand); };
}

bool ReadMails(Hand& hand) {
    bool isAnyPaid = false;
    if (!hand.Press("Bar/Mail")) return false;
    for (const auto& row : world().all<MailBoxItemUGUI>()) {
        hand.Touch(row->object());
        // With |= the claim is tried for every mail, even after one has succeeded; || would skip
        // the press. Mails without a claim are still opened, but they don't count as success.
        isAnyPaid |= hand.Press("Content/Claim");
    }
    return isAnyPaid;
}

bool EnterGiftCode(Hand& hand) {
    for (const char* button : {"Bar/Settings", "Account", "Gift"}) {
        if (!hand.Press(button)) return false;
    }
    for (const auto& field : world().all<TextField>()) {
        // The field is found by its object's name, because it is filled in directly and not
        // pressed like a button.
        if (field->object().name() == "Code") field->setText("QUORVEL");
    }
    // A moment for the screen to take in the new text before "Redeem" is pressed.
    hand.Wait(0.1f);
    return hand.Press("Redeem") && hand.Press("Panel/Ok");
}

bool ChangePicture(Hand& hand) {
    if (!hand.Press("avatar") || !hand.Press("Panel/Edit")) return false;
    if (!hand.Press("Avatar_3")) hand.Press("Avatar_4");  // he has the other one
    // Decides the result. Whether one of the two pictures could be pressed isn't checked.
    return hand.Press("Panel/Save");
}

/// Into the city of the short-time event. The way back is that to the map.
bool EnterSpecialSpace(Hand& hand) {
    if (!hand.Press("EventIcon") || !hand.Press("Introduction/Panel/Go", 4)) return false;
    // The greeting doesn't have to be there, so a failed press is no reason to stop. The same goes
    // for the step back below, which is taken just when another screen than the map shows.
    hand.Press("Greeting/Panel/Go");
    if (hand.WhatShows() != "Screen_WorldMap") hand.PressBack();  // it tells what is new there
    hand.Wait(2);
    return true;
}

bool SpinInSpecialSpace(Hand& hand) {
    // PressAny returns a function, which is called at once with this hand. The free way, by an ad,
    // is tried before the plain spin.
    return EnterSpecialSpace(hand) && hand.Press("TimingGift") && PressAny({"AdSpin", "Panel/Spin"})(hand);
}

/// Of the live events each has its turn, one a day.
bool OpenLiveEvent(Hand& hand) {
    if (!hand.Press("LiveOpsIcon/Face")) return false;
    const List<Handle<EventLiveOpsContent>> cards = world().all<EventLiveOpsContent>();
    // Also keeps the remainder below from dividing by zero.
    if (cards.empty()) return false;
    // The day picks the card: on day 100 with 7 cards, 100 % 7 = 2 takes the third. When the
    // number of cards changes, so does the turn.
    hand.Touch(cards[clock().now().dayOfYear() % cards.size()]->object());
    return true;
}

/// A level also makes a worn piece new.
bool UpgradeArmour(Hand& hand) {
    // Without any armour the level counts as 0, so a first piece with level 1 is a success too.
    // The check for empty comes first because at() would throw.
    const auto level = [] { return User().armor.empty() ? 0 : User().armor.at(User().curArmor).level; };
    const int before = level();
    // && goes from left to right, so the level is read again after the presses. If it hasn't
    // risen, the doing failed even though the buttons were there.
    return hand.Press("11/Shop") && hand.Press("Armour/Upgrade") && level() > before;
}

/// The first one; it comes along from then on.
bool BuyDrone(Hand& hand) {
    // Success means that another drone is equipped than before. Pressing "Use" for the one already
    // in use returns false.
    const int before = User().equippedDrone;
    return hand.Press("11/Shop") && hand.Press("Panel/Drones") && hand.Press("View/Use") &&
           User().equippedDrone != before;
}

/// Those of the store itself ask once more.
Use Buy(Names way) {
    return [way = std::vector(way)](Hand& hand) {
        // Presses each button on the way once, and then the store's confirmation. If a button is
        // missing, nothing is confirmed.
        for (const std::string_view button : way) {
            if (!hand.Press(button)) return false;
        }
        return hand.Press("Store/Panel/Buy");
    };
}

/// For an order that asks for such goods. They are used in the next missions.
Use BuyForOrder(std::initializer_list<DailyQuestType> orders, std::string_view shelf, int enough,
                int (*owned)()) {
    // The named captures turn the list and the view into copies of their own, because the function
    // runs long after both arguments are gone.
    return [=, orders = std::vector(orders), shelf = std::string(shelf)](Hand& hand) {
        const int before = owned();
        // Leaves before touching a button when there are enough goods or no order asks for them.
        // With `enough` at 4, three grenades still lead to a purchase, four don't.
        if (before >= enough || !std::ranges::any_of(orders, Orders::Asks)) return false;
        // The shelf's name leads to both buttons: "BOOST" gives "Button_BOOST" and then
        // "Item_BOOST_0/btnBuy_Secondary", its first article. The purchase counts if more is owned
        // afterwards.
        return hand.Press("Payment") && hand.Press("Button_" + shelf) &&
               hand.Press(format("Item_{0}_0/btnBuy_Secondary", shelf)) && owned() > before;
    };
}

// A plain function, like the next one, because BuyForOrder takes a function pointer to count
// before and after.
int Grenades() {
    return BattleItemManager::GetConsumableQuantity(ConsumableType::FragGrenade);
}

int ToxicBoosts() {
    return BattleItemManager::GetBoostQuantity(BoostType::Toxic);
}

// Longer than two years: as a gap between two times it makes a doing happen practically once, and
// as a limit it sets practically none.
constexpr int kOnce = 1000;  // days

}  // namespace

const std::vector<Doing>& Doings() {
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid. A row reads like this: "raid pass", 32, 3, 7 starts after 32 missions won, is due
    // every 3 days and comes within 7. Keep the order of the values when adding a row, since three
    // of them are plain numbers that the compiler can't tell apart.
    static const std::vector<Doing> all = {
        // name, missions won, every so many days (0: after each mission), comes within so many, how
        {"idle rewards", 3, 1, 1, Press({"AFKReward", "Claim"})},
        {"daily quests", 4, 1, 2, Press({"Quest", "content/btnClaim"})},
        {"the day's big reward", 4, 1, 7, Press({"Quest", "btnClaimAll"})},
        {"the way to a quest", 4, 1, 7, Press({"Quest", "content/btnGo"})},
        {"mails", 4, 2, 2, ReadMails},
        {"gift code", 4, kOnce, kOnce, EnterGiftCode},
        {"lucky spinner", 7, 1, 2, Press({"TimingGift", "FreeSpin"})},
        {"a spin for an ad", 7, 5, 7, Press({"TimingGift", "AdSpin"})},
        {"supply box", 8, 1, 1, Press({"Supplies", "Claim"})},
        {"free cash", 3, 1, 2, Press({"Payment", "Button_CASH", "btnGetFree"})},
        {"card boxes", 13, 1, 3, Press({"Payment", "Button_BOX", "BoxCell/btnBuy_Secondary", "Panel/Open"})},
        {"cards", 13, 1, 3, Press({"Features/Cards", "UpgradeAll"})},
        {"raid", 12, 3, 3, Press({"Features/Raid", "Plays/Start"}), "", DailyQuestType::PlayRaidboss},
        {"raid pass", 32, 3, 7, Press({"Features/Raid", "Panel/Pass", "Claim"})},
        {"tower", 22, 3, 3, Press({"Features/Tower", "Panel/Start"})},
        {"tower pass", 32, 3, 14, Press({"Features/Tower", "Pass/OpenPass", "Claim"})},
        {"farm", 24, 1, 3, Press({"Features/Farm", "Buttons/Free"})},
        {"special space", 30, 3, 28, Then(EnterSpecialSpace, Press({"WorldMapIconItem", "Panel/Start"}))},
        {"salvage of the special space", 30, 3, 28, Then(EnterSpecialSpace, Press({"AFKReward", "Claim"}))},
        {"wheel of the special space", 30, 3, 28, SpinInSpecialSpace},
        {"rewards of the special space", 30, 1, 28, Press({"EventIcon", "Panel/Claim"})},
        {"season pass", 32, 1, 14, Press({"SeasonPassIcon", "Claim"})},
        {"head-shot master", 33, 1, 14, Press({"HeadShotMaster"})},
        {"bullet rush", 32, 1, 14, Press({"BulletRushIcon"})},
        {"survival cup", 34, 1, 14, Press({"SurvivalCupIcon"})},
        {"ultimate streak", 35, 0, 14, Press({"UltimateStreakIcon"})},
        {"live events", 32, 1, 14,
         Then(OpenLiveEvent,
              PressAny({"Ways/Free", "Middle/Spin", "Content/Spin", "View/Open1", "Controls/TenTimes"}))},

        {"profile", 3, 30, 7, ChangePicture},
        {"a skin for a gun", 10, 7, 14, Press({"11/Shop", "List/AK47", "List/AK47_1", "Row/Primary"})},
        {"armour", 10, 3, 7, UpgradeArmour},
        {"a drone", 39, kOnce, 14, BuyDrone},
        {"grenades for an order", 12, 0, kOnce,
         BuyForOrder({DailyQuestType::UseGrenade, DailyQuestType::UseConsumable}, "CONSUMABLE", 4, Grenades)},
        {"boosts for an order", 12, 0, kOnce,
         BuyForOrder({DailyQuestType::UseBoost}, "BOOST", 1, ToxicBoosts)},
        {"gold for money", 5, 7, 7, Buy({"Payment", "Button_GOLD", "Item_GOLD_0/btnBuy_Secondary"})},
        {"a pack on offer", 8, 7, 14,
         Then(Press({"Offers/Offer0"}),
              Then(PressAny({"Buying/Buy", "Pack/Buy"}), Press({"Store/Panel/Buy"})))},

        {"growth fund", 12, kOnce, 14, Buy({"Payment", "Button_GROWTH", "btnBuy_Primary"})},
        {"its gold", 12, 1, 35, Press({"Payment", "Button_GROWTH", "go_Btn_Claim"})},

        {"login bonus", 5, 1, 1, PressAny({"Claim", "Done"}), "Popup_DailyLogin"},
        {"more pay for an ad", 4, 1, 7, Press({"Main/Video"}), "Result"},
        {"a gun on sale", 8, 1, 14, Press({"Panel/Shop"}), "GunSale"},
        {"news of the seasons", 32, 1, 7, Press({"Go"}), "Popup_SeasonPass"},
        {"golden fortune", 28, 1, 14, Press({"Join", "View/Spin"}), "Popup_GoldenFortuneIntro"},
    };
    return all;
}

}  // namespace QProject
