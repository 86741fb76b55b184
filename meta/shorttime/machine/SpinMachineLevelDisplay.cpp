/*
 * Shows a level by lighting that many copies of pip, which are made when first needed and later
 * hidden rather than removed.
 */
#include "meta/shorttime/machine/SpinMachineLevelDisplay.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"

namespace QProject {

void SpinMachineLevelDisplay::Light(int index, const std::string& shape) {
    while (index >= _levels.size()) _levels.add(world().copy(pip, _levelContainer)->component<Image>());
    _levels[index]->shape = shape;
    _levels[index]->object().setActive(true);
}

void SpinMachineLevelDisplay::InitEmptyElement(int maxLevel) {
    _maxLevel = maxLevel;
    for (int i = 0; i < maxLevel; ++i) Light(i, _emptySprite);
}

void SpinMachineLevelDisplay::SetLevel(int level) {
    for (int i = 0; i < level; ++i) Light(i, _fillSprite);
    // With _maxLevel 10 and level 3, hiding starts at index 10. Without InitEmptyElement _maxLevel
    // is -1, so it starts at index 3.
    for (int i = std::max(level, _maxLevel); i < _levels.size(); ++i) _levels[i]->object().setActive(false);
}

DESCRIBE(SpinMachineLevelDisplay, Component) {
    FIELDS(pip, _levelContainer, _fillSprite, _emptySprite);
}

}  // namespace QProject
