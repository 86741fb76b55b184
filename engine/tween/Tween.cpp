/*
 * Makes tweens and passes commands on to them. A handle holds just a number; each setter and
 * command looks up the living record by it and changes that in place. The making functions fill a
 * record with a getter, a setter and a goal, all as rows of up to four numbers, and the motion's
 * way says how these are read: as plain numbers, a turn, a path, a kick or a shake. The functions
 * for scene objects all end in the same few templates, and TweensOf sends one command to all
 * tweens of a target.
 */
#include "engine/tween/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Quaternion.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/routine/Deadline.h"
#include "engine/session/Session.h"
#include "engine/tween/TweenRun.h"
#include "engine/tween/Tweens.h"

namespace engine {

DESCRIBE_ENUM(Loop, Restart, BackAndForth, Add);
DESCRIBE_ENUM(Easing, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic,
              InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo,
              InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InBounce, OutBounce,
              InOutBounce);

// --- Handles ----------------------------------------------------------------------------------------------

TweenRun* Tween::run() const {
    // Number 0 is the empty handle. The session is asked for first, so that a handle which
    // outlives it answers null without reaching for the tweens.
    return number_ && Session::exists() ? tweens().find(number_) : nullptr;
}

// The one way in for setters and commands. If the tween is over, the change is dropped and the
// handle still returned, so a chain of calls needs no checks.
template <class Change>
Tween Tween::change(Change change) const {
    if (TweenRun* living = run()) change(*living);
    return *this;
}

Tween Tween::ease(Easing easing, float overshoot) const {
    return change([&](TweenRun& run) {
        run.motion.easing = easing;
        run.motion.overshoot = overshoot;
    });
}
Tween Tween::ease(Curve curve) const {
    return change([&](TweenRun& run) { run.motion.curve = std::move(curve); });
}
Tween Tween::delay(float seconds) const {
    return change([&](TweenRun& run) { run.delay = double(waitLength(seconds)); });
}
Tween Tween::loops(int passes, Loop type) const {
    return change([&](TweenRun& run) {
        // No passes at all counts as one. Negative numbers are kept, as -1 stands for endless.
        run.passes = passes == 0 ? 1 : passes;
        run.loop = type;
    });
}
Tween Tween::relative() const {
    return change([](TweenRun& run) { run.motion.isRelative = true; });
}
Tween Tween::adding() const {
    return change([](TweenRun& run) { run.motion.isAdding = true; });
}
Tween Tween::realTime() const {
    return change([](TweenRun& run) { run.startClock(true); });
}
Tween Tween::speed(float factor) const {
    return change([&](TweenRun& run) { run.speed = std::max(factor, 0.0f); });
}
Tween Tween::endsWith(const Owner& owner) const {
    // There is one such owner besides the target; a second call replaces the first.
    return change([&](TweenRun& run) { run.owner = owner; });
}
Tween Tween::from(const TweenParts& value, bool isAngles) const {
    return change([&](TweenRun& run) {
        // Delayed calls and sequences have no getter, thus no value that could be set.
        if (!run.motion.get) return;
        // A turn works on quaternions, so angles must be converted before they are written. A
        // tween by full turns works on the angles themselves and takes them as they are. This
        // relies on the way being set before the handle is given out.
        const bool turns = isAngles && run.motion.way == TweenMotion::Way::Turn;
        run.motion.writeFrom(turns ? toParts(Quaternion::euler(fromParts<Vector3>(value))) : value);
    });
}

Tween Tween::jump(float height) const {
    return change([&](TweenRun& run) { run.motion.height = height; });
}
// Reads the goal as the strength of the swing. An easing chosen before this call is overwritten,
// one chosen after it holds.
Tween Tween::kick(int vibrations, float elasticity) const {
    return change([&](TweenRun& run) {
        run.motion.way = TweenMotion::Way::Kick;
        run.motion.vibrations = std::max(vibrations, 0);
        run.motion.elasticity = elasticity;
        run.motion.easing = Easing::Linear;  // the swings grow weaker by themselves
    });
}
Tween Tween::shake(int vibrations, float randomness, bool fadesOut) const {
    return change([&](TweenRun& run) {
        run.motion.way = TweenMotion::Way::Shake;
        run.motion.vibrations = std::max(vibrations, 0);
        run.motion.randomness = randomness;
        run.motion.fadesOut = fadesOut;
        // Drawn anew at each call, so that two shakes with the same settings have seeds of their
        // own.
        run.motion.seed = tweens().newShake();
        run.motion.easing = Easing::Linear;
    });
}

Tween Tween::on(int callback, std::function<void()> call) const {
    // One slot for each kind: a second callback of the same kind replaces the first.
    return change([&](TweenRun& run) { run.callbacks[callback] = std::move(call); });
}
Tween Tween::onStart(std::function<void()> call) const {
    return on(TweenRun::Start, std::move(call));
}
Tween Tween::onStep(std::function<void()> call) const {
    return on(TweenRun::Step, std::move(call));
}
Tween Tween::onPass(std::function<void()> call) const {
    return on(TweenRun::Pass, std::move(call));
}
// A delayed call keeps its call in this very slot, so using this on the result of callAfter
// replaces that call.
Tween Tween::onComplete(std::function<void()> call) const {
    return on(TweenRun::Complete, std::move(call));
}
Tween Tween::onEnd(std::function<void()> call) const {
    return on(TweenRun::End, std::move(call));
}

void Tween::stop() const {
    change([](TweenRun& run) { run.stop(); });
}
void Tween::finish() const {
    change([](TweenRun& run) { run.finish(); });
}
void Tween::finishOrStop() const {
    change([](TweenRun& run) { run.finishOrStop(); });
}
Tween Tween::pause() const {
    return change([](TweenRun& run) { run.pause(); });
}
void Tween::resume() const {
    change([](TweenRun& run) { run.resume(); });
}
void Tween::toggle() const {
    // A tween that is over is not playing either and takes the second branch, where resume finds
    // nothing to change.
    isPlaying() ? void(pause()) : resume();
}
void Tween::rewind() const {
    change([](TweenRun& run) { run.rewind(); });
}
// Rewinding leaves the tween paused, so resume has to come second.
void Tween::restart() const {
    rewind();
    resume();
}

bool Tween::isActive() const {
    return run() != nullptr;
}
bool Tween::isPlaying() const {
    const TweenRun* living = run();
    return living && !living->isPaused();
}

// --- Making -----------------------------------------------------------------------------------------------

namespace {

// Leaves the goal to the caller, who sets either a fixed one, a function that finds it, or the
// points of a path.
TweenRun& makeRun(const Owner& target, TweenGetter get, TweenSetter set, float seconds) {
    TweenRun& run = tweens().make(target, seconds);
    run.motion.get = std::move(get);
    run.motion.set = std::move(set);
    return run;
}

}  // namespace

Tween makeTween(const Owner& target, TweenGetter get, TweenSetter set, const TweenParts& to, float seconds) {
    TweenRun& run = makeRun(target, std::move(get), std::move(set), seconds);
    run.motion.goal = to;
    return Tween(run.number);
}

// Has neither getter nor setter, only a length and a call at its end. With an empty call it is a
// plain wait, which sequences and empty paths use.
Tween callAfter(const Owner& target, float seconds, std::function<void()> call) {
    TweenRun& run = tweens().make(target, seconds);
    run.callbacks[TweenRun::Complete] = std::move(call);
    return Tween(run.number);
}

// --- Texts ------------------------------------------------------------------------------------------------

namespace {

/// Where the text may be cut: after each letter with the marks behind it. The first place shows no letter.
std::vector<std::size_t> letterEnds(const std::string& text) {
    // Holds one entry more than there are letters: entry n is the length of the text that shows n
    // of them.
    std::vector<std::size_t> ends{0};
    for (std::size_t at = 0; at < text.size();) {
        // A mark moves the last cut behind itself instead of adding one. "<b>Hi</b>" gives 3, 4
        // and 9, thus "<b>", "<b>H" and the whole text. A bracket that is not closed counts as a
        // letter.
        const char closing = text[at] == '<' ? '>' : ']';
        const bool opens = text[at] == '<' || text[at] == '[';
        const std::size_t mark = opens ? text.find(closing, at) : std::string::npos;
        if (mark != std::string::npos) {
            ends.back() = at = mark + 1;
            continue;
        }
        // In UTF-8 the further bytes of a letter have 10 as their top bits; a cut between them
        // would break the letter. The first byte is taken unchecked, so the loop moves on whatever
        // it is.
        do {
            ++at;
        } while (at < text.size() && (text[at] & 0xC0) == 0x80);  // further bytes of the same letter
        ends.push_back(at);
    }
    return ends;
}

}  // namespace

Tween tweenText(const Owner& target, std::string text, float seconds,
                std::function<void(const std::string&)> show) {
    const std::vector<std::size_t> ends = letterEnds(text);
    const int letters = static_cast<int>(ends.size()) - 1;
    // Starts at -1 so that the first count is shown even if it is 0, which clears the old text.
    // After that, frames in which the count stays the same do not call show.
    const auto type = [text, ends, show, shown = -1](int count) mutable {
        if (std::exchange(shown, count) != count) show(text.substr(0, ends[std::size_t(count)]));
    };
    // The count is a whole number, rounded to the nearest: five letters in one second stand at 2.5
    // after half of it, and three are shown. Linear gives each letter the same time and keeps the
    // count within the entries of ends.
    return tweenBetween(target, 0, letters, seconds, type).ease(Easing::Linear);
}

float typingTime(const std::string& text, float lettersPerSecond) {
    // Counts as tweenText does, without marks: "<b>Hi</b>" at 10 letters per second takes 0.2
    // seconds.
    return static_cast<float>(letterEnds(text).size() - 1) / lettersPerSecond;
}

// --- Scene objects ----------------------------------------------------------------------------------------

namespace {

// The functions hold a plain pointer to the object. That works because the object is also the
// target, and its destruction ends the tween.
template <auto get, auto set>
Tween tweenPlace(Handle<SceneObject> object, const Vector3& to, float seconds) {
    SceneObject* place = object.get();
    return tweenValue(
        object, [place] { return (place->*get)(); }, [place](const Vector3& value) { (place->*set)(value); },
        to, seconds);
}

// Moves the three angles as plain numbers, so 0 to 720 is two full turns. Kicks and shakes of the
// rotation use the local kind, with their strength in degrees.
constexpr auto tweenAngles = tweenPlace<&SceneObject::eulerAngles, &SceneObject::setEulerAngles>;
constexpr auto tweenLocalAngles =
    tweenPlace<&SceneObject::localEulerAngles, &SceneObject::setLocalEulerAngles>;

/// The shortest turn to a rotation that is only asked for at the start.
template <auto get, auto set, class FindGoal>
Tween tweenTurn(Handle<SceneObject> object, FindGoal findGoal, float seconds) {
    SceneObject* place = object.get();
    TweenRun& run = makeRun(
        object, [place] { return toParts(Quaternion((place->*get)())); },
        [place](const TweenParts& parts) { (place->*set)(fromParts<Quaternion>(parts)); }, seconds);
    run.motion.way = TweenMotion::Way::Turn;
    // Set in place of a fixed goal. After a delay, the kept angles and the direction to a point
    // thus come from where the object is then, not from where it was when the tween was made.
    run.motion.findGoal = [=] { return toParts(Quaternion(findGoal(*place))); };
    return Tween(run.number);
}

// Fills in the parts given as kSame, which is NaN and so can't be found by comparing. With {kSame,
// 90, kSame} and present angles of {10, 20, 30} the goal is {10, 90, 30}. It must happen before
// the conversion, as a quaternion has no part for a single axis.
Vector3 withKept(Vector3 angles, const Vector3& present) {
    if (std::isnan(angles.x)) angles.x = present.x;
    if (std::isnan(angles.y)) angles.y = present.y;
    if (std::isnan(angles.z)) angles.z = present.z;
    return angles;
}

}  // namespace

Tween tweenPosition(Handle<SceneObject> object, const Vector3& to, float seconds) {
    return tweenPlace<&SceneObject::position, &SceneObject::setPosition>(object, to, seconds);
}
Tween tweenLocalPosition(Handle<SceneObject> object, const Vector3& to, float seconds) {
    return tweenPlace<&SceneObject::localPosition, &SceneObject::setLocalPosition>(object, to, seconds);
}
Tween tweenScale(Handle<SceneObject> object, const Vector3& to, float seconds) {
    return tweenPlace<&SceneObject::localScale, &SceneObject::setLocalScale>(object, to, seconds);
}
Tween tweenScale(Handle<SceneObject> object, float to, float seconds) {
    return tweenScale(object, Vector3::one() * to, seconds);
}

Tween tweenRotation(Handle<SceneObject> object, const Vector3& angles, float seconds, Turning turning) {
    if (turning == Turning::FullTurns) return tweenAngles(object, angles, seconds);
    return tweenTurn<&SceneObject::rotation, &SceneObject::setRotation>(
        object,
        [angles](const SceneObject& place) {
            return Quaternion::euler(withKept(angles, place.eulerAngles()));
        },
        seconds);
}
Tween tweenLocalRotation(Handle<SceneObject> object, const Vector3& angles, float seconds, Turning turning) {
    if (turning == Turning::FullTurns) return tweenLocalAngles(object, angles, seconds);
    return tweenTurn<&SceneObject::localRotation, &SceneObject::setLocalRotation>(
        object,
        [angles](const SceneObject& place) {
            // Kept angles must be local here, in the same space as the setter of this tween.
            return Quaternion::euler(withKept(angles, place.localEulerAngles()));
        },
        seconds);
}

Tween tweenLookAt(Handle<SceneObject> object, const Vector3& point, float seconds, bool upright) {
    return tweenTurn<&SceneObject::rotation, &SceneObject::setRotation>(
        object,
        [=](const SceneObject& place) {
            Vector3 way = point - place.position();
            // Without the height difference the direction is level, and the object turns about the
            // vertical axis without tilting towards the point.
            if (upright) way.y = 0;
            // A point at the object itself, or straight above or below it when upright, gives no
            // direction to look in. The present rotation is then the goal, and the tween still
            // takes its time.
            return way.normalized() == Vector3::zero() ? place.rotation() : Quaternion::lookRotation(way);
        },
        seconds);
}

Tween tweenPath(Handle<SceneObject> object, const List<Vector3>& points, float seconds, bool smooth) {
    // Still takes its seconds, so callbacks and the parts of a sequence behind it keep their time.
    if (points.empty()) return callAfter(object, seconds, {});
    // Of two points the first is passed over.
    if (points.size() < 3) return tweenPosition(object, points.last(), seconds);
    SceneObject* place = object.get();
    TweenRun& run = makeRun(
        object, [place] { return toParts(place->position()); },
        [place](const TweenParts& parts) { place->setPosition(fromParts<Vector3>(parts)); }, seconds);
    run.motion.way = TweenMotion::Way::Path;
    // A copy, so the caller may change the list while the tween runs.
    run.motion.points.assign(points.begin(), points.end());
    run.motion.isSmooth = smooth;
    return Tween(run.number);
}

// The vector goes in where a goal would stand, and kick then makes it the reach of the swings
// around the start value. The other kicks and shakes below do likewise.
Tween kickPosition(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations,
                   float elasticity) {
    return tweenLocalPosition(object, strength, seconds).kick(vibrations, elasticity);
}
Tween kickRotation(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations,
                   float elasticity) {
    return tweenLocalAngles(object, strength, seconds).kick(vibrations, elasticity);
}
Tween kickScale(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations,
                float elasticity) {
    return tweenScale(object, strength, seconds).kick(vibrations, elasticity);
}
Tween shakePosition(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations,
                    float randomness, bool fadesOut) {
    return tweenLocalPosition(object, strength, seconds).shake(vibrations, randomness, fadesOut);
}
Tween shakeRotation(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations,
                    float randomness, bool fadesOut) {
    return tweenLocalAngles(object, strength, seconds).shake(vibrations, randomness, fadesOut);
}
Tween shakeScale(Handle<SceneObject> object, const Vector3& strength, float seconds, int vibrations,
                 float randomness, bool fadesOut) {
    return tweenScale(object, strength, seconds).shake(vibrations, randomness, fadesOut);
}

// --- Many tweens at once ----------------------------------------------------------------------------------

bool TweensOf::any() const {
    return target_ && tweens().any(*target_);
}
void TweensOf::stop() const {
    command(&TweenRun::stop);
}
void TweensOf::finish() const {
    command(&TweenRun::finish);
}
void TweensOf::finishOrStop() const {
    command(&TweenRun::finishOrStop);
}
void TweensOf::pause() const {
    command(&TweenRun::pause);
}
void TweensOf::resume() const {
    command(&TweenRun::resume);
}
void TweensOf::rewind() const {
    command(&TweenRun::rewind);
}
void TweensOf::command(void (TweenRun::*command)()) const {
    // The check matters: a null target means all tweens to the called function, as in
    // stopAllTweens, so an empty handle must not get through.
    if (target_) tweens().command(target_.get(), command);
}

void stopAllTweens() {
    tweens().command(nullptr, &TweenRun::stop);
}

}  // namespace engine
