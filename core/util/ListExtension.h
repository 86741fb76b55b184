#pragma once

#include "core/Game.h"

namespace QProject {

/// For lists that may be absent.
class ListExtension {
public:
    /// A new list with the items of both; when one is absent, the other itself.
    template <class T>
    static Shared<List<T>> join(const Shared<List<T>>& first, const Shared<List<T>>& second) {
        if (!first || !second) return first ? first : second;
        const auto both = Shared<List<T>>::make(*first);
        both->addRange(*second);
        return both;
    }
};

}  // namespace QProject
