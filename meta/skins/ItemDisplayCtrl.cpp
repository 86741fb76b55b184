#include "meta/skins/ItemDisplayCtrl.h"

#include "engine/object/Describe.h"

namespace QProject {

void ItemDisplayCtrl::SetItem(int /*itemid*/, int /*itemvalue*/, int /*amount*/, const std::string& /*name*/,
                              bool bgvisible) {
    if (_bg) _bg->setActive(bgvisible);
}

DESCRIBE(ItemDisplayCtrl, ObjectToPool) {
    FIELDS(_bg);
}

}  // namespace QProject
