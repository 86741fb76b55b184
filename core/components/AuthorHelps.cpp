/*
 * Gives scene authors two operations, one that renames direct children and one that fills a list
 * of labels. Nothing here calls either; in the running game only the hiding happens.
 */
#include "core/components/AuthorHelps.h"

#include "engine/object/Describe.h"
#include "ui/widgets/QLabel.h"

namespace QProject {

void QTransformChildUtil::SetChildren(const std::string& n) {
    for (const Handle<SceneObject>& child : object().children()) child->setName(n);
}
void QTransformChildUtil::started() {
    object().setActive(false);
}

void FindComponent::Find() {
    target = object().componentsBelow<QLabel>(Include::Inactive);
}

DESCRIBE(QTransformChildUtil, Component) {
    OPERATIONS(SetChildren);
}
DESCRIBE(FindComponent, Component) {
    FIELDS(target);
    OPERATIONS(Find);
}

}  // namespace QProject
