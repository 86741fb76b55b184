#pragma once

namespace engine {

/// Reads every file of the content folder and of its bundles. Logs an error line for each class, field,
/// operation, path and reference that does not exist, and answers how many there were.
int checkContent();

/// A check of a theme's own, run after all files were read. It logs an error for each problem:
///
///     const ContentCheck kClipsEnd([] { for (const auto& clip : loadAll<AnimationClip>("")) ... });
class ContentCheck {
public:
    using Check = void (*)();
    explicit ContentCheck(Check check) : check_(check), next_(first_) { first_ = this; }

private:
    friend int checkContent();
    Check check_;
    const ContentCheck* next_;
    static inline const ContentCheck* first_ = nullptr;
};

}  // namespace engine
