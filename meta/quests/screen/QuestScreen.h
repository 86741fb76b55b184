#pragma once

#include <functional>
#include <string>

#include "config/progression/ConfigLevelUp.h"
#include "config/quests/ConfigQuestMission.h"
#include "engine/tween/TweenComponent.h"
#include "ui/navigation/View.h"

namespace QProject {

/// What both quest screens do: they follow the player's rank, show in turn what the next one unlocks, and
/// play the groups of tweens of their template.
class QuestScreen : public View {
public:
    static int NumberOfQuestComplete();  ///< main quests whose reward waits

    void ShowUnlockArmor();  ///< moves on to the next of the unlocks
    void DestroyIcon1(const Handle<SceneObject>& skull, bool isLevelUp);  ///< it has arrived
    void MoveAllOut();
    void ShowRecommend();

    Handle<SceneObject> btnBackGO;  ///< set in the template; none where the top bar leads back

protected:
    /// Numbers of the groups of tweens.
    enum TweenGroup { kOut = 2, kSkullCounter = 11, kCarousel = 100, kSkullBar = 101 };

    /// What the next rank brings.
    struct Unlocks {
        std::string gun;  ///< its picture; empty: none
        bool armor = false;
        Shared<LevelUpConfig> gifts;

        bool HasBoost() const { return gifts && !gifts->iconName.empty() && gifts->boostNum != 0; }
        int Gold() const { return gifts ? gifts->payMoney : 0; }
        int Cash() const { return gifts ? gifts->gameMoney : 0; }
        int Count() const { return !gun.empty() + armor + HasBoost() + (Gold() != 0) + (Cash() != 0); }
    };
    static Unlocks UnlocksAfter(int level);
    static Shared<QuestMissionRecord> RankRow(int ahead = 0);

    void Enter();  ///< the map knows that quests are shown
    void PlayIntro();
    void ShowRank(int level);
    static void Leave(const std::function<void()>& hide);  ///< back to the map, from wherever it was opened
    static bool LeaveSubMapState();                        ///< false when that was another screen's
    List<Handle<TweenComponent>> TweensOfGroup(int group) const;

    int curLevelShow = 0;
    int indexRewardControl = 0;  ///< how many unlocks there are

private:
    int tempPosShowIndex = 0;  ///< steps of the carousel so far
};

}  // namespace QProject
