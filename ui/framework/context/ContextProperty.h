#pragma once

#include <string>
#include <utility>
#include <vector>

#include "ui/framework/context/UserContext.h"

namespace Wrenkit {

/// A typed handle on one value of the user context; all handles of one key share the value. When the key is
/// taken by a value of another type, reading answers T's zero value and the rest does nothing.
template <class T>
class ContextProperty {
public:
    using Observer = std::function<void(const T& value)>;

    ContextProperty() : Key(DataTypeOf<T>().FullName()) {}
    explicit ContextProperty(std::string key) : Key(std::move(key)) {}

    const std::string Key;

    /// The value behind the handle, looked up once.
    const engine::Shared<Property>& RawData() const {
        if (!_data) {
            const DataType& type = DataTypeOf<T>();
            _data = UserContext::Instance().GetOrCreate(Key, type, type.start);
        }
        return _data;
    }

    T Value() const { return RawData() ? FromAny(_data->Value()) : T(); }
    void SetValue(T value) {  ///< tells the observers only when it changes
        if (RawData()) _data->SetValue(std::move(value));
    }
    void SetAndRaise(T value) {
        if (RawData()) _data->SetAndRaise(std::move(value));
    }
    void Raise() {
        if (RawData()) _data->Raise();
    }

    /// The observer gets the present value at once. It ends with its owner, where it has one, or by Dispose.
    engine::EventToken Subscribe(Observer observer) {
        if (!RawData()) return {};
        return Keep(_data->Subscribe(Typed(std::move(observer))));
    }
    engine::EventToken Subscribe(engine::Handle<engine::Object> owner, Observer observer) {
        if (!RawData()) return {};
        return Keep(_data->Subscribe(owner, Typed(std::move(observer))));
    }
    /// Ends all subscriptions made through this handle.
    void Dispose() {
        for (const engine::EventToken token : sc) _data->Unsubscribe(token);
        sc.clear();
    }

private:
    static T FromAny(const std::any& value) { return value.has_value() ? std::any_cast<T>(value) : T(); }
    static Property::Observer Typed(Observer observer) {
        return [observer = std::move(observer)](const std::any& value) { observer(FromAny(value)); };
    }
    engine::EventToken Keep(engine::EventToken token) {
        sc.push_back(token);
        return token;
    }

    std::vector<engine::EventToken> sc;
    mutable engine::Shared<Property> _data;
};

}  // namespace Wrenkit
