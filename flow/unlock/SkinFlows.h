#pragma once

#include <string>

#include "data/Stored.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

struct ConfigFreeSkinRecord;

/// Leads the player to each skin that a mission has made free, once.
class ClaimFreeSkinFlow : public IconFlow {
public:
    /// The skins, by key, whose tutorial was queued.
    static constexpr StoredRecord<OrderedMap<std::string, bool>> DicTutorialGetFreeSkin{
        "dic_tutorial_get_free_skin"};

    void UpdateActive() override;
    void RunTutorialGetFreeSkin();
    static void CompleteTutorial(const std::string& picGun);

    void created() override { UpdateActive(); }
    void enabled() override { UpdateActive(); }  ///< the player may be back with a new gun

    Shared<ConfigFreeSkinRecord> nextFreeSkin;  ///< that it waits for; may be none

private:
    static Shared<ConfigFreeSkinRecord> FindSkinForTutorial();

    bool hasChosen = false;
};

/// Introduces the collections in the weapon shop, should they be unlocked. It also has two longer tutorials
/// of skins, which nothing starts.
class SkinCollectionFlow : public IconFlow {
public:
    static constexpr Stored<bool> FirstShowSkinCollection{"first_time_unlock_skincollection", true};
    static constexpr Stored<bool> FirstTimeGetFreeSkin{"first_time_get_free_skin", true};

    void UpdateActive() override;
    void RunTutorialSkinCollection();
    static bool CheckStartTutorialGetFreeSkin();
    void RunTutorialGetFreeSkin();
    Steps SetupTutorialUnlockSkinFirst(const std::string& gunId);  ///< by the gun's picture name

    void created() override { UpdateActive(); }

private:
    static bool CheckStartTutorialSkinCollection();
    static Steps SetupTutorialUnlockMissionFirst();
    Steps LeadToGun(int text, const std::string& location, const std::string& gun);
};

}  // namespace QProject
