#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/base/Date.h"
#include "engine/base/Numbers.h"
#include "engine/math/Vector3.h"
#include "engine/session/Session.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

class ItemDailyBonus;

/// The login bonus: one gift a day out of a cycle. Days without a login don't count and break nothing. As a
/// dialog it gives the day's gift, doubled for an ad; among the quests it lists the streak, and gives the
/// last gift once more for an ad.
class DailyBonusGui : public View {
public:
    static Handle<DailyBonusGui> Instance() { return sessionState<Run>().instance; }
    /// The day's ad has been used, in either way.
    static constexpr Stored<bool> IsClaimDoubleReward{"daily_login_double_reward"};
    /// The game ended during that ad: the next time it isn't asked for.
    static bool& ReclaimAds() { return sessionState<Run>().reclaimAds; }
    static void WatchAd(Handle<ItemDailyBonus> cell);  ///< without a cell: for the double claim
    static void OnAdWatched();

    // Set in the template.
    bool isQuestTab = false;
    int giftPerLine = 7;  ///< a page has two lines
    Handle<Label> loginDaysLb, lb_x2Value;
    Handle<SceneObject> goDialogInfo, goDialogOk;  ///< before and after the claim
    Handle<ItemDailyBonus> itemReceive;            ///< what was claimed
    Handle<ScrollView> scrollRect;
    Handle<Image> icAds;
    Vector3 defaultScale = Vector3::one();

    List<Handle<ItemDailyBonus>> listItem;

    void Init() {}
    void ShowMe(const Date& realDateTime);            ///< closes at once when no gift is due
    void ShowItems(int countLastDayGift, bool zoom);  ///< as on the day of that number
    void HideMe();
    void BtnClaimClick() { Claim(false); }
    void OnButtonClaimDoubleClick();
    void ClaimDoubleReward() { Claim(true); }
    void BtnBackClick();
    void UpdateShowStatusOfAllItems();
    int GetRootLine(int crtIdx) const { return divide(crtIdx, giftPerLine); }

    void Show() override;
    void created() override;
    void frame() override;

private:
    struct Run {
        Handle<DailyBonusGui> instance;
        bool reclaimAds = false;
    };

    bool IsGiftDue();
    void BuildPage(int firstDay);
    void Claim(bool x2);
    void Leave();

    int startIndex = 0, endIndex = 0;  ///< days of the page that is built, without the last
    bool isGiveGift = false;           ///< today's is due
    int curGiftIndex = 0;              ///< today in the cycle, from 1
    int currentDay = -1;               ///< today's number
    int missedDays = 0;  ///< since the last claim; the streak's start moves by them with the next
};

}  // namespace QProject
