#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

/// Names one object, component or asset for ever; 0 is none. Counted up from the start of the process, so a
/// number is never given twice and a map keyed by it survives the death of the thing.
using ObjectId = std::uint64_t;

/// What has become of an identity number.
enum class Life : std::uint8_t {
    Gone,   ///< never given, or its memory was released
    Dying,  ///< destroyed in this frame: tests as missing, but can be read and called until the frame ends
    Alive,
};

/// One byte of life for each identity number, in pages that are freed when all of a page's things are gone.
class LifeTable {
public:
    static Life of(ObjectId id) {
        const Page* page = pages_[id >> kPageBits].get();
        return page ? page->lives[id & (kPageSize - 1)] : Life::Gone;
    }

    static ObjectId next() { return next_; }

private:
    friend class Object;
    static constexpr int kPageBits = 12;
    static constexpr ObjectId kPageSize = ObjectId(1) << kPageBits;
    struct Page {
        int present = 0;  ///< numbers of this page that are not Gone
        Life lives[kPageSize] = {};
    };

    static ObjectId begin();
    static void set(ObjectId id, Life life);

    static inline std::vector<std::unique_ptr<Page>> pages_ = std::vector<std::unique_ptr<Page>>(1);
    static inline ObjectId next_ = 1;
};

/// Base of everything that a Handle can point at: scene objects, components, assets.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    ObjectId id() const { return id_; }

    /// Running number within the session: the same in every run with the same seed.
    int number() const;

    bool isAlive() const { return LifeTable::of(id_) == Life::Alive; }

protected:
    /// From here on all handles to it test as missing. Its owner releases the memory at the end of the frame.
    void markDestroyed();

private:
    const ObjectId id_;
};

}  // namespace engine
