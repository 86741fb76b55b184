/*
 * Turns the JSON of an animator controller into a state machine with its clips, and registers the
 * reader as an asset loader beside two content checks. Parameters are read before layers, because
 * conditions, blends and speeds look them up by name and keep their indices. Within a layer every
 * state is named before one is filled in, so transitions can point forwards and backwards. The
 * layers share one table of clips, into which the states hold indices. A file with "like" takes
 * another path: it copies a finished controller and exchanges clips. Format mistakes throw, while
 * a missing clip or an unknown handler class is logged and reading goes on.
 */
#include "engine/animation/ControllerFile.h"

#include <algorithm>
#include <set>

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Reading.h"
#include "engine/animation/StateHandler.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ContentCheck.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/ValueTypes.h"

namespace engine {

namespace {

constexpr float kUsualFade = 0.15f;  // seconds
// Also in seconds. readFade refuses a longer one, infinity included.
constexpr float kLongestFade = 3600;

/// Reads one file; its parts refer to each other by name.
class ControllerReader {
public:
    // Keeps references only, so the file and the content must outlive the reader.
    ControllerReader(const Json& file, const ControllerContent& content) : file_(file), content_(content) {}

    // Works once per reader, because the machine and the clips are moved into the controller at
    // the end. The file's fade has to be known before the layers are read, since each transition
    // without a fade of its own copies it.
    std::unique_ptr<AnimatorController> read(std::string name) {
        if (!file_.isObject()) throw FormatError("a controller is a JSON object");
        if (!file_["like"].isAbsent()) return readVariant(std::move(name));

        // The members of a layer are allowed here too, because a file without "layers" is itself
        // read as the single layer.
        checkMembers(file_, {"folder", "bools", "ints", "floats", "triggers", "fade", "layers", "name",
                             "weight", "entry", "states", "transitions"});
        folder_ = file_["folder"].asText();
        if (!file_["fade"].isAbsent()) fade_ = readFade(file_["fade"]);
        readParameters("bools", ParameterType::Bool);
        readParameters("ints", ParameterType::Int);
        readParameters("floats", ParameterType::Float);
        readParameters("triggers", ParameterType::Trigger);
        if (file_["layers"].isAbsent()) {
            readLayer(file_);
        } else {
            for (const Json& layer : file_["layers"].elements()) readLayer(layer);
        }
        // Reached without a layer only when "layers" is there but has no elements: readLayer
        // either adds a layer or throws.
        if (machine_->layers.empty()) throw FormatError("a controller needs a layer");
        return std::make_unique<AnimatorController>(std::move(name), std::move(machine_), std::move(clips_));
    }

private:
    // Works on a copy, so the original controller keeps its clips. The clip paths are taken whole
    // here: "folder" is no allowed member of such a file and is not put in front.
    std::unique_ptr<AnimatorController> readVariant(std::string name) {
        checkMembers(file_, {"like", "clips"});
        const std::string original = readName(file_["like"]);
        const Handle<AnimatorController> controller = content_.controller(original);
        if (!controller) throw FormatError("there is no controller " + original);
        std::unique_ptr<AnimatorController> variant = controller->copy();
        variant->setName(std::move(name));
        List<AnimatorController::NamedClip> clips;
        for (const auto& entry : file_["clips"].members()) {
            clips.add({entry.key, findClip(readName(entry.value))});
        }
        variant->exchangeClips(clips);
        return variant;
    }

    // Throws on an unknown member, so that a misspelt one such as "blendby" is reported and not
    // silently ignored.
    static void checkMembers(const Json& json, std::initializer_list<std::string_view> known) {
        for (const auto& entry : json.members()) {
            if (std::ranges::find(known, entry.key) == known.end()) {
                throw FormatError("there is no member " + entry.key);
            }
        }
    }

    static float readFade(const Json& json) {
        const float fade = readNumber(json);
        // The negated form also refuses NaN, for which both comparisons are false.
        if (!(fade >= 0 && fade <= kLongestFade)) throw FormatError("a fade takes 0 seconds or more");
        return fade;
    }

    // --- Parameters ---------------------------------------------------------------------------------------

    void readParameters(const char* group, ParameterType type) {
        readPart(group, [&] {
            const Json& json = file_[group];
            // The group is either a list of names, which start at 0, or an object with first
            // values. "triggers": ["Attack"] adds Attack with 0, and "floats": {"MoveSpeed": 1}
            // adds MoveSpeed with 1.
            for (const Json& name : json.elements()) addParameter(readName(name), type, 0);
            for (const auto& entry : json.members()) {
                const Json& initial = entry.value;
                bool flag = false;
                const bool isFlag = type == ParameterType::Bool || type == ParameterType::Trigger;
                if (isFlag && !initial.read(flag))
                    throw FormatError(entry.key + " starts with true or false");
                // A flag is stored as a number, true as 1 and false as 0, which is what the
                // conditions compare with.
                addParameter(entry.key, type, isFlag ? flag : valueOf(type, initial));
            }
        });
    }

    void addParameter(const std::string& name, ParameterType type, double initial) {
        // Names must be unique across all four groups, not just within one, because a condition
        // gives a name without its type.
        if (machine_->parameter(name) >= 0) throw FormatError("two parameters are called " + name);
        machine_->parameters.push_back({name, name, type, initial});
    }

    // A float's first value passes through float precision, so 0.1 becomes the double nearest to
    // 0.1f. readCondition rounds its number in the same way, which keeps the two equal.
    static double valueOf(ParameterType type, const Json& json) {
        const float number = readNumber(json);
        return type == ParameterType::Int ? double(json.asInteger()) : double(number);
    }

    // Gives the index in the machine's parameters. It stays valid because parameters are only ever
    // appended.
    int findParameter(std::string_view name) const {
        const int parameter = machine_->parameter(name);
        if (parameter < 0) throw FormatError("there is no parameter " + std::string(name));
        return parameter;
    }
    int findFloat(const Json& json) const {
        const int parameter = findParameter(readName(json));
        if (machine_->parameters[std::size_t(parameter)].type != ParameterType::Float) {
            throw FormatError(json.asText() + " is no float parameter");
        }
        return parameter;
    }

    /// "Attack", "!InBlockStep" or "Speed > 0.1"
    StateCondition readCondition(std::string_view text) const {
        using Test = StateCondition::Test;
        // Two-letter signs first: "<" is a part of "<=".
        static constexpr std::pair<std::string_view, Test> kSigns[] = {
            {"==", Test::Equal},          {"!=", Test::NotEqual}, {"<=", Test::LessOrEqual},
            {">=", Test::GreaterOrEqual}, {"<", Test::Less},      {">", Test::Greater}};
        // The order of the table decides, not the order in the text. With "<" in front, "Speed <=
        // 2" would be cut into "Speed" and "= 2".
        for (const auto& [sign, test] : kSigns) {
            const std::size_t at = text.find(sign);
            if (at == text.npos) continue;
            const int parameter = findParameter(trimmed(text.substr(0, at)));
            const auto value = parse<double>(text.substr(at + sign.size()));
            const bool isFloat = machine_->parameters[std::size_t(parameter)].type == ParameterType::Float;
            // For a float parameter the number is rounded to float first. Otherwise "Speed == 0.1"
            // would compare the double 0.1 with 0.1f, which is about 0.1000000015, and fail.
            return {parameter, test, isFloat ? double(float(value)) : value};
        }
        const std::string_view name = trimmed(text);
        // "!=" was dealt with above, so a leading "!" can only negate: "!InBlockStep" becomes
        // InBlockStep == 0, and plain "Attack" becomes Attack != 0.
        if (name.starts_with('!')) return {findParameter(trimmed(name.substr(1))), Test::Equal, 0};
        return {findParameter(name), Test::NotEqual, 0};
    }
    std::vector<StateCondition> readConditions(const Json& json) const {
        std::vector<StateCondition> conditions;
        if (json.isAbsent()) return conditions;
        for (const std::string& text : split(readName(json), ',')) conditions.push_back(readCondition(text));
        return conditions;
    }

    // --- Clips --------------------------------------------------------------------------------------------

    Handle<AnimationClip> findClip(const std::string& path) const {
        // A missing clip gives an empty handle instead of an exception, so the controller still
        // loads and the clip's index stays taken.
        const Handle<AnimationClip> clip = content_.clip(path);
        if (!clip) log::error("there is no animation clip " + path);
        return clip;
    }

    // Gives the clip's index and adds the clip at its first use. Two states with the same path
    // share one entry, and a missing clip is therefore logged once per file. paths_, clips_ and
    // the machine's clipNames must grow together, as one index serves them all.
    int addClip(const Json& json) {
        const std::string path = folder_ + readName(json);
        const auto known = std::ranges::find(paths_, path);
        if (known != paths_.end()) return static_cast<int>(known - paths_.begin());
        paths_.push_back(path);
        clips_.push_back(findClip(path));
        // The part behind the last slash: "Zombies/Walker/Bite" gives "Bite". Without a slash
        // rfind returns npos, and adding 1 wraps to 0, which keeps the whole path.
        machine_->clipNames.push_back(path.substr(path.rfind('/') + 1));
        return static_cast<int>(paths_.size()) - 1;
    }

    // --- States -------------------------------------------------------------------------------------------

    void readLayer(const Json& json) {
        AnimatorLayer layer;
        layer.name = json["name"].isAbsent() ? "Base" : readName(json["name"]);
        if (!json["weight"].isAbsent()) layer.weight = readNumber(json["weight"]);
        if (json["states"].members().empty()) throw FormatError("the layer " + layer.name + " has no states");
        // The first pass only names the states, so that a "then" can find one further down. It
        // also brings the vector to its final size, so references into it hold while states are
        // read.
        for (const auto& entry : json["states"].members()) {
            AnimatorState& state = layer.states.emplace_back();
            state.name = entry.key;
            state.id = entry.key;
            // Hashing goes on where the layer's name ended, so layer "Base" and state "Idle" give
            // the same number as NameId("Base.Idle").
            state.path = NameId(layer.name).then(".").then(entry.key);
        }
        int number = 0;
        // Goes through the members in the same order as the first pass, so the number is the
        // state's index.
        for (const auto& entry : json["states"].members()) {
            readPart(entry.key, [&] { readState(entry.value, number, layer); });
            ++number;
        }
        for (const Json& transition : json["transitions"].elements()) {
            readPart("transitions", [&] { readTransition(transition, layer); });
        }
        if (!json["entry"].isAbsent()) layer.entry = findState(json["entry"], layer);
        // Puts transitions from any state in front and keeps the file's order within both groups:
        // Idle to Walk, any to Attack, Attack to Idle becomes any to Attack, Idle to Walk, Attack
        // to Idle.
        std::stable_partition(
            layer.transitions.begin(), layer.transitions.end(),
            [](const StateTransition& transition) { return transition.from == StateTransition::kAnyState; });
        machine_->layers.push_back(std::move(layer));
    }

    static int findState(const Json& json, const AnimatorLayer& layer) {
        const std::string name = readName(json);
        const auto found = std::ranges::find(layer.states, name, &AnimatorState::name);
        if (found == layer.states.end()) throw FormatError("there is no state " + name);
        return static_cast<int>(found - layer.states.begin());
    }

    void readState(const Json& json, int number, AnimatorLayer& layer) {
        AnimatorState& state = layer.states[std::size_t(number)];
        // A bare text is short for an object with only "clip"; it adds no transitions.
        if (json.isText()) {
            state.clips.push_back({addClip(json), 0});
            return;
        }
        if (!json.isObject()) throw FormatError("a state is a clip's name or an object");
        checkMembers(json, {"clip", "clips", "blendBy", "speed", "speedBy", "events", "ends", "handlers",
                            "when", "then", "fade"});
        if (!json["clip"].isAbsent()) state.clips.push_back({addClip(json["clip"]), 0});
        for (const Json& clip : json["clips"].elements()) {
            // Each element is a pair of number and clip name, in that order.
            state.clips.push_back({addClip(clip[1]), readNumber(clip[0])});
        }
        // Orders the clips by their blend number, whatever their order in the file: [[1, "Right"],
        // [0, "Left"]] ends as Left, Right. Equal numbers keep the file's order.
        std::ranges::stable_sort(state.clips, {}, &AnimatorState::BlendClip::number);
        if (!json["blendBy"].isAbsent()) state.blendParameter = findFloat(json["blendBy"]);
        if (!json["speed"].isAbsent()) state.speed = readNumber(json["speed"]);
        if (!json["speedBy"].isAbsent()) state.speedParameter = findFloat(json["speedBy"]);
        for (const Json& event : json["events"].elements()) {
            state.events.push_back(std::make_shared<ClipEvent>(readEvent(event)));
        }
        // Events of the same time keep the order in which the file lists them.
        std::ranges::stable_sort(state.events, {}, [](const auto& event) { return event->time; });
        if (!json["ends"].isAbsent()) state.ending = std::make_shared<ClipEvent>(readCall(json["ends"]));
        for (const auto& entry : json["handlers"].members()) {
            readPart(entry.key, [&] { readHandler(entry.key, entry.value, state); });
        }
        const float fade = json["fade"].isAbsent() ? fade_ : readFade(json["fade"]);
        // Suppose Attack is state 2, Idle is state 0 and no fade is given. "when": "Attack" makes
        // a transition from any state to 2 with -1, so no share of a pass is asked for. "then":
        // "Idle" makes one from 2 to 0 with 1, after a full pass and without conditions. Both fade
        // for 0.15 seconds.
        if (!json["when"].isAbsent()) {
            layer.transitions.push_back(
                {StateTransition::kAnyState, number, -1, fade, readConditions(json["when"])});
        }
        if (!json["then"].isAbsent()) {
            layer.transitions.push_back({number, findState(json["then"], layer), 1, fade, {}});
        }
    }

    static void readHandler(const std::string& name, const Json& fields, AnimatorState& state) {
        const ClassInfo* kind = ClassInfo::find(name);
        // The class must be known, able to make a record and derived from StateHandler. Otherwise
        // only this handler is left out and the rest of the state is still read.
        if (!kind || !kind->makeRecord || !kind->isOrDerivesFrom(classOf<StateHandler>())) {
            log::error("the state " + state.name + " names " + name + ", which is no state handler");
            return;
        }
        std::shared_ptr<void> handler = kind->makeRecord();
        readMembers(handler.get(), *kind, fields, nullptr);
        // The class goes along with the handler, because the void pointer alone no longer tells
        // the type.
        state.handlers.push_back({kind, std::move(handler)});
    }

    void readTransition(const Json& json, AnimatorLayer& layer) const {
        checkMembers(json, {"from", "to", "when", "after", "fade"});
        StateTransition transition;
        if (!json["from"].isAbsent()) transition.from = findState(json["from"], layer);
        transition.to = findState(json["to"], layer);
        transition.when = readConditions(json["when"]);
        if (!json["after"].isAbsent()) transition.after = readNumber(json["after"]);
        transition.fade = json["fade"].isAbsent() ? fade_ : readFade(json["fade"]);
        // With neither a condition nor a share, nothing would say when to leave, so it waits for
        // one full pass, just as "then" does.
        if (transition.when.empty() && transition.after < 0) transition.after = 1;
        layer.transitions.push_back(std::move(transition));
    }

    const Json& file_;
    const ControllerContent& content_;
    std::string folder_;
    // Used where neither the state nor the transition names a fade.
    float fade_ = kUsualFade;
    std::vector<std::string> paths_;  ///< of clips_
    std::vector<Handle<AnimationClip>> clips_;
    // Filled in while reading and null once read() has handed it over.
    std::shared_ptr<StateMachine> machine_ = std::make_shared<StateMachine>();
};

}  // namespace

Handle<AnimationClip> ControllerContent::clip(std::string_view path) const {
    return load<AnimationClip>(path);
}
Handle<AnimatorController> ControllerContent::controller(std::string_view path) const {
    return load<AnimatorController>(path);
}

std::unique_ptr<AnimatorController> readController(const Json& file, std::string name,
                                                   const ControllerContent& content) {
    // Each call gets a fresh reader, since reading empties it.
    return ControllerReader(file, content).read(std::move(name));
}

namespace {

// Constructing this object at program start ties the file ending to the reader. Names are looked
// up through the default ControllerContent.
const AssetLoader<AnimatorController> kControllerFiles({".animator.json"}, [](const AssetFile& file) {
    return readController(file.json(), std::string(file.name()));
});

template <class Kind>
void reportProblems() {
    // Each problem is logged together with its asset, so that the line can be traced to it.
    for (const Handle<Kind>& asset : loadAll<Kind>("")) {
        for (const std::string& problem : problemsOf(*asset)) log::error(problem, asset.get());
    }
}

const ContentCheck kActionsEnd([] {
    reportProblems<AnimationClip>();
    reportProblems<AnimatorController>();
});

/// An event calls what the components on the object have by that name.
const ContentCheck kEventsAreHeard([] {
    // Gathers the operations of all classes in one set, so an event passes if any class has the
    // operation, whichever objects play the clip. The set holds views, not copies, of the names in
    // the class descriptions.
    std::set<std::string_view> operations;
    for (const ClassInfo* kind : ClassInfo::all()) {
        for (const Operation& operation : kind->operations) operations.insert(operation.name);
    }
    for (const Handle<AnimationClip>& clip : loadAll<AnimationClip>("")) {
        for (const auto& event : clip->events()) {
            if (!operations.contains(event->operation))
                log::error(clip->path() + ": no component has the operation " + event->operation);
        }
    }
});

}  // namespace

}  // namespace engine
