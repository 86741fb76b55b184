#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "data/quests/QuestRecords.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

class NativeAdsDisplayObject;
class DailyQuestUI;
class QuestInfoView;

/// The daily tab of the quest screen: a row for each quest, the day's big reward, and the strip of the daily
/// pass. It only shows and asks; the rules are those of DailyQuestManager.
class DailyQuestPanel : public Component {
public:
    static constexpr int kTextReward = 101758, kTextClaim = 101860, kTextClaimed = 101865;
    static constexpr int kTextCondition = 5162, kTextConnect = 5175, kTextBackTomorrow = 5176;
    static constexpr int MIN_TIME_RESET_SHORT_TIME_QUEST = 15;  ///< minutes between the event's draws

    static Handle<DailyQuestPanel> Instance();  ///< none before the quest screen was shown

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<QuestInfoView> questInfoView;
    Handle<SceneObject> _TemplateItem;
    int _Count = 8;  ///< rows
    Handle<Box> TaskGrid;
    Handle<Label> txtNotifyQuest;  ///< how many rewards wait
    Handle<Button> btnRefresh;     ///< for developers
    Handle<Label> _txtNewQuestShortTimeEventComing;
    Handle<NativeAdsDisplayObject> _nativeAdsDisplay;  ///< an ad among the rows; there may be none
    // The big reward.
    Handle<Label> txtAllReward, txtClaimText, txtClaimCount, txtClaimAllX2, txtBackTomorrow, txtRewardReclaim,
        txtProgress;
    Handle<Button> btnClaimAll, btnClaimAllX2, btnReclaim;
    Handle<Image> _imgBigReward, imgRewardReclaim, imgProgress, imgBtnClaim, icGold;
    std::string sprBtnGray = "button", sprBtnGreen = "mainButton";  ///< shapes and texts of the style
    Handle<SceneObject> InProcess;
    Handle<SceneObject> EndOfDay;  ///< when the next quests come; the event has a time of its own
    List<Handle<Image>> icAds;
    // The daily pass.
    Handle<SceneObject> groupQuestPass, go_NoServerTime;
    Handle<Label> txt_QuestPass, txt_PassEXP_Value, txt_PassTier, txt_PassEndTime;
    Handle<Image> icExp, icPass;  ///< experience flies from the one to the other
    Handle<SceneObject> _poolEffectContainer;
    Handle<Image> _effectPrefab;

    // --- The list -----------------------------------------------------------------------------------------

    List<Handle<DailyQuestUI>> listDailyQuestItem;
    bool showing = false;
    float claimedAt = -1;  ///< the next row then slides under the pointer

    void Init();  ///< makes the rows
    void Show();
    void RefreshTaskItem();  ///< sorts and fills the rows where they stand
    void UpdateRemainTask();
    Handle<DailyQuestUI> RowOf(const Shared<DailyQuestData>& quest) const;
    void OnButtonRefreshClick();
    static Handle<Sprite> EventCurrency();  ///< what stands for gold in the event's space

    // --- The big reward, and ads --------------------------------------------------------------------------

    void OnButtonClaimAllClick();
    void OnButtonClaimAllX2Click(bool reclaim);  ///< `reclaim`: only the second half is left
    void ClaimAllX2();
    static std::string DoubleCaption();
    /// Shows the ad for a doubled claim, unless none is needed. `note` says before which claim waits for it.
    static void AskForAd(const std::function<void()>& note);
    static void OnAdWatched();  ///< pays the one that waits

    // --- The daily pass (DailyPassStrip.cpp) --------------------------------------------------------------

    void RefreshDailyPass();
    void OnClick_OpenQuestPass();
    void GivePassExp(const Image& from, int exp);
    void ShowExpEffect(const Vector3& start, const Handle<Sprite>& sprite);

    void created() override;
    void enabled() override;
    void disabled() override;
    void frame() override;

private:
    struct Run {
        Handle<DailyQuestPanel> instance;
    };
    /// One picture of the experience on its way.
    struct Spark {
        Handle<Image> image;
        Tween flight;
    };

    void FillRows();
    void ShowBigReward();
    void OnQuestsDrawn() { isStale = true; }
    void RedrawEventQuests();
    void GiveBigRewardExp();
    void ClaimX2OfEarlierQuests();
    void AskForPass(bool needsTimeLeft);
    void SetActiveQuestPass(bool isActive, bool withRows = false);
    void HideEffect();

    bool ClaimingX2 = false;  ///< the doubled big reward waits for its ad
    bool Reclaim = false;
    Shared<DailyQuestData> questOfAd;  ///< one of those whose reward that is; new ones may come meanwhile
    int goldOfAd = 0;                  ///< what the ad pays
    bool isStale = false;              ///< the rows show the quests of another day
    int shownFinished = 0;             ///< as the big reward's bar has it
    std::string strConnectInternet, strBackTomorrow;
    List<Spark> _poolEffect;
    int nextSpark = 0;
};

}  // namespace QProject
