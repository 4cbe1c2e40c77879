#include "ui/discord_button.h"

#include "engine/reflection/type_builder.h"
#include "ui/basic_button_wrapper.h"

namespace murkwell {

void DiscordButton::OnEnabled() { discordButton->OnClick.Add(this, &DiscordButton::OnClicked); }
void DiscordButton::OnDisabled() { discordButton->OnClick.Remove(this, &DiscordButton::OnClicked); }

void DiscordButton::Describe(TypeBuilder<DiscordButton>& type) {
    type.Base<Component>();
    type.Fields<&DiscordButton::discordButton>();
}

} // namespace murkwell
