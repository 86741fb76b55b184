// The piggy bank and the other offers.

#include <optional>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "meta/offers/OneTimeOfferController.h"
#include "meta/offers/PromotionSystem.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

std::string SetPiggyStep(const ConsoleWords& words) {
    const std::optional<int> step = Required(words, 1);
    if (!step) return {};
    PromotionSystem::Cheat_PiggyBankStep(*step);
    return format("PIGGYBANK STEP: {0}", User().piggyBank_CurStep);
}

std::string SetPiggyLevel(const ConsoleWords& words) {
    const std::optional<int> level = Required(words, 1);
    if (!level) return {};
    PromotionSystem::Cheat_PiggyBankAddLevel(*level);
    return format("PIGGYBANK LEVEL: {0}", User().piggyBank_PigLevel);
}

std::string ResetPiggy(const ConsoleWords& /*words*/) {
    PromotionSystem::CheatResetAll_PiggyBank();
    return "PIGGYBANK RESET ALL!!!";
}

std::string EndPiggy(const ConsoleWords& words) {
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

const RegisterCommands kOfferCommands = {{"-piggystep", SetPiggyStep},    {"-piggylevel", SetPiggyLevel},
                                         {"-piggyreset", ResetPiggy},     {"-piggyend", EndPiggy},
                                         {"-promoshow", ShowPromosAgain}, {"-flashsale", ShowFlashSale}};

}  // namespace

}  // namespace QProject
