#pragma once

#include <array>
#include <chrono>
#include <utility>

#include "engine/objects/frame.h"
#include "engine/render/drawing.h"

// Where the time of a frame goes.
enum Part { UPDATE, PHYSICS, LAYOUT, DRAWING, partCount };

class FrameParts {
public:
    static inline std::array<double, partCount> seconds; // of the last frame

    // After the engine was started.
    static void Listen() {
        using engine::Frame, engine::FramePhase;
        Frame::Add(FramePhase::FIXED_STEPS, &Book<UPDATE>);
        Frame::Add(FramePhase::CONTACTS, &Book<PHYSICS>);
        Frame::Add(FramePhase::DESTROYS, &Book<UPDATE>);
        Frame::Add(FramePhase::LAYOUT, &Book<LAYOUT>);
    }
    // Drawing is that of a whole picture of 1280 × 720 that is then read.
    static void Run(bool isDrawn) {
        seconds = {};
        last = Clock::now();
        engine::Frame::Run(1 / 60.0);
        Book<UPDATE>();
        if (!isDrawn) return;
        engine::Drawing::Shot();
        Book<DRAWING>();
    }

private:
    using Clock = std::chrono::steady_clock;
    static inline Clock::time_point last;

    template <Part part>
    static void Book() {
        const auto now = Clock::now();
        seconds[part] += std::chrono::duration<double>(now - std::exchange(last, now)).count();
    }
};
