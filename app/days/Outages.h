#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/days/Balances.h"
#include "engine/base/Json.h"
#include "engine/device/RunProfile.h"
#include "engine/disk/DiskRecord.h"

namespace QProject {

class Hand;

/// Lets the disk fail at each write of what a player does: the process is killed there, the power is cut, the
/// write fails, or there is no more room. The next start must have all that was said to be saved, and what
/// was paid for is there once.
class Outages {
public:
    /// Lets every so many of the writes fail, and looks at kills and power cuts after ten times as many.
    Outages(engine::RunProfile profile, int every);
    ~Outages();

    /// Prints how many were tried, and what went wrong. Answers whether nothing did.
    bool Try();

private:
    struct Case {
        std::string_view name;
        std::string before;               ///< folder with what the player has when it begins
        engine::RunProfile profile;       ///< of the day on which it happens
        std::function<void(Hand&)> play;  ///< one run of the game; absent: a whole day
        bool isPaid = false;              ///< it ends with another balance, and with goods from the store
        int faultsEvery = 1;              ///< a long one can't be lived again for each write
    };
    /// What was stored when so many writes were done.
    struct Saved {
        int steps;
        std::uint64_t state;
        bool isOnDisk;  ///< and the game relied on that
    };
    /// How a case goes on a good disk.
    struct Course {
        std::unique_ptr<engine::DiskRecord> record;
        std::vector<Saved> saved;
        std::string folder;  ///< as it was left
        Balances before, after;
        bool MayHold(std::uint64_t state, int steps, bool isKill) const;
    };

    std::string NewFolder(const std::string& content = {}) const;  ///< a copy of another
    std::string LoseDevice(const std::string& old, const engine::RunProfile& today) const;
    std::string Damage(const std::string& whole) const;
    void Play(const Case& one, const std::string& folder, std::vector<Saved>& saved,
              const std::function<int()>& steps) const;
    Balances Look(const Case& one, const std::string& folder) const;  ///< what he has after another start

    bool Try(const Case& one) const;
    bool Try(const Case& one, const Course& course) const;
    Course Record(const Case& one) const;
    bool TryOutages(const Case& one, const Course& course) const;
    int LooksEvery() const;
    bool TryStretch(const Case& one, const Course& course, engine::Outage outage, int from, int to,
                    const std::string& folder) const;
    static int SaleIn(const Course& course, engine::Outage outage);
    bool TryFaults(const Case& one, const Course& course) const;
    bool TryFault(const Case& one, const Course& course, engine::DiskFault::Kind kind, int number,
                  const std::string& folder) const;

    engine::RunProfile profile;
    const int every;
    const std::string root;  ///< of all folders that are made for it
};

}  // namespace QProject
