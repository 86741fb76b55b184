#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

struct ConfigEventLiveOpsRecord;

/// A card in the list of live events: what it is called, how long it runs, how far the player has come.
class EventLiveOpsContent : public Component {
public:
    // Set in the template.
    Handle<Image> BG, Picture;
    Handle<Label> Title, Time, Percent;
    Handle<SceneObject> groupTime;
    Handle<ProgressBar> Progress;
    Handle<SceneObject> Handle_;  ///< the bar's end
    Handle<SceneObject> New;      ///< the player hasn't looked into it yet
    Handle<SceneObject> rewardContainer;
    List<Handle<Image>> imgReward;  ///< skins of a lucky wheel
    Handle<SceneObject> dummy;      ///< all of these; it slides in

    void Init(const Shared<ConfigEventLiveOpsRecord>& event);
    void OnClickMe();
    void PlayAppearAnim(float delay);  ///< in seconds

    void frame() override;

private:
    void ShowTime();
    void ShowSkins(const List<std::string>& skins);

    Shared<ConfigEventLiveOpsRecord> configEventLiveOpsRecord;
    std::int64_t CacheTimeSec = 0;  ///< of the time shown
};

}  // namespace QProject
