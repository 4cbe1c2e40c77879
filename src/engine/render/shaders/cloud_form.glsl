// All forms of clouds, banks above small ones, as seen from somewhat below: a few lumps on one nearly level underside.
// r, g: which way it looks, to the right and upwards; b: how far inside the outline; a: how much it hides.
// include: full_screen
#ifdef FRAGMENT
const int axes = 40; // of a lump, which has two faces on each

// The middles of lumps and their radii, the nearest first: 14 for each bank, then five for each small form.
const int inBank = 14, inSmall = 5;
const vec3 lumps[48] = vec3[48](
    vec3(-0.17, 0.020, 0.135), vec3(0.10, 0.000, 0.100), vec3(0.29, 0.000, 0.060), vec3(-0.35, 0.000, 0.050),
    vec3(0.40, 0.000, 0.028), vec3(-0.08, 0.110, 0.100), vec3(-0.26, 0.120, 0.060), vec3(0.07, 0.085, 0.060),
    vec3(0.19, 0.060, 0.050), vec3(-0.17, 0.175, 0.055), vec3(-0.06, 0.205, 0.048), vec3(-0.32, 0.060, 0.042),
    vec3(0.02, 0.160, 0.035), vec3(0.25, 0.050, 0.035),

    vec3(0.14, 0.020, 0.120), vec3(-0.10, 0.000, 0.095), vec3(-0.28, 0.000, 0.050), vec3(0.32, 0.000, 0.055),
    vec3(-0.38, 0.000, 0.028), vec3(0.20, 0.115, 0.090), vec3(0.02, 0.090, 0.070), vec3(-0.15, 0.075, 0.050),
    vec3(0.30, 0.070, 0.050), vec3(0.13, 0.180, 0.055), vec3(0.23, 0.195, 0.045), vec3(-0.05, 0.115, 0.040),
    vec3(-0.23, 0.045, 0.035), vec3(0.07, 0.150, 0.035),

    vec3(-0.05, 0.06, 0.12), vec3(0.12, 0.04, 0.09), vec3(-0.21, 0.00, 0.07), vec3(0.26, 0.00, 0.06),
    vec3(-0.12, 0.12, 0.09),
    vec3(0.07, 0.04, 0.10), vec3(-0.08, 0.07, 0.12), vec3(0.22, 0.00, 0.08), vec3(-0.24, 0.00, 0.07),
    vec3(-0.02, 0.14, 0.08),
    vec3(-0.12, 0.02, 0.07), vec3(0.05, 0.03, 0.08), vec3(0.20, 0.01, 0.06), vec3(-0.26, 0.00, 0.05),
    vec3(0.32, 0.00, 0.04),
    vec3(0.00, 0.03, 0.08), vec3(0.15, 0.05, 0.09), vec3(-0.16, 0.01, 0.07), vec3(0.28, 0.00, 0.05),
    vec3(-0.29, 0.00, 0.04));

struct Surface {
    vec2 facing;   // where its face looks, to the right and upwards
    float inside;  // how far from the outline, below 0 beyond it
};

struct Form {
    int first, count; // of its lumps
    float texel;      // its size there
};

float Chance(float form, float what) { return fract(sin(form * 78.233 + what * 12.9898) * 43758.5453); }

// Ways that lie evenly around a ball.
vec3 Axis(int number) {
    float up = (float(number) + 0.5) / float(axes), turn = float(number) * 2.39996;
    return vec3(sqrt(1.0 - up * up) * vec2(cos(turn), sin(turn)), up);
}

// What the eye sees of a lump around (0, 0): the nearest point that lies behind all faces towards the eye.
Surface Lump(vec2 at, float radius, float chance) {
    vec3 mirror = normalize(vec3(Chance(chance, 1.0), Chance(chance, 2.0), Chance(chance, 3.0)) - 0.5);
    vec3 facing, behind;
    float front = 9.0, back = -9.0;
    for (int number = 0; number < axes; ++number) {
        vec3 axis = reflect(Axis(number), mirror);
        axis *= axis.z < 0.0 ? -1.0 : 1.0;
        axis.z = max(axis.z, 0.02);
        float middle = -dot(axis.xy, at);
        float near = (middle + radius) / axis.z, far = (middle - radius) / axis.z;
        if (near < front) front = near, facing = axis;
        if (far > back) back = far, behind = axis;
    }
    vec2 thinning = behind.xy / behind.z - facing.xy / facing.z;
    return Surface(facing.xy, (front - back) / max(length(thinning), 0.01));
}

// Between 0 and 1 in a few straight pieces.
float Uneven(float x, float form) {
    float knot = x * 9.0 + 20.0, left = floor(knot);
    return mix(Chance(form, left), Chance(form, left + 1.0), knot - left);
}

// The nearest of its lumps there, but how far that is from the outline of all.
Surface Heap(vec2 at, Form form) {
    Surface seen = Surface(vec2(0.0), -1.0);
    float outline = -1.0;
    for (int number = form.first; number < form.first + form.count; ++number) {
        vec3 lump = lumps[number];
        vec2 aside = (at - lump.xy) * vec2(0.8, 1.0);
        if (dot(aside, aside) > 2.5 * lump.z * lump.z) continue; // far beyond it
        Surface surface = Lump(aside, lump.z, float(number));
        outline = max(outline, surface.inside);
        surface.facing = aside / lump.z;
        if (seen.inside <= 0.0 && surface.inside > seen.inside) seen = surface;
    }
    return Surface(seen.facing, outline);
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
    Surface seen = Heap(at, form);
    float chance = float(form.first);
    // Light falls on each lump, but also on all of it, as if that were one large ball.
    vec2 whole = vec2(at.x * 1.6, clamp(at.y * 9.0 - 0.7, -1.0, 0.7));
    vec2 facing = 0.6 * whole + 0.55 * seen.facing;
    facing /= max(length(facing) * 1.15, 1.0); // what looks quite aside could not be told exactly by a picture
    float inside = clamp(0.06 / form.texel * seen.inside, 0.0, 1.0);
    // Undersides rise towards both ends, and melt into the haze.
    float above = at.y - 0.02 * Uneven(at.x, chance) - 0.7 * pow(abs(at.x), 4.0);
    float hides = clamp(min(seen.inside, above) / form.texel, 0.0, 1.0) * mix(0.5, 1.0, smoothstep(0.0, 0.035, above));
    shown = vec4(facing * 0.5 + 0.5, inside, hides);
}
#endif
