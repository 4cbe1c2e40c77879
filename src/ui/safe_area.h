#pragma once

#include "core/prelude.h"
#include "engine/canvas/rect_transform.h"
#include "engine/objects/component.h"

namespace murkwell {

// How wide the part is that notches and system bars cover at the right or left edge, in units of the canvas.
float SafeAreaInset(const RectTransform& rectangle, bool isRight);

// Distances from the edges, in pixels.
struct RectOffset {
    int left = 0;
    int right = 0;
    int top = 0;
    int bottom = 0;

    static void Describe(TypeBuilder<RectOffset>& type);
};

// Stretches its rectangle, whose offsets are 0, over the part of the screen that nothing covers.
class SafeAreaPanel final : public Component {
public:
    bool ConformX = true;
    bool ConformY = true;
    bool Logging = false;
    RectOffset SafeAreaPadding; // a further inset

    void Refresh();
    void SetNewSafeAreaPadding(const RectOffset& padding) { SafeAreaPadding = padding; }

    static void Describe(TypeBuilder<SafeAreaPanel>& type);

private:
    void OnCreated() override;
    void OnLateFrame() override { Refresh(); }

    Rect GetSafeArea() const;
    void ApplySafeArea(Rect area);

    Rect LastSafeArea;
    IntVector2 LastScreenSize{0, 0};
};

// Widens a panel at the left or right edge by what is covered there, so that its background reaches the edge.
class SafeAreaFiller final : public Component {
public:
    bool isAnchoredRight = true;
    float defaultSize = 0;         // its width as laid out, in canvas units
    float safeAreaSize = 0;        // what it needs beyond that
    bool suppressSafeArea = false; // somebody else sets the width

    void Refresh();
    void SuppressSafeArea(bool suppress) { suppressSafeArea = suppress; }

    static void Describe(TypeBuilder<SafeAreaFiller>& type);

private:
    void OnCreated() override;
    void OnLateFrame() override { Refresh(); }

    Rect LastSafeArea;
    IntVector2 LastScreenSize{0, 0};
};

} // namespace murkwell
