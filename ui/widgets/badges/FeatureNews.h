#pragma once

namespace QProject {

/// Whether a feature has something new for the player. Badges ask twice a second.
class FeatureNews {
public:
    static bool Always() { return true; }
    static bool OfQuests();           ///< a reward of the daily quests waits
    static bool OfQuestPass();        ///< one of the daily pass
    static bool OfRaidPass();         ///< one of the raid pass
    static bool OfSeasonPass();       ///< one of the season pass
    static bool OfSkinCollections();  ///< one can be activated
    static bool OfIdleRewards();
    static bool OfCards();       ///< one can be upgraded
    static bool OfFreeBoxes();   ///< a box can be opened for free
    static bool OfGrowthFund();  ///< it pays out
    static bool OfFreeCash();    ///< the shop gives some today
};

}  // namespace QProject
