/*
 * Shows a reward whose amount comes as finished text, with an optional name below its own object,
 * which is hidden when the name is empty.
 */
#include "meta/liveops/panels/ELO_GeneralResourceInfo.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/LiveReward.h"

namespace QProject {

void ELO_GeneralResourceInfo::Init(const std::string& sprite, const std::string& amount,
                                   const std::string& name) {
    // NONE leads ShowIcon to its default case, where the text is a sprite's name.
    LiveReward::ShowIcon(Icon, ItemType::NONE, sprite);
    Number->setText(amount);
    Name->setText(name);
    NameObj->setActive(!name.empty());
}

DESCRIBE(ELO_GeneralResourceInfo, Component) {
    FIELDS(Icon, NameObj, Name, Number);
}

}  // namespace QProject
