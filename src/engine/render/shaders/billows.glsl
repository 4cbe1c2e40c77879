// What clouds are made of.
vec2 Chance(vec2 cell) {
    vec3 mixed = fract(cell.xyx * vec3(0.1031, 0.103, 0.0973));
    mixed += dot(mixed, mixed.yzx + 33.33);
    return fract((mixed.xx + mixed.yz) * mixed.zy);
}

// Of a cell among so many from left to right, which then begin anew.
vec2 Chance(vec2 cell, float count) { return Chance(vec2(floor(mod(cell.x + 0.5, count)), cell.y)); }

// Balls side by side, so many from left to right, which melt into each other a little. xy: the way from the middle of
// the nearest; z: its height there.
vec3 Balls(vec2 at, float count, float seed) {
    at.x *= count;
    vec3 sum = vec3(0.0);
    for (int around = 0; around < 9; ++around) {
        vec2 cell = floor(at) + vec2(around % 3 - 1, around / 3 - 1);
        vec2 way = at - cell - Chance(cell + vec2(0.0, seed), count);
        sum += vec3(way, 1.0) * exp(-14.0 * dot(way, way));
    }
    return vec3(sum.xy / sum.z, 1.0 + log(sum.z) / 14.0);
}
