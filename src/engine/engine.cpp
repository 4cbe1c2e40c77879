/*
 * Brings the whole engine up and down. Start registers types and frame steps before it starts a
 * service, then reads the content, which may need all of them. From then on the work is done by
 * the steps in Frame, which are plain functions on shared services, so their order is the only
 * link between them. Stop ends background work first, then empties the scenes and services, saves
 * the preferences, and closes drawing and the window near the end.
 */
#include "engine/engine.h"

#include <malloc.h>

#include "engine/console/console.h"
#include "engine/console/console_view.h"

#include "engine/animation/animator.h"
#include "engine/animation/timeline_player.h"
#include "engine/animation/types.h"
#include "engine/assets/asset.h"
#include "engine/assets/object_pool.h"
#include "engine/assets/types.h"
#include "engine/async/background.h"
#include "engine/async/parking.h"
#include "engine/async/timed_calls.h"
#include "engine/audio/audio.h"
#include "engine/audio/types.h"
#include "engine/cameras/camera_brain.h"
#include "engine/cameras/culling_group.h"
#include "engine/cameras/types.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/event_system.h"
#include "engine/canvas/tint_fades.h"
#include "engine/canvas/types.h"
#include "engine/dialogue/types.h"
#include "engine/input/controllers.h"
#include "engine/input/cursor.h"
#include "engine/input/devices.h"
#include "engine/input/input_action_set.h"
#include "engine/input/keyboard.h"
#include "engine/input/touch_controls.h"
#include "engine/input/types.h"
#include "engine/localisation/localisation.h"
#include "engine/localisation/types.h"
#include "engine/navigation/navigation.h"
#include "engine/navigation/types.h"
#include "engine/objects/frame.h"
#include "engine/objects/layers.h"
#include "engine/objects/lifecycle.h"
#include "engine/objects/scene.h"
#include "engine/objects/types.h"
#include "engine/physics/physics.h"
#include "engine/physics/types.h"
#include "engine/render/drawing.h"
#include "engine/render/particle_system.h"
#include "engine/render/screen.h"
#include "engine/render/shapes.h"
#include "engine/render/types.h"
#include "engine/render/window.h"
#include "engine/services/adaptive_performance.h"
#include "engine/services/application.h"
#include "engine/services/game_services.h"
#include "engine/services/preferences.h"
#include "engine/services/types.h"
#include "engine/text/text.h"
#include "engine/text/types.h"
#include "engine/tweens/tween.h"

namespace engine {
namespace {

// Has to run before Assets::ReadAll, because importers are registered here as well: without
// AddDialogueTypes, for one, nothing would be set up to read .talk files.
void AddTypes() {
    AddObjectTypes();
    AddAssetTypes();
    AddCanvasTypes();
    AddRenderTypes();
    AddCameraTypes();
    AddInputTypes();
    AddPhysicsTypes();
    AddAudioTypes();
    AddNavigationTypes();
    AddAnimationTypes();
    AddTextTypes();
    AddLocalisationTypes();
    AddDialogueTypes();
    AddServiceTypes();
}

// Within a phase, services run in the order in which they stand here.
void AddSteps() {
    Frame::Add(FramePhase::DEVICES, &Devices::RunFrame);
    Frame::Add(FramePhase::DEVICES, &ConsoleView::RunFrame);
    Frame::Add(FramePhase::DEVICES, &TouchControls::RunFrame);
    Frame::Add(FramePhase::DEVICES, &InputActionSet::RunFrame);
    Frame::Add(FramePhase::DEVICES, &Controllers::KeepVibrating);
    Frame::Add(FramePhase::DEVICES, &Cursor::Apply);
    Frame::Add(FramePhase::DEVICES, &Application::TellPauseAndFocus);
    Frame::Add(FramePhase::LOADS, &Localisation::RunLoads);
    Frame::Add(FramePhase::LOADS, &Scenes::RunUnloads);
    Frame::Add(FramePhase::LOADS, &Assets::RunLoads);
    Frame::Add(FramePhase::LOADS, &RenderTexture::FinishReadBacks);
    Frame::Add(FramePhase::LOADS, &Background::RunFrame);
    Frame::Add(FramePhase::POINTER_EVENTS, &Canvases::FitScreen);
    Frame::Add(FramePhase::POINTER_EVENTS, &EventSystem::Run);
    Frame::Add(FramePhase::FIRST_FRAMES, &Lifecycle::RunFirstFrames);
    // Stands before the objects' own fixed steps, so physics has begun the step when their code
    // runs. Simulate follows in a phase of its own.
    Frame::Add(FramePhase::FIXED_STEPS, &Physics::BeginFixedStep);
    Frame::Add(FramePhase::FIXED_STEPS, &Lifecycle::RunFixedSteps);
    Frame::Add(FramePhase::PHYSICS, &Physics::Simulate);
    Frame::Add(FramePhase::CONTACTS, &Physics::TellContacts);
    // Parking has three steps, one for each kind of wait: fixed steps here, frames in ROUTINES,
    // and the end of the frame in END_OF_FRAME. A wait goes on in the phase of its kind.
    Frame::Add(FramePhase::FIXED_ROUTINES, &Parking::RunFixedStepWaits);
    Frame::Add(FramePhase::UPDATES, &AdaptivePerformance::RunFrame);
    // Comes before Lifecycle::RunUpdates, so update code runs after physics has set what is shown
    // between two steps.
    Frame::Add(FramePhase::UPDATES, &Physics::ShowBetweenSteps);
    Frame::Add(FramePhase::UPDATES, &Audio::Advance);
    Frame::Add(FramePhase::UPDATES, &Lifecycle::RunUpdates);
    Frame::Add(FramePhase::UPDATES, &Navigation::RunAgents);
    Frame::Add(FramePhase::ROUTINES, &Parking::RunFrameWaits);
    Frame::Add(FramePhase::TIMED_CALLS, &TimedCalls::Run);
    Frame::Add(FramePhase::TWEENS, &TintFades::Run);
    Frame::Add(FramePhase::TWEENS, &Tweens::Run);
    Frame::Add(FramePhase::ANIMATORS, &Text::RunFrame);
    Frame::Add(FramePhase::ANIMATORS, &Animator::RunFrame);
    Frame::Add(FramePhase::ANIMATORS, &ParticleSystem::RunFrame);
    Frame::Add(FramePhase::TIMELINES, &TimelinePlayer::RunFrame);
    Frame::Add(FramePhase::VIRTUAL_CAMERAS, &CameraBrain::RunFrame);
    Frame::Add(FramePhase::LATE_UPDATES, &Lifecycle::RunLateUpdates);
    Frame::Add(FramePhase::DESTROYS, &Lifecycle::SwitchOffDue);
    // Sits between switching off and destroying, so physics has its turn before
    // Lifecycle::RunDestroys.
    Frame::Add(FramePhase::DESTROYS, &Physics::TellDestroyed);
    Frame::Add(FramePhase::DESTROYS, &Lifecycle::RunDestroys);
    // Rebuilding goes before drawing, or the canvases would be drawn with the layout from before
    // this frame's changes.
    Frame::Add(FramePhase::LAYOUT, &Canvases::RebuildNow);
    Frame::Add(FramePhase::LAYOUT, &Canvases::Draw);
    Frame::Add(FramePhase::DRAWING, &CullingGroup::Run);
    Frame::Add(FramePhase::DRAWING, &Drawing::Run);
    Frame::Add(FramePhase::DRAWING, &Audio::Sound);
    Frame::Add(FramePhase::END_OF_FRAME, &Parking::RunEndOfFrameWaits);
    Frame::Add(FramePhase::END_OF_FRAME, &Application::TellQuitting);
    Frame::Add(FramePhase::END_OF_FRAME, &Preferences::RunFrame);
    Frame::Add(FramePhase::CLEAN_UP, &Lifecycle::FreeMemory);
}

// Saves, and pictures that are drawn without a graphics card, take and return much memory at once. The system would
// take it back each time, and clear it again. What reading the content took isn't needed twice, so that comes before.
void KeepMemory() {
    // An int, since mallopt takes ints. The largest value below, 512 megabytes, is 536870912 and
    // fits; 2048 megabytes would overflow.
    constexpr int megabyte = 1 << 20;
    // Blocks below this size come from the heap and can be used again after they are freed, while
    // larger ones may be mapped singly and go back to the system at once. 32 megabytes is the most
    // that glibc accepts on 64-bit systems.
    mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
    // The heap shrinks only when more than this much lies free at its top.
    mallopt(M_TRIM_THRESHOLD, 512 * megabyte);
    // Each time the heap grows, it asks for this much more than it needs, so that many small
    // requests don't each go to the system.
    mallopt(M_TOP_PAD, 64 * megabyte);
}

} // namespace

void Start(const EngineOptions& options) {
    AddTypes();
    AddSteps();
    // Set before any service starts or content is read, so that the same mode holds for all
    // background work.
    Background::isInPlace = options.isHeadless;
    // Gets the data folder, where preferences are kept too, and so goes before Preferences::Start.
    Application::Start(options.dataFolder);
    Preferences::Start();
    Console::Start();
    Drawing::Start(options.isHeadless);
    Audio::Start(options.isHeadless);
    if (!options.isHeadless) Window::Open(options.title, Window::Kind::VISIBLE);
    Localisation::Start(!options.isHeadless);
    // Last, since services say which files they can read.
    AddShapeAssets();
    // Without a content folder the engine still starts, with the shape assets and what the code
    // itself adds.
    if (!options.contentFolder.empty()) Assets::ReadAll(options.contentFolder);
    KeepMemory();
}

void Stop() {
    // Goes first, so that background work is finished before the scenes and assets it may use are
    // taken down.
    Background::Finish();
    Scenes::DestroyAll();
    Physics::Clear();
    Localisation::Stop();
    Audio::Stop();
    Parking::Clear();
    GameServices::Stop();
    AdaptivePerformance::Clear();
    Tweens::Clear();
    Cursor::Forget();
    ObjectPool::Clear();
    Assets::Clear();
    Layers::Clear();
    // Lifecycle::FreeMemory is otherwise a frame step, but no frame follows. It comes after the
    // scenes, pools and assets are cleared, so that it also covers what they let go.
    Lifecycle::FreeMemory();
    // Stands before Preferences::Save, so that what it may put there is still written, and before
    // the window closes.
    Screen::Remember();
    Preferences::Save();
    Drawing::End();
    RenderTexture::FreeAll();
    Window::Close();
    Devices::Forget();
    Keyboard::Forget();
    // Start adds all steps anew, so without this a second Start would leave each of them
    // registered twice.
    Frame::Clear();
}

} // namespace engine
