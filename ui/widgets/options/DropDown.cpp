/*
 * Keeps one row object for each place and reuses it when the texts change. Surplus rows are
 * hidden, not removed: after five texts, setting two leaves rows 2 to 4 inactive.
 */
#include "ui/widgets/options/DropDown.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"

namespace QProject {

void DropDown::SetOptions(List<std::string> texts) {
    options = std::move(texts);
    row->setActive(false);
    for (int i = rows.size(); i < options.size(); ++i) {
        rows.add(world().copy(row, row->parent()));
        // The place is captured by value and stays right for the row's whole life, so the handler
        // is added only once.
        rows.last()->component<Button>()->clicked.add([this, i] { Pick(i); });
    }
    for (int i = 0; i < rows.size(); ++i) {
        rows[i]->setActive(i < options.size());
        if (i < options.size()) rows[i]->componentBelow<Label>(Include::Inactive)->setText(options[i]);
    }
    // Choose ignores place 0 of an empty list, so the state without a choice must be set
    // beforehand.
    place = -1;
    caption->setText("");
    Choose(0);
}

void DropDown::Choose(int newPlace) {
    if (newPlace < 0 || newPlace >= options.size()) return;
    place = newPlace;
    caption->setText(options[place]);
}

void DropDown::Pick(int newPlace) {
    list->setActive(false);
    Choose(newPlace);
    // Raised only if the place was accepted, but also when the player picks the current one again.
    if (place == newPlace) picked.raise(place);
}

void DropDown::Fold() {
    list->setActive(!list->isActiveSelf());
}

void DropDown::disabled() {
    if (list) list->setActive(false);
}

DESCRIBE(DropDown, Component) {
    FIELDS(caption, list, row, picked);
    OPERATIONS(Fold);
}

}  // namespace QProject
