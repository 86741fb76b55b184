#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Fills a label from the text table. A missing text leaves the label as it was authored.
class LocalizedText_Component : public Component {
public:
    int idText = 0;
    bool UpperCase_All = false;
    bool UpperCase_FirstLetter = false;  ///< of each word; the rest in small letters
    Handle<Label> target;                ///< none: the label beside this component

    /// Now, or as soon as the table is there.
    void LoadText();
    void SetText(int id);
    static bool DoneInitConfig();

    void enabled() override;

private:
    Routine LoadTextLater();
};

}  // namespace QProject
