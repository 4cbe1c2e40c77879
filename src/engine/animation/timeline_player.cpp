/*
 * Plays timelines on the objects of a scene. Enabled players stand in one list, and RunFrame moves
 * each of them on by its frame's seconds. Advance is the shared way forward, for a frame as well
 * as for Finish: it moves the clip on, shows the values and, at the end of a timeline that does
 * not loop, ends it and raises completed.
 */
#include "engine/animation/timeline_player.h"

#include "engine/objects/enabled_list.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene_object.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

EnabledList<TimelinePlayer> players;

} // namespace

void TimelinePlayer::OnEnabled() {
    players.Add(*this);
    if (playsWhenEnabled) Play();
}

void TimelinePlayer::OnDisabled() {
    players.Remove(*this);
    Stop();
}

void TimelinePlayer::Play() {
    if (!timeline || !IsActiveAndEnabled()) return;
    // The base class keeps a plain pointer to the clip, so this second handle holds the asset
    // while it plays, even if the field changes.
    playedTimeline = timeline;
    Begin(*playedTimeline);
    started.Raise();
}

void TimelinePlayer::Stop() { End(); }

void TimelinePlayer::Finish() {
    // A whole length reaches the end from any moment: at 4 of 10 seconds, 10 more lead past it.
    if (IsPlaying() && !playedTimeline->isLooping) Advance(playedTimeline->length);
}

void TimelinePlayer::Advance(double seconds) {
    // When a notice has begun another clip or ended this one, nothing may be shown or ended here.
    if (!IsPlaying() || !MoveOn(seconds)) return;
    Show();
    if (!IsAtEnd()) return;
    // Comes before the event, so that a Play called by a listener is not ended again.
    End();
    completed.Raise();
}

Ref<SceneObject> TimelinePlayer::FindObject(const std::string& path) const {
    // A listed name wins over the path below the object, even when its reference is empty.
    const Ref<SceneObject>* named = objects.Find(path);
    return named ? *named : ClipPlayer::FindObject(path);
}

void TimelinePlayer::RunFrame() {
    players.ForEach(
        [](TimelinePlayer& player) { Guarded(player, "timeline", [&] { player.Advance(player.FrameSeconds()); }); });
}

std::vector<std::string> TimelinePlayer::Problems() const {
    return timeline ? ProblemsOf(*timeline) : std::vector<std::string>();
}

void Timeline::Describe(TypeBuilder<Timeline>& type) {
    type.Base<DataAsset>();
    type.Fields<&Timeline::length, &Timeline::isLooping, &Timeline::values, &Timeline::notices>();
}

void TimelinePlayer::Describe(TypeBuilder<TimelinePlayer>& type) {
    type.Base<ClipPlayer>();
    type.Fields<&TimelinePlayer::timeline, &TimelinePlayer::playsWhenEnabled, &TimelinePlayer::objects,
                &TimelinePlayer::started, &TimelinePlayer::completed>();
    type.Method<&TimelinePlayer::Play>("Play");
    type.Method<&TimelinePlayer::Stop>("Stop");
    type.Method<&TimelinePlayer::Finish>("Finish");
    type.Property<&TimelinePlayer::IsPlaying>("IsPlaying");
}

} // namespace engine
