/*
 * Builds a large canvas and times its fitting, rebuilding and drawing, once with 20 texts changed
 * before each frame and once with none. Interface starts the engine when it is made and stops it
 * when it goes, so its texts are of use only while it lives.
 */
#include <benchmark/benchmark.h>

#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/canvas/linear_layout.h"
#include "engine/engine.h"
#include "engine/objects/scene_object.h"
#include "engine/text/text.h"

// A canvas with 40 lists of 25 pictures and 25 texts each: what its layout and its batches cost in a frame.
namespace {

using namespace engine;

class Interface {
public:
    Interface() {
        Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
        const auto root = RectTransform::Make("canvas");
        root->object->Add<Canvas>();
        for (int list = 0; list < 40; ++list) {
            const auto column = RectTransform::Make("list", root->object);
            column->object->Add<VerticalLayout>();
            for (int row = 0; row < 25; ++row) {
                RectTransform::Make("picture", column->object)->object->Add<Image>();
                texts.push_back(RectTransform::Make("text", column->object)->object->Add<Text>());
                texts.back()->SetText("Fair prices for cod");
            }
        }
        // Lays out the new canvas before the timing begins, so that the loop meets only the
        // changes it makes itself.
        RunFrame();
    }
    ~Interface() { Stop(); }

    void RunFrame() {
        Canvases::FitScreen();
        Canvases::RebuildNow();
        Canvases::Draw();
    }

    std::vector<Ref<Text>> texts;
};

void LayoutAndBatches(benchmark::State& state) {
    Interface interface;
    int day = 0;
    for (auto _ : state) {
        ++day;
        for (int change = 0; change < state.range(0); ++change) {
            // Steps of 49 spread the changes over the lists: the last of 20 is text 931, in list
            // 37 counted from 0. With 1000 texts, 21 changes are the most that fit. The day makes
            // each text differ from the one before.
            interface.texts[change * 49]->SetText("None for eels on day " + std::to_string(day));
        }
        interface.RunFrame();
    }
    state.SetLabel(state.range(0) > 0 ? "at most 2 ms" : "at most 0.2 ms");
}
BENCHMARK(LayoutAndBatches)->ArgName("changed")->Arg(20)->Arg(0)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
