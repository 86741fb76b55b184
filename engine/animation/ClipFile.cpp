/*
 * Turns JSON into animation clips and clips back into JSON. Reading hands the members of the file
 * object one by one to a ClipBuilder, which makes the clip at the end; `smooth` is set ahead of
 * them because it rules the curves added after it. Writing goes through the finished motion and
 * groups its curves by path, in forms that the reading half tells apart again. What does not fit
 * throws FormatError.
 */
#include "engine/animation/ClipFile.h"

#include "engine/animation/ClipBuilder.h"
#include "engine/animation/Reading.h"
#include "engine/assets/AssetLoader.h"
#include "engine/base/Text.h"
#include "engine/math/Color.h"
#include "engine/object/ValueTypes.h"

namespace engine {

namespace {

/// The numbers of a key: one number, a list of them, or a colour's name.
std::vector<float> readNumbers(const Json& json) {
    if (json.isNumber()) return {readNumber(json)};
    if (json.isText()) {
        Color color;
        if (!tryParseColor(json.asText(), color)) throw FormatError(json.asJson() + " is no colour");
        // A colour always counts as four numbers, so it fits no place that needs three.
        return {color.r, color.g, color.b, color.a};
    }
    std::vector<float> numbers;
    for (const Json& number : json.elements()) numbers.push_back(readNumber(number));
    if (numbers.empty()) throw FormatError("a number or a list of numbers is needed, not " + json.asJson());
    return numbers;
}

// The fixed count lets callers index the result without a check of their own.
std::vector<float> readNumbers(const Json& json, std::size_t count) {
    std::vector<float> numbers = readNumbers(json);
    if (numbers.size() != count)
        throw FormatError(std::to_string(count) + " numbers are needed, not " + json.asJson());
    return numbers;
}

Vector3 readVector(const Json& json) {
    const std::vector<float> numbers = readNumbers(json, 3);
    return {numbers[0], numbers[1], numbers[2]};
}
Quaternion readQuaternion(const Json& json) {
    const std::vector<float> numbers = readNumbers(json, 4);
    return {numbers[0], numbers[1], numbers[2], numbers[3]};
}
bool readFlag(const Json& json) {
    bool flag = false;
    if (!json.read(flag)) throw FormatError("true or false is needed, not " + json.asJson());
    return flag;
}

/// `[[0, value], [0.5, value]]`
template <class Read>
auto readKeys(const Json& json, Read read) {
    // The key's type follows from what `read` returns: readVector makes a list of
    // ClipKey<Vector3>.
    std::vector<ClipKey<decltype(read(json))>> keys;
    for (const Json& key : json.elements()) {
        if (key.size() != 2) throw FormatError("a key is [time, value], not " + key.asJson());
        keys.push_back({readNumber(key[0]), read(key[1])});
    }
    if (keys.empty()) throw FormatError("a list of keys [time, value] is needed");
    return keys;
}

// The first key decides for the whole curve. If it has four numbers, a later key with three angles
// throws in readQuaternion instead of being taken as angles.
bool holdsQuaternions(const Json& keys) {
    return keys[0][1].size() == 4;
}

// Position, scale and rotation are taken as the object's own movement. Any other name is a
// property, and the kind of its first value decides between a flag and numbers.
void readCurve(ClipBuilder& clip, const std::string& path, const std::string& property, const Json& keys) {
    if (property == "position") {
        clip.position(path, readKeys(keys, readVector));
    } else if (property == "scale") {
        clip.scale(path, readKeys(keys, readVector));
    } else if (property == "rotation") {
        if (holdsQuaternions(keys)) {
            clip.orientation(path, readKeys(keys, readQuaternion));
        } else {
            clip.rotation(path, readKeys(keys, readVector));
        }
    } else if (keys[0][1].kind() == Json::Kind::Flag) {
        clip.flag(path, property, readKeys(keys, readFlag));
    } else {
        // The lambda picks the overload without a count, as the width of the field is not known
        // here.
        clip.value(path, property, readKeys(keys, [](const Json& json) { return readNumbers(json); }));
    }
}

void readTravel(ClipBuilder& clip, const Json& json) {
    for (const auto& entry : json.members()) {
        if (entry.key == "position") {
            clip.travel(readKeys(entry.value, readVector));
        } else if (entry.key == "rotation" && holdsQuaternions(entry.value)) {
            clip.travelOrientation(readKeys(entry.value, readQuaternion));
        } else if (entry.key == "rotation") {
            clip.travelTurn(readKeys(entry.value, readVector));
        } else {
            throw FormatError("only position and rotation carry an object, not " + entry.key);
        }
    }
}

// Runs once for each member, in the order of the file. An unknown name throws, so a misspelt
// member does not pass unnoticed.
void readMember(ClipBuilder& clip, const std::string& name, const Json& json) {
    if (name == "length") {
        clip.length(readNumber(json));
    } else if (name == "wrap") {
        WrapMode wrap;
        valueTypeOf<WrapMode>().readJson(&wrap, json, nullptr);
        clip.wrap(wrap);
    } else if (name == "smooth") {
        // The result is dropped; the call is there to throw when the value is no flag.
        readFlag(json);  // read before the curves, which it rules
    } else if (name == "events") {
        if (!json.isArray()) throw FormatError("a list of events is needed");
        for (const Json& one : json.elements()) {
            ClipEvent event = readEvent(one);
            clip.event(event.time, std::move(event.operation), std::move(event.argument));
        }
    } else if (name == "ends") {
        // The ending has no time of its own, so the 0 that readCall puts there is not passed on.
        ClipEvent event = readCall(json);
        clip.ends(std::move(event.operation), std::move(event.argument));
    } else if (name == "travel") {
        readTravel(clip, json);
    } else if (name == "curves") {
        if (!json.isObject()) throw FormatError("an object is needed, with the curves by path");
        for (const auto& object : json.members()) {
            for (const auto& curve : object.value.members()) {
                // Path and property together name the place for errors, as in "Glow Light.color".
                readPart(object.key + " " + curve.key,
                         [&] { readCurve(clip, object.key, curve.key, curve.value); });
            }
        }
    } else {
        throw FormatError("a clip has no such member");
    }
}

// --- Writing ----------------------------------------------------------------------------------------------

Json writeCall(const ClipEvent& event, Json call) {
    // `call` comes in with whatever stands before the operation: the time for an event, nothing
    // for the ending. The results look like [0.5, "OnHit"] and ["OnEnd"].
    call.add(event.operation);
    // Left out when empty, since the readers start from an empty argument too.
    if (event.argument != Value()) call.add(valueTypeOf<Value>().writeJson(&event.argument));
    return call;
}

Json writeCurve(const ClipMotion& motion, const ClipMotion::Curve& curve, int width, bool isFlag = false) {
    Json keys = Json::array();
    const std::vector<float>& times = motion.times[std::size_t(curve.row)];
    for (std::size_t i = 0; i < times.size(); ++i) {
        // The values of a curve lie without gaps: with `first` 12 and three numbers a key, key 2
        // begins at 18.
        const float* at = motion.values.data() + curve.first + int(i) * width;
        Json value = Json::array();
        for (int part = 0; part < width; ++part) value.add(at[part]);
        // Single numbers stand bare, without a list. A flag has to become true or false, because
        // readCurve knows flags by the kind of the first value.
        if (width == 1) value = isFlag ? Json(*at != 0) : Json(*at);
        keys.add(Json::array().add(times[i]).add(std::move(value)));
    }
    return keys;
}

Json writeTravel(const ClipMotion& motion) {
    Json travel = Json::object();
    if (motion.travel) travel.set("position", writeCurve(motion, motion.travel, 3));
    // Turns are kept as quaternions, even those given as angles. Four numbers a key make
    // readTravel choose the quaternion form again.
    if (motion.turn) travel.set("rotation", writeCurve(motion, motion.turn, 4));
    return travel;
}

/// All curves of the object behind a path.
Json writeCurves(const ClipMotion& motion, const std::string& path) {
    Json curves = Json::object();
    for (const ClipMotion::Bone& bone : motion.bones) {
        if (bone.path != path) continue;
        if (bone.position) curves.set("position", writeCurve(motion, bone.position, 3));
        if (bone.rotation) curves.set("rotation", writeCurve(motion, bone.rotation, 4));
        if (bone.scale) curves.set("scale", writeCurve(motion, bone.scale, 3));
    }
    for (const ClipMotion::Property& property : motion.properties) {
        if (property.path != path) continue;
        // `steps` marks the flags, which are written as true and false.
        curves.set(property.name, writeCurve(motion, property.curve, property.width, property.steps));
    }
    return curves;
}

}  // namespace

// Takes "OnEnd", ["OnEnd"] or ["OnEnd", 4]. The time stays 0, as a call has none.
ClipEvent readCall(const Json& json) {
    if (json.isText()) return {0, readName(json), {}};
    if (json.size() < 1 || json.size() > 2) {
        throw FormatError("an operation or [operation, argument] is needed, not " + json.asJson());
    }
    ClipEvent event{0, readName(json[0]), {}};
    if (json.size() == 2) valueTypeOf<Value>().readJson(&event.argument, json[1], nullptr);
    return event;
}

ClipEvent readEvent(const Json& json) {
    // Unlike in a call, the time comes first, so the shortest event has two elements.
    if (json.size() < 2 || json.size() > 3) {
        throw FormatError("an event is [time, operation] or [time, operation, argument], not " +
                          json.asJson());
    }
    ClipEvent event{readNumber(json[0]), readName(json[1]), {}};
    if (json.size() == 3) valueTypeOf<Value>().readJson(&event.argument, json[2], nullptr);
    return event;
}

std::unique_ptr<AnimationClip> readClip(const Json& file, std::string name) {
    if (!file.isObject()) throw FormatError("a clip is a JSON object");
    ClipBuilder clip(std::move(name));
    // Set before the loop because members come in file order: a `smooth` written below `curves`
    // would otherwise come too late for them.
    clip.smooth(file["smooth"].asFlag());
    for (const auto& entry : file.members()) {
        readPart(entry.key, [&] { readMember(clip, entry.key, entry.value); });
    }
    return clip.make();
}

// No `smooth` is written. ClipMotion mixes in straight lines between its keys, so the keys alone
// hold the movement, and reading them back as smooth curves would change it.
Json writeClip(const AnimationClip& clip) {
    const ClipMotion& motion = clip.motion();
    Json file = Json::object();
    // Written every time, because without it a clip read back would end at its last key or event.
    file.set("length", clip.length());
    const WrapMode wrap = clip.wrap();
    if (wrap != WrapMode::Default) file.set("wrap", enumName(wrap));
    if (!clip.events().empty()) {
        Json events = Json::array();
        for (const auto& event : clip.events()) events.add(writeCall(*event, Json::array().add(event->time)));
        file.set("events", std::move(events));
    }
    if (clip.ending()) file.set("ends", writeCall(*clip.ending(), Json::array()));
    if (motion.travel || motion.turn) file.set("travel", writeTravel(motion));
    Json curves = Json::object();
    // Each call writes all curves behind the path, properties included, so objects that move are
    // complete after this loop.
    for (const ClipMotion::Bone& bone : motion.bones) curves.set(bone.path, writeCurves(motion, bone.path));
    for (const ClipMotion::Property& property : motion.properties) {
        // Only paths without a bone are still absent here. Of several properties on one such path,
        // the first brings in the others.
        if (curves[property.path].isAbsent()) curves.set(property.path, writeCurves(motion, property.path));
    }
    file.set("curves", std::move(curves));
    return file;
}

namespace {

// Ties the file ending to readClip; the clip is named after its file.
const AssetLoader<AnimationClip> kClipFiles({".clip.json"}, [](const AssetFile& file) {
    return readClip(file.json(), std::string(file.name()));
});

}  // namespace

}  // namespace engine
