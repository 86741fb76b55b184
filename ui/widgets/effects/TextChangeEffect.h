#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"

namespace QProject {

/// The axis about which a label flips.
enum class TextChangeEffectType : std::int32_t { DirX, DirY, DirZ, NONE };

/// Flips a label over when its text changes: the new text is on the other side.
class TextChangeEffect : public Component {
public:
    // Set in the template.
    TextChangeEffectType myType = TextChangeEffectType::DirX;
    float timeChange = 0.2f;       ///< seconds of the whole flip
    Handle<SceneObject> targetOB;  ///< what turns
    Handle<Label> lb;              ///< none: that of its own object

    const std::string& text() const { return _text; }
    void SetText(std::string value);

    void frame() override;

private:
    bool FindLabel();
    Vector3 EdgeOn() const;
    void TurnAway();
    void TurnBack();

    std::string _text;
    int ver = 0, checkVer = 0;  ///< changes of the text, and the last one that was shown
    Tween tween1, tween2;       ///< the halves of a flip
};

}  // namespace QProject
