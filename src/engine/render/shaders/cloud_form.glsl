// All forms of clouds, banks above small ones, as seen from somewhat below: a few lumps on one nearly level underside.
// r, g: which way it looks, to the right and upwards; b: up to a half how open it is to light from all sides, beyond it
// how thin; a: how much it hides.
// include: full_screen billows
#ifdef FRAGMENT
const int knobs = 6; // on each lump

// The middles of lumps and their radii: 14 for each bank, then five for each small form.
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

float Chance(float knob, float what) { return Chance(vec2(knob, what)).x; }

struct Form {
    int first, count; // of its lumps
    float texel;      // its size there
};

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

// Puffs of all sizes, each on the back of larger ones. xy: which way they look; z: how far they stand out.
vec3 Puffs(vec2 at, float count) {
    vec3 puffs = vec3(0.0);
    float size = 1.0;
    for (int octave = 0; octave < 4; ++octave) {
        vec3 ball = Balls(at * vec2(1.0, count), count, 9.0 * float(octave));
        puffs += vec3(ball.xy, ball.z - 0.8) * size;
        at -= 0.15 * ball.xy / count;
        size *= 0.6;
        count *= 2.3;
    }
    return puffs;
}

// What is seen at a place.
struct Sight {
    vec2 facing;
    float open;   // to light from all sides
    float inside; // how far from the outline
};

// Lays a puffy ball before what is there. It shades what is behind it, and fades into that at its lower side.
void Cover(inout Sight sight, vec2 way, float radius, vec3 puffs) {
    way /= radius;
    float inside = 1.0 - length(way) + 0.25 * puffs.z;
    float covers = smoothstep(0.0, 0.6 - 0.35 * clamp(way.y, -1.0, 1.0), inside);
    sight.open *= 1.0 - 0.12 * smoothstep(-0.6, 0.0, inside);
    sight.open = mix(sight.open, 0.8 + 0.2 * way.y + 0.25 * puffs.z, covers);
    sight.facing = mix(sight.facing, 0.45 * way + 0.3 * puffs.xy, covers);
    sight.inside = max(sight.inside, inside * radius);
}

void main() {
    vec2 at;
    Form form = FormAt(at);
    vec3 puffs = Puffs(at, 0.02 / form.texel);
    float below = 0.03 - at.y; // where undersides are pressed flat
    vec2 pressed = at - vec2(0.0, 1.6 * (sqrt(below * below + 0.0002) + below) + 0.012) - 8.0 * form.texel * puffs.xy;
    Sight sight = Sight(vec2(0.0), 1.0, -1.0);
    for (int number = form.first + form.count - 1; number >= form.first; --number) {
        vec3 lump = lumps[number];
        vec2 aside = pressed - lump.xy;
        if (dot(aside, aside) > 3.0 * lump.z * lump.z) continue; // far beyond it
        Cover(sight, aside, lump.z, puffs);
        for (int knob = 0; knob < knobs; ++knob) {
            float what = float(number * knobs + knob), turn = 0.5 * float(knob) + 0.5 * Chance(what, 1.0);
            float away = 0.55 + 0.4 * Chance(what, 2.0), radius = lump.z * (0.25 + 0.3 * Square(Chance(what, 3.0)));
            Cover(sight, aside - vec2(cos(turn), sin(turn)) * lump.z * away, radius, puffs);
        }
    }
    vec2 whole = clamp(vec2(at.x * 2.2, (at.y - 0.09) * 7.0), -1.0, 1.0);
    vec2 facing = sight.facing + 0.45 * whole;
    facing /= max(length(facing) * 1.15, 1.0); // what looks quite aside could not be told exactly by a picture
    float upper = smoothstep(0.0, 0.12, at.y), thin = Fade(0.0, 0.035, sight.inside);
    float open = clamp(sight.open * mix(0.65, 1.0, upper), 0.0, 1.0);
    // Crisp where it grows; ragged below and where it trails off.
    float ragged = 1.0 - upper * Fade(0.25, 0.4, abs(at.x));
    float hides = smoothstep(0.0, mix(3.0 * form.texel, 0.022, ragged), sight.inside + 0.012 * ragged * puffs.z);
    shown = vec4(facing * 0.5 + 0.5, mix(0.5 * open, 1.0, thin * thin), hides);
}
#endif
