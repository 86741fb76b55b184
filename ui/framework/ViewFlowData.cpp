/*
 * Stores the authored ways between screens and looks them up by name or key. A lookup walks its
 * list from the front and stops at the first match, and the setters use the same search, so they
 * change the very entry that a later lookup reads. ViewData entries are shared: a change made
 * through a returned one shows in the flow data too.
 */
#include "ui/framework/ViewFlowData.h"

#include "engine/object/Describe.h"

namespace Wrenkit::UI {

namespace {

/// The entry of a key, or null.
template <class Entries>
auto* Find(Entries& entries, std::string_view key) {
    for (auto& entry : entries) {
        if (entry.Key == key) return &entry;
    }
    // The cast gives null the same pointer type as the return above, const or not, which the
    // deduced return type requires. The index is never evaluated, so an empty list is fine.
    return static_cast<decltype(&entries[0])>(nullptr);
}

template <class Entries, class Value>
void Store(Entries& entries, std::string_view key, Value value) {
    if (auto* entry = Find(entries, key)) {
        entry->Value = std::move(value);
    } else {
        entries.add({std::string(key), std::move(value)});
    }
}

}  // namespace

const KeyValueData* KeyedData::GetData(std::string_view key) const {
    return Find(KeyData, key);
}

const KeyListData* KeyedData::GetList(std::string_view key) const {
    return Find(KeyList, key);
}

// A missing key and a stored empty string give the same result; GetData tells them apart.
std::string KeyedData::GetValue(std::string_view key) const {
    const KeyValueData* entry = GetData(key);
    return entry ? entry->Value : std::string();
}

engine::List<std::string> KeyedData::GetListValue(std::string_view key) const {
    const KeyListData* entry = GetList(key);
    return entry ? entry->Value : engine::List<std::string>();
}

void KeyedData::SetData(std::string_view key, std::string value) {
    Store(KeyData, key, std::move(value));
}

void KeyedData::SetList(std::string_view key, engine::List<std::string> list) {
    Store(KeyList, key, std::move(list));
}

void KeyedData::ClearAllData() {
    KeyData.clear();
    KeyList.clear();
}

engine::Shared<ViewData> ViewFlowData::GetView(std::string_view name) const {
    for (const engine::Shared<ViewData>& view : views) {
        if (view->Name == name) return view;
    }
    return nullptr;
}

engine::Shared<ViewData> ViewFlowData::CreateGetView(std::string_view name) {
    if (const engine::Shared<ViewData> view = GetView(name)) return view;
    const auto view = engine::Shared<ViewData>::make();
    // Only the name is filled in: a new entry starts with an empty Path and with CanBack true.
    view->Name = name;
    return views.add(view);
}

void ViewFlowData::ClearAllData() {
    views.clear();
    startView.clear();
}

DESCRIBE_ENUM(ViewLayerType, None, Background, Main, Navigation, Top, Topmost, Tutorial, TutorialBlock,
              BlockEvent, Highest, Count);

DESCRIBE(KeyValueData) {
    FIELDS(Key, Value);
}
DESCRIBE(KeyListData) {
    FIELDS(Key, Value);
}
DESCRIBE(ViewData) {
    // KeyData and KeyList are inherited from KeyedData, which has no description of its own here,
    // so they are listed with the derived type.
    FIELDS(Name, Path, CanBack, KeyData, KeyList);
}
DESCRIBE(ViewFlowData, engine::DataAsset) {
    FIELDS(startView, startLayerType, views);
}

}  // namespace Wrenkit::UI
