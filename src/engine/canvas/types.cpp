/*
 * Registers the canvas's component types with the engine's type registry, with one Types::Add call
 * for each class. The classes bring their own descriptions, such as the base and fields that
 * Toggle and TextInput name in Describe.
 */
#include "engine/canvas/types.h"

#include "engine/canvas/button.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_particles.h"
#include "engine/canvas/dropdown.h"
#include "engine/canvas/fitters.h"
#include "engine/canvas/graphic_effect.h"
#include "engine/canvas/grid_layout.h"
#include "engine/canvas/image.h"
#include "engine/canvas/layout_element.h"
#include "engine/canvas/linear_layout.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/overlay.h"
#include "engine/canvas/polyline.h"
#include "engine/canvas/raw_image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/scroll_view.h"
#include "engine/canvas/text_highlight.h"
#include "engine/canvas/text_input.h"
#include "engine/canvas/toggle.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void AddCanvasTypes() {
    Types::Add<RectTransform>();
    Types::Add<Canvas>();
    Types::Add<CanvasGroup>();
    Types::Add<Mask>();
    Types::Add<Overlay>();
    Types::Add<Image>();
    Types::Add<RawImage>();
    Types::Add<Polyline>();
    Types::Add<CanvasParticles>();
    Types::Add<Outline>();
    Types::Add<ShineEffect>();
    Types::Add<TransitionEffect>();
    Types::Add<HorizontalLayout>();
    Types::Add<VerticalLayout>();
    Types::Add<GridLayout>();
    Types::Add<LayoutElement>();
    Types::Add<SizeFitter>();
    // Toggle and TextInput name this class as their base in Describe, and it is added ahead of
    // both. A new kind of selectable belongs after it, to keep to the same order.
    Types::Add<Selectable>();
    Types::Add<Button>();
    Types::Add<Toggle>();
    Types::Add<Dropdown>();
    Types::Add<DropdownRow>();
    // Its base, Graphic, is named in its Describe but isn't added in this list.
    Types::Add<TextHighlight>();
    Types::Add<TextInput>();
    Types::Add<Slider>();
    Types::Add<ScrollBar>();
    Types::Add<ScrollView>();
}

} // namespace engine
