#include "settings/settings_scrollview.h"

#include <algorithm>

#include "core/custom_debug.h"
#include "core/engine_extensions.h"
#include "core/game_manager.h"
#include "engine/async/waits.h"
#include "engine/canvas/canvas.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"
#include "input/murkwell_input_manager.h"

namespace murkwell {
namespace {

constexpr float longestGlide = 0.15f;
constexpr float nearEnough = 10; // square units

} // namespace

void SettingsScrollview::OnEnabled() {
    for (const auto& row : componentEventNotifiers) {
        if (row) Listen(row->OnComponentSelected, &SettingsScrollview::OnComponentSelected);
    }
}

void SettingsScrollview::OnComponentSelected(Ref<SettingsUIComponentEventNotifier> notifier) {
    OnEntrySelected(static_cast<RectTransform&>(*notifier->transform));
}

void SettingsScrollview::OnEntrySelected(const RectTransform& entry) {
    CustomDebug::EditorLog("[SettingsScrollview] OnEntrySelected(" + entry.object->name + ")");
    if (!GameManager::Instance->Input->IsUsingController()) return;
    lerpCoroutine.Stop();
    const Vector2 destination = EngineExtensions::GetSnapToPositionToBringChildIntoView(*scrollRect, entry);
    lerpCoroutine = StartRoutine(LerpToDestinationPos(destination));
}

Routine SettingsScrollview::LerpToDestinationPos(Vector2 destination) {
    Canvases::RebuildNow();
    RectTransform& content = *scrollRect->content;
    for (float elapsed = Time::unscaledDelta; elapsed < longestGlide; elapsed += Time::unscaledDelta) {
        const Vector2 way = destination - content.AnchoredPosition();
        const Vector2 rest = way * (1 - std::clamp(Time::unscaledDelta * 10, 0.0f, 1.0f));
        if (glm::dot(rest, rest) < nearEnough) break;
        content.SetAnchoredPosition(destination - rest);
        co_await NextFrame();
    }
    content.SetAnchoredPosition(destination);
}

void SettingsScrollview::Describe(TypeBuilder<SettingsScrollview>& type) {
    type.Base<Component>();
    type.Fields<&SettingsScrollview::scrollRect, &SettingsScrollview::componentEventNotifiers>();
}

} // namespace murkwell
