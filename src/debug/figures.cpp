/*
 * Measures frames and memory and writes them into texts on the screen. The console commands only
 * show or hide the text object, and as OnFrame leaves early while the text is hidden, this also
 * starts and stops the measuring. Frames are recorded one by one, but IsDue lets the text be
 * rewritten only once in each refresh interval.
 */
#include "debug/figures.h"

#include <algorithm>
#include <numeric>
#include <string>

#include "engine/math/approach.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "engine/services/application.h"
#include "engine/text/text.h"

namespace murkwell {
namespace {

struct Range {
    int min = 999;
    int average = 0;
    int max = 0;

    // Needs at least one number, as it divides by their count; OnFrame enqueues before it asks.
    // The average is cut to a whole number: 59, 60 and 60 give 59.
    explicit Range(const std::vector<int>& numbers) {
        for (const int number : numbers) {
            min = std::min(min, number);
            max = std::max(max, number);
        }
        average = std::accumulate(numbers.begin(), numbers.end(), 0) / static_cast<int>(numbers.size());
    }
    std::string Text() const {
        return " | min: " + std::to_string(min) + " - avg: " + std::to_string(average) +
               " - max: " + std::to_string(max);
    }
};

// Counts the next interval from now, not from when it was due, so a long pause isn't followed by a
// burst of updates.
bool IsDue(double& timer, float secondsBetween) {
    if (Time::unscaledNow <= timer) return false;
    timer = Time::unscaledNow + secondsBetween;
    return true;
}

void ShowIfAsked(const Ref<Text>& text, const ConsoleArguments& arguments) {
    text->object->SetActive(arguments[0].Int() == 1);
}

} // namespace

// The queues start with size 0 and get their length from the field here, before the first frame is
// recorded.
void FpsCounter::OnCreated() {
    fpsQueue.SetSize(frameHistoryLength);
    frameTimeQueue.SetSize(frameHistoryLength);
}
void FpsCounter::OnEnabled() { _fpsText->object->SetActive(onByDefault); }
void FpsCounter::OnFirstFrame() {
    Console::Add(this, {{"fps", &FpsCounter::Display, 1, 1, "Display FPS Counter [0 = off | 1 = on]"}});
}
void FpsCounter::Display(const ConsoleArguments& arguments) { ShowIfAsked(_fpsText, arguments); }

void FpsCounter::OnFrame() {
    const float seconds = Time::unscaledDelta;
    // A frame of no length would divide by zero below.
    if (!_fpsText->IsActiveAndEnabled() || seconds <= 0) return;
    // Cut, whereas the milliseconds are rounded: 0.0167 s shows as 59 fps and 17 ms.
    const int fps = static_cast<int>(1 / seconds);
    const int frameTime = RoundHalfToEven(seconds * 1000);
    fpsQueue.Enqueue(fps);
    frameTimeQueue.Enqueue(frameTime);
    if (!IsDue(_timer, _hudRefreshRate)) return;
    _fpsText->SetText(std::to_string(fps) + " fps" + Range(fpsQueue.ToArray()).Text() + " " +
                      std::to_string(frameTime) + " ms" + Range(frameTimeQueue.ToArray()).Text());
}

void GCUI::OnEnabled() { _gcText->object->SetActive(onByDefault); }
void GCUI::OnFirstFrame() {
    Console::Add(this, {{"gc", &GCUI::Display, 1, 1, "Display garbage collector stats [0 = off | 1 = on]"}});
}
void GCUI::Display(const ConsoleArguments& arguments) { ShowIfAsked(_gcText, arguments); }

void GCUI::OnFrame() {
    if (!_gcText->IsActiveAndEnabled() || !IsDue(_timer, _hudRefreshRate)) return;
    _gcText->SetText(std::to_string(Application::UsedMemory() / 1'024'000) + " mb");
}

void FpsCounter::Describe(TypeBuilder<FpsCounter>& type) {
    type.Base<Component>();
    type.Fields<&FpsCounter::_fpsText, &FpsCounter::_hudRefreshRate, &FpsCounter::onByDefault,
                &FpsCounter::frameHistoryLength>();
}

void GCUI::Describe(TypeBuilder<GCUI>& type) {
    type.Base<Component>();
    type.Fields<&GCUI::_gcText, &GCUI::_hudRefreshRate, &GCUI::onByDefault>();
}

} // namespace murkwell
