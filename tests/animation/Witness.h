#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/animation/ControllerFile.h"
#include "engine/base/Json.h"
#include "engine/math/Color.h"

/// Writes down which operations clips call on it.
class Witness : public engine::Component {
public:
    void OnHit() { note("OnHit"); }
    void OnStep(int foot) { note("OnStep" + std::to_string(foot)); }
    void OnEnd() { note("OnEnd"); }

    /// All notes since the last look, joined by blanks.
    std::string take();

    std::function<void()> then;  ///< runs after each note

    float glow = 0;
    int level = 0;
    bool isLit = false;
    engine::Color color = engine::Color::red();

    float power() const { return power_; }
    void setPower(float power) {
        power_ = power;
        ++powerWrites;
    }
    int powerWrites = 0;

private:
    void note(std::string text);
    std::vector<std::string> notes_;
    float power_ = 0;
};

/// Writes down when its state begins, goes on and ends.
class WitnessHandler : public engine::StateHandler {
public:
    std::string mark = "?";
    std::vector<std::string> notes;
    std::function<void(engine::Animator&)> onEntered;

    void entered(engine::Animator& animator, const engine::StateInfo& info, int layer) override;
    void updated(engine::Animator& animator, const engine::StateInfo& info, int layer) override;
    void exited(engine::Animator& animator, const engine::StateInfo& info, int layer) override;
};

/// Clips and controllers made by a test, found by their names.
class TestContent : public engine::ControllerContent {
public:
    engine::AnimationClip& add(std::unique_ptr<engine::AnimationClip> clip);
    engine::AnimatorController& read(const char* json, std::string name = "Controller");

    engine::Handle<engine::AnimationClip> clip(std::string_view path) const override;
    engine::Handle<engine::AnimatorController> controller(std::string_view path) const override;

private:
    std::vector<std::unique_ptr<engine::AnimationClip>> clips_;
    std::vector<std::unique_ptr<engine::AnimatorController>> controllers_;
};
