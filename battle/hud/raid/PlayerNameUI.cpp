/*
 * Checks the length of the typed name and, if it fits, stores it as the player's. CheckName leaves
 * the test to TakeName and adds the error dialog when it fails.
 */
#include "battle/hud/raid/PlayerNameUI.h"

#include <algorithm>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/TextField.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

bool PlayerNameUI::CheckName() {
    const bool isGood = TakeName();
    if (!isGood) ShowError();
    return isGood;
}

bool PlayerNameUI::TakeName() {
    // Bytes of the form 10xxxxxx continue a character and aren't counted, so "Zoë" is 3 long
    // though it takes 4 bytes.
    const auto beginsCharacter = [](char byte) { return (byte & 0xC0) != 0x80; };  // in UTF-8
    const auto length = std::ranges::count_if(input->text(), beginsCharacter);
    if (length == 0 || length < minLength || length > maxLength) return false;
    User().playerName = input->text();
    return true;
}

void PlayerNameUI::ShowError() {
    GuiManager::ShowRaidbossNameErrorDialog();
}

DESCRIBE(PlayerNameUI, Component) {
    FIELDS(minLength, maxLength, input);
    OPERATIONS(CheckName);
}

}  // namespace QProject
