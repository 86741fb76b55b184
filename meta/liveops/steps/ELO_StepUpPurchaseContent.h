#pragma once

#include "config/events/LiveOpsTables.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/liveops/panels/LiveReward.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class ResourceContain;
struct ELOConfigStepUpPurchase;
struct EventLiveOpsStepUpPurchaseData;

/// One step of a step-up event: what it gives, and how it is paid.
class ELO_StepUpPurchaseContent : public Component {
public:
    /// What it holds.
    enum class MyType : std::int32_t { Skin = 0, Resource = 1, SkinResource = 2 };
    enum class MyState : std::int32_t { Collected = 0, Avaliable = 1, Lock = 2 };

    // Set in the template.
    Handle<SceneObject> Selected, Collected;  ///< marks of the step that is next, and of those taken
    Handle<Image> BG;
    Handle<Label> titleText;
    Handle<Label> TimeAvailable;         ///< until its day
    List<Handle<SceneObject>> Collects;  ///< a pay button for each ELO_SUPItemType
    Handle<SceneObject> CollectsHolder;
    Handle<Label> GoldVal, IAPVal;  ///< prices on two of them
    List<Handle<SceneObject>> Locks;
    Handle<SceneObject> MessageGO;  ///< a hint on the step after the next one
    Handle<SceneObject> EffectBG;   ///< of the next step
    Handle<SceneObject> SkinContain, SkinInfo;
    Handle<Image> SkinIcon;
    Handle<Label> SkinName;
    Handle<SceneObject> BtnVideo;
    Handle<SceneObject> ResourceHolder;
    List<Handle<ResourceContain>> resourceContains;  ///< more are made when they are needed

    MyType myType = MyType::Resource;
    MyState myState = MyState::Collected;
    int index = 0;             ///< of its row in the table
    std::int64_t CurDays = 0;  ///< of the event, when it was shown last

    void Init(int step, const Shared<ConfigEventLiveOpsRecord>& event);
    void Refresh();

    // The buttons.
    void OnFreeCollectClick();
    void OnWatchAdsCollectClick();
    void OnGoldCollectClick();
    void OnIAPCollectClick();
    void OnClickMe();
    void OnInfoClick();
    void OnBtnVideoClick();

    void frame() override;

private:
    Shared<ELOConfigStepUpPurchase> Config() const;
    Shared<EventLiveOpsStepUpPurchaseData> Data() const;
    Shared<ConfigELOStepUpPurchaseItemsRecord> Step() const;
    bool IsByDay() const;
    bool MayPay() const;

    void ReadRewards();
    void ShowRewards();
    void ShowPrice();
    void ShowState(int taken);
    void ShowCountdown(std::int64_t now);
    void CollectReward();

    Shared<ConfigEventLiveOpsRecord> configEventLiveOpsRecord;
    List<LiveReward> rewards;  ///< as the player would get them now; once taken they stay as they were shown
    std::string skinId;
    std::int64_t CacheTimeSec = 0;
};

}  // namespace QProject
