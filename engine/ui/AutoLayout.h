#pragma once

#include <vector>

namespace engine {

class SceneObject;
struct UnsetReference;

/// Makes the widgets that a screen's class declares and its file leaves out, so that the screen works before
/// anybody has laid it out. For each unset field that refers to a label, image, button or another widget
/// there is then one of that class, named after the field, in a tidy grid below the component; for a plain
/// object, an empty box. The screen shows that it is not laid out. Answers how many were made.
///
/// Runs by itself on all that is read from files. A field that is null there is meant to be missing.
/// Components that stand on no widget, and the layer's own, are left alone.
int makeMissingWidgets(const std::vector<UnsetReference>& unset);

/// Whether any of that was made on a screen, or on one inside of it.
bool hasMissingWidgets(const SceneObject& screen);

}  // namespace engine
