#include "engine/canvas/layouts.h"

namespace engine {

void Layouts::MarkChanged(RectTransform&) {}
void Layouts::MarkMoved(RectTransform&) {}
void Layouts::RebuildNow(RectTransform&) {}
void Layouts::Run() {}

} // namespace engine
