/*
 * Fills in a reward's picture and amount before it lets the dialog grow open, so that it doesn't
 * open with those of an earlier trade; BtnExit closes it.
 */
#include "meta/older/events/exchange/EventDialog.h"

#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void EventDialog::Show(const std::string& spriteName, const std::string& amount) {
    sprite->SetSpriteName(spriteName);
    number->setText(amount);
    growing.Open(object());
}

void EventDialog::Hide() {
    growing.Close(object(), {});
}

DESCRIBE(EventDialog, Component) {
    FIELDS(sprite, number);
    OPERATIONS(BtnExit);
}

}  // namespace QProject
