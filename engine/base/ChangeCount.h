#pragma once

#include "engine/base/Error.h"

namespace engine {

/// Counts how often a container gained or lost entries, so that a walk over it can tell. Only debug builds
/// complain; in release builds such a walk goes on safely, but may miss entries.
class ChangeCount {
public:
    ChangeCount() = default;
    ChangeCount(const ChangeCount&) {}
    ChangeCount& operator=(const ChangeCount&) { return ++count_, *this; }

    void add() { ++count_; }

    /// Called by a walk at each step with the count it started from.
    void requireSame([[maybe_unused]] unsigned atStart) const {
#ifndef NDEBUG
        if (count_ != atStart) throw Error("A container was changed while it was walked; walk a copy.");
#endif
    }

    /// The count as it stands, to be kept by a walk.
    unsigned now() const {
        return count_;
    }

private:
    unsigned count_ = 0;
};

}  // namespace engine
