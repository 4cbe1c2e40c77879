#pragma once

#include "core/fixed_sized_queue.h"
#include "core/prelude.h"
#include "engine/console/console.h"
#include "engine/objects/component.h"

namespace engine {
class Text;
}

// Figures on the screen that testers switch on. They cost nothing while they are off.
namespace murkwell {

// How many frames a second there are, and how long they take.
class FpsCounter final : public Component {
public:
    Ref<Text> _fpsText;
    float _hudRefreshRate = 1; // seconds
    bool onByDefault = false;
    int frameHistoryLength = 1000; // frames that the figures are about

    static void Describe(TypeBuilder<FpsCounter>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void Display(const ConsoleArguments& arguments);

    FixedSizedQueue<int> fpsQueue{0};
    FixedSizedQueue<int> frameTimeQueue{0}; // milliseconds
    double _timer = 0;                      // when the text is made anew
};

// How much memory the game uses.
class GCUI final : public Component {
public:
    Ref<Text> _gcText;
    float _hudRefreshRate = 1; // seconds
    bool onByDefault = false;

    static void Describe(TypeBuilder<GCUI>& type);

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void Display(const ConsoleArguments& arguments);

    double _timer = 0;
};

} // namespace murkwell
