#pragma once

#include <string>

#include "core/prelude.h"
#include "engine/async/routine.h"
#include "engine/objects/trackable.h"

namespace murkwell {

// Takes pictures of the screen in the way of a platform. Whoever uses it hides what isn't to be seen, and takes one
// picture at a time.
class IScreenshotStrategy : public Trackable {
public:
    virtual void Init() = 0;
    virtual void UnInit() = 0;
    virtual void Update() = 0;         // once a frame
    virtual Routine DoTakePhoto() = 0; // over when the platform has the picture
};

// Puts them into the player's gallery, in an album of the game's own.
class MobileScreenshotStrategy final : public IScreenshotStrategy {
public:
    void Init() override;
    void UnInit() override {}
    void Update() override {}
    Routine DoTakePhoto() override;

private:
    void OnMediaSaved(bool isSaved, const std::string& path);
};

// For platforms without pictures.
class DefaultScreenshotStrategy final : public IScreenshotStrategy {
public:
    void Init() override {}
    void UnInit() override {}
    void Update() override {}
    Routine DoTakePhoto() override;
};

} // namespace murkwell
