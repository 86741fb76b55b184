#pragma once

#include <functional>

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/quests/main/MainQuestCell.h"

namespace QProject {

class QuestView;

/// A main quest on the newer quest screen.
class QuestItem : public MainQuestCell {
public:
    // Set in the template.
    Handle<Label> txtTogo, lblReward;
    Handle<Image> spBoost;
    Handle<CanvasGroup> goBoost, goCash;
    Handle<SceneObject> tipGO;
    Handle<SceneObject> tmpParent;  ///< of the skull while it flies

    Event<> OnUpdate;  ///< it has paid
    std::function<void(const QuestRecord&)> OnShowTip;
    std::function<void()> OnHideTip;

    void ItemQShow(int questId, Handle<QuestView> host);
    void RefreshInfo(int questId) override;
    void MoveOut() override;
    void ShowTip();
    void HideTip();

private:
    void FlySkull() override;
    void CheckAgainLater() override;
    void OfferSkip() override;
    void BringBack();

    Handle<QuestView> parent;
    // As the template has them.
    Handle<SceneObject> cacheParent;
    Vector3 cacheBoostPos, cacheCashPos, cacheSkullPos;
};

}  // namespace QProject
