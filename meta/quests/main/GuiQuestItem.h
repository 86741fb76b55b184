#pragma once

#include <optional>

#include "engine/tween/Tween.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "meta/quests/main/MainQuestCell.h"

namespace QProject {

class QuestInfoView;

/// A main quest on the older quest screen. Its skull flies by the tweens of its template.
class GuiQuestItem : public MainQuestCell {
public:
    static constexpr int kSameQuest = -1;  ///< in place of an id

    // Set in the template.
    Handle<AtlasImage> spBoost;
    Handle<SceneObject> goBoost, bkgFinish;
    Handle<SceneObject> groupOB2;  ///< holds the tweens of the completion
    float skullDuration = 0.5f;    ///< of each step of the flight

    void ItemQShow(Handle<QuestInfoView> host, int questId);
    void RefreshInfo(int questId) override;
    void RefreshInfoCounter();
    bool IsNeedInit() const { return !questRecord && !questData; }
    void CheckMyQuest() { CheckMyQuest2(); }

    // The steps of the flight; each is called by the end of the one before.
    void MoveSkull1();
    void MoveSkull2();
    void MoveSkull3();
    void MoveOut() override;
    void OnCompletedMoveIn() override;

    void frame() override;

private:
    enum TweenGroup { kPaid = 10, kBack = 12, kSkullWay = 3000, kSkullSize = 3001, kSkullEnd = 3002 };

    void FlySkull() override;
    void CheckAgainLater() override;
    void OfferSkip() override;
    Easing OutEasing() const override { return Easing::InOutBounce; }
    float StepSeconds() const;
    Handle<TweenComponent> TweenOf(int group) const;
    void MoveSkull(const SceneObject& from, const SceneObject& to);
    void ScaleSkull(float from, float to, const char* next);

    Handle<QuestInfoView> parentHandler;
    std::optional<float> moveSkullStepTime;  ///< after it a step that has stopped is started again
    Tween checking;
};

}  // namespace QProject
