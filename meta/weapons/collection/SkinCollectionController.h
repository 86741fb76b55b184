#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"

namespace QProject {

/// Collections of skins. One that is complete could be activated for a bonus on the player's power; that is
/// switched off, so the bonus stays 0. The component, in the first scene, reads the stored list.
class SkinCollectionController : public Component {
public:
    static constexpr std::string_view PREF_KEY = "skin_activated";  ///< holds "3|7|"

    static List<int>& ListSkinActivated();
    static Event<>& ListSkinActivatedChange();  ///< also for the bonus

    static float TotalBonus();  ///< 0 in the short-time event's own space
    static void SetTotalBonus(float bonus);
    static float GetTotalBonus();  ///< of the activated ones
    static float GetTotalBonus(std::string_view stored);

    /// One is complete, with all its guns, and not activated.
    static bool HaveCompletedSkinCollection();
    static void CheckCompletedSkinCollection();

    static constexpr bool IsUnlocked() { return false; }
    static constexpr bool IsActivated(int /*collection*/) { return false; }
    static void ClaimSkinCombo(int /*collection*/) {}

    static void SaveData();
    static void SetListSkinActivated(const std::string& stored);
    static std::string GetListSkinActivated();

    // The player has killed enough for those skins.
    static bool IsUnlockSkinBenelli() { return IsEarnedByKills("XM1014", 10); }
    static bool IsUnlockSkinAK47() { return IsEarnedByKills("AK47", 4); }
    static bool IsEarnedByKills(std::string_view gun, int skin);

    void started() override;
    void frame() override;

    // For developers: logs what that battle pays, and how strong its zombies are.
    int BattleID = 0;
    bool Test = false;

private:
    static void Begin();
};

}  // namespace QProject
