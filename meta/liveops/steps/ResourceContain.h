#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/liveops/panels/LiveReward.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// One of the things in a step that are counted.
class ResourceContain : public Component {
public:
    // Set in the template.
    Handle<Image> Resource;
    Handle<Label> val;

    static bool CanShow(const LiveReward& reward);
    void Init(const LiveReward& newReward);
    void OnClickMe();  ///< tells what is in a box

private:
    LiveReward reward;
};

}  // namespace QProject
