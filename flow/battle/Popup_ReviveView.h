#pragma once

#include <functional>

#include "ui/navigation/BaseView.h"

namespace engine {
class Label;
}

namespace QProject {

struct ConfigReviveRecord;

/// Offers the dead player another life, while the battle stands still. Who gives up sees first what is lost
/// with the battle, and is asked again.
class Popup_ReviveView : public BaseView {
public:
    struct Question {
        std::function<void()> revive, dead;
        int numOfRevive = 0;  ///< in this battle so far
    };
    /// Without screens the player gives up at once.
    static void Ask(Question question);

    /// In gold. It rises with each revive, up to a highest one.
    static int Price(const ConfigReviveRecord& row, int numOfRevive);

    // Set in the template. First page: the offer.
    Handle<SceneObject> goPhase1;
    Handle<Label> goPhase1_Immortal;
    Handle<SceneObject> btnReviveByAds, btnReviveByAds_BoostTimeInfo;
    Handle<Label> btnReviveByGold_Price;
    Handle<Label> btnGiveUp_Label;
    // Second page: what the battle would have given.
    Handle<SceneObject> goPhase2;
    Handle<Label> goPhase2_Title;
    Handle<SceneObject> goPhase2_UltimateStreak;
    Handle<Label> goPhase2_UltimateStreak_Info;
    Handle<SceneObject> goPhase2_EventPoint;
    List<Handle<Label>> goPhase2_EventPoint_Scores;  ///< season, head shots, bullet rush, survival cup

    void OnClick_ReviveByGold();
    void OnClick_ReviveByAds();
    void OnClick_GiveUp();
    // The answers; only the first one counts.
    void ReviveAndClose() { Answer(&Question::revive); }
    void GiveUpAndClose() { Answer(&Question::dead); }

    void ShowLosses(bool hasStreak, bool hasPoints);  ///< which of the two is lost

    void InitUI() override;
    void StartView() override;

private:
    void PayForRevive();
    void Answer(std::function<void()> Question::*answer);
    bool ShowEventPoints();

    Question question;
    int price = 0;
};

}  // namespace QProject
