#include "meta/settings/LanguagesOptionItem.h"

#include "engine/object/Describe.h"
#include "meta/settings/OptionController.h"

namespace QProject {

void LanguagesOptionItem::OnClickSelectLanguage() {
    optionController->OnSelectLanguage(language);
}

DESCRIBE(LanguagesOptionItem, Component) {
    FIELDS(optionController, go_BorderSelected, language);
    OPERATIONS(OnClickSelectLanguage);
}

}  // namespace QProject
