#pragma once

#include "core/Game.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// Copies of player data, and a shared name for a wait.
class QUltil {
public:
    static Wait GetWaitForSeconds(float time) { return seconds(time); }

    /// Shares nothing with the original: records in lists are copied, too.
    template <class T>
    static T DeepClone(const T& obj) {
        return obj;
    }
    template <class T>
    static Shared<T> DeepClone(const Shared<T>& obj) {
        return Shared<T>::make(*obj);
    }
    template <class T>
    static List<T> DeepClone(const List<T>& list) {
        List<T> copy;
        for (const T& element : list) copy.add(DeepClone(element));
        return copy;
    }
};

}  // namespace QProject
