/*
 * Each function pairs a getter and a setter for one value of its target and hands both to
 * TweenValue with the end value and the seconds. The lambdas hold plain references, so they must
 * not be called once the target is gone.
 */
#include "engine/canvas/canvas_tweens.h"

namespace engine {

ValueTween<float> TweenAlpha(CanvasGroup& group, float to, float seconds) {
    return TweenValue(
        group, [&group] { return group.Alpha(); }, [&group](float alpha) { group.SetAlpha(alpha); }, to, seconds);
}

ValueTween<float> TweenAlpha(Graphic& graphic, float to, float seconds) {
    const auto set = [&graphic](float alpha) {
        // Read anew at each call, so that red, green and blue that something else changed
        // meanwhile are kept and just the opacity is replaced.
        Colour colour = graphic.GetColour();
        colour.a = alpha;
        graphic.SetColour(colour);
    };
    return TweenValue(
        graphic, [&graphic] { return graphic.GetColour().a; }, set, to, seconds);
}

ValueTween<Colour> TweenColour(Graphic& graphic, const Colour& to, float seconds) {
    return TweenValue(
        graphic, [&graphic] { return graphic.GetColour(); },
        [&graphic](const Colour& colour) { graphic.SetColour(colour); }, to, seconds);
}

ValueTween<Vector2> TweenAnchoredPosition(RectTransform& rectangle, const Vector2& to, float seconds) {
    return TweenValue(
        rectangle, [&rectangle] { return rectangle.AnchoredPosition(); },
        [&rectangle](const Vector2& position) { rectangle.SetAnchoredPosition(position); }, to, seconds);
}

ValueTween<float> TweenAnchoredX(RectTransform& rectangle, float to, float seconds) {
    // Takes y as it stands at each call: a step to x = 30 on a rectangle at (10, 5) gives (30, 5),
    // and y stays free to be moved by others.
    const auto set = [&rectangle](float x) { rectangle.SetAnchoredPosition({x, rectangle.AnchoredPosition().y}); };
    return TweenValue(
        rectangle, [&rectangle] { return rectangle.AnchoredPosition().x; }, set, to, seconds);
}

ValueTween<Vector2> TweenSize(RectTransform& rectangle, const Vector2& to, float seconds) {
    return TweenValue(
        rectangle, [&rectangle] { return rectangle.Rect().Size(); },
        [&rectangle](const Vector2& size) { rectangle.SetSize(size); }, to, seconds);
}

} // namespace engine
