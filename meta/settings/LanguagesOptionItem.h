#pragma once

#include "core/Game.h"
#include "core/texts/ResourceStringController.h"
#include "engine/object/Component.h"

namespace QProject {

class OptionController;

/// One language on the options screen.
class LanguagesOptionItem : public Component {
public:
    // Set in the template.
    Handle<OptionController> optionController;
    Handle<SceneObject> go_BorderSelected;
    Language language = Language::English;

    void OnClickSelectLanguage();
};

}  // namespace QProject
