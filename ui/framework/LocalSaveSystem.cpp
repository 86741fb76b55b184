/*
 * Mirrors chosen properties of the user context in the local settings as texts. `Setup` waits for
 * the table that marks them; `Load` then restores what is stored and starts to listen, and from
 * there `OnChanged` writes changes back. `SaveAll` flushes the settings if anything was saved
 * since the last flush. `ReadSave`, `GetSaveBinary` and `LoadBinary` handle the same properties as
 * one piece.
 */
#include "ui/framework/LocalSaveSystem.h"

#include <liblzf/lzf.h>

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/object/ValueTypes.h"
#include "engine/settings/Settings.h"

namespace Wrenkit {

using namespace engine;

namespace {

void TakeOver(Property& property, const std::string& text) {
    try {
        property.ReadText(text);
    } catch (const Error& error) {
        // Logged and not passed on, so one unreadable text doesn't keep the others from being
        // restored.
        log::error("Invalide data: " + std::string(error.what()));
    }
}

}  // namespace

void LocalSaveSystem::Setup() {
    configProperty.Subscribe(this, [this](const Handle<ConfigProperty>&) { Load(); });
}

bool LocalSaveSystem::IsKept(const std::string& key) const {
    const Handle<ConfigProperty> table = configProperty.Value();
    const ConfigPropertyData* row = table ? table->Index_Key.find(key) : nullptr;
    // Without a table or a row for the key, nothing is kept.
    return row && row->Device > 0;
}

/// In the order of the table; without those that the user context doesn't hold yet.
List<Shared<Property>> LocalSaveSystem::KeptProperties() const {
    List<Shared<Property>> properties;
    const Handle<ConfigProperty> table = configProperty.Value();
    if (!table) return properties;
    for (const auto& [key, row] : table->Index_Key) {
        const Shared<Property> property = UserContext::Instance().Get(key);
        if (property && row.Device > 0) properties.add(property);
    }
    return properties;
}

void LocalSaveSystem::Load() {
    if (!configProperty.Value()) return;
    UserContext& context = UserContext::Instance();
    // The old subscription ends before anything is restored, so restored values don't come back
    // through `OnChanged`, and a second `Load` doesn't listen twice.
    context.Unsubscribe(watching);
    restored.clear();
    for (const Shared<Property>& property : KeptProperties()) {
        // Noted even when nothing is stored, so that the next change is saved.
        restored.add(property->Key);
        if (settings().has(property->Key)) TakeOver(*property, settings().text(property->Key));
    }
    watching = context.Subscribe(this, [this](Property& property) { OnChanged(property); });
}

void LocalSaveSystem::OnChanged(Property& property) {
    if (!IsKept(property.Key)) return;
    // One that was made just now must not replace what is stored by its starting value.
    const bool isNew = restored.add(property.Key);
    // For a key first seen after `Load`, the stored text wins over the first change; later changes
    // are saved. The key is already noted by now, so a change reported by `TakeOver` itself would
    // be saved, not read again.
    if (isNew && settings().has(property.Key)) {
        TakeOver(property, settings().text(property.Key));
    } else {
        Save(property.Key);
    }
}

void LocalSaveSystem::Save(const std::string& key) {
    const Shared<Property> property = UserContext::Instance().Get(key);
    if (!property) return;
    if (property->Value().has_value()) {
        settings().setText(key, property->Text());
    } else {
        // A property without a value loses its entry, so the next `Load` finds nothing to restore.
        settings().remove(key);
    }
    isDirty = true;
}

bool LocalSaveSystem::SaveAll() {
    if (!isDirty) return false;
    for (const Shared<Property>& property : KeptProperties()) Save(property->Key);
    settings().flush();
    // Must follow the loop, because each `Save` sets the flag again.
    isDirty = false;
    return true;
}

void LocalSaveSystem::Clear(const std::string& key) {
    // Only the stored text goes; the property keeps its value, and a later `Save` stores it again.
    settings().remove(key);
}

void LocalSaveSystem::ClearAll() {
    // Goes by the user context, not the table, so properties that aren't marked as kept are
    // cleared too.
    for (const auto& [key, property] : UserContext::Instance().GetAll()) Clear(key);
}

// --- As one piece -----------------------------------------------------------------------------------------

LocalSaveSystem::Texts LocalSaveSystem::ReadSave() const {
    Texts texts;
    for (const Shared<Property>& property : KeptProperties()) {
        // Taken from the live values, not from the settings; properties without a value are left
        // out.
        if (property->Value().has_value()) texts.add(property->Key, property->Text());
    }
    return texts;
}

std::vector<std::uint8_t> LocalSaveSystem::GetSaveBinary() const {
    Json json = Json::object();
    for (const auto& [key, text] : ReadSave()) json.set(key, text);
    const std::string text = json.write();
    log::info("Up:" + std::to_string(text.size()) + " bytes");  // not the values, which name the player

    // Text that can't be packed grows by one byte in 32, and a few.
    std::vector<std::uint8_t> packed(text.size() + text.size() / 16 + 64);
    // 3200 bytes of text get 3464 bytes of room. `lzf_compress` returns the packed size, to which
    // the buffer shrinks, or 0 if the room is too small, which leaves it empty.
    packed.resize(lzf_compress(text.data(), unsigned(text.size()), packed.data(), unsigned(packed.size())));
    return packed;
}

void LocalSaveSystem::LoadBinary(const Texts& texts) {
    for (const Shared<Property>& property : KeptProperties()) {
        const std::string* text = texts.find(property->Key);
        // Keys that aren't kept are ignored, and a property without a text here keeps its value.
        if (text) TakeOver(*property, *text);
    }
}

}  // namespace Wrenkit
