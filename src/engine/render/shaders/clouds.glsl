// What drifts across the sky, coarsely. r: how thick clouds are, g: how much sun falls on them, b: northern lights.
// include: full_screen
#ifdef FRAGMENT
uniform float _AuroraAmount;
uniform float _WindSpeed;

float Grain(vec2 cell) {
    vec2 mixed = fract(cell * 0.1031);
    mixed += dot(mixed, mixed.yx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.x);
}

float Puffs(vec2 at) {
    vec2 cell = floor(at), within = at - cell;
    within = within * within * (3.0 - 2.0 * within);
    float low = mix(Grain(cell), Grain(cell + vec2(1.0, 0.0)), within.x);
    return mix(low, mix(Grain(cell + vec2(0.0, 1.0)), Grain(cell + vec2(1.0)), within.x), within.y);
}

float Thickness(vec2 at) {
    return Puffs(at) * 0.52 + Puffs(at * 2.1 + 7.0) * 0.27 + Puffs(at * 4.5 + 3.0) * 0.14 + Puffs(at * 9.7) * 0.07;
}

void main() {
    vec3 direction = normalize(cameraAhead.xyz + toRightEdge.xyz * (place.x * 2.0 - 1.0) +
                               toTopEdge.xyz * (place.y * 2.0 - 1.0));
    vec2 overhead = direction.xz / (max(direction.y, 0.0) + 0.2);
    vec2 at = overhead * 1.9 + cameraPosition.w * 0.004 + _WindSpeed * 0.1;
    float thickness = Thickness(at);
    float sunlit = 0.5 + (thickness - Thickness(at + sunwards.xz * 0.16)) * 3.0;
    float curtain = sin(overhead.x * 3.0 + sin(overhead.y * 2.0 + cameraPosition.w * 0.1) * 2.0);
    shown = vec4(thickness, sunlit, Square(Square(Square(curtain))) * _AuroraAmount, 1.0);
}
#endif
