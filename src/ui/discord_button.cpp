/*
 * Attaches a click handler to a button when enabled. The handler is empty, so nothing follows from
 * it.
 */
#include "ui/discord_button.h"

#include "engine/reflection/type_builder.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void DiscordButton::OnEnabled() { Listen(discordButton->OnClick, &DiscordButton::OnClicked); }

void DiscordButton::Describe(TypeBuilder<DiscordButton>& type) {
    type.Base<Component>();
    type.Fields<&DiscordButton::discordButton>();
}

} // namespace murkwell
