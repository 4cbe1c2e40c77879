#include <benchmark/benchmark.h>

#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/canvas/layout_element.h"
#include "engine/canvas/linear_layout.h"
#include "engine/engine.h"
#include "engine/objects/scene_object.h"

// A canvas of 2,000 pictures in 40 lists: what its layout and its batches cost in a frame.
namespace {

using namespace engine;

class Interface {
public:
    Interface() {
        Start({.contentFolder = "", .dataFolder = "", .isHeadless = true});
        auto root = RectTransform::Make("canvas");
        root->object->Add<Canvas>();
        for (int list = 0; list < 40; ++list) {
            auto column = RectTransform::Make("list", root->object);
            column->object->Add<VerticalLayout>();
            for (int row = 0; row < 50; ++row) {
                auto made = RectTransform::Make("row", column->object);
                made->object->Add<Image>();
                rows.push_back(made->object->Add<LayoutElement>());
                rows.back()->SetPreferredSize({100, 20});
            }
        }
        RunFrame();
    }
    ~Interface() { Stop(); }

    void RunFrame() {
        Canvases::FitScreen();
        Canvases::RebuildNow();
        Canvases::Draw();
    }

    std::vector<Ref<LayoutElement>> rows;
};

void LayoutAndBatches(benchmark::State& state) {
    Interface interface;
    float height = 20;
    for (auto _ : state) {
        height = height == 20 ? 21 : 20;
        for (int change = 0; change < state.range(0); ++change) {
            interface.rows[change * 97]->SetPreferredSize({100, height});
        }
        interface.RunFrame();
    }
    state.SetLabel(state.range(0) > 0 ? "at most 2 ms" : "at most 0.2 ms");
}
BENCHMARK(LayoutAndBatches)->ArgName("changed")->Arg(20)->Arg(0)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
