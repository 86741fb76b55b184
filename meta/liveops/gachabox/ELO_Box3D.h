#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

class ELO_GachaBoxClaimRewardView;
class TimelineInfo;
struct ConfigELOGachaBoxDetailRecord;

/// One model of the gacha event's boxes, in the small scene where it opens. A reward that comes alone flies
/// out of it onto the claim screen.
class ELO_Box3D : public Component {
public:
    // Set in the template.
    Handle<TimelineInfo> timelineInfo;   ///< how it opens; calls the operations below
    Handle<engine::Image> itemTemplate;  ///< of the reward's picture

    /// None when there are several.
    void SetItem(const Shared<ConfigELOGachaBoxDetailRecord>& reward, const std::string& picName);
    void ResetAll();  ///< shut, and the claim screen without a reward
    void OpenBox();

    // Called by the timeline.
    void OnTVStart();
    void OnOpenBox();
    void PlayAnimGun();  ///< the reward comes out

private:
    void FlyOut(ELO_GachaBoxClaimRewardView& screen, const ConfigELOGachaBoxDetailRecord& reward);

    Handle<engine::Image> item;  ///< made on first use
};

}  // namespace QProject
