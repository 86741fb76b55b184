// The piggy bank and the other offers.

#include <optional>

#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "meta/offers/OneTimeOfferController.h"
#include "meta/offers/PromotionSystem.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

// A missing number ends the command with an empty reply and leaves the piggy bank alone. Otherwise
// the reply reads the step back from User() after the change, so it shows what is stored and not
// what was typed.
std::string SetPiggyStep(const ConsoleWords& words) {
    const std::optional<int> step = Required(words, 1);
    if (!step) return {};
    PromotionSystem::Cheat_PiggyBankStep(*step);
    return format("PIGGYBANK STEP: {0}", User().piggyBank_CurStep);
}

std::string SetPiggyLevel(const ConsoleWords& words) {
    const std::optional<int> level = Required(words, 1);
    if (!level) return {};
    // The number goes to an add function, so it is a change to the level and not the level itself.
    // The reply reads the resulting total from User().
    PromotionSystem::Cheat_PiggyBankAddLevel(*level);
    return format("PIGGYBANK LEVEL: {0}", User().piggyBank_PigLevel);
}

std::string ResetPiggy(const ConsoleWords& /*words*/) {
    PromotionSystem::CheatResetAll_PiggyBank();
    return "PIGGYBANK RESET ALL!!!";
}

std::string EndPiggy(const ConsoleWords& words) {
    // Read as a 64-bit number, unlike the step and level above, and handed on unchanged.
    const std::optional<std::int64_t> left = Required<std::int64_t>(words, 1);
    if (!left) return {};
    PromotionSystem::Cheat_PiggyBankLastChance(*left);
    return "PIGGYBANK LAST TIME ";
}

std::string ShowPromosAgain(const ConsoleWords& /*words*/) {
    PromotionSystem::ClearUnlockedPromo();
    return "Re-Show All Promo";
}

std::string ShowFlashSale(const ConsoleWords& /*words*/) {
    OneTimeOfferController::TriggerPopup();
    return {};
}

/// For how many minutes the pack of card boxes is offered; -1: as long as usual.
std::string SetCardBoxPackTime(const ConsoleWords& words) {
    constexpr std::string_view kMinutes = "cheatComboCardBoxPackLimitedTime";
    const int minutes = Strict(words, 1);
    // Just -1 removes the key. Any other number, 0 and lower negatives included, is stored as it
    // was typed.
    if (minutes == -1) {
        PlayerPrefs::DeleteKey(kMinutes);
        return "Remove cheat combo card box pack time";
    }
    PlayerPrefs::SetInt(kMinutes, minutes);
    return format("Combo card box pack time: {0} minutes", minutes);
}

// The handlers sit in an unnamed namespace, so this table is their one way out to the console. A
// new handler needs its own pair here.
const RegisterCommands kOfferCommands = {{"-ccb_time", SetCardBoxPackTime}, {"-piggystep", SetPiggyStep},
                                         {"-piggylevel", SetPiggyLevel},    {"-piggyreset", ResetPiggy},
                                         {"-piggyend", EndPiggy},           {"-promoshow", ShowPromosAgain},
                                         {"-flashsale", ShowFlashSale}};

}  // namespace

}  // namespace QProject
