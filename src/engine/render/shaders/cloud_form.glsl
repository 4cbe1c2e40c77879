// All forms of clouds side by side, as seen from somewhat below. r, g: which way they look, to the right and upwards;
// b: how thick they are; a: how much they hide.
// include: full_screen
#ifdef FRAGMENT
const vec2 forms = vec2(2.0, 4.0);
const int heaps = 10, knobs = 3; // each heap is round, and has smaller knobs on it
const int planes = 11; // directions that all of it looks in

// What all balls say together about one place.
struct Sum {
    vec3 facing; // z: weight
    float thickness;
    float open; // how much is still seen of what lies behind
};

float Chance(float form, float what) { return fract(sin(form * 78.233 + what * 12.9898) * 43758.5453); }

void Add(inout Sum sum, vec2 way, float nearness, float radius) {
    way.y *= way.y < 0.0 ? 2.2 : 1.0; // flat below
    float inside = max(1.0 - dot(way, way) / (radius * radius), -9.0);
    float weight = exp(40.0 * (nearness + radius * inside));
    sum.facing += vec3(way / radius, 1.0) * weight;
    sum.thickness += radius * max(inside, 0.0);
    sum.open *= 1.0 - smoothstep(0.0, 0.16, inside);
}

// The middle of a heap and its radius. A long row lies on the ground, and two or three stand on it.
vec3 Heap(float form, int number) {
    float peak = (Chance(form, 90.0) - 0.5) * 0.36, index = float(number);
    if (number < 7) {
        float x = -0.37 + 0.123 * index, tall = exp(-Square(x - peak) * 14.0);
        return vec3(x, 0.03 + 0.05 * tall, 0.05 + 0.08 * tall + 0.03 * Chance(form, 60.0 + index));
    }
    float side = index - 8.0, higher = 0.15 + 0.07 * Chance(form, 91.0);
    return vec3(peak + side * (0.12 + 0.04 * Chance(form, index)), higher * (1.0 - 0.35 * abs(side)),
                0.12 - 0.03 * abs(side) + 0.02 * Chance(form, 80.0 + index));
}

// Broad planes in place of a round form. Their edges are a little soft.
vec2 OnPlanes(vec2 facing, float form) {
    vec3 direction = vec3(facing, sqrt(max(1.0 - dot(facing, facing), 0.0)));
    vec3 sum = vec3(0.0);
    for (int number = 0; number < planes; ++number) {
        float index = float(number) + 0.5, away = sqrt(index / float(planes)) * 0.98;
        float turn = index * 2.4 + 0.5 * Chance(form, 200.0 + index);
        vec3 plane = vec3(vec2(cos(turn), sin(turn)) * away, sqrt(1.0 - away * away));
        sum += plane * exp(90.0 * (dot(plane, direction) - 1.0));
    }
    return normalize(sum).xy;
}

void main() {
    vec2 tile = floor(place * forms);
    float form = tile.x + tile.y * forms.x;
    vec2 at = (place * forms - tile) * vec2(1.0, 0.5) - vec2(0.5, 0.06);
    Sum sum = Sum(vec3(0.0), 0.0, 1.0);
    for (int number = 0; number < heaps; ++number) {
        vec3 heap = Heap(form, number);
        float nearness = (Chance(form, float(number)) - 0.5) * 0.06;
        Add(sum, at - heap.xy, nearness, heap.z);
        for (int knob = 0; knob < knobs; ++knob) {
            float what = float(number * knobs + knob) + 100.0;
            float turn = 3.1 * (float(knob) + Chance(form, what)) / float(knobs);
            vec2 outwards = vec2(cos(turn), sin(turn)) * heap.z * 0.8;
            float radius = heap.z * (0.4 + 0.25 * Chance(form, what + 50.0));
            Add(sum, at - heap.xy - outwards, nearness + 0.1 * heap.z, radius);
        }
    }
    vec2 whole = vec2(at.x * 2.2, (at.y - 0.1) * 5.0); // as if all of it were one large ball
    vec2 facing = mix(sum.facing.xy / sum.facing.z, whole, 0.35);
    facing = OnPlanes(facing / max(length(facing), 1.0), form);
    shown = vec4(facing * 0.5 + 0.5, min(sum.thickness * 3.5, 1.0), 1.0 - sum.open);
}
#endif
