#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/disk/DiskWatch.h"

namespace engine {

/// How a run ends that nobody has asked to end.
enum class Outage : std::uint8_t {
    Kill,      ///< the process alone; its writes stay
    PowerCut,  ///< the machine; what wasn't synchronised is gone
    HalfCut,   ///< the same, but some of it had reached the disk by chance, in any order
};
constexpr Outage kOutages[] = {Outage::Kill, Outage::PowerCut, Outage::HalfCut};

/// Records what is done to the files of a folder, and afterwards shows how an outage at any moment would have
/// left them.
class DiskRecord : public DiskWatch {
public:
    using Files = std::map<std::string, std::string>;  ///< content by path below the folder

    explicit DiskRecord(const std::string& folder);

    int before(const DiskStep& step) override;
    int count() const { return int(steps_.size()); }  ///< of the steps so far

    /// Tells what an outage would have left after each number of steps, from 0 on. What looks like the last
    /// is left out.
    void replay(Outage outage, const std::function<void(int steps, const Files& files)>& look) const;
    /// The same, with the files in the folder `target`.
    void replay(Outage outage, const std::string& target, const std::function<void(int steps)>& look) const;

private:
    struct Step {
        DiskStep::Kind kind;
        std::string path, bytes;
        std::int64_t place;
    };
    class Disk;

    Files before_;
    std::vector<Step> steps_;
};

/// Makes them all that the folder holds.
void writeFiles(const DiskRecord::Files& files, const std::string& folder);

/// Refuses one step, or from that step on all that need more room.
class DiskFault : public DiskWatch {
public:
    enum class Kind : std::uint8_t { Fails, IsFull };
    DiskFault(const std::string& folder, Kind kind, int number)
        : DiskWatch(folder), kind_(kind), number_(number) {}

    int before(const DiskStep& step) override;
    int count() const { return count_; }  ///< of the steps so far

private:
    const Kind kind_;
    const int number_;
    int count_ = 0;
};

}  // namespace engine
