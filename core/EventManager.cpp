/*
 * Keeps the handlers of each event type in the order added and calls them when an event is
 * dispatched. Switched-off types are refused when a handler is added, so dispatching never asks
 * about them. Dispatch walks a copy of the list, which lets handlers add and remove registrations
 * meanwhile.
 */
#include "core/EventManager.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "net/bundles/CutoffManager.h"

namespace QProject {

namespace {

std::string FullName(std::type_index type) {
    return replaceAll(demangled(type.name()), "::", ".");
}

/// "QProject::Radar::OnHit" out of "... [with auto Member = &QProject::Radar::OnHit; ...]".
std::pair<std::string, std::string> ClassAndMethod(std::string_view signature) {
    // For &QProject::Radar::OnHit; the name ends at the semicolon, the last :: splits off OnHit,
    // and the owner loses its namespace, which leaves Radar and OnHit.
    const std::size_t start = signature.find('&');
    std::string_view name = signature.substr(start == signature.npos ? 0 : start + 1);
    name = name.substr(0, name.find_first_of(";]"));
    const std::size_t split = name.rfind("::");
    if (split == name.npos) return {"", std::string(name)};
    std::string_view owner = name.substr(0, split);
    owner.remove_prefix(owner.rfind(':') == owner.npos ? 0 : owner.rfind(':') + 1);
    return {std::string(owner), std::string(name.substr(split + 2))};
}

}  // namespace

void EventManager::Add(std::type_index event, Registration registration) {
    if (CutoffManager::IsCutoff(FullName(event))) return;
    _eventHandlers[event].push_back(registration);
}

void EventManager::Remove(std::type_index event, const Registration& registration) {
    const auto found = _eventHandlers.find(event);
    if (found == _eventHandlers.end()) return;
    // Equality looks at owner and handler only, so of two equal registrations one stays.
    const auto first = std::ranges::find(found->second, registration);
    if (first != found->second.end()) found->second.erase(first);
}

void EventManager::Dispatch(std::type_index type, IEvent& event, void* typed) {
    const auto found = _eventHandlers.find(type);
    if (found != _eventHandlers.end() && !found->second.empty()) {
        Registrations now;
        if (!_temporaryArrayPool.empty()) {
            // The list leaves the pool while in use, so an event sent from inside a handler gets a
            // list of its own.
            now = std::move(_temporaryArrayPool.back());
            _temporaryArrayPool.pop_back();
        }
        now.assign(found->second.begin(), found->second.end());
        for (const Registration& one : now) {
            // An owner that is not an Object also has an empty component; isOwned keeps it from
            // being taken for a destroyed one.
            if (one.isOwned && !one.component) {
                const auto [owner, method] = ClassAndMethod(one.handler->signature);
                log::warning(format(
                    "{0} destroyed but its {1} handler ({0}.{2}) is still registered, removing handler "
                    "now.  The object should remove this handler itself to minimize leaks.",
                    owner, FullName(type), method));
                // Changes the live list, not the copy being walked.
                Remove(type, one);
                continue;
            }
            guarded("event handler", [&] { one.handler->call(one.owner, typed); });
        }
        // Clearing drops the entries but keeps the memory for the next event.
        now.clear();
        _temporaryArrayPool.push_back(std::move(now));
    }
    event.Reset();
}

}  // namespace QProject
