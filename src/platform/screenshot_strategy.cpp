/*
 * Takes a picture of the finished frame, names it after the current time and hands it to the
 * gallery. The gallery reports back through OnMediaSaved, apart from the routine that took the
 * picture. The default strategy just logs and ends.
 */
#include "platform/screenshot_strategy.h"

#include "core/custom_debug.h"
#include "core/managers.h"
#include "core/time_helper.h"
#include "engine/async/waits.h"
#include "engine/objects/time.h"
#include "engine/render/drawing.h"
#include "engine/services/gallery.h"
#include "ui/ui_controller.h"

namespace murkwell {
namespace {

constexpr const char* album = "MURKWELL";

// Languages write times with all kinds of signs and spaces, which not every machine allows in names.
std::string FileNameFor(const std::string& time) {
    std::string name;
    for (const char letter : time) {
        const auto byte = static_cast<unsigned char>(letter);
        const bool isRestOfSign = (byte & 0xc0) == 0x80;
        // A UTF-8 sign of several bytes gives one dash: its first byte becomes '-', and the bytes
        // that follow are dropped here.
        if (isRestOfSign) continue;
        // The time "9/5/24 7:03" becomes "9-5-24-7-03.png".
        const bool isSafe = byte < 0x80 && (std::isalnum(byte) || letter == '.' || letter == '_');
        name += isSafe ? letter : '-';
    }
    return name + ".png";
}

} // namespace

void MobileScreenshotStrategy::Init() { CustomDebug::Log("[MobileScreenshotStrategy] Init()"); }

Routine MobileScreenshotStrategy::DoTakePhoto() {
    CustomDebug::Log("[MobileScreenshotStrategy] DoTakePhoto()");
    // Before the end of the frame the picture could be half drawn.
    co_await EndOfFrame();
    const std::string fileName = FileNameFor(TimeHelper::FormattedDateTimeString(Time::UnixSeconds()));
    // This is the answer about permission; whether the file was saved is told to OnMediaSaved.
    const auto permission =
        Gallery::SavePicture(Drawing::Shot(), album, fileName, {this, &MobileScreenshotStrategy::OnMediaSaved});
    CustomDebug::Log("Permission result: " + NameOf(permission));
}

void MobileScreenshotStrategy::OnMediaSaved(bool isSaved, const std::string& path) {
    CustomDebug::Log(std::string("Media save result: ") + (isSaved ? "True " : "False ") + path);
    if (!isSaved) Screens().ShowNotification(NotificationType::ERROR, "notification.photo-failed");
}

Routine DefaultScreenshotStrategy::DoTakePhoto() {
    CustomDebug::EditorLog("[DefaultScreenshotStrategy] DoTakePhoto()");
    // Makes this a coroutine, which its Routine result needs.
    co_return;
}

} // namespace murkwell
