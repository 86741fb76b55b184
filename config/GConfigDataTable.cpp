/*
 * Carries a table from text to rows to indices. LoadFromString has the typed table read its rows,
 * then CompleteLoad marks it loaded and runs OnDataLoaded, where keyed tables build their index
 * through TableIndices::Rebuild. In append mode that last step waits for EndLoadAppend. An index
 * keeps shared rows under a number or a text, and a look-up must use the very key type with which
 * the index was built.
 */
#include "config/GConfigDataTable.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/ValueTypes.h"

namespace GFramework {

// --- Loading ----------------------------------------------------------------------------------------------

void IConfigDataTable::CompleteLoad() {
    isLoaded = true;
    OnDataLoaded();
}

void IConfigDataTable::EndLoadAppend() {
    if (!isAppendLoading) return;
    CompleteLoad();
    isAppendLoading = false;
}

void IConfigDataTable::LoadFromString(std::string_view content) {
    if (content.empty()) throw FormatError("Content is null or empty");
    // Old rows go only when a finished load is repeated outside append mode. While appending, each
    // text adds to what is there, even in a table loaded before.
    ReadRows(content, !isAppendLoading && isLoaded);
    if (!isAppendLoading) CompleteLoad();
}

// --- Indices ----------------------------------------------------------------------------------------------

void IndexField::Add(const Key& key, Row row) {
    if (const auto* text = std::get_if<std::string_view>(&key)) {
        // The key is copied, because it arrives as a view into the row's own field.
        texts_[std::string(*text)].rows.push_back(std::move(row));
    } else {
        numbers_[std::get<std::int64_t>(key)].rows.push_back(std::move(row));
    }
}

IndexField::Rows* IndexField::Find(const Key& key) {
    if (const auto* text = std::get_if<std::string_view>(&key)) {
        const auto found = texts_.find(std::string(*text));
        return found == texts_.end() ? nullptr : &found->second;
    }
    const auto found = numbers_.find(std::get<std::int64_t>(key));
    return found == numbers_.end() ? nullptr : &found->second;
}

namespace {

/// The types that a key can have, and how a field of each is read.
struct KeyKind {
    std::type_index type;
    const ValueType& fieldType;
    IndexField::Key (*read)(const void* value);
};

template <class Number>
KeyKind NumberKey() {
    // The whole-number types listed below all fit into 64 bits with a sign, so one map can serve
    // them.
    return {typeid(Number), valueTypeOf<Number>(), [](const void* value) -> IndexField::Key {
                return std::int64_t(*static_cast<const Number*>(value));
            }};
}

const KeyKind& KindOf(std::type_index type) {
    static const KeyKind kinds[] = {
        NumberKey<std::int32_t>(),
        NumberKey<std::uint8_t>(),
        NumberKey<std::uint16_t>(),
        NumberKey<std::int16_t>(),
        {typeid(std::string), valueTypeOf<std::string>(),
         [](const void* value) -> IndexField::Key {
             return std::string_view(*static_cast<const std::string*>(value));
         }},
    };
    const auto found = std::ranges::find(kinds, type, &KeyKind::type);
    if (found == std::end(kinds)) throw ArgumentError("Rows are indexed by texts and whole numbers only");
    return *found;
}

}  // namespace

void TableIndices::Rebuild(const ClassInfo& row, std::string_view fieldName, std::type_index keyType,
                           int count, IndexField::Row (*rowAt)(const void* records, int index),
                           const void* records) {
    const auto field = std::ranges::find(row.fields, fieldName, &Field::name);
    if (field == row.fields.end()) throw ArgumentError("Field [" + std::string(fieldName) + "] not found");
    const KeyKind& kind = KindOf(keyType);
    // Compares addresses, so it relies on valueTypeOf giving one object per type. A byte field
    // can't be indexed with an int key.
    if (field->type != &kind.fieldType) {
        throw ArgumentError("Field [" + std::string(fieldName) + "] is no " + kind.fieldType.describe());
    }
    IndexField index(fieldName, keyType);
    for (int i = 0; i < count; ++i) {
        IndexField::Row one = rowAt(records, i);
        index.Add(kind.read(field->in(one.get())), one);
    }
    // The old index goes only once the new one is complete, so a throw above leaves it usable.
    std::erase_if(indices_, [&](const IndexField& old) { return old.fieldName == fieldName; });
    indices_.push_back(std::move(index));
}

bool TableIndices::Has(std::string_view fieldName) const {
    return std::ranges::find(indices_, fieldName, &IndexField::fieldName) != indices_.end();
}

IndexField::Rows* TableIndices::Find(std::string_view fieldName, std::type_index keyType,
                                     const IndexField::Key& key, const char* missing, const char* mismatch) {
    const auto index = std::ranges::find(indices_, fieldName, &IndexField::fieldName);
    if (index == indices_.end()) {
        // One flag serves the whole table: after the first warning, other missing field names are
        // silent too.
        if (!std::exchange(missingLogged_, true)) log::warning(missing + std::string(fieldName));
        return nullptr;
    }
    // An int search on a byte index throws here instead of converting.
    if (index->keyType != keyType) throw ArgumentError(mismatch);
    return index->Find(key);
}

}  // namespace GFramework
