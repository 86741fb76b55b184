#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// Tells of a reward of money, or of another thing that is counted.
class ELO_GeneralResourceInfo : public Component {
public:
    // Set in the template.
    Handle<Image> Icon;
    Handle<SceneObject> NameObj;
    Handle<Label> Name, Number;

    void Init(const std::string& sprite, const std::string& amount, const std::string& name = {});
};

}  // namespace QProject
