/*
 * Holds the values of the user context and carries news of them to observers. A write passes the
 * type check in Store, then Raise tells the property's own observers. The first of these is the
 * one that GetOrCreate adds, and it passes the property on to the observers of the whole context.
 * The context, the standard handles and the lock that silences all properties are each session
 * state.
 */
#include "ui/framework/context/UserContext.h"

#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/object/ClassInfo.h"
#include "engine/session/Session.h"
#include "ui/framework/context/SystemProperties.h"

namespace Wrenkit {

using namespace engine;

std::string DataType::FullName() const {
    if (const ClassInfo* info = ClassInfo::find(named)) return info->fullName;
    return type == typeid(std::string) ? "string" : demangled(named.name());
}

bool DataType::IsEqual(const std::any& a, const std::any& b) const {
    if (!a.has_value() || !b.has_value()) return a.has_value() == b.has_value();
    return equal(a, b);
}

// --- Property ---------------------------------------------------------------------------------------------

namespace {
struct Lock {
    bool isOn = false;
};
}  // namespace

bool& Property::lock_event() {
    return sessionState<Lock>().isOn;
}

void Property::SetValue(std::any value) {
    // Kept because Store overwrites the value, and the comparison needs both. A type without
    // equality counts as changed at each write, unless the value was and stays empty.
    const std::any before = value_;
    Store(std::move(value));
    if (!DataType.IsEqual(before, value_)) Raise();
}

void Property::SetAndRaise(std::any value) {
    Store(std::move(value));
    Raise();
}

void Property::Store(std::any value) {
    // An empty value passes for every type, which is how a value is taken away. The check comes
    // before the assignment, so a refused write leaves the old value in place.
    if (value.has_value() && value.type() != DataType.type) {
        throw WrongCast("\"" + Key + "\" holds " + DataType.FullName() + ", not " +
                        demangled(value.type().name()));
    }
    value_ = std::move(value);
}

void Property::Raise() {
    // Observers get a copy, so a write from inside one can't alter what the others are being told.
    // A write made under the lock is stored all the same, but nothing tells it later unless
    // someone raises it again.
    if (!lock_event()) subject.raise(std::any(value_));  // an observer may write the value
}

std::string Property::Text() const {
    if (!value_.has_value()) return "null";
    const Json json = DataType.write(value_);
    const bool mayBeText = DataType.type == typeid(std::string) || DataType.type == typeid(Json);
    return mayBeText ? json.asText() : json.asJson();
}

void Property::ReadText(std::string_view text) {
    // Plain text is taken without parsing, since Text gives it without quotes.
    if (DataType.type == typeid(std::string)) return SetValue(std::string(text));
    SetValue(DataType.read(Json::parse(text)));
}

void Property::Welcome(const Observer& observer) const {
    if (!lock_event()) observer(std::any(value_));
}

EventToken Property::Subscribe(Observer observer) {
    // The welcome runs before the observer is added, so a value that the observer writes during it
    // is not told back to it.
    Welcome(observer);
    return subject.add(std::move(observer));
}

EventToken Property::Subscribe(Handle<Object> owner, Observer observer) {
    Welcome(observer);
    return subject.add(owner, std::move(observer));
}

// --- UserContext ------------------------------------------------------------------------------------------

UserContext& UserContext::Instance() {
    return sessionState<UserContext>();
}

Shared<Property> UserContext::GetOrCreate(const std::string& key, const DataType& type,
                                          const std::any& startValue) {
    if (const Shared<Property>* known = Properties.find(key)) {
        const DataType& present = (*known)->DataType;
        if (present.type == type.type) return *known;
        log::error(format("Invalid Cast {0} to {1}", type.FullName(), present.FullName()));
        return nullptr;
    }
    // The property enters the map before the subscription, because subscribing calls the observer
    // at once: the context's observers hear of the new property and can already find it by its
    // key. The lambda holds a plain pointer, as it lives inside that very property.
    const auto property = Shared<Property>::make(key, type, startValue);
    Properties.add(key, property);
    property->Subscribe([this, changed = property.get()](const std::any&) { subject.raise(*changed); });
    return property;
}

Shared<Property> UserContext::Get(std::string_view key) const {
    return Properties.get(key);
}

std::optional<std::string> UserContext::operator[](std::string_view key) const {
    const Shared<Property> property = Get(key);
    if (!property) return std::nullopt;
    return property->Text();
}

SystemProperties& SystemProperties::Get() {
    return sessionState<SystemProperties>();
}

}  // namespace Wrenkit
