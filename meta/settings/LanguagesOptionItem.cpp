/*
 * Passes the row's language to the options screen when clicked, then plays the click sound. The
 * choice itself is handled by optionController, which the template must set, as it is used
 * unchecked.
 */
#include "meta/settings/LanguagesOptionItem.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "meta/settings/OptionController.h"

namespace QProject {

void LanguagesOptionItem::OnClickSelectLanguage() {
    optionController->OnSelectLanguage(language);
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
}

DESCRIBE(LanguagesOptionItem, Component) {
    FIELDS(optionController, go_BorderSelected, language);
    OPERATIONS(OnClickSelectLanguage);
}

}  // namespace QProject
