#pragma once

#include <string>

#include "core/Game.h"
#include "engine/ui/Label.h"

namespace QProject {

enum class CountryUseLanguages : std::int32_t;

/// The text of the game's screens. What it is given goes through the table of fixed texts, unless the object
/// has the tag "ignoreTranslate", and is looked up again when the player has changed the language.
class QLabel : public engine::Label {
public:
    void setText(std::string text) override;

    void created() override;
    void enabled() override;

private:
    void ShowText();
    static CountryUseLanguages PresentLanguage();

    std::string orginalText;  ///< as it was given
    bool hasText = false;     ///< it was given one
    CountryUseLanguages curLang{};
};

}  // namespace QProject
