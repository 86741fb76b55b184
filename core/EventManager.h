#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "core/Game.h"

namespace QProject {

/// Base of everything that travels on an event bus. Made by the sender for one handling.
class IEvent {
public:
    virtual ~IEvent() = default;
    /// Runs after all handlers have seen the event.
    virtual void Reset() {}
};

/// A bus of typed events. Handlers are member functions, named where they are added:
///
///     QSystem::Events().AddEventHandler<&RadarController::OnBattleStart>(this);
///
/// They are called in the order added; who was added twice is called twice. The list is fixed while an event
/// is handled. A handler whose owner was destroyed is removed with a warning.
class EventManager {
public:
    /// Ignored when events of that type are switched off as a whole.
    template <auto Member, class Owner>
    void AddEventHandler(Owner* owner) {
        using Binding = BindingOf<Member>;
        if (!owner) return;
        Registration registration{static_cast<typename Binding::Owner*>(owner), &Binding::handler};
        if constexpr (std::is_base_of_v<Object, Owner>) {
            registration.component = owner;
            registration.isOwned = true;
        }
        Add(typeid(typename Binding::Event), registration);
    }
    /// Removes the first registration of the handler, if there is one.
    template <auto Member, class Owner>
    void RemoveEventHandler(Owner* owner) {
        using Binding = BindingOf<Member>;
        Remove(typeid(typename Binding::Event),
               {static_cast<typename Binding::Owner*>(owner), &Binding::handler});
    }

    /// Goes to the handlers of exactly this type, then resets the event.
    template <class Event>
    void HandleEvent(Event& event) {
        Dispatch(typeid(Event), event, &event);
    }
    template <class Event>
    void HandleEvent(Event&& event) {
        HandleEvent<Event>(event);
    }

private:
    /// One member function as a handler; its address tells it from all others.
    struct Handler {
        void (*call)(void* owner, void* event);
        const char* signature;  ///< names the function, for the log
    };
    struct Registration {
        void* owner;
        const Handler* handler;
        engine::Handle<Object> component = {};  ///< the owner, when it can be destroyed under the bus
        bool isOwned = false;
        bool operator==(const Registration& other) const {
            return owner == other.owner && handler == other.handler;
        }
    };
    using Registrations = std::vector<Registration>;

    template <class>
    struct Parts;
    template <class Class, class Argument>
    struct Parts<void (Class::*)(Argument&)> {
        using Owner = Class;
        using Event = std::remove_const_t<Argument>;
    };
    template <auto Member>
    struct BindingOf {
        using Owner = typename Parts<decltype(Member)>::Owner;
        using Event = typename Parts<decltype(Member)>::Event;
        static const char* Name() { return __PRETTY_FUNCTION__; }
        static void Call(void* owner, void* event) {
            (static_cast<Owner*>(owner)->*Member)(*static_cast<Event*>(event));
        }
        static inline const Handler handler{&Call, Name()};
    };

    void Add(std::type_index event, Registration registration);
    void Remove(std::type_index event, const Registration& registration);
    void Dispatch(std::type_index type, IEvent& event, void* typed);

    std::unordered_map<std::type_index, Registrations> _eventHandlers;
    std::vector<Registrations> _temporaryArrayPool;  ///< lists that were walked, kept for their memory
};

}  // namespace QProject
