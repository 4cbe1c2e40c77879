#pragma once

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform.h"
#include "support/test_game.h"

// A canvas on which a unit is a pixel of the 1280 × 720 screen.
class TestCanvas : public TestEngine {
public:
    explicit TestCanvas(const std::string& content = "")
        : TestEngine(content),
          root(engine::RectTransform::Make("canvas")),
          canvas(root->object->Add<engine::Canvas>()) {
        canvas->referenceSize = {1280, 720};
        RunFrames(1);
    }

    // Below the canvas or another rectangle. It turns and grows about its lower left corner.
    engine::Ref<engine::RectTransform> Add(const std::string& name, engine::Ref<engine::RectTransform> parent = {},
                                           const engine::Rect& place = {0, 0, 100, 100}) {
        auto made = engine::RectTransform::Make(name, (parent ? parent : root)->object);
        made->SetAnchors({0, 0}, {0, 0});
        made->SetPivot({0, 0});
        made->SetOffsets(place.Min(), place.Max());
        return made;
    }

    // The names of what a pointer touches there, the front one first.
    std::string TouchedAt(const engine::Vector2& point) {
        std::vector<engine::RaycastHit> hits;
        canvas->Raycast(point, hits);
        std::string names;
        for (const auto& hit : hits) names += (names.empty() ? "" : " ") + hit.object->name;
        return names;
    }

    const engine::Ref<engine::RectTransform> root;
    const engine::Ref<engine::Canvas> canvas;
};
