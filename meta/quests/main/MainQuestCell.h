#pragma once

#include "config/quests/ConfigQuest.h"
#include "core/Game.h"
#include "data/quests/QuestRecords.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace QProject {

/// Shows one main quest, and sees it through when it is complete: pays, lets its skull fly, slides out, and
/// comes back with the next one. How that looks is the matter of its two kinds.
class MainQuestCell : public Component {
public:
    static constexpr float OutTime = 0.3f;  ///< seconds of a slide
    static constexpr float OutTimeDelay1 = 1.5f,
                           OutTimeDelay2 = 0.3f;  ///< before it; the second after a skip

    // Set in the template.
    Handle<ProgressBar> progressBar, progressBarCur;
    Handle<Label> txtDesc, txtPayMoney, lbNumSkull, lbNumBoost;
    Handle<SceneObject> iconCheck, finishGO;
    Handle<SceneObject> groupOB1;  ///< slides
    Handle<SceneObject> skullSource, skullTarget1, skullTarget2, skullEffect1, skullEffect2, skullNumber;

    Shared<QuestRecord> questRecord;
    Shared<MainQuestData> questData;
    float useDelay = OutTimeDelay1;  ///< of the next slide out

    virtual void RefreshInfo(int questId) = 0;
    void ItemQuestUpdateReward();
    void CheckMyQuest2();  ///< begins the completion, if it is due and doesn't run yet
    bool RunningEffect() const { return runningEffect; }
    void OnBtnSkipClick();

    virtual void MoveOut();  ///< the skull has arrived
    void OnCompletedMoveOut();
    virtual void OnCompletedMoveIn();

protected:
    bool TakeQuest(int questId);  ///< false without a row, or without the player's record of it
    void ShowValues();
    virtual void FlySkull() = 0;  ///< the reward is paid; ends with MoveOut
    virtual void CheckAgainLater() = 0;
    virtual void OfferSkip() = 0;
    virtual Easing OutEasing() const { return Easing::OutQuad; }

private:
    void GrantReward();

    bool runningEffect = false;
};

}  // namespace QProject
