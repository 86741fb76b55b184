/*
 * Ties the columns of the four animation tables to the fields of their rows, and registers each
 * table during static initialisation under the same name that its constructor passes on.
 */
#include "config/zombies/AnimationData.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(AnimationDataRecord) {
    FIELDS(id, name, fileName, wrapMode, layer);
    hasComments();
}
DESCRIBE(StateDataRecord) {
    FIELDS(id, name, animID, type);
    hasComments();
}
DESCRIBE(TransitionDataRecord) {
    FIELDS(id, sourceStateID, destStateID, condition, playMode, fadeLength);
    hasComments();
}
// Variables have no number; their name is the key.
DESCRIBE(VariableDataRecord) {
    FIELDS(name, type);
    hasComments();
}
static const RegisterTable<AnimationData> kAnimationData("AnimationData");
static const RegisterTable<StateData> kStateData("StateData");
static const RegisterTable<TransitionData> kTransitionData("TransitionData");
static const RegisterTable<VariableData> kVariableData("VariableData");

}  // namespace QProject
