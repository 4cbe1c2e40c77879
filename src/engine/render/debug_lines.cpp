/*
 * Keeps one shared list of timed lines and drops the expired ones at most once a frame.
 */
#include "engine/render/debug_lines.h"

#include "engine/objects/time.h"

namespace engine {

void DebugLines::DropOld() {
    if (lines.empty() || frame == Time::frame) return;
    frame = Time::frame;
    std::erase_if(lines, [](const Line& line) { return line.endOfLife < Time::now; });
}

void DebugLines::Add(const Vector3& from, const Vector3& to, const Colour& colour, float seconds, bool isHidden) {
    DropOld();
    // DropOld leaves the frame unset on an empty list; without this, Current could drop the line
    // too early.
    if (lines.empty()) frame = Time::frame;
    lines.push_back({from, to, colour, isHidden, Time::now + seconds});
}

const std::vector<DebugLines::Line>& DebugLines::Current() {
    DropOld();
    return lines;
}

} // namespace engine
