/*
 * Keeps a text component in step with a reference. Enabling, a new reference and a change of
 * language all end in Refresh, which looks the text up, writes it and raises the event.
 */
#include "engine/localisation/localised_text.h"

#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {

void LocalisedText::SetReference(LocalisedString newReference) {
    reference = std::move(newReference);
    Refresh();
}

void LocalisedText::SetReference(std::string table, std::string key) {
    // The old arguments move into the new reference before it replaces the old one.
    SetReference({std::move(table), std::move(key), std::move(reference.arguments)});
}

void LocalisedText::Refresh() {
    // Changes made while switched off are caught up by OnEnabled. An empty reference leaves the
    // shown text alone.
    if (!IsActiveAndEnabled() || reference.IsEmpty()) return;
    if (!text) text = object->Get<engine::Text>();
    const std::string arrived = Localisation::GetText(reference);
    if (text) text->SetText(arrived);
    onTextArrived.Raise(arrived);
}

void LocalisedText::OnEnabled() {
    Listen(Localisation::onLocaleChanged, &LocalisedText::Refresh);
    Refresh();
}

void LocalisedText::Describe(TypeBuilder<LocalisedText>& type) {
    type.Base<Component>();
    type.Fields<&LocalisedText::text, &LocalisedText::reference, &LocalisedText::onTextArrived>();
    type.Method<&LocalisedText::Refresh>("Refresh");
}

} // namespace engine
