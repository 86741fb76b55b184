// Where the player comes from, which variants he gets, and the tables behind that.

#include "config/abtest/ABTestManager.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "services/analytics/UAConversionDataMng.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"
#include "ui/rating/RatingController.h"

namespace QProject {

namespace {

// The media source for -segmentltv2 when no -s is given, and for -segmentltvads in every case.
constexpr const char* kUsualSource = "interstitial ads";

/// "3,7": two packs.
std::string ForceSegmentPacks(const ConsoleWords& words) {
    const ConsoleWords packs = split(words[1], ',');
    // Exactly two parts are needed. "3" or "3,7,1" is turned down here, before any setting has
    // changed.
    if (packs.size() != 2) return "Param segmentltv incorect (xx,yy)";
    FastPlay& console = *FastPlay::instance();
    // The type is shared by the three segment commands: 0 goes with the two packs set below, while
    // the other two commands set 1. Whichever ran last decides.
    FastPlay::segmentLtvCheatType() = 0;
    console.segmentLtvCPIPack = Strict(packs, 0);
    console.segmentLtvDolphinPack = Strict(packs, 1);
    return format("Active segment ltv ({0} : {1})", console.segmentLtvCPIPack, console.segmentLtvDolphinPack);
}

/// "-s SOURCE -cpi COST", both of which may be missing.
std::string ForceSegmentSource(const ConsoleWords& words) {
    std::string source = kUsualSource, cost = "1.5";
    // Word 0 is the command itself, so the options start at 1. They may come in either order, and
    // a repeated one overrides the earlier. "-segmentltv2 -cpi 0.8" keeps the usual source and
    // passes the cost on as the text "0.8".
    for (int i = 1; i < words.size(); ++i) {
        if (words[i] == "-s") source = words[i + 1];
        if (words[i] == "-cpi") cost = words[i + 1];
    }
    FastPlay::segmentLtvCheatType() = 1;
    UAConversionDataMng::CheatPropertiesForSegmentLTV(
        {.mediaSource = source, .campaignId = "default", .siteId = "default", .cost = cost});
    return format("Active segment ltv ( source:{0} ; cpi:{1})", source, cost);
}

std::string ForceAdsSegment(const ConsoleWords& words) {
    if (words.size() < 2) return "Setting ltv Ads Offer FAIL! (Not found campaign keyword)";
    // The keyword becomes the third part of a name divided by bars: "foo" gives
    // "campaign-name|demo-xxx-01|foo|abc".
    const std::string campaign = "campaign-name|demo-xxx-01|" + words[1] + "|abc";
    FastPlay::segmentLtvCheatType() = 1;
    // These go straight into the user's data, unlike -segmentltv2, which hands its values to
    // UAConversionDataMng.
    User().appsflyerMediaSource = kUsualSource;
    User().appsflyerCampaignName = campaign;
    User().appsflyerCampaignID = "123456";
    return format("Active segment ltv Ads Offer! ({0}; {1})", kUsualSource, campaign);
}

/// Nothing goes by it any more.
std::string SetUserType(const ConsoleWords& words) {
    if (words[1] == "free") {
        QSystem::ForcePaid2Free();
        return "Change user type to FREE!";
    }
    if (words[1] != "paid") return "Fail! Wrong params!";
    QSystem::ForceFree2Paid();
    return "Change user type to PAID!";
}

std::string SetVariant(const ConsoleWords& words) {
    // The number comes first and the variant second. With fewer words nothing changes, and the
    // reply is empty either way.
    if (words.size() > 2) ABTestManager::ChangABTestVariant(Strict(words, 1), words[2]);
    return {};
}

/// Puts a file in the place of the table of its name, until the stored text is deleted.
std::string ReplaceTable(const ConsoleWords& words) {
    if (words.size() < 2) return "Which file? -variant /path/to/Table.txt";
    // A path with spaces arrives as several words, so everything after the command is put together
    // again with single spaces.
    const std::string path = join(List<std::string>(words.begin() + 1, words.end()), " ");
    // Either kind of slash divides the path, and the name is put in lower case for the key.
    // "/tmp/My Tables/Prices.TXT" is stored under "config variant: prices.txt".
    const std::string file = toLower(splitAny(path, "/\\").last());
    PlayerPrefs::SetString("config variant: " + file, readText(path));
    return {};
}

std::string UseShippedTables(const ConsoleWords&) {
    // Set twice: the flag in memory for the code that is running, and the stored number so that
    // the choice is kept in the settings.
    FastPlay::localConfig() = true;
    PlayerPrefs::SetInt(FastPlay::CheatLocalConfig, 1);
    return {};
}

std::string AskForRating(const ConsoleWords&) {
    RatingController::Instance()->ShowRatingPopup();
    return {};
}

// The handlers are hidden in the unnamed namespace, so a new one can't be reached until it has an
// entry here. Each gets the whole list of words, with its arguments from index 1 on.
const RegisterCommands kSegmentCommands = {{"-segmentltv", ForceSegmentPacks},
                                           {"-segmentltv2", ForceSegmentSource},
                                           {"-segmentltvads", ForceAdsSegment},
                                           {"-usertype", SetUserType},
                                           {"-abtest", SetVariant},
                                           {"-variant", ReplaceTable},
                                           {"-localconfig", UseShippedTables},
                                           {"-rating", AskForRating}};

}  // namespace

}  // namespace QProject
