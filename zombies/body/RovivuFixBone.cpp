/*
 * Puts the second bone of each pair back at its set distance from the first, along the line that
 * joins them at that moment.
 */
#include "zombies/body/RovivuFixBone.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void RovivuFixBone::late() {
    for (int i = 0; i < std::min({bone1.size(), bone2.size(), distance.size()}); ++i) {
        const Vector3 from = bone1[i]->position();
        bone2[i]->setPosition(from + (bone2[i]->position() - from).normalized() * distance[i]);
    }
}

DESCRIBE(RovivuFixBone, Component) {
    FIELDS(bone1, bone2, distance);
}

}  // namespace QProject
