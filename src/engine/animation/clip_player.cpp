/*
 * Plays one clip at a time on an object: Begin ties its tracks to living numbers, MoveOn moves the
 * time and calls the notices passed, and Show writes the values. Notices and writes can run other
 * code that begins or ends a clip on this same player. The counter changes tells the loops here
 * that this has happened, so they stop before touching what was replaced. The clip is held by a
 * plain pointer and must outlive its playing.
 */
#include "engine/animation/clip_player.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/console/log.h"
#include "engine/math/rotations.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/time.h"
#include "engine/reflection/type_builder.h"

namespace engine {
namespace {

using Values = AnimatedNumbers::Values;

Quaternion ToRotation(const Values& values) {
    Quaternion rotation;
    std::copy_n(values.begin(), 4, &rotation[0]);
    return rotation;
}

Values FromRotation(const Quaternion& rotation) {
    Values values;
    std::copy_n(&rotation[0], 4, values.begin());
    return values;
}

// What the curves say, or a share of the way there.
Values ValuesAt(const Values& start, const ValueTrack& track, float moment, float share, bool isRotation) {
    Values values{};
    const std::size_t last = track.curves.size() - 1;
    for (std::size_t index = 0; index < values.size(); ++index) {
        // The last curve serves the numbers beyond it, so a single one moves them all. There is at
        // least one, as Find turns away tracks without curves.
        values[index] = track.curves[std::min(index, last)].Evaluate(moment);
    }
    if (isRotation) {
        // Curves give three angles but the target holds four numbers, so the blend runs between
        // whole rotations and not number by number.
        const Quaternion turned = FromEuler({values[0], values[1], values[2]});
        return FromRotation(share < 1 ? Slerp(ToRotation(start), turned, share) : turned);
    }
    if (share == 1) return values;
    for (std::size_t index = 0; index < values.size(); ++index)
        values[index] = std::lerp(start[index], values[index], share);
    return values;
}

} // namespace

void ClipPlayer::Begin(const Clip& newClip, float blendSeconds) {
    ++changes;
    clip = &newClip;
    time = played = 0;
    // Below 0, because notices exactly at the start of a span are left out and one at time 0 would
    // be missed.
    told = -1;
    blend = blendSeconds;
    isSettled = false;
    movements.clear();
    for (const ValueTrack& track : clip->values) {
        try {
            movements.push_back(Find(track));
        } catch (const std::exception& error) {
            // A track that can't be tied is logged and left out, and the others still play.
            Log::Warning("[" + Type().name + "] " + Name() + " can't move " + track.value + ": " + error.what());
        }
    }
    Show();
}

void ClipPlayer::End() {
    ++changes;
    clip = nullptr;
    movements.clear();
}

ClipPlayer::Movement ClipPlayer::Find(const ValueTrack& track) const {
    const auto target = FindObject(track.object);
    if (!target) throw std::runtime_error("there is no object " + track.object);
    const std::shared_ptr<AnimatedNumbers> numbers = AnimatedNumbers::Find(track.value, *target);
    const std::size_t needed = numbers->isRotation ? 3 : numbers->count;
    const std::size_t given = track.curves.size();
    // One curve may stand for several plain numbers, but a rotation needs exactly three.
    if (given != needed && (given != 1 || numbers->isRotation)) {
        throw std::runtime_error("it needs " + std::to_string(needed) + " curves");
    }
    // The values are read now, before this clip writes any, as the start that a blend leaves from.
    return {&track, numbers, numbers->Read()};
}

bool ClipPlayer::MoveOn(double seconds) {
    // Kept apart from time, which stops at the clip's end: a blend of 1 second on a clip of 0.5
    // must still run out.
    played += seconds;
    time = clip->isLooping ? time + seconds : std::min(time + seconds, static_cast<double>(clip->length));
    const std::uint32_t before = changes;
    // told moves on before the first call, so a notice that leads back here isn't called twice.
    for (const Notice* notice : clip->NoticesBetween(std::exchange(told, time), time)) {
        Call(*notice);
        if (changes != before) return false;
    }
    return true;
}

void ClipPlayer::Call(const Notice& notice) {
    Guarded(*this, notice.method.c_str(), [&] {
        const auto target = FindObject(notice.object);
        if (!target) throw std::runtime_error("there is no object " + notice.object);
        notice.For (*target)();
    });
}

void ClipPlayer::Show() {
    const bool isRound = clip->isLooping && clip->length > 0;
    const auto moment = static_cast<float>(isRound ? std::fmod(time, clip->length) : time);
    // With a blend of 2 seconds, 0.5 seconds played gives a share of 0.25. Without a blend the
    // share is 1 from the start.
    const float share = played < blend ? static_cast<float>(played) / blend : 1;
    const std::uint32_t before = changes;
    for (std::size_t index = 0; index < movements.size() && changes == before; ++index) {
        // A copy, so the numbers outlive their own Write even if that clears the movements.
        const auto [track, numbers, start] = movements[index];
        // Once the clip has settled, timed tracks would write the same again and are skipped,
        // which leaves the values to other code. Tracks read from a parameter go on, as it may
        // still change.
        if (!numbers->IsAlive() || (isSettled && track->parameter.empty())) continue;
        numbers->Write(ValuesAt(start, *track, MomentFor(*track, moment), share, numbers->isRotation));
    }
    // After a change this would mark the new clip as settled on account of the old one's share.
    if (changes == before) isSettled = share == 1 && IsAtEnd();
}

double ClipPlayer::FrameSeconds() const { return speed * (isUnscaled ? Time::unscaledDelta : Time::delta); }

Ref<SceneObject> ClipPlayer::FindObject(const std::string& path) const {
    return path.empty() ? object : object->FindChild(path);
}

std::vector<std::string> ClipPlayer::ProblemsOf(const Clip& checked) const {
    std::vector<std::string> problems;
    const auto check = [&](const std::string& what, auto find) {
        try {
            find();
        } catch (const std::exception& error) {
            problems.push_back(Name() + ": " + what + ": " + error.what());
        }
    };
    for (const ValueTrack& track : checked.values) check(track.value, [&] { Find(track); });
    for (const Notice& notice : checked.notices) {
        // For finds the method and reads the argument but doesn't make the call, so checking has
        // no effect on the game.
        check(notice.method, [&] { notice.For(*FindObject(notice.object)); });
    }
    return problems;
}

void ClipPlayer::Describe(TypeBuilder<ClipPlayer>& type) {
    type.Base<Component>();
    type.Fields<&ClipPlayer::speed, &ClipPlayer::isUnscaled>();
}

} // namespace engine
