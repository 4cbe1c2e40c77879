/*
 * Hands lines to the driver and turns what goes wrong into test failures. The helpers for
 * clicking, reaching the title and beginning a game are built from such lines, while Refusal
 * expects the opposite and fails when a line is obeyed.
 */
#include "support/drive.h"

#include "engine/console/log.h"

// The parameter hides the member of the same name. The temporary folder has to be declared before
// dataFolder, as its path is read here.
Drive::Drive(const std::string& content, const std::filesystem::path& dataFolder)
    : contentFolder(content.empty() ? "content" : "tests/content/" + content),
      dataFolder(dataFolder.empty() ? folder.path : dataFolder) {
    engine::Log::isPrinted = false;
    Restart();
}

std::string Drive::operator()(std::string_view line) {
    try {
        // A failure doesn't end the test; the caller gets an empty answer and goes on.
        return driver->Obey(line);
    } catch (const std::exception& error) {
        ADD_FAILURE() << line << ": " << error.what();
        return "";
    }
}

void Drive::WaitToReach(const std::string& path) { (*this)("until 10 " + path + ".canBeClicked"); }

void Drive::Click(const std::string& path) {
    WaitToReach(path);
    (*this)("click " + path);
}

void Drive::Tap(const std::string& path) {
    WaitToReach(path);
    (*this)("tap " + path);
}

void Drive::ReachTitle() {
    (*this)("until 40 /Menu/Buttons");
    (*this)("until 5 /Menu/Buttons/Settings.canBeClicked");
}

void Drive::BeginGame(bool byTouch) {
    ReachTitle();
    const std::string button = "/Menu/Buttons/Continue Or New";
    byTouch ? Tap(button) : Click(button);
    (*this)("until 20 GameManager.IsPlaying");
    if (skipsGreeting) (*this)("console node.visit Keeper_Welcome");
    (*this)("until 5 LoadingScreen.HasAnimatedLoadingScreen");
}

std::string Drive::Refusal(std::string_view line) {
    try {
        const std::string answer = driver->Obey(line);
        ADD_FAILURE() << line << " answers " << answer;
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

void Drive::Restart() {
    // The old game must be gone before the new one is built, or both would exist at once on the
    // same data folder.
    driver.reset();
    driver = std::make_unique<driving::Driver>(
        engine::EngineOptions{.contentFolder = contentFolder, .dataFolder = dataFolder, .isHeadless = true}, 1);
}
