/*
 * Gives the developer cash, gold, tickets, boosts, consumables and supply boosters from the
 * console. Handlers parse the words and pass the amounts to QSystem, its money and tickets, or the
 * managers concerned. Two helpers carry the repeated work: GiveTickets for the plain amounts and
 * ForKinds for commands that take one kind or all of them. How strictly a number is read differs
 * by command: a bad word may count as 0, be refused or throw.
 */
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/boxes/ConfigSupplyBox.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "core/definitions/BoostItems.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Tickets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/supply/SupplyBox.h"
#include "meta/wheels/LuckySpinnerManager.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

// --- Money and tickets ------------------------------------------------------------------------------------

std::string AddCash(const ConsoleWords& words) {
    // The change is booked under TradeFeature::Cheat, which keeps it apart from ordinary income. A
    // word that is no number adds 0.
    QSystem::instance()->money.AddGameMoney(Lenient(words, 1), TradeFeature::Cheat);
    return format("Add {0} cash", Lenient(words, 1));
}
std::string AddGold(const ConsoleWords& words) {
    QSystem::instance()->money.AddPayMoney(Lenient(words, 1), TradeFeature::Cheat);
    return format("Add {0} gold", Lenient(words, 1));
}
std::string AddDiamonds(const ConsoleWords& words) {
    QSystem::AddDiamond(Lenient(words, 1), TradeFeature::Cheat);
    return format("Add {0} diamond", Lenient(words, 1));
}
std::string ResetCash(const ConsoleWords&) {
    // Resets by adding the negative of the balance, so 5000 cash gets -5000. That way the change
    // takes the same path as "-addcash" and is booked as a cheat too.
    QSystem::instance()->money.AddGameMoney(-int(User().GameMoney()), TradeFeature::Cheat);
    return "Reset cash";
}
std::string ResetGold(const ConsoleWords&) {
    QSystem::instance()->money.AddPayMoney(-int(User().payMoney), TradeFeature::Cheat);
    return "Reset gold";
}

/// Without an amount, or with -1, nothing happens.
std::string GiveTickets(const ConsoleWords& words, std::string_view what, void (*give)(QSystem&, int)) {
    // -1 doubles as the sign for a missing amount. A word that is no number reads as 0, so the
    // handler still runs and the reply names 0.
    const int amount = words.size() < 2 ? -1 : Lenient(words, 1);
    if (amount == -1) return {};
    // The handlers are plain function pointers, so the lambdas passed in cannot capture anything;
    // the system and the amount reach them as parameters.
    give(*QSystem::instance(), amount);
    return format("Add {0}: {1}", what, amount);
}
std::string AddCoins(const ConsoleWords& words) {
    return GiveTickets(words, "est coin", [](QSystem& system, int amount) {
        // The coins are written straight into the user data, so the changed flag and the save have
        // to follow here by hand.
        system.userData.EST_coin += amount;
        system.state.isGameResourceChanged = true;
        system.SaveGame();
    });
}
std::string AddTokens(const ConsoleWords& words) {
    return GiveTickets(words, "est token", [](QSystem& system, int amount) {
        system.tickets.AddESTToken(amount, false);
        system.SaveGame();
    });
}
std::string AddHijackTickets(const ConsoleWords& words) {
    return GiveTickets(words, "hijack ticket",
                       [](QSystem& system, int n) { system.tickets.AddHijackTicket(n, false); });
}
std::string AddRaidTickets(const ConsoleWords& words) {
    return GiveTickets(words, "raidboss ticket",
                       [](QSystem& system, int n) { system.tickets.AddRaidBossTicket(n, false); });
}
std::string AddSpinnerTickets(const ConsoleWords& words) {
    return GiveTickets(words, "lucky spinner ticket",
                       [](QSystem& system, int n) { system.tickets.AddLuckySpinnerTicket(n, false); });
}
std::string AddWheelTickets(const ConsoleWords& words) {
    // Stricter than GiveTickets: a word that is no number does nothing, while -1 is an ordinary
    // amount here and is passed on.
    const std::optional<int> amount = words.size() < 2 ? std::nullopt : Required(words, 1);
    if (!amount) return {};
    QSystem::instance()->tickets.AddLuckySpinnerTicket(*amount, false);
    // The same amount goes to the wheel as well, but only when its event can be entered. The reply
    // mentions just the spinner tickets.
    if (ELOWheelOfFortuneController::EnterEvent()) ELOWheelOfFortuneController::AddTicket(*amount);
    return format("Add lucky spinner ticket: {0}", *amount);
}
std::string AddSpinsForAds(const ConsoleWords& words) {
    // Adds to what remains: with 3 left and 2 typed, 5 are stored. The reply is empty.
    LuckySpinnerManager::SetRemainAdsToSpin(LuckySpinnerManager::RemainAdsToSpin() + Lenient(words, 1));
    return {};
}
std::string AddFreeSpins(const ConsoleWords& words) {
    LuckySpinnerManager::SetRemainFreeSpin(LuckySpinnerManager::RemainFreeSpin() + Lenient(words, 1));
    return {};
}

// --- Things that nobody keeps any more --------------------------------------------------------------------

std::string AddGrenades(const ConsoleWords& words) {
    QSystem::UpdateGrenades(TradeFeature::Cheat, Lenient(words, 1));
    return format("Add {0} grenade", Lenient(words, 1));
}
std::string AddAidKits(const ConsoleWords& words) {
    QSystem::UpdateAidKit(TradeFeature::Cheat, Lenient(words, 1));
    return format("Add {0} aidkit", Lenient(words, 1));
}
std::string AddOlderBoost(const ConsoleWords& words) {
    if (words.size() < 3) return "Wrong params!";
    // Strict reading: a kind or an amount that is no number throws before anything is added.
    const int amount = Strict(words, 2);
    const auto kind = BoostItems(Strict(words, 1));
    // A fourth word "p" chooses the ordinary stock instead of the trial one, so "-addboost 1 10"
    // adds trial items and "-addboost 1 10 p" ordinary ones. GunToken goes to the ordinary stock
    // with or without it.
    if ((words.size() > 3 && words[3] == "p") || kind == BoostItems::GunToken) {
        QSystem::AddBoostItems(TradeFeature::Cheat, kind, amount);
    } else {
        QSystem::AddBoostItemTrial(TradeFeature::Cheat, kind, amount);
    }
    return format("{0} has been added {1}", kind, amount);
}
std::string AddRaidBoxes(const ConsoleWords& words) {
    const int amount = Strict(words, 2);
    // The typed number counts from Normal, not from the start of the enum: 0 is Normal itself and
    // 1 the value after it.
    const auto box = RaidBossGachaBox(Strict(words, 1) + int(RaidBossGachaBox::Normal));
    QSystem::AddRaidboxBoxAmount(box, amount);
    return format("{0} has been added {1}", box, amount);
}

// --- Boosts and consumables -------------------------------------------------------------------------------

/// For "all" kinds up to `last`, or the one of "0", "1" and "2". False for another word.
template <class Kind, class Give>
bool ForKinds(const std::string& word, Kind last, Give give) {
    if (word != "all" && word != "0" && word != "1" && word != "2") return false;
    // Counts from 0 through `last`, so the kinds must be numbered without gaps from 0. With "1"
    // the text matches only in the round for 1 and give runs once; with "all" it runs in each
    // round.
    for (int kind = 0; kind <= int(last); ++kind) {
        if (word == "all" || word == std::to_string(kind)) give(Kind(kind));
    }
    return true;
}
std::string AddBoosts(const ConsoleWords& words) {
    const std::optional<int> amount = words.size() == 3 ? Required(words, 2) : std::nullopt;
    // Reads *amount without a test. That holds because ForKinds, which calls it, stands behind
    // `amount &&` in the return below.
    const auto give = [&](BoostType kind) {
        BattleItemManager::UpdateBoostQuantity(kind, *amount, TradeFeature::Unknown);
    };
    return amount && ForKinds(words[1], BoostType::AdsCash, give) ? "Add boost success!" : "Add boost fail!";
}
std::string AddBoostTime(const ConsoleWords& words) {
    if (words.size() != 3) return "Add boost fail!";
    // The time may have a fraction, such as 1.5, unlike the whole amounts of "-boost". It goes on
    // in the unit that BattleItemManager expects, without conversion.
    const std::optional<float> time = Required<float>(words, 2);
    const auto give = [&](BoostType kind) { BattleItemManager::UpdateBoostTime(kind, *time); };
    return time && ForKinds(words[1], BoostType::AdsCash, give) ? "Add boost time success!"
                                                                : "Add boost time fail!";
}
std::string AddConsumables(const ConsoleWords& words) {
    // Anything but exactly two arguments leaves the amount empty, so a short line fails with a
    // reply instead of throwing.
    const std::optional<int> amount = words.size() == 3 ? Required(words, 2) : std::nullopt;
    const auto give = [&](ConsumableType kind) {
        BattleItemManager::UpdateConsumableQuantity(kind, *amount, TradeFeature::Unknown);
    };
    return amount && ForKinds(words[1], ConsumableType::Painkiller, give) ? "Add consumable success!"
                                                                          : "Add consumable fail!";
}

std::string ChangeBooster(const ConsoleWords& words) {
    // Both lambdas read the third word only when called. So "clearall" works without a type, and
    // the other actions do not need one until they use it.
    const auto type = [&] { return BoosterType(Lenient(words, 2)); };
    const auto booster = [&]() -> Booster& { return User().BoosterManager.DicBooster().at(type()); };
    const std::string& action = words[1];
    std::string reply;
    if (action == "clearall") {
        // Empties the remaining items of each booster but leaves levels and remaining ads as they
        // are.
        for (auto& [kind, one] : User().BoosterManager.DicBooster()) one.RemainItems = 0;
        reply = "Clear all booster";
    } else if (action == "clear") {
        booster().RemainItems -= 1;
        reply = format("Clear 1 booster {0}", type());
    } else if (action == "get") {
        // The type must be set before OnWatchAdsDone, which then acts as if an advert had been
        // watched to its end. This branch returns at once and does not reach the save below.
        SupplyBox::NextBuff() = type();
        SupplyBox::Instance()->OnWatchAdsDone();
        return format("Get booster {0}", type());
    } else if (action == "resetads") {
        // The daily limit depends on the booster's present level as well as its type, so set the
        // level first if both are to change.
        booster().RemainAds =
            Tables().configSupplyBox()->GetConfigByBoosterType(type(), booster().Lv)->MaxPerDay;
        reply = format("Reset ads booster {0}", type());
    } else if (action == "lv") {
        // The level is stored as typed, without a check against the configuration; a word that is
        // no number gives level 0.
        booster().Lv = Lenient(words, 3);
        reply = format("Set booster {0} to level {1}", type(), booster().Lv);
    } else {
        // An unknown action leaves here, before the save, with nothing changed.
        return {};
    }
    // One save serves clearall, clear, resetads and lv; a new action that changes a booster should
    // fall through to it too.
    User().BoosterManager.Save();
    return reply;
}

// Constructing this table registers the words during program start, so a new handler needs a row
// here to be found.
const RegisterCommands kMoneyCommands = {{"-addcash", AddCash},
                                         {"-addgold", AddGold},
                                         {"-adddiamond", AddDiamonds},
                                         {"-resetcash", ResetCash},
                                         {"-resetgold", ResetGold},
                                         {"-addcoin", AddCoins},
                                         {"-addtoken", AddTokens},
                                         {"-addhijackticket", AddHijackTickets},
                                         {"-addraidbossticket", AddRaidTickets},
                                         {"-addluckyspinnerticket", AddSpinnerTickets},
                                         {"-addwheeloffortuneticket", AddWheelTickets},
                                         {"-add_spinner_ads", AddSpinsForAds},
                                         {"-add_spinner_free", AddFreeSpins},
                                         {"-addgre", AddGrenades},
                                         {"-addaid", AddAidKits},
                                         {"-addboost", AddOlderBoost},
                                         {"-addbox", AddRaidBoxes},
                                         {"-boost", AddBoosts},
                                         {"-boosttime", AddBoostTime},
                                         {"-consum", AddConsumables},
                                         {"-supplybox", ChangeBooster}};

}  // namespace

}  // namespace QProject
