/*
 * Shows one picture with a title and a description, whose texts are looked up by id.
 */
#include "meta/lobby/WhatsNewPage.h"

#include "core/util/QUtil.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

void WhatsNewPage::SetContent(Handle<Sprite> sprite, int titleId, int descId, float scale) {
    if (const auto named = imgWhatsNew.as<AtlasImage>())
        named->spriteName.clear();  // it would come before this page's
    imgWhatsNew->setSprite(sprite);
    imgWhatsNew->object().setLocalScale({scale, scale, 1});
    // The ids are kept, not just the texts, because enabled() looks them up again each time the
    // page is switched on; otherwise the template's texts would come back.
    idWhatsNew = titleId;
    idDesc = descId;
    UpdateText();
}

void WhatsNewPage::UpdateText() {
    txtWhatsNew->setText(QUtil::GetString(idWhatsNew));
    txtDesc->setText(QUtil::GetString(idDesc));
}

DESCRIBE(WhatsNewPage, Component) {
    FIELDS(imgWhatsNew, txtWhatsNew, txtDesc, idWhatsNew, idDesc);
}

}  // namespace QProject
