/*
 * Sets a label's text by number from the text table when the component is enabled. If the table
 * isn't loaded yet, a routine waits for it and fills the label then.
 */
#include "core/texts/LocalizedText_Component.h"

#include "core/texts/ResourceStringController.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

DESCRIBE(LocalizedText_Component, Component) {
    FIELDS(idText, UpperCase_All, UpperCase_FirstLetter, target);
    OPERATIONS(LoadText, SetText);
}

namespace {

std::string WithCapitals(const std::string& text) {
    List<std::string> words = split(toLower(text), ' ');
    for (std::string& word : words) {
        if (!word.empty()) word = toUpper(subText(word, 0, 1)) + subText(word, 1);
    }
    return join(words, " ");
}

}  // namespace

void LocalizedText_Component::enabled() {
    if (!target) target = object().component<Label>();
    LoadText();
}

bool LocalizedText_Component::DoneInitConfig() {
    const Handle<ResourceStringController> texts = ResourceStringController::Instance();
    // Also false while there is no controller, so a label enabled before it simply waits.
    return texts && texts->Loaded;
}

void LocalizedText_Component::LoadText() {
    if (DoneInitConfig()) {
        SetText(idText);
    } else {
        start(LoadTextLater());
    }
}

Routine LocalizedText_Component::LoadTextLater() {
    co_await until(&DoneInitConfig);
    // The number is read after the wait, so a change made meanwhile counts.
    SetText(idText);
}

void LocalizedText_Component::SetText(int id) {
    if (!target) return;
    std::string text = ResourceStringController::GetLocalizedString(id, target->text());
    if (UpperCase_All) text = toUpper(text);
    // Comes second and lowers the other letters, so it wins if both flags are set: "PLAY NOW"
    // becomes "Play Now".
    if (UpperCase_FirstLetter) text = WithCapitals(text);
    target->setText(text);
}

}  // namespace QProject
