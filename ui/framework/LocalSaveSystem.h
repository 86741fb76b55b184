#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/OrderedSet.h"
#include "ui/framework/Systems.h"
#include "ui/framework/context/ContextProperty.h"
#include "ui/framework/tables/ConfigProperty.h"

namespace Wrenkit {

/// Keeps values of the user context in the stored settings, each under its own key. Which ones says the table
/// ConfigProperty; nothing happens before that is in the user context.
class LocalSaveSystem : public ISystem {
public:
    using Texts = engine::OrderedMap<std::string, std::string>;

    static engine::Handle<LocalSaveSystem> Instance() { return Systems::Find<LocalSaveSystem>(); }

    void Setup() override;
    bool IsReady() const override { return true; }

    void Load();                        ///< restores the values, and saves each one from now on as it changes
    void Save(const std::string& key);  ///< a value that isn't there has nothing stored
    bool SaveAll();                     ///< and commits; false when nothing has changed since the last time
    void Clear(const std::string& key);  ///< forgets what is stored; the value stays
    void ClearAll();                     ///< for every value of the user context

    Texts ReadSave() const;                           ///< the kept values as texts
    std::vector<std::uint8_t> GetSaveBinary() const;  ///< the same as compressed JSON, for sending it away
    void LoadBinary(const Texts& texts);              ///< takes over what ReadSave gave

private:
    bool IsKept(const std::string& key) const;
    engine::List<engine::Shared<Property>> KeptProperties() const;
    void OnChanged(Property& property);

    bool isDirty = false;
    engine::EventToken watching = 0;
    engine::OrderedSet<std::string> restored;  ///< keys whose stored value, if any, was taken over
    ContextProperty<engine::Handle<ConfigProperty>> configProperty;
};

}  // namespace Wrenkit
