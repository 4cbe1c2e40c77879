#pragma once

#include "engine/canvas/canvas_painter.h"
#include "engine/objects/component.h"

namespace engine {

class CanvasGroup;

// Base of what changes the look of the graphic beside it.
// Who overrides OnEnabled or OnDisabled calls the base's too.
class GraphicEffect : public Component {
public:
    // area is the graphic's rectangle.
    virtual void Change(CanvasMesh& mesh, const Rect& area) = 0;

    void OnEnabled() override;
    void OnDisabled() override;

    static void Describe(TypeBuilder<GraphicEffect>& type);

protected:
    void MarkChanged();
};

// A line around the picture.
class Outline final : public GraphicEffect {
public:
    const Colour& GetColour() const { return colour; }
    void SetColour(const Colour& newColour);
    void SetThickness(float units);

    void Change(CanvasMesh& mesh, const Rect& area) override;

    static void Describe(TypeBuilder<Outline>& type);

private:
    Colour colour{0, 0, 0, 1};
    float thickness = 2;
};

// A highlight that sweeps over the picture, in unscaled time.
class ShineEffect final : public GraphicEffect {
public:
    Colour colour{1, 1, 1, 0.7f};
    float duration = 0.8f;
    float startDelay = 0;
    float loopDelay = 1.5f;
    bool isLooping = false;
    bool playsWhenEnabled = false;

    void Play(); // from the beginning
    void Stop(); // and takes it away

    void OnEnabled() override;
    void OnFrame() override;
    void Change(CanvasMesh& mesh, const Rect& area) override;

    static void Describe(TypeBuilder<ShineEffect>& type);

private:
    bool isPlaying = false;
    float passed = 0;
};

// Uncovers the picture from left to right, or covers it again, in unscaled time.
class TransitionEffect final : public GraphicEffect {
public:
    float duration = 0.5f;
    Ref<CanvasGroup> contents; // what stands on the picture fades with it; may be absent

    float EffectFactor() const { return effectFactor; } // from 0, hidden, to 1, shown
    void SetEffectFactor(float factor);
    void Show(bool fromStart = true);
    void Hide();

    void OnFrame() override;
    void Change(CanvasMesh& mesh, const Rect& area) override;

    static void Describe(TypeBuilder<TransitionEffect>& type);

private:
    void Apply();

    float effectFactor = 1;
    int direction = 0; // 1 while it is being shown, -1 while it is being hidden
};

} // namespace engine
