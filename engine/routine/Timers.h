#pragma once

#include <string_view>

namespace engine {

class Component;

/// Timers, delayed calls and per-frame subscriptions.
class Timers {
public:
    Timers();
    ~Timers();

    // Delayed calls; see Component::callLater.
    void call(Component& component, std::string_view operation, float seconds, float repeat);
    void cancelCalls(const Component& component, std::string_view operation);  ///< no name: all
    bool hasCalls(const Component& component, std::string_view operation) const;

    void runFrame();
    void runLate();
    void runStep();
    void runEndOfFrame();
};

Timers& timers();

}  // namespace engine
