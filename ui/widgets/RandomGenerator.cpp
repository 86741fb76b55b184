/*
 * Draws from weighted lists, from places in a scene and from a pool of numbers, all with the
 * game's shared random source.
 */
#include "ui/widgets/RandomGenerator.h"

#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"

namespace QProject {

int RandomGenerator::Choose(const List<float>& probs) {
    float total = 0;
    for (const float weight : probs) total += weight;
    // Weights of 1, 3 and 6 with a throw of 0.35 give 3.5; less the first weight that is 2.5,
    // which is below 3, so the index is 1.
    float left = total * gameRandom().unit();
    for (int i = 0; i < probs.size(); ++i) {
        if (left < probs[i]) return i;
        left -= probs[i];
    }
    // Rounding can leave a rest after the last weight.
    return probs.size() - 1;
}

List<Handle<SceneObject>> RandomGenerator::ChooseSet(int numRequired,
                                                     const List<Handle<SceneObject>>& spawnPoints) {
    auto chosen = List<Handle<SceneObject>>::filled(numRequired);
    int missing = numRequired;
    for (int left = spawnPoints.size(); left > 0 && missing > 0; --left) {
        // The chance is places still open over points still left, 2 in 5 at first for two of five.
        // Once both are equal, the rest are taken.
        if (gameRandom().unit() <= float(missing) / float(left)) chosen[--missing] = spawnPoints[left - 1];
    }
    return chosen;
}

List<int> RandomGenerator::ChooseSetWithDiffPercent(int numRequired, const List<int>& pool, float prob) {
    auto chosen = List<int>::filled(numRequired);
    List<int> left = pool;
    for (int i = numRequired - 1; i >= 0; --i) {
        const bool isFresh = i == numRequired - 1 || gameRandom().unit() < prob;
        if (!isFresh) {
            chosen[i] = chosen[i + 1];
            continue;
        }
        const int drawn = gameRandom().below(left.size());
        chosen[i] = left[drawn];
        left.removeAt(drawn);
        if (left.empty()) left = pool;
    }
    return chosen;
}

}  // namespace QProject
