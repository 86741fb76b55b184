#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class AtlasImage;
class Label;
}  // namespace engine

namespace QProject {

/// Tells in a battle what is left of its goal, unless all have to fall, and which special rule holds.
class BattleTerms : public Component {
public:
    Handle<Label> goal, rule, meaning;
    Handle<AtlasImage> icon;

    void frame() override;

private:
    void ShowRule();

    std::string shownRule_ = "?";
};

}  // namespace QProject
