#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/liveops/panels/LiveReward.h"

namespace engine {
class Image;
class Label;
class Material;
}  // namespace engine

namespace QProject {

class SetUIEffectUV;
struct ConfigELOLuckyWheelDetailRecord;
struct EventLiveOpsLuckyWheelData;

/// One slot of a lucky wheel.
class ELO_LuckyWheelContent : public Component {
public:
    // Set in the template.
    Handle<Image> BG, Icon;
    Handle<Label> Des;
    Handle<SceneObject> MythicalEffect;
    Handle<SceneObject> Obtained;
    Handle<QProject::SetUIEffectUV> setUIEffectUV;
    Handle<Material> MythicalMat;  ///< of the best prizes

    int ID = 0;
    Shared<ConfigELOLuckyWheelDetailRecord> configELOLuckyWheelDetailRecord;
    LiveReward prize;  ///< as the player would get it now; once it is won it stays as it was shown

    /// Answers whether it can still be won.
    bool Init(const Shared<ConfigELOLuckyWheelDetailRecord>& row, const EventLiveOpsLuckyWheelData& wheel);
    void OnClickMe();

private:
    void ShowBackground(bool isWon);
};

}  // namespace QProject
