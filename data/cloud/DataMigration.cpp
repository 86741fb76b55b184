/*
 * Brings older player data up to the present version and stamps it with that version. Each step
 * tests for versions below its own number, so data several versions behind gets all the steps it
 * lacks, in order. UnPack runs it on a cloud record too, once store and player are replaced.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigSKU.h"
#include "core/definitions/DataPlayerDefault.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "services/ads/AdsController.h"

namespace QProject {

namespace {

/// Purchases were once counted by numbers of the game's own.
void MoveToProductNames(const OrderedMap<int, int>& byNumber, OrderedMap<std::string, int>& byProduct) {
    const Shared<ConfigSKU_c0143828> products = ConfigManager::instance().configSKU_c0143828();
    for (const auto& [number, count] : byNumber) {
        // A number that the config doesn't know is dropped. A product already listed gets its
        // count replaced, not added to.
        if (products->hasSKU_ById(number)) byProduct.set(products->GetSKU_ById(number), count);
    }
}

}  // namespace

void UserData::CheckBreakChangeData() {
    constexpr int kPresent = DataPlayerDefault::BREAKCHANGE_USERDATA_VERSION;
    // Version 0 alone isn't enough: with enterGameCounter above 0 all the steps run.
    const bool isFresh = breakChangeDataVersion == 0 && enterGameCounter == 0;
    const int version = isFresh ? kPresent : breakChangeDataVersion;

    if (version < 2) {
        MoveToProductNames(boughtSKUIDs_c0143828, boughtSKUIDs);
        MoveToProductNames(boughtLimitedPacks_c0143828, boughtLimitedPacks);
    }
    if (version < 3) DicMissionPos().clear();
    if (version < 4) AdsController::ResetNewDay();
    if (version < 5) {  // daily quests are drawn again
        dailyQuestDataMain.clear();
        EST_dailyQuestData.clear();
    }
    breakChangeDataVersion = kPresent;
    PlayerPrefs::SetInt("breakChangeDataVersion", kPresent);
}

}  // namespace QProject
