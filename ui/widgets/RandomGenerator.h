#pragma once

#include "core/Game.h"

namespace engine {
class SceneObject;
}

namespace QProject {

/// Random selections that are more than one throw.
class RandomGenerator {
public:
    /// An index, the more often the greater its weight; -1 for none to choose from.
    static int Choose(const List<float>& probs);
    /// So many points, each set as likely as any other, in the order in which they stand. With fewer points
    /// than asked for the first places stay empty.
    static List<Handle<SceneObject>> ChooseSet(int numRequired, const List<Handle<SceneObject>>& spawnPoints);
    /// So many values of the pool. Each is drawn anew with that probability, else it repeats the one behind
    /// it. No value is drawn again before all were.
    static List<int> ChooseSetWithDiffPercent(int numRequired, const List<int>& pool, float prob);
};

}  // namespace QProject
