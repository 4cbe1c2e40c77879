// All forms of clouds side by side, as seen from somewhat below. r, g: which way they look, to the right and upwards;
// b: how thick they are; a: how much they hide.
// include: full_screen
#ifdef FRAGMENT
const vec2 forms = vec2(2.0, 4.0);
const int heaps = 10, knobs = 5; // each heap is round, and has smaller knobs on it

// What all balls say together about one place.
struct Sum {
    vec3 facing;
    float thickness;
    float open; // how much is still seen of what lies behind
};

float Chance(float form, float what) { return fract(sin(form * 78.233 + what * 12.9898) * 43758.5453); }

// Those that reach farthest towards the eye count most.
void Add(inout Sum sum, vec2 way, float nearness, float radius) {
    way.y *= way.y < 0.0 ? 1.7 : 1.0; // flat below
    way /= radius;
    float inside = max(1.0 - dot(way, way), 0.0), front = sqrt(inside);
    sum.facing += vec3(way, front) * step(0.001, inside) * exp(45.0 * (nearness + radius * front));
    sum.thickness += radius * inside;
    sum.open *= 1.0 - smoothstep(0.0, 0.25, inside);
}

// The middle of a heap and its radius. A long row lies on the ground, and two or three stand on it.
vec3 Heap(float form, int number) {
    float peak = (Chance(form, 90.0) - 0.5) * 0.36, index = float(number);
    if (number < 7) {
        float x = -0.336 + 0.112 * index, tall = exp(-Square(x - peak) * 14.0);
        return vec3(x, 0.03 + 0.05 * tall, 0.07 + 0.06 * tall + 0.03 * Chance(form, 60.0 + index));
    }
    float side = index - 8.0, higher = 0.15 + 0.07 * Chance(form, 91.0);
    return vec3(peak + side * (0.12 + 0.04 * Chance(form, index)), higher * (1.0 - 0.35 * abs(side)),
                0.12 - 0.03 * abs(side) + 0.02 * Chance(form, 80.0 + index));
}

void main() {
    vec2 tile = floor(place * forms);
    float form = tile.x + tile.y * forms.x;
    vec2 at = (place * forms - tile) * vec2(1.0, 0.5) - vec2(0.5, 0.06);
    Sum sum = Sum(vec3(0.0, 0.0, 0.001), 0.0, 1.0);
    for (int number = 0; number < heaps; ++number) {
        vec3 heap = Heap(form, number);
        float nearness = (Chance(form, float(number)) - 0.5) * 0.06;
        Add(sum, at - heap.xy, nearness, heap.z);
        for (int knob = 0; knob < knobs; ++knob) {
            float what = float(number * knobs + knob) + 100.0, away = 0.35 + 0.5 * Chance(form, what + 300.0);
            float turn = 0.7 * float(knob) + 0.6 * Chance(form, what);
            vec2 outwards = vec2(cos(turn), sin(turn)) * heap.z * away;
            float radius = heap.z * (0.4 + 0.25 * Chance(form, what + 50.0));
            Add(sum, at - heap.xy - outwards, nearness + heap.z * sqrt(1.0 - away * away) * 0.75, radius);
        }
    }
    vec2 whole = vec2(at.x * 2.0, (at.y - 0.11) * 7.0); // as if all of it were one large ball
    vec2 facing = mix(normalize(sum.facing).xy, clamp(whole, -1.0, 1.0), 0.45);
    facing /= max(length(facing), 1.0);
    float inFrame = Fade(0.48, 0.5, abs(at.x)); // else the next form would show at the edge
    shown = vec4(facing * 0.5 + 0.5, min(sum.thickness * 3.5, 1.0), (1.0 - sum.open) * inFrame);
}
#endif
