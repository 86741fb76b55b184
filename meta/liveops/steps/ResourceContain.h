#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOStepUpPurchaseItemDetailRecord;
struct EventLiveOpsSingleData;

/// One of the things in a step that are counted.
class ResourceContain : public Component {
public:
    // Set in the template.
    Handle<Image> Resource;
    Handle<Label> val;

    Shared<ConfigELOStepUpPurchaseItemDetailRecord> configELOStepUpPurchaseItemDetailRecord;

    static bool CanShow(const ConfigELOStepUpPurchaseItemDetailRecord& reward);
    void Init(const Shared<ConfigELOStepUpPurchaseItemDetailRecord>& reward,
              const EventLiveOpsSingleData& event);
    void OnClickMe();  ///< tells what is in a box
};

}  // namespace QProject
