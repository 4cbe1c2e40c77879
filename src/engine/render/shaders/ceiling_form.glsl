// A cover of clouds as seen from below: banks behind banks down to the horizon, each with bulges that hang from it.
// r: how much light from the horizon a place catches; g: how much of that from all sides; b: how thick rain falls below
// the farthest bank; a: how much the clouds hide.
// include: full_screen billows ceiling_place
#ifdef FRAGMENT
const float growth = 1.55; // from one bank to the next
const float offset = 0.03; // radians below the horizon where banks would have no size

// Hills from 0 to 1, so many from left to right.
float Hills(float along, float count, float seed) {
    float cell = floor(along * count), share = smoothstep(0.0, 1.0, fract(along * count));
    return mix(Chance(vec2(cell, seed), count).x, Chance(vec2(cell + 1.0, seed), count).x, share);
}

struct Bank {
    float inside; // how far above its lower edge, in its own size
    vec2 facing;  // to the right and upwards
    float bulge;  // about 1 on its heads, less in creases
    float lit;    // from 0 where others keep the light from it to 1
};

Bank BankAt(vec2 at, float number) {
    float size = offset * pow(growth, number), seed = 40.0 * number + 100.0;
    float stretch = mix(1.5, 0.62, min(number / 5.0, 1.0)), count = max(round(pictureWidth / (size * stretch)), 3.0);
    float above = 1.3 * log(max(at.y + offset, 0.001) / (1.3 * size));
    float roll = 0.8 * (Hills(at.x, max(round(count / 2.5), 2.0), seed) - 0.5);
    vec3 large = Balls(vec2(at.x, above * 1.9), count, seed);
    vec3 middle = Balls(vec2(at.x, above * 4.0), round(count * 2.49), seed + 13.0);
    vec3 small = Balls(vec2(at.x, above * 8.5), count * 6.0, seed + 29.0);
    float bulge = 0.58 * large.z + 0.32 * middle.z + 0.1 * small.z;
    float lit = smoothstep(0.15, 0.85, Hills(at.x, max(round(count / 2.01), 2.0), seed + 5.0));
    return Bank(above + roll + 0.55 * (bulge - 0.75), 0.8 * large.xy + 0.4 * middle.xy + 0.1 * small.xy, bulge, lit);
}

float Rain(vec2 at) {
    float along = at.x + 0.25 * at.y; // aslant
    float curtains = smoothstep(0.35, 0.7, 0.6 * Hills(along, 13.0, 1.0) + 0.4 * Hills(along, 29.0, 2.0));
    return curtains * (0.65 + 0.2 * Hills(along, 70.0, 3.0) + 0.15 * Hills(along, 190.0, 4.0));
}

// What a bank shows of the light from the horizon, and of that from all sides. Far ones lie in haze.
vec2 LightOf(Bank bank, float haze) {
    float low = exp(-max(bank.inside, 0.0) * 3.5), down = smoothstep(-0.5, 0.8, 0.6 * low - bank.facing.y);
    float caught = down * (0.35 + 0.65 * low) * (0.4 + 0.6 * bank.lit);
    float open = 0.4 + 0.2 * (low + down) * (0.3 + 0.7 * bank.lit) + 0.08 * bank.facing.x;
    return vec2(caught, mix(open * (0.65 + 0.4 * bank.bulge), 0.62, haze));
}

void main() {
    vec2 at = vec2(place.x, RiseAt(place.y));
    float farthest = max(floor(log(max(at.y + offset, 0.001) / offset) / log(growth)) - 2.0, 1.0); // that shows there
    vec2 light = vec2(1.0);
    float hides = 0.0;
    for (float number = farthest; number < farthest + 5.0; ++number) {
        Bank bank = BankAt(at, number);
        float edge = clamp(bank.inside / (0.1 - 0.07 * bank.lit) + 0.5, 0.0, 1.0), haze = pow(0.72, number);
        light *= 1.0 - 0.12 * smoothstep(-0.35, 0.0, bank.inside) * (1.0 - haze); // it shades what is behind it
        light = mix(light, LightOf(bank, haze), hides == 0.0 ? 1.0 : edge);
        hides = max(hides, edge);
    }
    light = mix(light, vec2(0.1, 0.35), smoothstep(0.55, 0.72, at.y)); // overhead all ways meet
    shown = vec4(light, Rain(at), hides);
}
#endif
