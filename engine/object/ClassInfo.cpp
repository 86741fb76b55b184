/*
 * Keeps what is described about classes and enumerations and finds it by type or name.
 * Registrations report to ClassRegister as they are constructed. The first question about a class
 * sorts and numbers the classes and builds the maps, while the members of a class are listed only
 * once it is asked for. ClassInfo::cast() does a real cast once for each class and key, and from
 * then on adds the distance it learned.
 */
#include "engine/object/ClassInfo.h"

#include <cxxabi.h>
#include <algorithm>
#include <charconv>
#include <cstdlib>
#include <deque>
#include <unordered_map>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/EnumAddition.h"

namespace engine {

std::string demangled(const char* name) {
    int status = 0;
    // The result comes from malloc, hence the free() below. It is null when the name can't be
    // read, and then the raw name is used.
    char* readable = abi::__cxa_demangle(name, nullptr, nullptr, &status);
    const std::string text = readable ? readable : name;
    std::free(readable);
    return text;
}

namespace {

// Marks in ClassInfo::castDistances_; a real distance is far from both.
constexpr std::ptrdiff_t kUnknown = PTRDIFF_MAX;
constexpr std::ptrdiff_t kNoMatch = PTRDIFF_MAX - 1;

std::vector<void* (*)(Component*)>& casts() {
    // Inside a function, so that it exists even when a key is requested while other statics are
    // still being constructed.
    static std::vector<void* (*)(Component*)> casts;
    return casts;
}

/// "game::Door" becomes "game.Door"; parts in unnamed namespaces are left out.
std::string fullNameOf(const std::type_info& type, std::string_view shortName);

}  // namespace

/// Where the DESCRIBE blocks of all source files meet. Filled while the program starts, worked out on the
/// first question, fixed from then on.
class ClassRegister {
public:
    static ClassRegister& get() {
        // Constructed on first use, since registrations in other source files may run before any
        // static of this one.
        static ClassRegister instance;
        return instance;
    }

    void add(ClassRegistration& registration) {
        // The registration is itself the link of the chain, so it must stay alive and in place
        // until prepare() has read it.
        registration.next_ = first_;
        first_ = &registration;
    }
    void add(EnumInfo info) {
        // In order of value, which placeAddedNames() relies on. Being stable, it keeps names of
        // equal value in their given order, and nameOf() answers with the first.
        std::ranges::stable_sort(info.entries, {}, &EnumInfo::Entry::value);
        enums_.emplace(info.type, std::move(info));
    }

    const ClassInfo* find(std::type_index type) {
        prepare();
        const auto found = byType_.find(type);
        return found == byType_.end() ? nullptr : &complete(*found->second);
    }
    const ClassInfo* find(std::string_view name) {
        prepare();
        const auto found = byName_.find(std::string(name));
        return found == byName_.end() ? nullptr : &complete(*found->second);
    }
    // Only the view is kept, so the text must outlive the register's use of it. The enumeration
    // itself may register later, as nothing is looked up yet.
    void addName(std::type_index type, std::string_view name) { addedNames_.emplace_back(type, name); }

    const EnumInfo* findEnum(std::type_index type) {
        // Added names wait until the first question, when all those from the start of the program
        // are in and can be numbered together.
        if (!addedNames_.empty()) placeAddedNames();
        const auto found = enums_.find(type);
        return found == enums_.end() ? nullptr : &found->second;
    }
    const std::vector<const ClassInfo*>& all() {
        prepare();
        if (all_.empty()) {
            // Follows the sorted entries, so a place in this list equals ClassInfo::index as long
            // as no class registers after the first question.
            for (Entry& entry : entries_) all_.push_back(&complete(entry));
        }
        return all_;
    }

private:
    struct Entry {
        ClassInfo info;
        void (*fill)(ClassInfo&) = nullptr;  ///< null once the members are listed
    };

    /// Lists the classes in an order that does not depend on how the program was linked.
    void prepare() {
        // An empty chain means that the work is done, which makes this cheap enough to call before
        // each lookup.
        if (!first_) return;
        for (ClassRegistration* one = first_; one; one = one->next_) {
            Entry& entry = entries_.emplace_back();
            entry.info.name = one->name_;
            entry.info.fullName = fullNameOf(one->type_, one->name_);
            entry.info.type = one->type_;
            entry.fill = one->fill_;
        }
        first_ = nullptr;
        // Sorting moves the entries, so the maps, which point at them, are built only afterwards.
        std::ranges::sort(entries_, {}, [](const Entry& entry) { return entry.info.fullName; });
        byType_.clear();
        byName_.clear();
        for (std::size_t i = 0; i < entries_.size(); ++i) {
            Entry& entry = entries_[i];
            entry.info.index = static_cast<int>(i);
            byType_.emplace(entry.info.type, &entry);
            byName_.emplace(entry.info.fullName, &entry);
            // emplace() keeps what is there: if game.Door and shop.Door share the short name
            // "Door", it finds game.Door, which sorts first. The other needs its full name.
            byName_.emplace(entry.info.name, &entry);
        }
    }

    /// Their numbers don't depend on how the program was linked either.
    void placeAddedNames() {
        std::vector<std::pair<std::type_index, std::string_view>> names = std::exchange(addedNames_, {});
        std::ranges::sort(names, {}, [](const auto& added) { return added.second; });
        for (const auto& [type, name] : names) {
            // Throws std::out_of_range when the enumeration was never registered.
            std::vector<EnumInfo::Entry>& entries = enums_.at(type).entries;
            // A name added twice, or one that the enumeration already has, gets no second value.
            if (std::ranges::find(entries, name, &EnumInfo::Entry::name) == entries.end())
                entries.push_back({name, entries.back().value + 1});
        }
    }

    /// Members are listed when a class is first asked for, bases first.
    const ClassInfo& complete(Entry& entry) {
        // Cleared before the call, so that a question about the same class from within `fill` gets
        // the unfinished info instead of starting over without end.
        if (void (*fill)(ClassInfo&) = std::exchange(entry.fill, nullptr)) fill(entry.info);
        return entry.info;
    }

    ClassRegistration* first_ = nullptr;
    std::deque<Entry> entries_;
    std::unordered_map<std::type_index, Entry*> byType_;
    std::unordered_map<std::string, Entry*> byName_;
    std::vector<const ClassInfo*> all_;
    std::unordered_map<std::type_index, EnumInfo> enums_;
    std::vector<std::pair<std::type_index, std::string_view>> addedNames_;
};

namespace {

std::string fullNameOf(const std::type_info& type, std::string_view shortName) {
    std::string name = demangled(type.name());
    // "game::(anonymous namespace)::Door" loses its middle part here and becomes "game.Door"
    // below; "engine::Door" becomes just "Door".
    for (const std::string_view unnamed : {"(anonymous namespace)::", "engine::"}) {
        for (std::size_t at; (at = name.find(unnamed)) != std::string::npos;) name.erase(at, unnamed.size());
    }
    for (std::size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
    return name.empty() ? std::string(shortName) : name;
}

}  // namespace

ClassRegistration::ClassRegistration(const std::type_info& type, std::string_view name,
                                     void (*fill)(ClassInfo&))
    : type_(type), name_(name), fill_(fill), next_(nullptr) {
    ClassRegister::get().add(*this);
}

EnumRegistration::EnumRegistration(const std::type_info& type, std::string_view name,
                                   std::vector<EnumInfo::Entry> entries) {
    EnumInfo info;
    info.name = name;
    info.type = type;
    info.entries = std::move(entries);
    ClassRegister::get().add(std::move(info));
}

EnumAddition::EnumAddition(const std::type_info& type, std::string_view name) {
    ClassRegister::get().addName(type, name);
}

// Takes copies of the members, so the base must be complete by now; what is added to it later does
// not arrive here.
void inheritFrom(ClassInfo& info, const ClassInfo& base, std::ptrdiff_t distance) {
    info.bases.push_back(&base);
    for (Field field : base.fields) {
        // From the start of the base to the start of the derived class: a field at 16 in a base
        // that lies at 32 is found at 48.
        field.offset += static_cast<std::uint32_t>(distance);
        info.fields.push_back(field);
    }
    info.operations.insert(info.operations.end(), base.operations.begin(), base.operations.end());
}

const ClassInfo* ClassInfo::find(std::string_view name) {
    return ClassRegister::get().find(name);
}
const ClassInfo* ClassInfo::find(std::type_index type) {
    return ClassRegister::get().find(type);
}
const std::vector<const ClassInfo*>& ClassInfo::all() {
    return ClassRegister::get().all();
}

const ClassInfo& requireClass(std::type_index type) {
    if (const ClassInfo* info = ClassInfo::find(type)) return *info;
    // For callers that can't go on without the description; ClassInfo::find() returns null
    // instead.
    throw Error("the class " + demangled(type.name()) + " has no DESCRIBE block");
}

const Field* ClassInfo::field(std::string_view fieldName) const {
    for (const Field& field : fields) {
        if (field.name == fieldName) return &field;
    }
    // A second pass, so that an exact match wins even over an earlier field that differs only in
    // case.
    for (const Field& field : fields) {
        if (equalsIgnoringCase(field.name, fieldName)) return &field;
    }
    return nullptr;
}

const Operation* ClassInfo::operation(std::string_view operationName) const {
    // Unlike field(), this insists on the exact case. Of several with one name the first listed
    // answers.
    const auto found = std::ranges::find(operations, operationName, &Operation::name);
    return found == operations.end() ? nullptr : &*found;
}

bool ClassInfo::isOrDerivesFrom(const ClassInfo& other) const {
    // Comparing addresses is enough, because the register keeps a single ClassInfo for each class.
    if (this == &other) return true;
    return std::ranges::any_of(bases, [&](const ClassInfo* base) { return base->isOrDerivesFrom(other); });
}

int newCastKey(void* (*cast)(Component*)) {
    // The key is the place in this list, so entries must never be removed or reordered.
    casts().push_back(cast);
    return static_cast<int>(casts().size()) - 1;
}

// The component must be of exactly this class, not of one derived from it: the distance found with
// the first component is applied to all that follow.
void* ClassInfo::cast(Component* component, int key) const {
    // Keys may be handed out after the last call. Growing keeps the distances already known and
    // marks the new ones as unknown.
    if (std::size_t(key) >= castDistances_.size()) castDistances_.resize(casts().size(), kUnknown);
    std::ptrdiff_t& distance = castDistances_[std::size_t(key)];
    if (distance == kUnknown) {
        const void* found = casts()[std::size_t(key)](component);
        // If the cast leads 24 bytes past the component, 24 is kept. A failed cast is remembered
        // too, so it isn't tried again.
        distance =
            found ? static_cast<const char*>(found) - reinterpret_cast<const char*>(component) : kNoMatch;
    }
    return distance == kNoMatch ? nullptr : reinterpret_cast<char*>(component) + distance;
}

// --- Enumerations -----------------------------------------------------------------------------------------

std::string EnumInfo::nameOf(std::int64_t value) const {
    const auto found = std::ranges::find(entries, value, &Entry::value);
    // A value without a name is written as digits, which read() takes back.
    return found == entries.end() ? std::to_string(value) : std::string(found->name);
}

bool EnumInfo::hasName(std::int64_t value) const {
    return std::ranges::find(entries, value, &Entry::value) != entries.end();
}

bool EnumInfo::read(std::string_view text, std::int64_t& value, bool ignoreCase) const {
    const std::string_view word = trimmed(text);
    if (word.empty()) return false;
    for (const Entry& entry : entries) {
        // Names go before numbers, and of several that match the first in order of value is taken.
        if (ignoreCase ? equalsIgnoringCase(entry.name, word) : entry.name == word) {
            value = entry.value;
            return true;
        }
    }
    std::int64_t number = 0;
    const auto [end, problem] = std::from_chars(word.data(), word.data() + word.size(), number);
    // The whole word has to be a number that fits: "3x" fails, and so does one too large for 64
    // bits. `value` is then left as it was.
    if (problem != std::errc() || end != word.data() + word.size()) return false;
    // Accepted even if no entry has this value; hasName() tells whether one does.
    value = number;
    return true;
}

const EnumInfo* EnumInfo::find(std::type_index type) {
    return ClassRegister::get().findEnum(type);
}

const EnumInfo& requireEnum(std::type_index type) {
    if (const EnumInfo* info = EnumInfo::find(type)) return *info;
    throw Error("the enumeration " + demangled(type.name()) + " has no DESCRIBE_ENUM line");
}

}  // namespace engine
