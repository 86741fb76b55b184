#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Logs whenever its object is somewhere else, or turned.
class DebugObject : public Component {
public:
    enum class DebugType : std::int32_t { None = 0, Position = 1, Rotation = 2 };
    DebugType debugType = DebugType::None;  ///< can be changed at any time

    void started() override;

private:
    void Tell(DebugType what, std::string_view name, const std::string& value) const;
};

}  // namespace QProject
