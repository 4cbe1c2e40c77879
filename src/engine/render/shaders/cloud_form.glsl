// All forms of clouds side by side, as seen from somewhat below: heaps of rough crystals on a flat ground. r, g: which
// way their faces look, to the right and upwards; b: how far inside the outline; a: how much they hide.
// include: full_screen
#ifdef FRAGMENT
const vec2 forms = vec2(2.0, 4.0);
const float largeForms = 4.0; // which come first
const int axes = 11;          // of a crystal, which has two faces on each
const float texel = 1.0 / 512.0;

struct Surface {
    vec3 facing;
    float inside;   // how far from the outline, below 0 beyond it
    float nearness; // to the eye
};

float Chance(float form, float what) { return fract(sin(form * 78.233 + what * 12.9898) * 43758.5453); }

// Ways that lie evenly around a ball.
vec3 Axis(int number) {
    float up = (float(number) + 0.5) / float(axes), turn = float(number) * 2.39996;
    return vec3(sqrt(1.0 - up * up) * vec2(cos(turn), sin(turn)), up);
}

// What the eye sees of a crystal around (0, 0): the nearest point that lies behind all faces towards the eye.
Surface Crystal(vec2 at, float radius, float chance) {
    vec3 mirror = normalize(vec3(Chance(chance, 1.0), Chance(chance, 2.0), Chance(chance, 3.0)) - 0.5);
    vec3 facing, behind;
    float front = 9.0, back = -9.0;
    for (int number = 0; number < axes; ++number) {
        vec3 axis = reflect(Axis(number), mirror);
        axis *= axis.z < 0.0 ? -1.0 : 1.0;
        axis.z = max(axis.z, 0.02);
        float middle = -dot(axis.xy, at), size = radius * (0.9 + 0.1 * Chance(chance, float(number)));
        float near = (middle + size) / axis.z, far = (middle - size) / axis.z;
        if (near < front) front = near, facing = axis;
        if (far > back) back = far, behind = axis;
    }
    vec2 thinning = behind.xy / behind.z - facing.xy / facing.z;
    return Surface(facing, (front - back) / max(length(thinning), 0.01), front + 0.1 * Chance(chance, 4.0));
}

// The middle of a crystal and its radius. A row lies on the ground, highest around the peak.
vec3 InRow(float share, float peak, float higher, bool isLarge) {
    float x = 0.54 * share - 0.27, tall = exp(-Square(x - peak) * 16.0) * (1.0 - 6.0 * x * x);
    return vec3(x, 0.06 * tall + 0.005, (isLarge ? 0.06 : 0.09) + 0.06 * tall + 0.025 * higher);
}

// Others stand on it: three on large clouds, one on small ones.
vec3 OnTop(float side, float peak, float higher, bool isLarge) {
    if (!isLarge) return vec3(peak + 0.1 * higher - 0.05, 0.12, 0.11 + 0.03 * higher);
    return vec3(peak + side * 0.13, 0.17 - 0.06 * abs(side) + 0.03 * higher, 0.1 - 0.015 * abs(side) + 0.02 * higher);
}

// The nearest crystal hides the others. Beyond all outlines the closest one goes on, so that edges keep their light.
bool Hides(Surface one, Surface other) {
    if (one.inside <= 0.0) return one.inside > other.inside;
    return other.inside <= 0.0 || one.nearness > other.nearness;
}

void main() {
    vec2 tile = floor(place * forms), at = (place * forms - tile) * vec2(1.0, 0.5) - vec2(0.5, 0.06);
    float form = tile.x + tile.y * forms.x, peak = (Chance(form, 90.0) - 0.5) * 0.24, outline = -1.0;
    bool isLarge = form < largeForms;
    int row = isLarge ? 5 : 3, crystals = isLarge ? 8 : 4;
    Surface seen = Surface(vec3(0.0, 0.0, 1.0), -1.0, -9.0);
    vec2 middle;
    for (int number = 0; number < crystals; ++number) {
        float chance = form * 16.0 + float(number), higher = Chance(chance, 60.0);
        vec3 heap = number < row ? InRow(float(number) / float(row - 1), peak, higher, isLarge)
                                 : OnTop(float(number - row - 1), peak, higher, isLarge);
        Surface crystal = Crystal((at - heap.xy) * vec2(0.75, 1.0), heap.z, chance);
        outline = max(outline, crystal.inside);
        if (!Hides(crystal, seen)) continue;
        seen = crystal;
        middle = heap.xy;
    }
    vec2 whole = vec2((middle.x - peak) * 3.0, (middle.y - 0.1) * 7.0); // as if all of it were one large ball
    vec2 facing = mix(normalize(seen.facing).xy, clamp(whole, -1.0, 1.0), 0.42);
    facing /= max(length(facing), 1.0);
    shown = vec4(facing * 0.5 + 0.5, clamp(outline * 30.0, 0.0, 1.0), clamp(min(outline, at.y) / texel, 0.0, 1.0));
}
#endif
