/*
 * Builds a row of skulls from a prefab and lights the first ones up to a level. Init has to come
 * before Show, which walks only over the skulls that Init has made. Lit and unlit skulls differ by
 * rotation alone, and all of them stay active.
 */
#include "meta/quests/main/SkullLevel.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void SkullLevelItem::Init(int index) {
    object().setName(format("Skull{0}", index));
    Turn(false, false);
}

void SkullLevelItem::Turn(bool face, bool socket) {
    // A default vector is no rotation, so the picture faces the viewer; 90 degrees about y turns
    // it edge-on.
    const Vector3 showPos, hidePos{0, 90, 0};
    foreGround->setLocalEulerAngles(face ? showPos : hidePos);
    backGround->setLocalEulerAngles(socket ? showPos : hidePos);
}

void SkullLevel::Init() {
    if (isInitialized) return;
    // Removes skulls left after a Reset, which drops only the flag. It clears the flag too, so the
    // flag is set after it.
    DestroyMe();
    isInitialized = true;
    currLevel = 0;
    for (int i = 0; i < maxLevel; ++i) {
        const Handle<SceneObject> skull = world().copy(load<SceneObject>("Prefab/UI/Quest/Skull"), object());
        skull->setLocalPlace({distance * float(i), 0, 0}, {}, Vector3::one());
        listItem.add(skull->component<SkullLevelItem>());
        listItem.last()->Init(i);
    }
    if (ManualSort || listItem.empty()) return;
    const Vector3 place = object().localPosition();
    // Five skulls at a distance of 40 span 160, so the row starts at -80 and ends at 80.
    object().setLocalPosition({-distance * float(maxLevel - 1) / 2, place.y, place.z});
}

void SkullLevel::Show(int level) {
    // Too high a level leaves the row and currLevel unchanged.
    if (level > maxLevel) return log::error("current level > maxlevel");
    currLevel = level;
    for (int i = 0; i < listItem.size(); ++i)
        i < level ? listItem[i]->Show(isShowBackground) : listItem[i]->Hide(isShowBackground);
}

Handle<SceneObject> SkullLevel::GetNextSkull() const {
    // currLevel is also the index of the first unlit skull: with 3 of 5 lit, item 3 is next. A
    // full row gives its last socket, an empty one null.
    return listItem.empty() ? nullptr : listItem[std::min(currLevel, listItem.size() - 1)]->backGround;
}

void SkullLevel::DestroyMe() {
    isInitialized = false;
    for (const Handle<SkullLevelItem>& skull : listItem) destroy(skull->object());
    listItem.clear();
}

DESCRIBE(SkullLevelItem, Component) {
    FIELDS(foreGround, backGround);
}

DESCRIBE(SkullLevel, Component) {
    FIELDS(maxLevel, distance, isShowBackground, ManualSort);
    OPERATIONS(Init, Show, Reset, DestroyMe);
}

}  // namespace QProject
