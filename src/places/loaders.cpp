/*
 * Makes objects or shows a sprite when a component is created or switched on. The instantiator
 * holds its template already, while the other two ask Assets for theirs and go on in Take(), which
 * leaves everything as it is when nothing was loaded.
 */
#include "places/loaders.h"

#include "engine/canvas/image.h"
#include "engine/reflection/type_builder.h"

namespace murkwell {

void TemplateInstantiator::OnCreated() {
    // The two flags are independent: with both set, creation makes one object and each enabling
    // another.
    if (atCreation) Instantiate(objectTemplate);
}
void TemplateInstantiator::OnEnabled() {
    if (enable) Instantiate(objectTemplate);
}

void AddressedObjectLoader::OnCreated() {
    if (atCreation) Load();
}
void AddressedObjectLoader::OnEnabled() {
    if (enable) Load();
}

void AddressedObjectLoader::Load() { Assets::Load(assetReference, {this, &AddressedObjectLoader::Take}); }

void AddressedObjectLoader::Take(Asset<ObjectTemplate> loaded) {
    if (loaded) Instantiate(loaded, object);
}

void AddressedSpriteLoader::OnEnabled() { Assets::Load(assetReference, {this, &AddressedSpriteLoader::Take}); }

void AddressedSpriteLoader::Take(Asset<Sprite> loaded) {
    // The component may have been switched off while the sprite was loading. The image is then
    // left alone, and the next enabling asks again.
    if (!loaded || !IsActiveAndEnabled()) return;
    image->SetSprite(loaded);
    image->SetEnabled(true);
}

void TemplateInstantiator::Describe(TypeBuilder<TemplateInstantiator>& type) {
    type.Base<Component>();
    type.Fields<&TemplateInstantiator::objectTemplate, &TemplateInstantiator::atCreation,
                &TemplateInstantiator::enable>();
}
void AddressedObjectLoader::Describe(TypeBuilder<AddressedObjectLoader>& type) {
    type.Base<Component>();
    type.Fields<&AddressedObjectLoader::assetReference, &AddressedObjectLoader::atCreation,
                &AddressedObjectLoader::enable>();
}
void AddressedSpriteLoader::Describe(TypeBuilder<AddressedSpriteLoader>& type) {
    type.Base<Component>();
    type.Fields<&AddressedSpriteLoader::assetReference, &AddressedSpriteLoader::image>();
}

} // namespace murkwell
