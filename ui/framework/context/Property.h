#pragma once

#include <any>
#include <string>

#include "engine/base/Event.h"
#include "ui/framework/context/DataType.h"

namespace Wrenkit {

/// One named value of the user context. Code that knows the type reaches it through a ContextProperty.
class Property {
public:
    using Observer = std::function<void(const std::any& value)>;

    Property(std::string key, const Wrenkit::DataType& type, std::any value)
        : Key(std::move(key)), DataType(type), value_(std::move(value)) {}

    const std::string Key;
    const Wrenkit::DataType& DataType;

    const std::any& Value() const { return value_; }  ///< empty when there is none
    /// Tells the observers only when the value changes. Throws WrongCast for a value of another type.
    void SetValue(std::any value);
    void SetAndRaise(std::any value);  ///< tells them in any case
    void Raise();                      ///< tells them the present value again

    std::string Text() const;              ///< a text as it is, any other value as JSON
    void ReadText(std::string_view text);  ///< sets what `Text` gave; throws FormatError

    /// The observer gets the present value at once, then each one that is told.
    engine::EventToken Subscribe(Observer observer);
    engine::EventToken Subscribe(engine::Handle<engine::Object> owner, Observer observer);
    void Unsubscribe(engine::EventToken token) { subject.remove(token); }

    /// While set, no property of the session tells anything.
    static bool& lock_event();

private:
    void Store(std::any value);
    void Welcome(const Observer& observer) const;

    engine::Event<const std::any&> subject;
    std::any value_;
};

}  // namespace Wrenkit
