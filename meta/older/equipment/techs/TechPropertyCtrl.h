#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct TechEffectRecord;

/// What a tech does at a level.
class TechPropertyCtrl : public Component {
public:
    // Set in the template.
    List<Handle<SceneObject>> _stars;
    Handle<Label> _lbProperty;

    void SetProperty(int techId, int rare, int level);

    static std::string TechEffectConfigToString(const TechEffectRecord& row, int level, int index);
    /// A parameter as it stands in the row; empty for none.
    static std::string GetParamStr(const std::string& param, std::string_view effType, int rare, int level);
};

}  // namespace QProject
