#pragma once

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_group.h"
#include "engine/canvas/rect_transform.h"
#include "input/murkwell_input_manager.h"
#include "support/harbour.h"
#include "ui/ui_controller.h"

// A game with controls, and with a canvas of 1280 × 720 that has nothing on it.
class Deck : public Harbour {
public:
    engine::Ref<engine::SceneObject> screen;

    Deck() {
        using namespace murkwell;
        screen = RectTransform::Make("Screen")->object;
        screen->Add<Canvas>()->referenceSize = {1280, 720};
        Screens().gameCanvasGroup = screen->Add<CanvasGroup>();
        Tap("W"); // the keyboard is in use
    }

    murkwell::UIController& Screens() { return *murkwell::Game().UI; }
    murkwell::ActionLayer Layer() { return murkwell::Input().GetActiveActionLayer(); }

    // On the screen.
    engine::Ref<engine::SceneObject> Make(const std::string& name) {
        return engine::RectTransform::Make(name, screen)->object;
    }
};
