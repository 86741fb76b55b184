#pragma once

#include "core/Game.h"
#include "engine/base/Random.h"

/// Small helpers that the studio's games share.
namespace TLWExtensions {

class ListExtensions {
public:
    /// An empty value when there is nothing to choose from.
    template <class T>
    static T RandomElement(const engine::List<T>& lst) {
        return engine::sharedRandom().pick(lst);
    }
    /// Each as likely as its weight says; an empty value when there is no weight at all.
    template <class T, class WeightSelector>
    static T RandomElementByWeight(const engine::List<T>& lst, WeightSelector weightSelector) {
        const int index = engine::sharedRandom().weighted(lst, weightSelector);
        return index < 0 ? T() : lst[index];
    }
    /// Nothing happens unless both lie in the list.
    template <class T>
    static void Swap(engine::List<T>& lst, int index1, int index2) {
        const auto isInside = [&](int index) { return index >= 0 && index < lst.size(); };
        if (isInside(index1) && isInside(index2)) std::swap(lst[index1], lst[index2]);
    }
    /// Any order is as likely as the others.
    template <class T>
    static void Shuffle(engine::List<T>& lst) {
        engine::sharedRandom().shuffle(lst);
    }
};

}  // namespace TLWExtensions

namespace QProject {
using TLWExtensions::ListExtensions;
}
