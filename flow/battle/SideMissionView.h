#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// Tells from which mission on there are side missions.
class SideMissionView : public View {
public:
    Handle<Label> lockEndLessTxt1, lockEndLessTxt2;  ///< set in the template

    void started() override;
};

}  // namespace QProject
