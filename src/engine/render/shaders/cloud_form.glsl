// All forms of clouds side by side, as seen from somewhat below: a few lumps on one level underside. r, g: which way it
// looks as a whole, to the right and upwards; b: to 0.4 how far inside the outline, from there how far the face there
// looks down; a: how much it hides.
// include: full_screen
#ifdef FRAGMENT
const vec2 forms = vec2(2.0, 4.0);
const float largeForms = 4.0; // which come first
const int axes = 10;          // of a lump, which has two faces on each
const float texel = 1.0 / 512.0;

// The middles of lumps and their radii, the nearest first: seven for each large form, then four for each small one.
const vec3 lumps[44] = vec3[44](
    vec3(-0.13, 0.04, 0.09), vec3(0.06, 0.04, 0.09), vec3(0.21, 0.03, 0.06), vec3(-0.26, 0.01, 0.06),
    vec3(-0.05, 0.14, 0.12), vec3(0.10, 0.12, 0.09), vec3(0.32, 0.00, 0.05),

    vec3(0.13, 0.04, 0.09), vec3(-0.05, 0.03, 0.08), vec3(0.26, 0.01, 0.06), vec3(-0.20, 0.01, 0.08),
    vec3(0.05, 0.12, 0.11), vec3(-0.10, 0.09, 0.09), vec3(-0.32, 0.00, 0.05),

    vec3(-0.06, 0.03, 0.07), vec3(0.10, 0.03, 0.08), vec3(-0.22, 0.02, 0.08), vec3(0.23, 0.03, 0.06),
    vec3(-0.12, 0.10, 0.10), vec3(0.03, 0.08, 0.09), vec3(0.33, 0.00, 0.05),

    vec3(0.02, 0.04, 0.08), vec3(0.18, 0.04, 0.09), vec3(-0.13, 0.03, 0.07), vec3(-0.27, 0.00, 0.06),
    vec3(0.11, 0.14, 0.11), vec3(-0.03, 0.10, 0.09), vec3(0.31, 0.00, 0.06),

    vec3(-0.05, 0.06, 0.12), vec3(0.12, 0.04, 0.09), vec3(-0.21, 0.00, 0.07), vec3(0.26, 0.00, 0.06),
    vec3(0.07, 0.04, 0.10), vec3(-0.08, 0.07, 0.12), vec3(0.22, 0.00, 0.08), vec3(-0.24, 0.00, 0.07),
    vec3(-0.12, 0.04, 0.09), vec3(0.05, 0.07, 0.11), vec3(0.20, 0.01, 0.08), vec3(-0.26, 0.00, 0.06),
    vec3(0.00, 0.05, 0.10), vec3(0.15, 0.04, 0.08), vec3(-0.16, 0.00, 0.08), vec3(0.28, 0.00, 0.05));

struct Surface {
    float upwards; // how far its face looks
    float inside;  // how far from the outline, below 0 beyond it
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
    return Surface(facing.y, (front - back) / max(length(thinning), 0.01));
}

// Between 0 and 1 in a few straight pieces.
float Uneven(float x, float form) {
    float knot = x * 9.0 + 20.0, left = floor(knot);
    return mix(Chance(form, left), Chance(form, left + 1.0), knot - left);
}

void main() {
    vec2 tile = floor(place * forms), at = (place * forms - tile) * vec2(1.0, 0.5) - vec2(0.5, 0.06);
    float form = tile.x + tile.y * forms.x, outline = -1.0;
    bool isLarge = form < largeForms;
    int count = isLarge ? 7 : 4, first = isLarge ? int(form) * 7 : 12 + int(form) * 4;
    Surface seen = Surface(0.0, -1.0);
    for (int number = first; number < first + count; ++number) {
        vec3 lump = lumps[number];
        Surface surface = Lump((at - lump.xy) * vec2(0.8, 1.0), lump.z, float(number));
        outline = max(outline, surface.inside);
        if (seen.inside <= 0.0 && surface.inside > seen.inside) seen = surface;
    }
    // All of it is one large ball, so that light leaves one calm shadow.
    vec2 facing = vec2(at.x * 1.6, (at.y - 0.025 - 0.03 * Uneven(at.x, form)) * 6.0 - 0.35);
    facing /= max(length(facing), 1.0);
    float face = min(30.0 * max(outline, 0.0), 0.7 - 0.3 * seen.upwards);
    shown = vec4(facing * 0.5 + 0.5, face, clamp(min(outline, at.y) / texel, 0.0, 1.0));
}
#endif
