/*
 * Hands out numbered places to jumpers and remembers who holds which. Two lists run in parallel,
 * so entries are added and removed in both at the same index.
 */
#include "battle/scene/markers/JumperManager.h"

#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<JumperManager> JumperManager::Instance() {
    return world().first<JumperManager>();
}

void JumperManager::created() {
    jumperPos = object().componentsBelow<JumperPos>();
}

Handle<JumperPos> JumperManager::GetJumperPosWithIndex(const Handle<RovivuJumperNew>& jumper, int index) {
    RegistJumperPos(jumper, index);
    // Number 1 is entry 0; the index must lie between 1 and the size of the list.
    return jumperPos[index - 1];
}

void JumperManager::RegistJumperPos(const Handle<RovivuJumperNew>& jumper, int index) {
    // Giving up the earlier place first keeps each jumper to one entry.
    RemoveJumperPos(jumper);
    ListRovivuJumper.add(jumper);
    ListIndexJumperPosUsed.add(index);
}

void JumperManager::RemoveJumperPos(const Handle<RovivuJumperNew>& jumper) {
    const int entry = ListRovivuJumper.indexOf(jumper);
    if (entry < 0) return;
    ListRovivuJumper.removeAt(entry);
    ListIndexJumperPosUsed.removeAt(entry);
}

int JumperManager::GetRandomJumperPos(const List<int>& places) const {
    List<int> free = places;
    for (const int taken : ListIndexJumperPosUsed) free.remove(taken);
    // With places 1, 2, 3 and 2 taken, it picks 1 or 3; with all taken, 1 is shared. The given
    // list must not be empty.
    return free.empty() ? places.first() : sharedRandom().pick(free);
}

DESCRIBE(JumperPos, Component) {}
DESCRIBE(JumperManager, Component) {}

}  // namespace QProject
