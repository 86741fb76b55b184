#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "ui/framework/context/Property.h"

namespace Wrenkit {

/// The named values where the framework's systems, its tables and the scripts of the screens meet. Properties
/// are made on first use and never removed.
class UserContext {
public:
    using Observer = std::function<void(Property& changed)>;

    static UserContext& Instance();

    /// The property, made when it is new. None, with an error in the log, when the key is taken by a property
    /// of another type.
    engine::Shared<Property> GetOrCreate(const std::string& key, const DataType& type,
                                         const std::any& startValue);
    engine::Shared<Property> Get(std::string_view key) const;  ///< or none
    bool Has(std::string_view key) const { return Properties.contains(key); }
    /// The value as text, see Property::Text; nothing when there is no such property.
    std::optional<std::string> operator[](std::string_view key) const;

    const engine::OrderedMap<std::string, engine::Shared<Property>>& GetAll() const { return Properties; }
    engine::List<engine::Shared<Property>> GetProperties() const { return Properties.values(); }

    /// Tells of every property whenever that tells its value; nothing at once.
    engine::EventToken Subscribe(Observer observer) { return subject.add(std::move(observer)); }
    engine::EventToken Subscribe(engine::Handle<engine::Object> owner, Observer observer) {
        return subject.add(owner, std::move(observer));
    }
    void Unsubscribe(engine::EventToken token) { subject.remove(token); }

private:
    engine::Event<Property&> subject;
    engine::OrderedMap<std::string, engine::Shared<Property>> Properties;
};

}  // namespace Wrenkit
