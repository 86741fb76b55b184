#pragma once

#include <string>

#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/quests/screen/TaskCell.h"

namespace QProject {

/// A row of the daily quests: its progress, its reward, and the buttons to go, to claim and to claim twice
/// for an ad.
class DailyQuestUI : public TaskCell {
public:
    // Set in the template.
    Handle<SceneObject> content;  ///< slides in
    Handle<Image> imgBGNormal, imgBGHighlight, imgProgress, imgTick;
    Handle<Label> txtDesc, txt_Reward, txtReward01Number, txtReward02Number, txtClaim, txtClaimX2;
    Handle<SceneObject> groupProcess;
    Handle<Button> btnClaimX2;
    Handle<Image> icAds;
    Handle<SceneObject> go_PassEXP, trans_EXPEffect;  ///< what it gives to the daily pass
    Handle<Label> txt_PassEXP;
    Handle<Image> icExp;
    std::string sprGold = "Icon_Gold1", sprMoney = "Icon_Money3";

    /// The quest whose doubled claim waits for its ad. Not its row: the ad can sort the list anew.
    static Shared<DailyQuestData>& CurrentProcess() { return sessionState<Ads>().waiting; }
    /// An ad was watched that the end of the game left unpaid: the next doubled claim needs none.
    static bool& ReclaimAds() { return sessionState<Ads>().isOwed; }
    static void ClaimRewardDouble(const Shared<DailyQuestData>& quest);  ///< its ad is over

    void Show(const Shared<DailyQuestData>& quest, int index);
    void Show(const Shared<NewQuestData>& quest);
    void PlayAppearAnim(float delay);
    void ShowInfoQuestPass();
    void HideInfoQuestPass() { go_PassEXP->setActive(false); }

    void SetToUnclaim();
    void SetToClaimed();
    void SetToClaimedX2();

    void OnButtonClaimRewardClick();
    void OnButtonClaimDoubleRewardClick();
    void OnButtonGoClick();

    void frame() override { icAds->setEnabled(!ReclaimAds()); }

private:
    struct Ads {
        Shared<DailyQuestData> waiting;
        bool isOwed = false;
    };

    void ShowState();
    void SetLook(bool isOver, std::string claim, std::string claimX2);
    void Celebrate(int times);
    void AfterClaim();

    int _index = 0;  ///< place in the list
    Tween appearing;
};

}  // namespace QProject
