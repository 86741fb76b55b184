#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Types a text into the label on its object, letter by letter, by the battle's clock.
class TextTyper : public Component {
public:
    void StartTyper(const std::string& text, float charactersPerSecond);
    void frame() override;

private:
    std::string text;
    int typed = 0;  ///< characters
    float deltaUpdateTime = 0, lastTimeUpdate = 0;
};

}  // namespace QProject
