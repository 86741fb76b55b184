/*
 * Console commands for testing the growth fund and the cash and gold pack promotions. The handlers
 * check their words and then act on the static state of GrowthFundSystem or
 * BasicPacksPromotionSystem. Times are typed in minutes or seconds and scaled with the Span
 * constants before they are handed on.
 */
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/offers/GrowthFundSystem.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

std::string ResetFund(const ConsoleWords&) {
    GrowthFundSystem::ResetData();
    return "Growth Fund Reset All!";
}
// The mission number is passed on as typed, with no range check here; a word that is no number
// does nothing and gets an empty reply.
std::string ReachFundMission(const ConsoleWords& words) {
    const std::optional<int> mission = Required(words, 1);
    if (!mission) return {};
    GrowthFundSystem::ForceCanClaimReward(*mission);
    return format("Growth Fund Cheat Mission {0}", *mission);
}
std::string ShowFundPopup(const ConsoleWords&) {
    GrowthFundSystem::ForcePopUp();
    return "Growth Fund Reset PopUp! ";
}
std::string ShortenFundOffer(const ConsoleWords& words) {
    const std::optional<int> minutes = words.size() == 2 ? Required(words, 1) : std::nullopt;
    const std::int64_t end = GrowthFundSystem::growthFund_ExpireTime;
    // An end time of 0 or less counts as no running offer, so there is nothing to shorten.
    if (!minutes || end <= 0) return "Cheat growth fund time fail!";
    // Moves the end earlier: 10 takes ten minutes off the remaining time, and a negative number
    // would add to it.
    GrowthFundSystem::growthFund_ExpireTime = end - *minutes * Span::kPerMinute;
    return "Cheat growth fund time success!";
}
std::string ResetPackPromotions(const ConsoleWords&) {
    BasicPacksPromotionSystem::CashPackPromotionData().ResetNewDay();
    BasicPacksPromotionSystem::GoldPackPromotionData().ResetNewDay();
    return "Reset cash gold promotion";
}
std::string SetPackPromotionTime(const ConsoleWords& words) {
    // -1 stands for a missing argument, so typing -1 does nothing either. A word that is no number
    // reads as 0 and sets the remaining time to zero.
    const int time = words.size() < 2 ? -1 : Lenient(words, 1);
    if (time == -1) return {};
    BasicPacksPromotionSystem::SetCheatRemainingTime(time * Span::kPerSecond);
    return format("Cash gold promotion remaining time: {0}s", time);
}

const RegisterCommands kFundCommands = {{"-fundreset", ResetFund},
                                        {"-fundget", ReachFundMission},
                                        {"-fundpopup", ShowFundPopup},
                                        {"-timegrowth", ShortenFundOffer},
                                        {"-resetcashgoldpromo", ResetPackPromotions},
                                        {"-cashgoldpromoremain", SetPackPromotionTime}};

}  // namespace

}  // namespace QProject
