/*
 * Builds one tween out of others by handing their records to the sequence's own record, each with
 * its place in seconds. The waits and calls are delayed calls without a value, added like any
 * other part. If the sequence is over, a part offered to it is stopped.
 */
#include "engine/tween/Sequence.h"

#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/routine/Deadline.h"
#include "engine/tween/TweenRun.h"
#include "engine/tween/Tweens.h"

namespace engine {

Sequence::Sequence(const Owner& target) : Tween(callAfter(target, 0, {})) {
    if (TweenRun* living = run()) living->isSequence = true;
}

Sequence Sequence::add(Tween part, Place place, double at) const {
    TweenRun* sequence = run();
    if (!sequence) {
        part.stop();  // it must not run by itself either
        return *this;
    }
    // One whose target is gone still takes its time.
    TweenRun* added = tweens().record(part.number());
    // A part that already belongs to a sequence stays where it is.
    if (!added || added->isPart()) return *this;
    if (added->isSequence) throw ArgumentError("a sequence cannot be part of another");

    // Remembers where this part begins, so that a later join starts there too. Inserting leaves
    // lastAt alone: a join after it still goes with the last appended part.
    if (place == Place::End) at = sequence->lastAt = sequence->length;
    if (place == Place::Beside) at = sequence->lastAt;
    if (std::isinf(at)) log::warning("a part behind an endless one is never played");
    sequence->addPart(*added, at);
    return *this;
}

Sequence Sequence::append(Tween part) const {
    return add(part, Place::End);
}
Sequence Sequence::join(Tween part) const {
    return add(part, Place::Beside);
}
Sequence Sequence::insert(float at, Tween part) const {
    return add(part, Place::Fixed, double(waitLength(at)));
}

Tween Sequence::plainPart(float seconds, std::function<void()> action) const {
    const TweenRun* living = run();
    // An empty handle is enough for a finished sequence, as add only stops it.
    return living ? callAfter(living->target, seconds, std::move(action)) : Tween();
}
Sequence Sequence::wait(float seconds) const {
    return append(plainPart(seconds, {}));
}
Sequence Sequence::call(std::function<void()> action) const {
    return append(plainPart(0, std::move(action)));
}
Sequence Sequence::callAt(float at, std::function<void()> action) const {
    return insert(at, plainPart(0, std::move(action)));
}

}  // namespace engine
