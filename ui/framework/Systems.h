#pragma once

#include <memory>

#include "engine/object/Handle.h"

namespace Wrenkit {

/// A long-lived service of the framework.
class ISystem : public engine::Object {
public:
    virtual void Setup() = 0;  ///< connects it to the others
    virtual bool IsReady() const = 0;
};

/// The registry of all systems. The values of this class are handles on it, for chains:
/// `Systems::Get().Install<LocalizationSystem>().Setup()`.
class Systems {
public:
    static Systems Get() { return {}; }

    /// A type that is installed twice has two systems.
    template <class System>
    Systems& Install() {
        Add(std::make_unique<System>());
        return *this;
    }
    /// Sets all of them up in the order of installing. An error of one ends the pass and reaches the caller.
    void Setup();
    static bool IsReady();  ///< a pass was completed

    /// The system of a class that was installed last, or none.
    template <class System>
    static engine::Handle<System> Find() {
        for (int i = Count() - 1; i >= 0; --i) {
            if (auto* system = dynamic_cast<System*>(&At(i))) return system;
        }
        return nullptr;
    }

private:
    static void Add(std::unique_ptr<ISystem> system);
    static int Count();
    static ISystem& At(int index);
};

}  // namespace Wrenkit
