#pragma once

#include "engine/animation/animated_numbers.h"
#include "engine/animation/clip.h"
#include "engine/objects/component.h"

namespace engine {

// What animators and timelines share: moving on in a clip, on their object and those below it.
class ClipPlayer : public Component {
public:
    float speed = 1;
    bool isUnscaled = false; // goes on while the game is paused

    // Where a notice or a track of the clip leads to nothing.
    std::vector<std::string> ProblemsOf(const Clip& clip) const;

    static void Describe(TypeBuilder<ClipPlayer>& type);

protected:
    // Shows the clip's first moment, or moves there within some seconds.
    void Begin(const Clip& newClip, float blendSeconds = 0);
    void End();
    const Clip* Playing() const { return clip; }
    double Moment() const { return time; } // seconds in the clip; goes on growing when it loops
    bool IsAtEnd() const { return clip && !clip->isLooping && time >= clip->length; }

    // Tells the notices on the way. False when one of them has begun another clip or ended this one.
    bool MoveOn(double seconds);
    void Show();
    double FrameSeconds() const;

    // Below the object, unless the derived class knows the clip's name for it.
    virtual Ref<SceneObject> FindObject(const std::string& path) const;
    // The moment at which a track's curves are read.
    virtual float MomentFor(const ValueTrack& /*track*/, float moment) const { return moment; }

private:
    struct Movement {
        const ValueTrack* track;
        std::shared_ptr<AnimatedNumbers> numbers;
        AnimatedNumbers::Values start; // when the clip began
    };
    Movement Find(const ValueTrack& track) const;
    void Call(const Notice& notice);

    const Clip* clip = nullptr; // lies in an asset that the derived class holds
    double time = 0;
    double told = 0;   // up to then, notices have been
    double played = 0; // seconds since the clip began
    float blend = 0;
    bool isSettled = false; // at the end, and shown so
    std::vector<Movement> movements;
    std::uint32_t changes = 0; // of the clip
};

} // namespace engine
