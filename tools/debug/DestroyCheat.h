#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// Takes its object away, with all below it, wherever players are: outside of developer mode, and in builds
/// that are live.
class DestroyCheat : public engine::Component {
public:
    static bool IsAllowed(std::string_view buildFlavour);

    void created() override;
};

}  // namespace QProject
