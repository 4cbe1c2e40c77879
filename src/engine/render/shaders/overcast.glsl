// What covers the whole sky, coarsely. r: how much light the folds of dark clouds catch, g: how much the clouds and the
// rain below them hide, b: northern lights.
// include: full_screen
#ifdef FRAGMENT
uniform float _AuroraAmount;

float Grain(vec2 corner) {
    vec2 mixed = fract(mod(corner, 64.0) * 0.1031);
    mixed += dot(mixed, mixed.yx + 33.33);
    return fract((mixed.x + mixed.y) * mixed.x);
}

// Smooth hills from 0 to 1.
float Hills(vec2 at) {
    vec2 corner = floor(at), within = at - corner;
    within *= within * (3.0 - 2.0 * within);
    float low = mix(Grain(corner), Grain(corner + vec2(1.0, 0.0)), within.x);
    return mix(low, mix(Grain(corner + vec2(0.0, 1.0)), Grain(corner + 1.0), within.x), within.y);
}

// Heavy folds that hang down, one beside the other.
float Folds(vec2 at) {
    at += vec2(Hills(at * 0.6 + 3.0), Hills(at * 0.6 + 9.0)) * 1.6;
    return Hills(at) * 0.65 + Hills(at * 2.3) * 0.35;
}

void main() {
    vec3 direction = normalize(cameraAhead.xyz + toRightEdge.xyz * (place.x * 2.0 - 1.0) +
                               toTopEdge.xyz * (place.y * 2.0 - 1.0));
    float height = max(direction.y, 0.0), time = cameraPosition.w;
    vec2 overhead = direction.xz / (height + 0.16);
    float fold = Folds(overhead * 0.9 + time * 0.006);
    vec2 around = normalize(direction.xz) + direction.zx * vec2(height, -height) * 0.5; // rain falls aslant
    float veil = smoothstep(0.35, 0.75, Hills(around * 5.0 + time * 0.004)) * (0.6 + 0.4 * Hills(around * 22.0));
    float lowest = smoothstep(0.0, 0.24, height + (fold - 0.5) * 0.07);
    float cover = max(lowest, veil * 0.75) * smoothstep(0.0, 0.06, height); // the horizon lies in haze
    float curtain = sin(overhead.x * 3.0 + sin(overhead.y * 2.0 + time * 0.1) * 2.0);
    shown = vec4(smoothstep(0.1, 0.75, fold), cover, Square(Square(Square(curtain))) * _AuroraAmount, 1.0);
}
#endif
