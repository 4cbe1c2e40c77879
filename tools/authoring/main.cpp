/*
 * Runs one authoring command from the command line against the game's content. Run takes off the
 * options, looks the command up in a table and keeps a headless engine alive while the command
 * works, because the commands read the scene and the config through Assets. Each command gets the
 * remaining words and checks their number itself. Failures travel as exceptions to main:
 * std::invalid_argument carries the usage text and ends in exit code 2, other exceptions in 1.
 * Errors that were merely logged make the exit code 1 too.
 */
#include <algorithm>
#include <exception>
#include <iostream>
#include <map>
#include <stdexcept>

#include "authoring/foam_mask.h"
#include "authoring/map_chart.h"
#include "authoring/ooze_mask.h"
#include "authoring/strewing.h"
#include "core/game_config_data.h"
#include "engine/console/log.h"
#include "engine/engine.h"
#include "engine/objects/transform.h"
#include "engine/services/files.h"
#include "ooze/ooze_patch.h"
#include "sea/additional_wave_mask.h"
#include "sea/wave_controller.h"
#include "types.h"

using namespace engine;
using namespace murkwell;

namespace authoring {
namespace {

// Thrown as the whole message of std::invalid_argument. It ends with a line break, so main adds
// none.
constexpr const char* usage = R"(author [--content DIR] COMMAND
Makes content out of other content.
  chart                            draws the sea's chart and the players' map from the lands of the game's scene
  check                            fails when the sea's chart no longer fits the lands and has to be drawn anew
  wave-mask [--only-depth] [PATH]  draws the sea's chart alone, or that of the AdditionalWaveMask at or above an object
                                   of the scene; with --only-depth, waves keep their strength
  ooze-mask [PATH]                 draws the shapes of all patches of ooze, or that of the one at or above an object of
                                   the scene, around what stands in the sea there
  foam ADDRESS                     draws the pattern in which spray breaks up into drops
  caps ADDRESS                     draws the lace of foam on waves and behind boats, and the strokes of lamps on water
  scatter ADDRESS                  writes down what the scatters and woods of a template strew
  merge ADDRESS                    writes a template that looks the same, with one mesh for each material
)";

using Words = std::vector<std::string>;

// Ties the engine's life to a scope, so that it is stopped even when a command throws. The
// destructor's body runs before members are destroyed, so data outlives Stop.
struct RunningEngine {
    TemporaryFolder data;

    explicit RunningEngine(const std::string& content) {
        // The game's types are added before Start, which is given the content that uses them.
        AddGameTypes();
        Start({.contentFolder = content, .dataFolder = data.path, .isHeadless = true});
    }
    ~RunningEngine() { Stop(); }
};

const SceneContent& GameScene() { return *Assets::Get<SceneContent>("scenes/game"); }
const GameConfigData& Config() { return *Assets::Get<GameConfigData>("config"); }

// Takes the first match in the order of the scene's roots and throws when there is none, so
// callers need not check the result.
template <class T>
Ref<T> FindInScene() {
    for (const auto& root : GameScene().objects) {
        if (const auto found = root->GetInChildren<T>(true)) return found;
    }
    throw std::runtime_error("scenes/game has no " + TypeInfoOf<T>().name);
}

Ref<SceneObject> FindObject(const std::string& path) {
    // The search starts at 1 to pass over the leading slash. "/Isle/Pier/Lamp" is split into the
    // root "/Isle" and the child path "Pier/Lamp"; a path without the leading slash matches no
    // root.
    const auto slash = path.find('/', 1);
    for (const auto& root : GameScene().objects) {
        if ("/" + root->name != path.substr(0, slash)) continue;
        if (slash == std::string::npos) return root.get();
        // Roots may share a name, so a root that lacks the child does not end the search.
        if (const auto found = root->FindChild(path.substr(slash + 1))) return found;
    }
    throw std::runtime_error("scenes/game has no object " + path);
}

// The picture has to be named beforehand because its address tells where the new one goes.
const Texture& MaskOf(const Asset<Texture>& mask) {
    if (!mask) throw std::runtime_error("its waveHeightMask names no picture; any will do, for it is drawn anew");
    return *mask;
}

void DrawRegionalMask(const RenderWaveMask& renderer, const std::string& path) {
    const auto mask = FindObject(path)->GetInParents<AdditionalWaveMask>(true);
    if (!mask) throw std::runtime_error("there is no AdditionalWaveMask at " + path + " or above it");
    // The area is centred on the mask's x and z; its height plays no part.
    const Area area{{mask->Position().x, mask->Position().z}, mask->bounds};
    renderer.SaveTexture(SeaWorld(GameScene()), area, MaskOf(mask->waveHeightMask));
}

void DrawWaveMask(Words words) {
    RenderWaveMask renderer;
    // The option may stand before or after the path. It has to be erased before the words are
    // counted, else it would pass for a path.
    renderer.onlyOverwriteGreenChannel = std::erase(words, "--only-depth") > 0;
    if (words.size() > 1) throw std::invalid_argument(usage);
    if (!words.empty()) return DrawRegionalMask(renderer, words.front());
    const auto waves = FindInScene<WaveController>();
    renderer.SaveTexture(SeaWorld(GameScene()), {{0, 0}, Config().worldSize}, MaskOf(waves->waveHeightMask));
}

void DrawCharts(Words words) {
    if (!words.empty()) throw std::invalid_argument(usage);
    const Texture& mask = MaskOf(FindInScene<WaveController>()->waveHeightMask);
    // The chart and the players' map are drawn from the same world and area, so that they agree.
    const SeaWorld world(GameScene());
    const Area area{{0, 0}, Config().worldSize};
    RenderWaveMask().SaveTexture(world, area, mask);
    std::vector<float> depthLines;
    for (const auto& [band, metres] : Config().depthBands) depthLines.push_back(metres.y);
    // The map goes into the folder of the mask: "sea/waves" leads to "sea/map_chart". Without a
    // slash, rfind gives npos, adding 1 wraps to 0, and the folder is empty.
    SaveMapChart(world, area, depthLines, mask.address.substr(0, mask.address.rfind('/') + 1) + "map_chart");
}

void CheckChart(Words words) {
    if (!words.empty()) throw std::invalid_argument(usage);
    // Two in ten thousand; a share of exactly that much still passes.
    constexpr float mostWrong = 0.0002f; // a pole or two may stand elsewhere
    const Texture& mask = MaskOf(FindInScene<WaveController>()->waveHeightMask);
    if (ShareOfWrongDepths(SeaWorld(GameScene()), {{0, 0}, Config().worldSize}, mask) <= mostWrong) return;
    throw std::runtime_error(mask.address + " no longer fits the lands: draw it anew with tools/author chart");
}

void DrawOozeMasks(Words words) {
    if (words.size() > 1) throw std::invalid_argument(usage);
    const SeaWorld world(GameScene());
    if (!words.empty()) {
        const auto patch = FindObject(words.front())->GetInParents<OozePatch>(true);
        if (!patch) throw std::runtime_error("there is no OozePatch at " + words.front() + " or above it");
        return DrawOozeMask(world, *patch);
    }
    // The world is built once for all patches. A scene without patches draws nothing and is no
    // error.
    for (const auto& root : GameScene().objects) {
        for (const auto& patch : root->GetAllInChildren<OozePatch>(true)) DrawOozeMask(world, *patch);
    }
}

// The function is a template argument so that each instance has the plain signature that the table
// in Run asks for.
template <void (*make)(const std::string& address)>
void MakeFrom(Words words) {
    if (words.size() != 1) throw std::invalid_argument(usage);
    make(words.front());
}

void Run(Words words) {
    static const std::map<std::string, void (*)(Words)> commands{
        {"chart", &DrawCharts},
        {"check", &CheckChart},
        {"wave-mask", &DrawWaveMask},
        {"ooze-mask", &DrawOozeMasks},
        {"foam", &MakeFrom<&DrawFoamMask>},
        {"caps", &MakeFrom<&DrawCapsMask>},
        {"scatter", &MakeFrom<&Strew>},
        {"merge", &MakeFrom<&Merge>},
    };
    std::string content = "content";
    // Options count only ahead of the command, and the last --content wins. A lone "--content" has
    // no folder after it, fails the size test and is then refused as an unknown command.
    while (words.size() > 1 && words.front() == "--content") {
        content = words[1];
        words.erase(words.begin(), words.begin() + 2);
    }
    const auto command = words.empty() ? commands.end() : commands.find(words.front());
    if (command == commands.end()) throw std::invalid_argument(usage);
    words.erase(words.begin());
    // Started only once the command is known, so a mistyped one fails at once. It lives until the
    // command has returned or thrown.
    const RunningEngine engine(content);
    command->second(std::move(words));
}

bool HasLoggedErrors() {
    const auto lines = Log::Take();
    return std::ranges::any_of(lines, [](const LogLine& line) { return line.level >= LogLevel::ERROR; });
}

} // namespace
} // namespace authoring

int main(int count, char** words) {
    try {
        authoring::Run({words + 1, words + count});
        // Run has stopped the engine by now, so what was logged while stopping counts as well.
        // True becomes exit code 1.
        return authoring::HasLoggedErrors();
    } catch (const std::invalid_argument& error) {
        // This handler must come first, since std::invalid_argument is a std::exception too.
        std::cerr << error.what();
        return 2;
    } catch (const std::exception& error) {
        std::cerr << "error: " << error.what() << "\n";
        return 1;
    }
}
