#include "core/util/Utils.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/Extensions.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"

namespace GFramework {

using namespace engine;

namespace {

const std::string& Country() {
    return QProject::QSystem::instance()->features.countryAutoDetect;
}

}  // namespace

bool Utils::is_JP_KR() {
    return Country() == "JP" || is_KR();
}
bool Utils::is_KR() {
    return Country() == "KR";
}
bool Utils::isThailand() {
    return Country() == "TH";
}

std::string Utils::GetSceneObjectRelativeName(const Handle<SceneObject>& object,
                                              const Handle<SceneObject>& relativeTo) {
    const std::string path = QProject::Extensions::GetTransformPath(object);
    if (!object || !relativeTo || !object->isChildOf(*relativeTo)) return path;
    const std::size_t above = QProject::Extensions::GetTransformPath(relativeTo).size();
    return object == relativeTo ? std::string() : path.substr(above + 1);
}

float Utils::UpdateTweenerDelay(const Handle<TweenComponent>& tweener, float currentDelay, float delayOffset,
                                bool advance) {
    if (!tweener->object().isActive()) return currentDelay;
    tweener->delay = currentDelay;
    tweener->reset();
    tweener->playForward();
    return advance ? currentDelay + tweener->duration + delayOffset : currentDelay;
}

}  // namespace GFramework

namespace QProject {

DESCRIBE(ListT) {
    FIELDS(transforms);
}

}  // namespace QProject
