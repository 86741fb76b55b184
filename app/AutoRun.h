#pragma once

/// A run that the bot plays and that ends by itself. To be stepped after every frame.
class AutoRun {
public:
    virtual ~AutoRun() = default;

    virtual void step() = 0;
    virtual bool isOver() const = 0;
    /// Something never ended, or never began.
    virtual bool hasFailed() const = 0;
};
