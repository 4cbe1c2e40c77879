// All forms of clouds, banks above small ones, as seen from somewhat below: a few lumps on one nearly level underside.
// r, g: which way it looks, to the right and upwards; b: how thick it is; a: how much it hides.
// include: full_screen billows
#ifdef FRAGMENT
const int knobs = 8; // on each lump

// The middles of lumps and their radii, the nearest first: 14 for each bank, then five for each small form.
const int inBank = 14, inSmall = 5;
const vec3 lumps[48] = vec3[48](
    vec3(-0.17, 0.020, 0.135), vec3(0.06, 0.000, 0.115), vec3(0.24, 0.000, 0.085), vec3(-0.33, 0.000, 0.055),
    vec3(0.33, 0.000, 0.045), vec3(-0.08, 0.110, 0.100), vec3(-0.26, 0.120, 0.060), vec3(0.07, 0.085, 0.060),
    vec3(0.19, 0.060, 0.050), vec3(-0.17, 0.175, 0.055), vec3(-0.06, 0.205, 0.048), vec3(-0.32, 0.060, 0.042),
    vec3(0.02, 0.160, 0.035), vec3(0.25, 0.050, 0.035),

    vec3(0.14, 0.020, 0.120), vec3(-0.07, 0.000, 0.110), vec3(-0.24, 0.000, 0.075), vec3(0.31, 0.000, 0.065),
    vec3(-0.32, 0.000, 0.045), vec3(0.20, 0.115, 0.090), vec3(0.02, 0.090, 0.070), vec3(-0.15, 0.075, 0.050),
    vec3(0.30, 0.070, 0.050), vec3(0.13, 0.180, 0.055), vec3(0.23, 0.195, 0.045), vec3(-0.05, 0.115, 0.040),
    vec3(-0.23, 0.045, 0.035), vec3(0.07, 0.150, 0.035),

    vec3(-0.05, 0.06, 0.12), vec3(0.12, 0.04, 0.09), vec3(-0.21, 0.00, 0.07), vec3(0.26, 0.00, 0.06),
    vec3(-0.12, 0.12, 0.09),
    vec3(0.07, 0.04, 0.10), vec3(-0.08, 0.07, 0.12), vec3(0.22, 0.00, 0.08), vec3(-0.24, 0.00, 0.07),
    vec3(-0.02, 0.14, 0.08),
    vec3(-0.11, 0.03, 0.10), vec3(0.05, 0.05, 0.11), vec3(0.19, 0.02, 0.08), vec3(-0.25, 0.00, 0.06),
    vec3(0.30, 0.00, 0.05),
    vec3(0.00, 0.03, 0.11), vec3(0.14, 0.05, 0.10), vec3(-0.14, 0.01, 0.09), vec3(0.27, 0.00, 0.06),
    vec3(-0.27, 0.00, 0.05));

// What all balls say together about one place.
struct Surface {
    vec3 facing;
    float inside; // how far from the outline, below 0 beyond it
    float thickness;
};

struct Form {
    int first, count; // of its lumps
    float texel;      // its size there
};

float Chance(float knob, float what) { return Chance(vec2(knob, what)).x; }

// Those that reach farthest towards the eye count most.
void Add(inout Surface surface, vec2 way, float nearness, float radius) {
    way /= radius;
    float away = length(way), front = sqrt(max(1.0 - away * away, 0.0));
    surface.facing += vec3(way, front) * step(away, 1.0) * exp(70.0 * (nearness + radius * front));
    surface.inside = max(surface.inside, (1.0 - away) * radius);
    surface.thickness += max((1.0 - away) * radius, 0.0);
}

// Each lump has smaller knobs along its upper side.
Surface Heap(vec2 at, Form form) {
    Surface surface = Surface(vec3(0.0, 0.0, 0.001), -1.0, 0.0);
    for (int number = form.first; number < form.first + form.count; ++number) {
        vec3 lump = lumps[number];
        vec2 aside = at - lump.xy;
        if (dot(aside, aside) > 3.0 * lump.z * lump.z) continue; // far beyond it
        float nearness = -0.01 * float(number - form.first);
        Add(surface, aside, nearness, lump.z);
        for (int knob = 0; knob < knobs; ++knob) {
            float what = float(number * knobs + knob), turn = 0.4 * float(knob) + 0.5 * Chance(what, 1.0);
            float away = 0.45 + 0.5 * Chance(what, 2.0);
            vec2 outwards = vec2(cos(turn), sin(turn)) * lump.z * away;
            float radius = lump.z * (0.2 + 0.3 * Square(Chance(what, 3.0)));
            Add(surface, aside - outwards, nearness + lump.z * sqrt(1.0 - away * away) * 0.8, radius);
        }
    }
    return surface;
}

// Each bank fills two rows of six, two small forms share one.
Form FormAt(out vec2 at) {
    vec2 cell = place * vec2(2.0, 6.0);
    bool isBank = cell.y < 4.0;
    if (isBank) cell *= 0.5;
    at = fract(cell) * vec2(1.0, 0.5) - vec2(0.5, 0.06);
    ivec2 tile = ivec2(cell);
    if (isBank) return Form(tile.y * inBank, inBank, 1.0 / 1024.0);
    return Form(2 * inBank + (tile.x + 2 * tile.y - 8) * inSmall, inSmall, 1.0 / 512.0);
}

void main() {
    vec2 at;
    Form form = FormAt(at);
    // Small billows fray its lumps, and undersides are pressed flat.
    float count = 0.028 / form.texel;
    vec3 billow = Balls(at * vec2(1.0, count), count, 0.0), fray = Balls(at * vec2(1.0, 2.4 * count), 2.4 * count, 9.0);
    vec2 frayed = at - (0.26 * billow.xy + 0.06 * fray.xy) / count;
    float below = 0.03 - at.y;
    Surface seen = Heap(frayed - vec2(0.0, 0.95 * (sqrt(below * below + 0.0002) + below) + 0.012), form);
    // Light falls on all of it, as if that were one large ball, and hardly tells of single lumps.
    vec2 whole = clamp(vec2(at.x * 2.2, (at.y - 0.09) * 7.0), -1.0, 1.0);
    vec2 facing = 0.7 * whole + 0.42 * normalize(seen.facing).xy + 0.09 * billow.xy;
    facing /= max(length(facing) * 1.15, 1.0); // what looks quite aside could not be told exactly by a picture
    float thickness = min(0.04 / form.texel * seen.thickness, 1.0);
    float hides = clamp(seen.inside / form.texel * 0.9, 0.0, 1.0) * mix(0.5, 1.0, smoothstep(-0.02, 0.04, at.y));
    shown = vec4(facing * 0.5 + 0.5, thickness, hides);
}
#endif
