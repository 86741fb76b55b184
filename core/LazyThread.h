#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Runs on the game's own thread, before the next physics step, what other threads hand over.
///
/// Work that must give the same run every time goes through `deliveries()` instead, which waits for it.
class LazyThread : public Component {
public:
    static void initMainThread();  ///< from then on actions are carried out; once is enough
    /// From any thread. They run in the order in which they came; one that throws takes those with it that
    /// wait for the same step.
    static void executeInPhysicsStep(std::function<void()> action);

    void step() override;
    void destroyed() override;
};

}  // namespace QProject
