#pragma once

#include "engine/routine/Observable.h"
#include "engine/session/Session.h"

namespace engine {

/// The session's one sender for each type of message:
///
///     messages<GunChanged>().listen(this, [this](const GunChanged& change) { Show(change.gun); });
///     messages<GunChanged>().send({gun});
template <class Message>
Broadcast<Message>& messages() {
    return sessionState<Broadcast<Message>>();
}

}  // namespace engine
