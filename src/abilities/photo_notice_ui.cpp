/*
 * Turns the result of saving a photo into a notice on screen. Each result restarts the same
 * notice, so a new photo replaces the message of the one before.
 */
#include "abilities/photo_notice_ui.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"
#include "platform/screenshot_strategy.h"
#include "texts/language_manager.h"

namespace murkwell {
namespace {

// Gives a key for the string table, not the text itself. Comparing with std::errc also matches
// system codes that are equivalent to these conditions.
const char* TextFor(std::error_code error) {
    if (!error) return "photo.saved";
    if (error == std::errc::no_space_on_device) return "photo.disk-full";
    const bool isForbidden = error == std::errc::permission_denied || error == std::errc::read_only_file_system ||
                             error == std::errc::operation_not_permitted;
    return isForbidden ? "photo.no-access" : "photo.failed";
}

} // namespace

void PhotoNoticeUI::OnEnabled() { Listen(IScreenshotStrategy::OnPhotoSaved, &PhotoNoticeUI::OnPhotoSaved); }

void PhotoNoticeUI::OnPhotoSaved(std::error_code error, std::string path) {
    // A fade left over from the previous notice would go on changing the alpha of this one.
    Tweens::KillAll(*notice->canvasGroup);
    notice->object->SetActive(true);
    // Lets the notice run its course while game time is stopped.
    notice->SetUseUnscaledTime(true);
    const LocalisedString text{LanguageManager::STRING_TABLE, TextFor(error), {path}};
    notice->Init(error ? NotificationType::ERROR : NotificationType::NONE, Localisation::GetText(text), holdTimeSec, 0,
                 &colorMap);
    // The notice is reused, so without clearing, Hide would be added once more with every photo.
    // This drops the listeners of others too.
    notice->OnHideComplete.Clear();
    notice->OnHideComplete.Add(this, &PhotoNoticeUI::Hide);
}

void PhotoNoticeUI::Hide() { notice->object->SetActive(false); }

void PhotoNoticeUI::Describe(TypeBuilder<PhotoNoticeUI>& type) {
    type.Base<Component>();
    type.Fields<&PhotoNoticeUI::notice, &PhotoNoticeUI::holdTimeSec, &PhotoNoticeUI::colorMap>();
}

} // namespace murkwell
