#pragma once

#include "engine/animation/clip_player.h"
#include "engine/animation/timeline.h"
#include "engine/events/event.h"
#include "engine/math/dictionary.h"

namespace engine {

// Plays a timeline with the objects of its scene.
class TimelinePlayer final : public ClipPlayer {
public:
    Asset<Timeline> timeline; // another one is played from the next Play on
    bool playsWhenEnabled = false;
    // Those that the timeline names. Other names are looked for below this object.
    Dictionary<std::string, Ref<SceneObject>> objects;

    Event<> started;
    Event<> completed; // not when it is stopped

    void Play();   // from the beginning
    void Stop();   // everything stays as it is then; switching the player off does the same
    void Finish(); // jumps to its end, and tells all notices on the way
    bool IsPlaying() const { return Playing() != nullptr; }
    double Seconds() const { return Moment(); } // since it began

    std::vector<std::string> Problems() const;

    static void RunFrame(); // the frame's step

    static void Describe(TypeBuilder<TimelinePlayer>& type);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    Ref<SceneObject> FindObject(const std::string& path) const override;
    void Advance(double seconds);

    Asset<Timeline> playedTimeline;
};

} // namespace engine
