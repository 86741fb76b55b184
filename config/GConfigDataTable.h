#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>
#include <variant>
#include <vector>

#include "core/Game.h"
#include "engine/table/TableText.h"

namespace engine {
class TextAsset;
}

namespace GFramework {
using namespace engine;

/// The untyped face of a table: what loads it needs to know no more.
class IConfigDataTable {
public:
    virtual ~IConfigDataTable() = default;

    const std::string& GetName() const { return name; }

    /// Several texts between these two make one table; `OnDataLoaded` runs once, at the end.
    void BeginLoadAppend() { isAppendLoading = true; }
    void EndLoadAppend();

    /// A load either adds all rows of its text or throws and adds none.
    void LoadFromString(std::string_view content);
    void LoadFromAsset(const TextAsset* asset);
    /// Finds the text behind a path such as "Config/AllItem/ConfigPlayerArmor" in the stored overrides, the
    /// downloaded bundles or the shipped files, in that order.
    void LoadFromAssetPath(std::string_view assetPath);

    virtual void Clear() = 0;           ///< drops the rows; indices stay until they are rebuilt
    virtual void RemoveFirstRow() = 0;  ///< if there is one

    std::string name;  ///< the label in log texts
    bool isLoaded = false;
    bool isAppendLoading = false;

protected:
    explicit IConfigDataTable(std::string name) : name(std::move(name)) {}

    /// Reads all rows of a text or throws; only then are the old ones dropped, where `replace` says so.
    virtual void ReadRows(std::string_view text, bool replace) = 0;

    /// Runs once per completed load: builds indices and derived fields.
    virtual void OnDataLoaded() {}

private:
    void CompleteLoad();
};

/// Rows of a table by the value of one of their fields.
class IndexField {
public:
    using Key = std::variant<std::int64_t, std::string_view>;
    using Row = std::shared_ptr<void>;

    /// Rows of one key, in the order of the table.
    struct Rows {
        std::vector<Row> rows;
        std::shared_ptr<void> list;  ///< the same as the typed list that was handed out
    };

    IndexField(std::string_view fieldName, std::type_index keyType)
        : fieldName(fieldName), keyType(keyType) {}
    void Add(const Key& key, Row row);
    Rows* Find(const Key& key);

    std::string fieldName;
    std::type_index keyType;

private:
    std::unordered_map<std::int64_t, Rows> numbers_;
    std::unordered_map<std::string, Rows> texts_;
};

/// The indices of one table; see GConfigDataTable for the operations.
class TableIndices {
public:
    /// Throws when the row has no such field or it is of another type.
    void Rebuild(const ClassInfo& row, std::string_view fieldName, std::type_index keyType, int count,
                 IndexField::Row (*rowAt)(const void* records, int index), const void* records);
    bool Has(std::string_view fieldName) const;
    /// Null when the table has no such index, which is logged once: empty tables have none.
    IndexField::Rows* Find(std::string_view fieldName, std::type_index keyType, const IndexField::Key& key,
                           const char* missing, const char* mismatch);

private:
    std::vector<IndexField> indices_;
    bool missingLogged_ = false;
};

/// Base of every configuration table: rows in file order, with look-ups by indexed fields. Rows are shared:
/// who holds one keeps it after the table was loaded again.
template <class R>
class GConfigDataTable : public IConfigDataTable {
public:
    using Row = R;
    using RowList = List<Shared<R>>;

    RowList records;

    bool isEmpty() const { return records.empty(); }
    int count() const { return records.size(); }
    auto begin() const { return records.begin(); }
    auto end() const { return records.end(); }

    void Clear() override {
        records.clear();
        isLoaded = false;
    }

    void RemoveFirstRow() override {
        if (!records.empty()) records.removeAt(0);
    }

    template <class K>
    void RebuildIndexField(std::string_view fieldName) {
        if (records.empty()) return;
        indices_.Rebuild(
            classOf<R>(), fieldName, typeid(K), records.size(),
            [](const void* records, int index) -> IndexField::Row {
                return (*static_cast<const RowList*>(records))[index].shared();
            },
            &records);
    }
    bool IsFieldIndexed(std::string_view fieldName) const { return indices_.Has(fieldName); }

    // Searches through all rows, in file order.

    /// The first row that the test holds for, or none.
    template <class Test>
    Shared<R> FirstWhere(Test test) const {
        const Shared<R>* row = records.find([&](const Shared<R>& row) { return test(*row); });
        return row ? *row : Shared<R>();
    }
    /// The last one, for tables in which later rows replace earlier ones.
    template <class Test>
    Shared<R> LastWhere(Test test) const {
        for (int i = count() - 1; i >= 0; --i) {
            if (test(*records[i])) return records[i];
        }
        return nullptr;
    }
    template <class Test>
    RowList AllWhere(Test test) const {
        RowList rows;
        for (const Shared<R>& row : records) {
            if (test(*row)) rows.add(row);
        }
        return rows;
    }
    /// By the value of one field: `FirstWith(&RovivuRecord::rovivuType, type)`.
    template <class Field, class Value>
    Shared<R> FirstWith(Field field, const Value& value) const {
        return FirstWhere([&](const R& row) { return row.*field == value; });
    }
    template <class Field, class Value>
    Shared<R> LastWith(Field field, const Value& value) const {
        return LastWhere([&](const R& row) { return row.*field == value; });
    }
    template <class Field, class Value>
    RowList AllWith(Field field, const Value& value) const {
        return AllWhere([&](const R& row) { return row.*field == value; });
    }

    /// The first row, in file order, whose indexed field has the value; none when there is no such row.
    template <class K>
    Shared<R> FindRecordByIndex(std::string_view indexName, const K& value) const {
        const IndexField::Rows* found =
            indices_.Find(indexName, KeyType<K>(), KeyOf(value),
                          "Index not found 1: ", "Index type and search key mismatch");
        return found ? Shared<R>(std::static_pointer_cast<R>(found->rows.front())) : Shared<R>();
    }
    /// All such rows in file order, or none. The list belongs to the table: don't change it.
    template <class K>
    Shared<const RowList> FindRecordsByIndex(std::string_view indexName, const K& value) const {
        IndexField::Rows* found =
            indices_.Find(indexName, KeyType<K>(), KeyOf(value), "Index not found 2", "Index type mismatch");
        if (!found) return nullptr;
        if (!found->list) {
            auto list = std::make_shared<RowList>();
            for (const IndexField::Row& row : found->rows)
                list->add(Shared<R>(std::static_pointer_cast<R>(row)));
            found->list = list;
        }
        return Shared<const RowList>(std::static_pointer_cast<const RowList>(found->list));
    }

protected:
    explicit GConfigDataTable(std::string name) : IConfigDataTable(std::move(name)) {}

    void ReadRows(std::string_view text, bool replace) override {
        const RowList rows = readTable<R>(text);
        if (replace) Clear();
        records.addRange(rows);
    }

    void OnDataLoaded() override { ParseRows(); }
    /// Rows with derived fields have a ParseData() that fills them from the columns.
    void ParseRows() {
        if constexpr (requires(R & row) { row.ParseData(); }) {
            for (const Shared<R>& row : records) row->ParseData();
        }
    }

private:
    template <class K>
    static std::type_index KeyType() {
        if constexpr (std::is_convertible_v<K, std::string_view>) return typeid(std::string);
        return typeid(K);
    }
    template <class K>
    static IndexField::Key KeyOf(const K& value) {
        if constexpr (std::is_convertible_v<K, std::string_view>) {
            return std::string_view(value);
        } else {
            return static_cast<std::int64_t>(value);
        }
    }

    mutable TableIndices indices_;
};

/// A table whose rows are found by one field. The type of the key is exactly that of the field.
template <class R, class Key>
class KeyedTable : public GConfigDataTable<R> {
protected:
    using KeyView = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

    KeyedTable(std::string name, const char* keyField)
        : GConfigDataTable<R>(std::move(name)), keyField_(keyField) {}

    Shared<R> FindByKey(KeyView key) const { return this->FindRecordByIndex(keyField_, key); }
    void OnDataLoaded() override {
        this->template RebuildIndexField<Key>(keyField_);
        this->ParseRows();
    }

private:
    const char* keyField_;
};

}  // namespace GFramework

namespace QProject {
using GFramework::GConfigDataTable;
using GFramework::KeyedTable;
}  // namespace QProject
