#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// Levels 1 to n of something without a last level. A row 0 in the file is no level but what each level past
/// the last one adds.
template <class R, class Key>
class LevelTable : public KeyedTable<R, Key> {
public:
    Shared<R> configLoop;  ///< the row 0, if there is one

protected:
    LevelTable(std::string name, const char* keyField, Key R::*level)
        : KeyedTable<R, Key>(std::move(name), keyField), level_(level) {}

    /// A computed level is the same object each time. None when the table has no level n to start from.
    Shared<R> FindLevel(Key level);
    /// Makes the last level, `past` levels on, out of a copy of it.
    virtual void Grow(R& row, const R& loop, int past) const = 0;

    void OnDataLoaded() override;

private:
    Key R::*level_;
    OrderedMap<Key, Shared<R>> computed_;
};

template <class R, class Key>
void LevelTable<R, Key>::OnDataLoaded() {
    computed_.clear();
    configLoop = this->FirstWith(level_, 0);
    if (configLoop) this->records.remove(configLoop);
    KeyedTable<R, Key>::OnDataLoaded();
}

template <class R, class Key>
Shared<R> LevelTable<R, Key>::FindLevel(Key level) {
    if (const Shared<R> written = this->FindByKey(level)) return written;
    if (const Shared<R>* computed = computed_.find(level)) return *computed;
    const int levels = this->count();
    const Shared<R> last = this->FindByKey(static_cast<Key>(levels));
    if (!last) return nullptr;
    const Shared<R> row = Shared<R>::make(*last);
    (*row).*level_ = level;
    if (configLoop) Grow(*row, *configLoop, level - levels);
    return computed_.set(level, row);
}

}  // namespace QProject
