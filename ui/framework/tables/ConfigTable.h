#pragma once

#include <string>

#include "engine/assets/Assets.h"
#include "engine/session/Session.h"
#include "ui/framework/context/ContextProperty.h"
#include "ui/framework/tables/BaseConfig.h"

namespace Wrenkit {

/// A table asset with its rows. The game reads one asset of each class, `Instance()`; `Self::kPath` is the
/// one that ships.
template <class Self, class RowType>
class ConfigTable : public BaseConfig {
public:
    using Row = RowType;
    using Rows = engine::List<Row>;

    /// The one that the game reads, loaded on first use; none when it doesn't ship.
    static engine::Handle<Self> Instance() {
        if (!Held()) {
            if (const engine::Handle<Self> shipped = engine::load<Self>(Self::kPath)) {
                shipped->Singleton();
                shipped->Publish();
            }
        }
        return Held();
    }

    const Rows& dataArray() const { return rows_; }
    void SetDataArray(Rows rows) {
        rows_ = std::move(rows);
        BuildIndexers();
        BuildGroups();
    }
    template <class Test>
    Rows Query(Test test) const {
        Rows found = rows_;
        found.removeWhere([&](const Row& row) { return !test(row); });
        return found;
    }

    const engine::ClassInfo* DataType() const override { return &engine::classOf<Row>(); }

    void SetData(const engine::List<AnyRecord>& rows) override { SetDataArray(Typed(rows)); }

    void MergeData(const engine::List<AnyRecord>& records, const std::string& childName) override {
        Rows rows = rows_;
        const Rows added = Typed(records);
        engine::List<ChildIndexInfo>& childs = DataSourceChildIndex;
        int place = childs.findIndex([&](const ChildIndexInfo& child) { return child.Name == childName; });
        if (place < 0) {
            place = childs.size();
            childs.add({childName, rows.size(), 0});
        }
        ChildIndexInfo& child = childs[place];
        rows.removeRange(child.Index, child.Total);
        for (int i = 0; i < added.size(); ++i) rows.insert(child.Index + i, added[i]);
        for (int i = place + 1; i < childs.size(); ++i) childs[i].Index += added.size() - child.Total;
        child.Total = added.size();
        SetDataArray(std::move(rows));
    }

    void Singleton() override {
        if (Held()) engine::log::info("Override singleton!!!!!!!!");
        Held() = static_cast<Self*>(this);
    }
    void Publish() override { ContextProperty<engine::Handle<Self>>().SetValue(static_cast<Self*>(this)); }

    void Merge() override {
        if (Held()) Held()->Merge(*this);
    }
    /// Adds the rows of a table of the same class; a row that is there already counts once.
    void Merge(const BaseConfig& config) {
        const auto* other = dynamic_cast<const Self*>(&config);
        if (!other) return;
        Rows all;
        engine::OrderedMap<std::string, Rows> known;  // by key, so that each row is compared with few
        for (const Rows& rows : {rows_, other->rows_}) {
            for (const Row& row : rows) {
                Rows* same = known.find(row.Key);
                if (!same) same = &known.add(row.Key, {});
                if (same->contains(row)) continue;
                same->add(row);
                all.add(row);
            }
        }
        SetDataArray(Merged(std::move(all)));
    }

    // What the table derives from its rows, whenever they change.
    virtual void BuildIndexers() {}
    virtual void BuildGroups() {}

protected:
    virtual Rows Merged(Rows rows) const { return rows; }  ///< what a merge keeps of them

private:
    struct InstanceHolder {
        engine::Handle<Self> instance;
    };
    static engine::Handle<Self>& Held() { return engine::sessionState<InstanceHolder>().instance; }

    static Rows Typed(const engine::List<AnyRecord>& records) {
        Rows rows;
        for (const AnyRecord& record : records) rows.add(record.template As<Row>());
        return rows;
    }

    Rows rows_;
};

}  // namespace Wrenkit
