/*
 * Ready-made tweens for the opacity, colour, place and size of things on a canvas, each towards a
 * given end value.
 */
#pragma once

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/graphic.h"
#include "engine/tweens/tween.h"

namespace engine {

ValueTween<float> TweenAlpha(CanvasGroup& group, float to, float seconds);
ValueTween<float> TweenAlpha(Graphic& graphic, float to, float seconds);
ValueTween<Colour> TweenColour(Graphic& graphic, const Colour& to, float seconds);
ValueTween<Vector2> TweenAnchoredPosition(RectTransform& rectangle, const Vector2& to, float seconds);
// Leaves y alone, unlike TweenAnchoredPosition, which writes both.
ValueTween<float> TweenAnchoredX(RectTransform& rectangle, float to, float seconds);
ValueTween<Vector2> TweenSize(RectTransform& rectangle, const Vector2& to, float seconds);

} // namespace engine
