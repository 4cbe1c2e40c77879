// What hangs below dark clouds, over and over again from left to right. r: from 0 where scraps of cloud are thickest
// to 1 where the air is free; g: how thick rain falls; b: how light each scrap is.
// include: full_screen
#ifdef FRAGMENT
float Chance(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }

// Hills from 0 to 1, so many from left to right.
float Hills(vec2 at, float across) {
    vec2 cell = floor(at), share = fract(at);
    share *= share * (3.0 - 2.0 * share);
    vec2 left = vec2(mod(cell.x, across), cell.y), right = vec2(mod(cell.x + 1.0, across), cell.y);
    vec2 up = vec2(0.0, 1.0);
    return mix(mix(Chance(left), Chance(right), share.x), mix(Chance(left + up), Chance(right + up), share.x), share.y);
}

// Torn ones: the finer, the lower.
float Torn(vec2 at, vec2 count) {
    float sum = 0.0, height = 0.5;
    for (int layer = 0; layer < 5; ++layer) {
        sum += height * Hills(at * count + float(layer) * 7.0, count.x);
        count *= 2.0;
        height *= 0.5;
    }
    return sum / 0.97;
}

void main() {
    vec2 bent = place + vec2(0.08, 0.12) * (Torn(place, vec2(12.0, 5.0)) - 0.5);
    float scraps = Torn(bent, vec2(10.0, 3.0));
    vec2 falling = vec2(place.x + 0.08 * place.y, place.y * 0.1); // aslant
    float rain = smoothstep(0.48, 0.62, Torn(falling, vec2(6.0, 1.0)));
    rain *= 0.6 + 0.4 * Hills(falling * vec2(90.0, 1.0), 90.0);
    shown = vec4(smoothstep(0.2, 0.8, scraps), rain, Torn(bent + 0.37, vec2(14.0, 9.0)), 1.0);
}
#endif
