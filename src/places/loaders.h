#pragma once

#include "core/prelude.h"
#include "engine/assets/object_template.h"
#include "engine/objects/component.h"
#include "engine/render/texture.h"

namespace engine {
class Image;
}

namespace murkwell {

// Makes an object that lies by itself in the scene.
class TemplateInstantiator final : public Component {
public:
    Asset<ObjectTemplate> objectTemplate;
    bool atCreation = false;
    bool enable = false; // each time that it is switched on

    static void Describe(TypeBuilder<TemplateInstantiator>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
};

// Makes an object below its own from a template that is loaded first. One that can't be loaded is left out.
class AddressedObjectLoader final : public Component {
public:
    AssetReference<ObjectTemplate> assetReference;
    bool atCreation = false;
    bool enable = false; // each time that it is switched on

    static void Describe(TypeBuilder<AddressedObjectLoader>& type);

private:
    void OnCreated() override;
    void OnEnabled() override;
    void Load();
    void Take(Asset<ObjectTemplate> loaded);
};

// Shows a picture once it has been loaded.
class AddressedSpriteLoader final : public Component {
public:
    AssetReference<Sprite> assetReference;
    Ref<Image> image;

    static void Describe(TypeBuilder<AddressedSpriteLoader>& type);

private:
    void OnEnabled() override;
    void Take(Asset<Sprite> loaded);
};

} // namespace murkwell
