#pragma once

#include "engine/reflection/enum_table.h"

namespace engine {

// How a change is spread over its time: IN starts slowly, OUT ends slowly.
enum class Easing {
    LINEAR,
    IN_SINE,
    OUT_SINE,
    IN_OUT_SINE,
    IN_QUAD,
    OUT_QUAD,
    IN_OUT_QUAD,
    IN_CUBIC,
    OUT_CUBIC,
    IN_OUT_CUBIC,
    IN_QUART,
    OUT_QUART,
    IN_OUT_QUART,
    IN_QUINT,
    OUT_QUINT,
    IN_OUT_QUINT,
    IN_EXPONENTIAL,
    OUT_EXPONENTIAL,
    IN_OUT_EXPONENTIAL,
    IN_CIRCLE,
    OUT_CIRCLE,
    IN_OUT_CIRCLE,
    IN_BACK,
    OUT_BACK,
    IN_OUT_BACK,
    IN_ELASTIC,
    OUT_ELASTIC,
    IN_OUT_ELASTIC,
    IN_BOUNCE,
    OUT_BOUNCE,
    IN_OUT_BOUNCE,
};

// From 0 to 1 while time goes from 0 to 1. Some overshoot on their way.
float Ease(Easing easing, float time);

EnumTable Describe(Easing);

} // namespace engine
