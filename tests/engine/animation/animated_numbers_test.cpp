/*
 * Checks that animations can find a number by its name on an object, write it and read it back.
 * Names lead to fields of components, parts of a colour, properties of materials or the object's
 * own state, and the values travel as lists of numbers. The first test covers names that work and
 * names that must be refused. The second checks that a canvas draws what was written without being
 * told.
 */
#include "engine/animation/animated_numbers.h"

#include <glm/geometric.hpp>

#include "engine/cameras/virtual_camera.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/objects/scene_object.h"
#include "engine/render/light.h"
#include "engine/render/mesh_renderer.h"
#include "support/test_game.h"

using namespace engine;

TEST(AnimatedNumbers, AreFoundByNameAndMoveWhatTheyStandFor) {
    TestEngine game;
    const auto object = SceneObject::Make("Lamp");
    const auto light = object->Add<Light>();
    const auto camera = object->Add<VirtualCamera>();
    const auto renderer = object->Add<MeshRenderer>();
    Material shared;
    shared.SetColour("_Tint", {0, 0, 0, 1});
    renderer->materials = {Asset<Material>(&shared)};
    // Reading back through the same handle shows that both directions agree on the field and on
    // how many numbers it has.
    const auto write = [&](const char* name, AnimatedNumbers::Values values) {
        const auto numbers = AnimatedNumbers::Find(name, *object);
        numbers->Write(values);
        EXPECT_EQ(numbers->Read(), values) << name;
    };
    write("Light.colour.g", {0.5f});
    write("Light.castsShadow", {0});
    write("VirtualCamera.lens.fieldOfView", {70});
    write("MeshRenderer._Alpha", {0.25f});
    // Found under the name Renderer although the component is a MeshRenderer, so a base type's
    // name works too.
    write("Renderer._Tint", {1, 0, 0, 0.5f});
    write("VirtualCamera.priority", {30});
    write("Light.enabled", {0});
    // A name without a component means the object itself. Flags are written as numbers, 0 for off.
    write("active", {0});
    // Writing one part of a colour leaves the others alone, so red, blue and alpha are still 1.
    EXPECT_EQ(light->colour, (Colour{1, 0.5f, 1, 1}));
    EXPECT_FALSE(light->castsShadow || light->IsEnabled() || object->IsActive());
    EXPECT_EQ(camera->lens.fieldOfView, 70);
    EXPECT_EQ(camera->priority, 30);
    // The renderer has 0.25 while the material it was given still has 0, so the write has left it
    // with a material of its own.
    EXPECT_EQ(renderer->materials[0]->GetFloat("_Alpha"), 0.25f);
    EXPECT_EQ(shared.GetFloat("_Alpha"), 0); // others that use the material don't change
    const auto alpha = AnimatedNumbers::Find("MeshRenderer._Alpha", *object);
    // The handle points into a material that is now gone. Whoever keeps handles has to ask IsAlive
    // before using them again.
    renderer->materials[0] = nullptr;
    EXPECT_FALSE(alpha->IsAlive());

    // Among these are a component that isn't there, a component without a field, unknown fields, a
    // wrong part of a colour, a whole group of settings and a material's property on a light. Each
    // must throw, so that a misspelt name in the content can't pass unnoticed.
    for (const char* name :
         {"", "Lamp.intensity", "Light", "Light.brightness", "Light.colour.w2", "Light.kind", "VirtualCamera.lens",
          "VirtualCamera.follow", "Transform.localRotation.x", "Light._Alpha"}) {
        EXPECT_THROW(AnimatedNumbers::Find(name, *object), std::runtime_error) << name;
    }
}

TEST(AnimatedNumbers, OfACanvasAreShownAtOnce) {
    TestEngine game;
    const auto canvas = RectTransform::Make("Canvas")->object->Add<Canvas>();
    const auto banner = RectTransform::Make("Banner", canvas->object);
    banner->SetAnchors({0, 0}, {0, 0});
    banner->object->Add<Image>();
    // This frame draws the banner as it was, so the next one has to notice the two writes.
    game.RunFrames(1);
    AnimatedNumbers::Find("Image.colour", *banner->object)->Write({1, 0, 0, 1});
    AnimatedNumbers::Find("RectTransform.anchoredPosition", *banner->object)->Write({90, 80});
    game.RunFrames(1);
    // The colour is packed with red in the lowest byte and alpha in the highest.
    EXPECT_EQ(canvas->DrawList().vertices[0].colour, 0xff0000ffu);
    const float pixels = canvas->transform->LocalScale().x;
    // The first corner lies 50 less than the anchored position on each axis, 90 - 50 = 40 and 80 -
    // 50 = 30, and the canvas's scale turns that into pixels.
    EXPECT_LT(glm::distance(canvas->DrawList().vertices[0].position, Vector2(40, 30) * pixels), 0.01f);
}
