/*
 * Rewrites the texts of both labels in place when the widget starts; a hint of one character or
 * none stays as it is.
 */
#include "ui/widgets/BoostHint.h"

#include <string>

#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

void BoostHint::started() {
    Name->setText(toUpper(Name->text()));
    const std::string& hint = Hint->text();
    if (characterCount(hint) > 1) Hint->setText(subText(hint, 0, 1) + toLower(subText(hint, 1)));
}

DESCRIBE(BoostHint, Component) {
    FIELDS(Name, Hint);
}
DESCRIBE(BoostItemID, Component) {
    FIELDS(ItemID);
}
DESCRIBE(NPCTextController, Component) {}

}  // namespace QProject
